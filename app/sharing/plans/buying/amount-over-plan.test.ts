/*
 * Pins down when a price counts as over plan.
 */
import { expect, test } from 'vitest'
import { amountOverPlan } from './amount-over-plan'

test('what costs more than planned counts for each piece', () => {
  const planned = { canSeeFinancials: true, plannedPrice: 20, quantity: 3 }
  // (25 − 20) × 3 pieces.
  expect(amountOverPlan(25, planned)).toBe(15)
  // Equal, missing, unreadable and hidden prices give 0; NaN does because no comparison with it is
  // true.
  const within = [
    amountOverPlan(20, planned),
    amountOverPlan(null, planned),
    amountOverPlan(Number.NaN, planned),
    amountOverPlan(25, { ...planned, plannedPrice: null }),
    amountOverPlan(25, { ...planned, canSeeFinancials: false }),
  ]
  expect(within).toEqual([0, 0, 0, 0, 0])
})
