/*
 * Pins down the calendar rules at their edges: days that don't exist, changes of the clocks, the
 * turn of the Christmas year and the limits of a plan. Dates are read in the local time zone, so
 * the whole file runs in that of London, where the clocks go forward on 29 March 2026.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { formatDate } from './format-date'
import { calendarDaysBetween, localDateString, parseLocalDate, relativeDayLabel } from './local-date'
import { currentChristmasYear, validOccasionYear, validPlanningYear } from './planning-years'
import { msUntilNextLocalMidnight } from './use-current-local-date'

beforeAll(() => void vi.stubEnv('TZ', 'Europe/London'))
afterAll(() => void vi.unstubAllEnvs())

// 29 February 2027 rolls over to 1 March, and `Date` takes the year 50 for 1950. Both then differ
// from the text they came from, which gives null.
test.each([
  ['2024-02-29', '2024-02-29'],
  ['2027-02-29', null],
  ['2024-13-01', null],
  ['2024-2-09', null],
  ['0050-01-01', null],
  [null, null],
])('the text %s names the day %s', (text, day) => {
  const date = parseLocalDate(text)
  expect(date && localDateString(date)).toBe(day)
  if (date) expect(date.getHours()).toBe(12)
})

test('days are counted by the calendar, whatever the clocks do', () => {
  const days = (from: string, to: string) => calendarDaysBetween(new Date(from), new Date(to))
  // Only 47 hours lie between these two, yet `utcDay` counts whole days.
  expect(days('2026-03-28T12:00', '2026-03-30T12:00')).toBe(2)
  expect(days('2026-12-25T23:59', '2026-12-26T00:01')).toBe(1)
  expect(days('2026-12-25T00:00', '2026-12-24T23:00')).toBe(-1)
  expect(calendarDaysBetween(new Date(), new Date(Number.NaN))).toBeNull()
})

test.each([
  [0, 'Today'],
  [1, 'Tomorrow'],
  [-1, 'Yesterday'],
  [5, 'In 5 days'],
  [-3, '3 days ago'],
  [1.5, null],
  [null, null],
])('%s days from today is called %s', (days, label) => expect(relativeDayLabel(days)).toBe(label))

test.each([
  ['2026-12-25T23:59', 2026],
  ['2026-12-26T00:00', 2027],
  ['2026-12-31T12:00', 2027],
  ['2027-01-01T00:00', 2027],
])('%s belongs to the Christmas of %i', (moment, year) => {
  expect(currentChristmasYear(new Date(moment))).toBe(year)
})

test('years outside a plan are refused', () => {
  expect([2019, 2020, 2100, 2101, ' 2024 ', '', 2024.5, null].map(validPlanningYear)).toEqual([
    null,
    2020,
    2100,
    null,
    2024,
    null,
    null,
    null,
  ])
  expect([1899, 1900, 2200, 2201].map(validOccasionYear)).toEqual([null, 1900, 2200, null])
})

test('a page learns of the new day just after midnight', () => {
  expect(msUntilNextLocalMidnight(new Date('2026-12-24T23:59:00'))).toBe(60_050)
  // The 500 ms left and the 50 ms on top would make 550, but the wait is never under a second.
  expect(msUntilNextLocalMidnight(new Date('2026-12-24T23:59:59.500'))).toBe(1000)
  // The night loses an hour, so this day has 23.
  expect(msUntilNextLocalMidnight(new Date('2026-03-29T00:00'))).toBe(23 * 3_600_000 + 50)
})

test('days are written as the browser would write them', () => {
  // 2028 is a leap year, so all 366 days are compared, including 29 February and the four letters
  // of "Sept".
  const year = Array.from({ length: 366 }, (_, day) => new Date(2028, 0, 1 + day, 12))
  for (const month of ['long', 'short'] as const)
    for (const options of [
      { day: 'numeric', month },
      { day: 'numeric', month, year: 'numeric' },
    ] as const)
      expect(year.map((day) => formatDate(day, options))).toEqual(
        year.map((day) => new Intl.DateTimeFormat('en-GB', options).format(day)),
      )
  // An invalid date has no month name, so `dayOfMonth` gives way to `Intl`, which throws.
  expect(() => formatDate(new Date('never'), { day: 'numeric', month: 'long' })).toThrow()
})
