/*
 * Covers the month grid, stepping between months, the day on which the calendar opens and the
 * spoken summary of a day.
 */
import { expect, test } from 'vitest'
import { event } from '~/tests/examples'
import { describeDay, earliest, neighbourMonth, placesOfMonth, startingDay } from './event-month'

// March 2026 begins on a Sunday: six blanks and 31 days make 37 places, rounded up to six rows of
// seven, 42.
test.each([
  ['that begins on a Sunday', '2026-03', 6, 42],
  ['of four whole weeks', '2027-02', 0, 28],
  ['with a leap day', '2028-02', 1, 35],
])('a month %s has its days in rows that begin on Monday', (_what, month, blanks, places) => {
  const days = placesOfMonth(month)
  expect([days.indexOf(`${month}-01`), days.length]).toEqual([blanks, places])
})

test('the calendar goes from month to month, from 2000 to 2100', () => {
  expect([neighbourMonth('2026-12', 1), neighbourMonth('2027-01', -1)]).toEqual(['2027-01', '2026-12'])
  // December 1999 and January 2101 lie outside the supported years, hence null.
  expect([neighbourMonth('2000-01', -1), neighbourMonth('2100-12', 1)]).toEqual([null, null])
  expect(() => placesOfMonth('2026-13')).toThrow('Invalid event calendar month.')
})

test('the calendar opens at the next event, or today', () => {
  const events = ['2027-05-01', null, '2027-03-03', '2027-01-19'].map((date) => event({ date }))
  // 19 January is already past and the undated event is skipped, which leaves 3 March as the
  // earliest.
  expect(startingDay(events, '2027-01-20')).toBe('2027-03-03')
  expect(startingDay(events, '2027-05-02')).toBe('2027-05-02')
  expect(earliest(events, (date) => date.startsWith('2027-04'))).toBeNull()
})

test('a day says how many of its events are booked', () => {
  const booked = event({ bookingStatus: 'part_paid' })
  // Cancelling outweighs the booking, so this event counts under other status.
  const cancelled = event({ bookingStatus: 'booked', eventStatus: 'cancelled' })
  expect(describeDay([])).toBe('0 events, 0 booked, 0 to book')
  expect(describeDay([booked, cancelled])).toBe('2 events, 1 booked, 0 to book, 1 other status')
  expect(describeDay([event(), event({ bookingStatus: 'refunded' }), cancelled])).toBe(
    '3 events, 0 booked, 1 to book, 2 other statuses',
  )
})
