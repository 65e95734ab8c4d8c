/*
 * Works out what a payday will cost and which bookings could wait to bring it back within budget.
 * adviseNextPayday judges the dates of each candidate, then hands the results to
 * suggestPaydayPostponements, which checks all amounts before it adds any. The outcome is advice
 * only: nothing is stored or moved, and the input arrays keep their order. All money is in whole
 * pence, and every sum goes through addBookingPence, so an unsafe total throws instead of being
 * rounded.
 */
import { addExactly, isWholePence } from '../costs/pence'
import type { EventPriority } from '../records'
import { assessBookingTiming, type BookingDates, type BookingTiming } from './booking-timing'
import type { PaydaySchedule } from './payday'

export interface PaydayBookingAdvice {
  eventId: string
  eventName: string
  /** Null: not known yet. */
  amountDuePence: number | null
  priority: EventPriority
  /**
   * Only an eligible booking can be suggested. One under review is reported separately, and a
   * blocked one just counts towards the total.
   */
  eligibility: BookingTiming['status']
  alreadyBooked: boolean
}

export interface PostponementAdvice {
  /** Below zero when more comes back than goes out. */
  plannedTotalPence: number
  /** Null without a budget. */
  overBudgetPence: number | null
  /**
   * Can exceed what is over budget, because bookings move whole.
   */
  amountSuggestedPence: number
  /**
   * Can still lie above the budget when too few bookings may wait.
   */
  projectedTotalPence: number
  suggestions: { eventId: string; eventName: string; amountToMovePence: number }[]
  /**
   * Only bookings with a known price. One without a price is listed under unknownPriceEventIds
   * instead, whatever its dates say, so no id is in both lists.
   */
  needsReviewEventIds: string[]
  unknownPriceEventIds: string[]
}

interface PaydayMoney {
  /** Null: none is set. */
  budgetPence: number | null
  confirmedPaidThisMonthPence: number
  confirmedRefundsThisMonthPence?: number
  /** Instalments of what is booked already. */
  committedUnpaidThisMonthPence?: number
}

export type PaydayCandidate = Omit<PaydayBookingAdvice, 'eligibility'> & BookingDates

/** What has to be booked from this payday, and what could wait for the next one. */
export function adviseNextPayday({
  events,
  nextPayday,
  ...money
}: PaydayMoney & { events: PaydayCandidate[]; nextPayday: PaydaySchedule }) {
  // One deadline that assessBookingTiming refuses makes the whole advice fail; no event is skipped
  // quietly.
  const bookings = events.map(
    (event): PaydayBookingAdvice => ({
      eventId: event.eventId,
      eventName: event.eventName,
      amountDuePence: event.amountDuePence,
      priority: event.priority,
      eligibility: assessBookingTiming({ ...event, nextExpectedPayday: nextPayday }).status,
      alreadyBooked: event.alreadyBooked,
    }),
  )
  return { suggestions: suggestPaydayPostponements({ ...money, bookings }), events: bookings }
}

/** The bookings that would bring a payday back to its budget: the least wanted first, then the dearest. */
export function suggestPaydayPostponements({
  budgetPence,
  confirmedPaidThisMonthPence: paid,
  confirmedRefundsThisMonthPence: refunds = 0,
  committedUnpaidThisMonthPence: committed = 0,
  bookings,
}: PaydayMoney & { bookings: PaydayBookingAdvice[] }): PostponementAdvice {
  if (budgetPence !== null) demand(budgetPence, 'The budget must be a non-negative number of pence')
  demand(paid, 'Confirmed payments must be a non-negative number of pence')
  demand(refunds, 'Confirmed refunds must be non-negative whole pence')
  demand(committed, 'Committed instalments must be non-negative whole pence')
  demandSoundBookings(bookings)

  // What is booked already must reach the total through the paid and committed sums. Adding its
  // amount here too would count it twice.
  const toBook = bookings.filter((booking) => !booking.alreadyBooked)
  const priced = toBook.filter(isPriced)
  // The first three entries are always there, so reduce needs no starting value even without
  // bookings.
  const plannedTotalPence = [paid, -refunds, committed, ...priced.map((each) => each.amountDuePence)].reduce(
    addBookingPence,
  )
  const overBudgetPence =
    budgetPence === null ? null : Math.max(0, addBookingPence(plannedTotalPence, -budgetPence))
  const suggestions: PostponementAdvice['suggestions'] = []
  let amountSuggestedPence = 0
  // Takes bookings in order until enough is freed and does not look for the best combination. When
  // 1 penny is over and the first booking costs 3000, all 3000 are suggested. The filter returns a
  // new array, so sorting it leaves priced as it was.
  for (const booking of priced.filter(canWait).sort(byWhatIsMissedLeast)) {
    // Checked before anything is added: without a budget, or within it, the limit is 0 and the
    // loop ends at once.
    if (amountSuggestedPence >= (overBudgetPence ?? 0)) break
    const { eventId, eventName, amountDuePence } = booking
    suggestions.push({ eventId, eventName, amountToMovePence: amountDuePence })
    amountSuggestedPence = addBookingPence(amountSuggestedPence, amountDuePence)
  }
  return {
    plannedTotalPence,
    overBudgetPence,
    amountSuggestedPence,
    projectedTotalPence: addBookingPence(plannedTotalPence, -amountSuggestedPence),
    suggestions,
    needsReviewEventIds: priced.filter((each) => each.eligibility === 'review').map((each) => each.eventId),
    unknownPriceEventIds: toBook.filter((each) => !isPriced(each)).map((each) => each.eventId),
  }
}

export const addBookingPence = (one: number, other: number) =>
  addExactly(one, other, 'Booking costs exceed the safe integer range')

type Priced = PaydayBookingAdvice & { amountDuePence: number }

const isPriced = (booking: PaydayBookingAdvice): booking is Priced => booking.amountDuePence !== null

/**
 * A free booking is left out, since moving it would save nothing.
 */
const canWait = ({ eligibility, priority, amountDuePence }: Priced) =>
  eligibility === 'eligible' && priority !== 'must_go' && amountDuePence > 0

/**
 * Any priority but would_love comes first here, as must_go is filtered out beforehand. Equal
 * amounts are settled by id, which is unique, so the order does not depend on that of the input.
 */
const byWhatIsMissedLeast = (one: Priced, other: Priced) =>
  Number(one.priority === 'would_love') - Number(other.priority === 'would_love') ||
  other.amountDuePence - one.amountDuePence ||
  (one.eventId < other.eventId ? -1 : 1)

/**
 * Ids are checked for booked events too. A repeated one would count its amount twice and leave
 * unclear which booking a suggestion means.
 */
function demandSoundBookings(bookings: PaydayBookingAdvice[]) {
  const seen = new Set<string>()
  for (const { eventId, amountDuePence } of bookings) {
    if (!eventId || seen.has(eventId)) throw new Error('Each booking must have a unique non-empty event ID')
    seen.add(eventId)
    if (amountDuePence !== null) {
      demand(amountDuePence, 'Booking amounts must be non-negative whole pence or unknown')
    }
  }
}

function demand(pence: number, otherwise: string) {
  if (!isWholePence(pence)) throw new Error(otherwise)
}
