import type { MyEventView } from '../records'

type Status = Pick<MyEventView, 'eventStatus' | 'bookingStatus'>

/** Nobody can book it any more. A yearly event that got no date in its year didn't take place then. */
export const isOver = (
  {
    repeatsEveryYear,
    date,
    occurrenceYear,
  }: Pick<MyEventView, 'repeatsEveryYear' | 'date' | 'occurrenceYear'>,
  today: string,
) => (date ? date < today : repeatsEveryYear && occurrenceYear < Number(today.slice(0, 4)))

/** What the buttons of an event are about, for whoever doesn't see its card around them. */
export const nameIdOf = ({ id }: Pick<MyEventView, 'id'>) => `name-${id}`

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
