/*
 * Checks calendar arithmetic on plain dates and the conversion of United Kingdom hours to UTC
 * moments. The examples gather around leap days, the ends of the supported years and the two clock
 * changes, where counting in hours would go wrong.
 */
import { expect, test } from 'vitest'
import { calendarDateDiff, parseEventCalendarDate, shiftCalendarDate } from './event-date'
import { getLondonInstant, getLondonToday, ukTimeDaysBefore } from './london-time'

test.each([
  ['2100-12-31', [2100, 12, 31]],
  ['2024-02-29', [2024, 2, 29]],
  ['1999-12-31', 'Unsupported year: 1999'],
  ['2026-02-29', 'Invalid calendar date: 2026-02-29'],
  ['2026-04-31', 'Invalid calendar date: 2026-04-31'],
  ['2026-13-01', 'Invalid calendar date: 2026-13-01'],
  ['2026-1-01', 'Invalid calendar date: 2026-1-01'],
])('%s is a day that events can have, or says why not', (date, parsed) => {
  // A string in the table is the expected error message, an array the parsed parts.
  if (typeof parsed === 'string') expect(() => parseEventCalendarDate(date)).toThrow(parsed)
  else expect(parseEventCalendarDate(date)).toEqual(parsed)
})

test('days are counted by the calendar, whatever the clocks do', () => {
  // The clocks change on 29 March, yet noon UTC plus 48 hours is still noon on the 30th.
  expect(shiftCalendarDate('2026-03-28', 2)).toBe('2026-03-30')
  expect(shiftCalendarDate('2028-03-01', -1)).toBe('2028-02-29')
  expect(calendarDateDiff('2026-10-24', '2026-10-26')).toBe(2)
  expect(calendarDateDiff('2027-01-01', '2026-12-31')).toBe(-1)
  for (const days of [0.5, 3661]) expect(() => shiftCalendarDate('2026-01-01', days)).toThrow('out of range')
  // The offset is allowed, but the result, 1999-12-31, is checked again and refused.
  expect(() => shiftCalendarDate('2000-01-01', -1)).toThrow('Unsupported year')
})

// On 29 March 2026 the clocks jump from 01:00 to 02:00, so one o'clock never happens and gives
// null.
test.each([
  ['in winter', '2026-12-01', 9, '2026-12-01T09:00:00.000Z'],
  ['in summer', '2026-07-01', 9, '2026-07-01T08:00:00.000Z'],
  ['on the day the clocks go forward', '2026-03-29', 9, '2026-03-29T08:00:00.000Z'],
  ['on the day they go back', '2026-10-25', 2, '2026-10-25T02:00:00.000Z'],
  ['that may not exist', '2026-03-29', 1, null],
  ['too late', '2026-07-01', 23, null],
  ['on no day', '2026-04-31', 9, null],
])('an hour in the United Kingdom %s', (_when, date, hour, moment) => {
  expect(getLondonInstant(date, hour)).toBe(moment)
})

test('a reminder comes at its hour that many days before, across a change of the clocks', () => {
  // 2 April is in summer time and 26 March is not. Going back 168 hours from 08:00Z would give
  // 08:00Z, an hour early by the clock.
  expect(ukTimeDaysBefore('2026-04-02', 7, 9)).toBe('2026-03-26T09:00:00.000Z')
  expect([
    ukTimeDaysBefore('2026-04-02', 366, 9),
    ukTimeDaysBefore('2000-01-03', 7, 9),
    ukTimeDaysBefore('2026-04-31', 7, 9),
  ]).toEqual([null, null, null])
})

test('a summer day begins an hour before midnight of Greenwich', () => {
  expect(getLondonToday(new Date('2026-06-30T23:00:00Z'))).toBe('2026-07-01')
  expect(getLondonToday(new Date('2026-12-31T23:59:00Z'))).toBe('2026-12-31')
  expect(() => getLondonToday(new Date(Number.NaN))).toThrow('Unable to determine UK calendar date.')
})
