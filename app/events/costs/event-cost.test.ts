/*
 * Pins down the sums of `computeEventCost` and the input it refuses. The first table gives entered
 * costs and the five resulting numbers, the second gives bad input and part of the expected
 * message.
 */
import { expect, test } from 'vitest'
import { computeEventCost } from './event-cost'

const tickets = (unitPricePence: number | null, quantity: number) => ({ unitPricePence, quantity })
const extra = (amountPence: number, dueAtBooking: boolean) => ({ amountPence, dueAtBooking })
/**
 * Confirmed unless said otherwise; a planned payment passes `false`.
 */
const payment = (amountPence: number, confirmed = true) => ({
  amountPence,
  direction: 'payment' as const,
  confirmed,
})
const refund = (amountPence: number) => ({ amountPence, direction: 'refund' as const, confirmed: true })

// The numbers are ticket total, booking cost, full cost, net paid and outstanding. In the second
// case 2 × 1500 is 3000, 250 makes 3250 and 800 makes 4050. The unconfirmed 2000 is left out, so
// 1000 − 500 is paid and 2750 is open.
test.each<[string, Parameters<typeof computeEventCost>[0], (number | null)[]]>([
  ['nothing known', { tickets: [] }, [null, null, null, 0, null]],
  [
    'a part paid and a part returned',
    {
      tickets: [tickets(1500, 2)],
      extraCosts: [extra(250, true), extra(800, false)],
      payments: [payment(1000), refund(500), payment(2000, false)],
    },
    [3000, 3250, 4050, 500, 2750],
  ],
  ['only a refund', { tickets: [tickets(3000, 1)], payments: [refund(500)] }, [3000, 3000, 3000, -500, 3500]],
  ['too much paid', { tickets: [tickets(0, 1)], payments: [payment(1)] }, [0, 0, 0, 1, 0]],
  [
    'one price unknown',
    { tickets: [tickets(1500, 2), tickets(null, 1)], payments: [payment(700)] },
    [null, null, null, 700, null],
  ],
])('what an event costs with %s', (_what, entered, cost) => {
  // Compares by position, so the order of the properties `computeEventCost` returns matters here.
  expect(Object.values(computeEventCost(entered))).toEqual(cost)
})

// Bad values are refused even where they wouldn't change the result: a quantity of 0 next to an
// unknown price, or a negative payment that isn't confirmed.
test.each<[string, Parameters<typeof computeEventCost>[0], string]>([
  ['no tickets of a kind', { tickets: [tickets(null, 1), tickets(1, 0)] }, 'must be a positive whole number'],
  ['half a penny', { tickets: [], extraCosts: [extra(0.5, true)] }, 'must be a non-negative safe integer'],
  [
    'a negative payment',
    { tickets: [], payments: [payment(-1, false)] },
    'must be a non-negative safe integer',
  ],
  ['too dear a ticket', { tickets: [tickets(Number.MAX_SAFE_INTEGER, 2)] }, 'Ticket cost is too large'],
  [
    'too much in all',
    { tickets: [tickets(Number.MAX_SAFE_INTEGER, 1)], extraCosts: [extra(1, true)] },
    'exceeds the safe integer range',
  ],
])('%s is refused, not rounded', (_what, entered, why) => {
  expect(() => computeEventCost(entered)).toThrow(why)
})
