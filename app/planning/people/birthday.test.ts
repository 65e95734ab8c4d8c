/*
 * Checks birthdays against fixed days: the date in a given year, the next one, the standing of a
 * planned year and the text shown. Most care goes to 29 February and to days that are missing or
 * don't exist.
 */
import { expect, test } from 'vitest'
import { localDateString } from '~/app/core/calendar/local-date'
import type { Room } from '../records'
import {
  birthdayInYear,
  birthdayObstacle,
  birthdayYearStatus,
  formatBirthday,
  nextBirthday,
} from './birthday'

const born = (
  day: number | null,
  month: number | null,
  observed: Room['birthday_non_leap_observance'] = null,
) => ({ birthday_day: day, birthday_month: month, birthday_non_leap_observance: observed })

test.each([
  ['in a leap year', 2024, null, '2024-02-29'],
  ['in other years, kept the day before', 2027, 'feb28', '2027-02-28'],
  ['in other years, kept the day after', 2027, 'mar1', '2027-03-01'],
  ['in other years, not kept', 2027, null, null],
] as const)('a birthday on 29 February, %s', (_when, year, observed, day) => {
  const date = birthdayInYear(born(29, 2, observed), year)
  expect(date && localDateString(date)).toBe(day)
})

// A birthday lasts until its day ends: at 23:00 on 14 March it is 0 days away, an hour later 364.
test.each([
  ['on the day', born(14, 3), '2026-03-14T23:00', { year: 2026, days: 0 }],
  ['the day after', born(14, 3), '2026-03-15T00:00', { year: 2027, days: 364 }],
  ['on 29 February, not kept, in a common year', born(29, 2), '2027-01-01', null],
  ['on 29 February, not kept, after it', born(29, 2), '2024-03-01', null],
  ['that does not exist', born(31, 4), '2026-01-01', null],
  ['that is not known', born(null, null), '2026-01-01', null],
])('the next birthday, %s, and whether gifts can be planned for it', (_when, room, now, next) => {
  const found = nextBirthday(room, new Date(now))
  if (next) expect(found).toMatchObject(next)
  else expect(found).toBeNull()
  // The obstacle has to appear exactly where there is no next birthday.
  expect(!birthdayObstacle({ ...room, name: 'Mum' }, new Date(now))).toBe(!!next)
})

test('a birthday plan is past, current or to come', () => {
  // By 1 June 2026 the birthday of 14 March is over, so 2027 is the current plan and 2026 already
  // history. The year 1899 isn't accepted as one to plan for.
  const status = (year: number) => birthdayYearStatus(born(14, 3), year, new Date('2026-06-01'))
  expect([2026, 2027, 2028, 1899].map(status)).toEqual(['history', 'current', 'future', 'unknown'])
})

test('a birthday is told as day and month', () => {
  expect(formatBirthday(born(29, 2))).toBe('29 February')
  expect(formatBirthday(born(31, 4))).toBe('Birthday not set')
})
