/*
 * Tells whether paying for an event can wait until the next payday. The checks run in a fixed
 * order and the first that applies decides, so a late deadline can't save an event that is too
 * close.
 */
import { calendarDateDiff, parseEventCalendarDate } from '../calendar/event-date'
import type { PaydaySchedule } from './payday'

/** Whether a booking can wait for the next payday: no, perhaps, or yes. */
export interface BookingTiming {
  status: 'blocked' | 'review' | 'eligible'
}

export interface BookingDates {
  eventDate: string | null
  bookingDeadlineAt: string | null
  bookingDeadlineDate: string | null
  paymentDueBeforeNextPayday: boolean
}

export const assessBookingTiming = ({
  nextExpectedPayday,
  ...dates
}: BookingDates & { nextExpectedPayday: PaydaySchedule }): BookingTiming => ({
  status: timingOf(dates, nextExpectedPayday),
})

function timingOf(dates: BookingDates, payday: PaydaySchedule): BookingTiming['status'] {
  const { eventDate, bookingDeadlineAt, bookingDeadlineDate, paymentDueBeforeNextPayday } = dates
  if (!eventDate || calendarDateDiff(payday.expectedRevolutDate, eventDate) < 21) return 'blocked'
  if (paymentDueBeforeNextPayday) return 'blocked'
  // An exact moment takes precedence over the date, and has to lie after the payday's: the same
  // moment is blocked.
  if (bookingDeadlineAt) {
    return readDeadline(bookingDeadlineAt) > Date.parse(payday.expectedRevolutAt) ? 'eligible' : 'blocked'
  }
  if (!bookingDeadlineDate) return 'review'
  parseEventCalendarDate(bookingDeadlineDate)
  // Booking may end at any hour of its last day.
  if (bookingDeadlineDate === payday.expectedRevolutDate) return 'review'
  return bookingDeadlineDate > payday.expectedRevolutDate ? 'eligible' : 'blocked'
}

function readDeadline(moment: string) {
  // Without an offset Date.parse would take the device's own timezone, and the answer would differ
  // between devices.
  if (!/^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}(:\d{2}(\.\d+)?)?(Z|[+-]\d{2}:\d{2})$/.test(moment)) {
    throw new Error('Booking deadline must include its timezone offset')
  }
  const time = Date.parse(moment)
  // The pattern lets a month 13 through; Date.parse gives NaN for it.
  if (Number.isNaN(time)) throw new Error('Invalid booking deadline')
  return time
}
