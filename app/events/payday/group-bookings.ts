/*
 * Plans one payday: sorts the unbooked events into four lists and adds up what the month has
 * already taken. Payments and extra costs are summed per event first, because the amount still due
 * on each candidate goes into adviseNextPayday. Its answer then sorts the candidates, except for
 * the urgent ones, which are set apart whatever it says. An invalid amount throws, so no plan is
 * made from part of the figures.
 */
import { isOver } from '../card/event-status'
import { isWholePence } from '../costs/pence'
import type { MyEventView } from '../records'
import type { PaydaySchedule } from './payday'
import { isDueBefore, type PaydayMonthData } from './payday-month'
import { addBookingPence, adviseNextPayday, type PaydayCandidate } from './postponement'

/** What one payday is for. */
interface PaydayPlan {
  advice: ReturnType<typeof adviseNextPayday>
  mustBookNow: MyEventView[]
  bookThisPayday: MyEventView[]
  bookNextMonth: MyEventView[]
  needsReview: MyEventView[]
  paidPence: number
  refundsPence: number
  instalmentsPence: number
}

export interface PaydayBookings extends PaydayMonthData {
  events: MyEventView[]
  /** YYYY-MM */
  month: string
  nextPayday: PaydaySchedule
  today: string
}

/** Sorts what is still to book by when it has to be booked. */
export function groupPaydayBookings(bookings: PaydayBookings): PaydayPlan {
  const { events, month, nextPayday, today, budgetPence } = bookings
  const money = addUpPayments(bookings)
  const extras = addUpBookingExtras(bookings.extraCosts)
  const candidates = events.filter((event) => isToBook(event, `${month}-01`, today))
  const advice = adviseNextPayday({
    budgetPence,
    confirmedPaidThisMonthPence: money.paidPence,
    confirmedRefundsThisMonthPence: money.refundsPence,
    committedUnpaidThisMonthPence: money.instalmentsPence,
    nextPayday,
    events: candidates.map(
      (event): PaydayCandidate => ({
        eventId: event.id,
        eventName: event.title ?? 'Event to name',
        amountDuePence: amountDue(event, extras.get(event.id) ?? 0, money.netPaid.get(event.id) ?? 0),
        priority: event.priority,
        alreadyBooked: false,
        eventDate: event.date,
        bookingDeadlineDate: event.bookingDeadline,
        bookingDeadlineAt: event.bookingDeadlineAt,
        paymentDueBeforeNextPayday: money.dueBeforeNextPayday.has(event.id),
      }),
    ),
  })

  const timing = new Map(advice.events.map((event) => [event.eventId, event.eligibility]))
  const mustBookNow = candidates.filter((event) => isUrgent(event, nextPayday, today))
  // Leaving out the urgent ones keeps an event from standing in two lists.
  const others = candidates.filter((event) => !isUrgent(event, nextPayday, today))
  const { paidPence, refundsPence, instalmentsPence } = money
  return {
    advice,
    mustBookNow,
    bookThisPayday: others.filter(({ id }) => timing.get(id) === 'blocked'),
    bookNextMonth: others.filter(({ id }) => timing.get(id) === 'eligible'),
    needsReview: others.filter(({ id }) => timing.get(id) === 'review'),
    paidPence,
    refundsPence,
    instalmentsPence,
  }
}

const isToBook = (event: MyEventView, payMonth: string, today: string) =>
  !isOver(event, today) &&
  event.bookingStatus === 'unbooked' &&
  event.eventStatus !== 'cancelled' &&
  event.eventStatus !== 'skipped' &&
  // What was moved to an earlier payday, and not booked then, is still to book.
  (!event.assignedPayMonth || event.assignedPayMonth <= payMonth)

function isUrgent(
  { bookingDeadline, ticketsReleaseDate }: MyEventView,
  payday: PaydaySchedule,
  today: string,
) {
  // Without a deadline nothing presses. On or after the deadline an event is urgent even if its
  // sale hasn't begun.
  if (!bookingDeadline) return false
  // Today the 10th, payday the 28th, deadline the 20th: urgent if tickets came out on the 1st, not
  // if they come out on the 15th or the release is unknown.
  const isOnSale = !!ticketsReleaseDate && ticketsReleaseDate <= today
  return bookingDeadline <= today || (isOnSale && bookingDeadline < payday.expectedRevolutDate)
}

/**
 * An unknown price stays unknown instead of becoming zero. 2000 with 300 extra and 500 paid leaves
 * 1800; more paid than due gives 0, not a negative amount.
 */
const amountDue = ({ totalTicketPence }: MyEventView, extras: number, paid: number) =>
  totalTicketPence === null
    ? null
    : Math.max(0, addBookingPence(addBookingPence(totalTicketPence, extras), -paid))

function addUpPayments({ events, payments, month, nextPayday }: PaydayBookings) {
  // Planned payments count as instalments only for events that are no longer unbooked. A candidate
  // already brings its whole amount due, so its planned payments would weigh on the budget twice.
  const settled = new Set(events.filter((each) => each.bookingStatus !== 'unbooked').map((each) => each.id))
  const netPaid = new Map<string, number>()
  const dueBeforeNextPayday = new Set<string>()
  const ofMonth = { paidPence: 0, refundsPence: 0, instalmentsPence: 0 }
  for (const payment of payments) {
    const { occurrence_id: event, amount_pence: pence, kind, status } = payment
    if (!Number.isSafeInteger(pence) || pence <= 0) throw new Error('Invalid payment')
    const payMonth = `${month}-01`
    if (status === 'confirmed') {
      const isRefund = kind === 'refund'
      // Over all months, as an earlier deposit also lowers what is due, while the sums of the
      // month below take only payments of this one.
      netPaid.set(event, addBookingPence(netPaid.get(event) ?? 0, isRefund ? -pence : pence))
      const sum = isRefund ? 'refundsPence' : 'paidPence'
      if (payment.pay_month === payMonth) ofMonth[sum] = addBookingPence(ofMonth[sum], pence)
    } else if (payment.pay_month <= payMonth && kind !== 'refund' && settled.has(event)) {
      // What wasn't paid in an earlier month is still due.
      ofMonth.instalmentsPence = addBookingPence(ofMonth.instalmentsPence, pence)
    }
    // Asked of every payment, whatever the branches above did with it: one planned payment that
    // falls due in time keeps the event from waiting.
    if (isDueBefore(payment, nextPayday)) dueBeforeNextPayday.add(event)
  }
  return { netPaid, dueBeforeNextPayday, ...ofMonth }
}

function addUpBookingExtras(extraCosts: PaydayBookings['extraCosts']) {
  const extras = new Map<string, number>()
  for (const { occurrence_id: event, estimated_amount_pence: pence, must_pay_at_booking } of extraCosts) {
    if (!isWholePence(pence)) throw new Error('Invalid extra cost')
    if (must_pay_at_booking) extras.set(event, addBookingPence(extras.get(event) ?? 0, pence))
  }
  return extras
}
