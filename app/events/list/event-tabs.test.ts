/*
 * Checks how the two statuses of an event decide its wording, its tab and whether booking can be
 * toggled, then how dates affect the tab and the order. Events are built by a shared example
 * helper, so each case names just what matters to it.
 */
import { expect, test } from 'vitest'
import { event } from '~/tests/examples'
import { canToggleBooking, describeMyEventStatus } from '../card/event-status'
import { inDateOrder, isOnTab } from './event-tabs'

test.each([
  ['unbooked', 'interested', 'To book', 'to-book', true],
  ['unbooked', 'skipped', 'Skipped', null, false],
  ['booked', 'interested', 'Booked', 'booked', true],
  ['booked', 'attended', 'Attended', 'booked', true],
  ['booked', 'cancelled', 'Event cancelled', 'booked', false],
  ['part_paid', 'interested', 'Part-paid', 'booked', false],
  ['refunded', 'interested', 'Refunded', null, false],
  ['cancelled', 'interested', 'Booking cancelled', null, false],
] as const)('%s and %s reads "%s"', (bookingStatus, eventStatus, words, tab, canToggle) => {
  const shown = event({ bookingStatus, eventStatus })
  expect(describeMyEventStatus(shown)).toBe(words)
  // Null stands for neither tab. Such events still have to be found on home and in the calendar,
  // as the next line checks.
  expect((['to-book', 'booked'] as const).find((each) => isOnTab(shown, each)) ?? null).toBe(tab)
  expect([isOnTab(shown, 'home'), isOnTab(shown, 'calendar')]).toEqual([true, true])
  expect(canToggleBooking(shown)).toBe(canToggle)
})

test('an event that is over is no longer to book, nor is a yearly one that got no date in its year', () => {
  // Passing today keeps the result independent of the day the tests run.
  const isToBook = (about: Parameters<typeof event>[0], today: string) =>
    isOnTab(event({ occurrenceYear: 2026, ...about }), 'to-book', today)
  const yearly = { repeatsEveryYear: true }
  expect([isToBook(yearly, '2026-12-31'), isToBook(yearly, '2027-01-01')]).toEqual([true, false])
  expect(isToBook({ repeatsEveryYear: false }, '2027-01-01')).toBe(true)
  // The day itself still counts as to book; the day after doesn't.
  const dated = { date: '2026-04-02' }
  expect([isToBook(dated, '2026-04-02'), isToBook(dated, '2026-04-03')]).toEqual([true, false])
})

test('events stand by date, those without one last', () => {
  const events = [
    ['d', null],
    ['b', '2026-12-12'],
    ['c', null],
    ['a', '2026-12-12'],
    ['e', '2026-01-02'],
  ] as const
  // The input puts b before a on the same date and d before c without one, so 'eabcd' can't come
  // from keeping the input order.
  const shown = inDateOrder(events.map(([id, date]) => event({ id, date })))
  expect(shown.map(({ id }) => id).join('')).toBe('eabcd')
})
