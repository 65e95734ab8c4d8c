/*
 * Tests how the events of a payday are grouped, how its money is added up and which bookings are
 * suggested for postponement. The first two tests go through groupPaydayBookings by way of plan,
 * the later ones mostly call suggestPaydayPostponements directly by way of suggest. Both helpers
 * fill in fixed figures, so a test states only what matters to it. Today is 10 June 2026
 * throughout, and the next payday is 27 July.
 */
import { expect, test } from 'vitest'
import { event } from '~/tests/examples'
import { groupPaydayBookings, type PaydayBookings } from './group-bookings'
import { type PaydayBookingAdvice, suggestPaydayPostponements } from './postponement'

const nextPayday = {
  payMonth: '2026-07-01',
  expectedRevolutDate: '2026-07-27',
  expectedRevolutAt: '2026-07-27T16:00:00.000Z',
}
const june = '2026-06-01'
/**
 * The deadline falls after the next payday, so an event with these dates can wait unless a test
 * adds something against it.
 */
const later = { date: '2026-09-01', bookingDeadline: '2026-08-01' }

const plan = (about: Partial<PaydayBookings>) =>
  groupPaydayBookings({
    events: [],
    payments: [],
    extraCosts: [],
    budgetPence: null,
    month: '2026-06',
    nextPayday,
    today: '2026-06-10',
    ...about,
  })

/**
 * A confirmed payment of June unless told otherwise. The id is made of the event and the amount,
 * so two payments for one event need different amounts to stay apart, as 2000 and 2001 do below.
 */
const pays = (id: string, amount_pence: number, about: Partial<PaydayBookings['payments'][number]> = {}) => ({
  id: `${id} ${amount_pence}`,
  occurrence_id: id,
  amount_pence,
  kind: 'balance' as const,
  status: 'confirmed' as const,
  pay_month: june,
  due_date: null,
  ...about,
})

// A deadline before the next payday is urgent only once tickets are on sale: a release on the 10th
// counts as today, one on the 11th does not. A planned payment holds an event back when it is due
// by 27 July, but not on the 28th, and a refund never does. Being assigned to June or to a past
// month changes nothing, while an event already assigned to July appears in no group, like those
// past, booked or skipped.
test('events to book are sorted by when they have to be booked', () => {
  const { mustBookNow, bookThisPayday, bookNextMonth, needsReview } = plan({
    events: [
      event({ id: 'undated', date: null }),
      event({ id: 'deadline today', ...later, bookingDeadline: '2026-06-10' }),
      event({ id: 'on sale', ...later, bookingDeadline: '2026-07-20', ticketsReleaseDate: '2026-06-10' }),
      event({
        id: 'not yet on sale',
        ...later,
        bookingDeadline: '2026-07-20',
        ticketsReleaseDate: '2026-06-11',
      }),
      event({ id: 'can wait', ...later }),
      event({ id: 'has to be paid', ...later }),
      event({ id: 'awaits a refund', ...later }),
      event({ id: 'no deadline', date: '2026-09-01' }),
      event({ id: 'this payday', ...later, assignedPayMonth: june }),
      event({ id: 'next payday', ...later, assignedPayMonth: '2026-07-01' }),
      event({ id: 'moved to May and forgotten', ...later, assignedPayMonth: '2026-05-01' }),
      event({ id: 'past', date: '2026-06-09' }),
      event({ id: 'booked', ...later, bookingStatus: 'booked' }),
      event({ id: 'skipped', ...later, eventStatus: 'skipped' }),
    ],
    payments: [
      pays('has to be paid', 100, { status: 'planned', due_date: '2026-07-27' }),
      pays('can wait', 100, { status: 'planned', due_date: '2026-07-28' }),
      pays('awaits a refund', 100, { status: 'planned', kind: 'refund', due_date: '2026-07-01' }),
    ],
  })
  const ids = [mustBookNow, bookThisPayday, bookNextMonth, needsReview].map((group) =>
    group.map(({ id }) => id),
  )
  expect(ids).toEqual([
    ['deadline today', 'on sale'],
    ['undated', 'not yet on sale', 'has to be paid'],
    ['can wait', 'awaits a refund', 'this payday', 'moved to May and forgotten'],
    ['no deadline'],
  ])
})

// For an event still to book, the ticket and the fee due at booking count, 3000 + 250, less 1500
// paid in any month; its travel and its planned payment stay out. For a booked one only payments
// count, not the price of 9000. Its instalments are 2000 from June and 300 overdue from May,
// without the one for July or the expected refund.
test('every pound of a payday counts once', () => {
  const { advice, ...money } = plan({
    events: [
      event({ id: 'to book', ...later, totalTicketPence: 3000 }),
      event({ id: 'booked', ...later, bookingStatus: 'booked', totalTicketPence: 9000 }),
    ],
    extraCosts: [
      { id: 'fee', occurrence_id: 'to book', estimated_amount_pence: 250, must_pay_at_booking: true },
      { id: 'travel', occurrence_id: 'to book', estimated_amount_pence: 800, must_pay_at_booking: false },
    ],
    payments: [
      pays('to book', 1000),
      pays('to book', 500, { pay_month: '2026-05-01' }),
      pays('to book', 700, { status: 'planned', due_date: '2026-08-01' }),
      pays('booked', 4000),
      pays('booked', 1500, { kind: 'refund' }),
      pays('booked', 2000, { status: 'planned', due_date: '2026-06-20' }),
      pays('booked', 2001, { status: 'planned', due_date: '2026-07-20', pay_month: '2026-07-01' }),
      pays('booked', 300, { status: 'planned', due_date: '2026-05-20', pay_month: '2026-05-01' }),
      pays('booked', 600, { status: 'planned', due_date: '2026-06-20', kind: 'refund' }),
    ],
  })
  expect(money).toMatchObject({ paidPence: 5000, refundsPence: 1500, instalmentsPence: 2300 })
  // Of the £32.50 to book £15 are paid.
  expect(advice.events).toMatchObject([{ eventId: 'to book', amountDuePence: 1750 }])
  expect(advice.suggestions).toMatchObject({
    plannedTotalPence: 5000 - 1500 + 2300 + 1750,
    overBudgetPence: null,
  })
})

const booking = (
  eventId: string,
  amountDuePence: number | null,
  priority: PaydayBookingAdvice['priority'] = 'interested',
  eligibility: PaydayBookingAdvice['eligibility'] = 'eligible',
): PaydayBookingAdvice => ({
  eventId,
  eventName: eventId,
  amountDuePence,
  priority,
  eligibility,
  alreadyBooked: false,
})

/**
 * Adds 2000 of unpaid instalments to every case, which the expected totals below include.
 */
const suggest = (budgetPence: number | null, paid: number, bookings: PaydayBookingAdvice[]) => {
  const { suggestions, ...figures } = suggestPaydayPostponements({
    budgetPence,
    confirmedPaidThisMonthPence: paid,
    committedUnpaidThisMonthPence: 2000,
    bookings,
  })
  return { ...figures, suggested: suggestions.map(({ eventId }) => eventId).join() }
}

// The total is 6000 paid, 2000 in instalments and 12,000 for A, B and C. A budget of 10,000 is
// exceeded by 10,000, yet A and B free only 8000 and C is a must, so 12,000 remain.
test('what is missed least waits first, until the payday is within its budget', () => {
  const bookings = [
    booking('B', 5000, 'would_love'),
    booking('A', 3000),
    booking('C', 4000, 'must_go'),
    booking('D', null),
    { ...booking('E', 9999), alreadyBooked: true },
  ]
  expect(suggest(10_000, 6000, bookings)).toEqual({
    plannedTotalPence: 20_000,
    overBudgetPence: 10_000,
    amountSuggestedPence: 8000,
    projectedTotalPence: 12_000,
    needsReviewEventIds: [],
    unknownPriceEventIds: ['D'],
    suggested: 'A,B',
  })
  // One penny over is enough to suggest a booking, and it moves whole: 20,000 - 3000 = 17,000.
  expect(suggest(19_999, 6000, bookings)).toMatchObject({ suggested: 'A', projectedTotalPence: 17_000 })
  for (const budget of [20_000, null]) {
    expect(suggest(budget, 6000, bookings)).toMatchObject({ suggested: '', projectedTotalPence: 20_000 })
  }
})

// With a budget of 0 everything that may wait is suggested, so the result shows the full order.
// The doubtful booking costs more than the others and is still only listed for a check.
test('of two alike the dearer waits, then the one first by its id; a free or doubtful one never does', () => {
  const bookings = [
    booking('b', 100),
    booking('a', 100),
    booking('c', 200),
    booking('free', 0),
    booking('doubtful', 900, 'interested', 'review'),
  ]
  expect(suggest(0, 0, bookings)).toMatchObject({ suggested: 'c,a,b', needsReviewEventIds: ['doubtful'] })
})

test('money that can’t be right is refused, not added up', () => {
  expect(() => suggest(-1, 0, [])).toThrow('The budget must be')
  expect(() => suggest(null, 0.5, [])).toThrow('Confirmed payments must be')
  // The sum overflows, not the input: the largest safe integer is accepted as paid, and the 2000
  // in instalments push it over.
  expect(() => suggest(null, Number.MAX_SAFE_INTEGER, [])).toThrow('exceed the safe integer range')
  expect(() => suggest(null, 0, [booking('a', 1), booking('a', 1)])).toThrow('unique non-empty event ID')
  expect(() => plan({ payments: [pays('a', 0)] })).toThrow('Invalid payment')
})
