import type { MyEventView } from '../records'

type Status = Pick<MyEventView, 'eventStatus' | 'bookingStatus'>

/** A yearly event that got no date in its year didn't take place then. */
export const isMissedYear = (
  {
    repeatsEveryYear,
    date,
    occurrenceYear,
  }: Pick<MyEventView, 'repeatsEveryYear' | 'date' | 'occurrenceYear'>,
  thisYear: number,
) => repeatsEveryYear && !date && occurrenceYear < thisYear

/** How far an event has come. What became of the day itself says more than its booking. */
export function describeMyEventStatus({ eventStatus, bookingStatus }: Status) {
  return events.get(eventStatus) ?? bookings.get(bookingStatus) ?? 'Check status'
}

const events = new Map<string, string>([
  ['cancelled', 'Event cancelled'],
  ['skipped', 'Skipped'],
  ['attended', 'Attended'],
])

const bookings = new Map<string, string>([
  ['booked', 'Booked'],
  ['part_paid', 'Part-paid'],
  ['refunded', 'Refunded'],
  ['cancelled', 'Booking cancelled'],
  ['unbooked', 'To book'],
])

/** Only these two change by a word; the others follow from payments. */
export const canToggleBooking = ({ eventStatus, bookingStatus }: Status) =>
  ['booked', 'unbooked'].includes(bookingStatus) && !['cancelled', 'skipped'].includes(eventStatus)
