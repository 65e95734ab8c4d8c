/*
 * Holds the sums of a party and the rule for when one counts as planned to worked examples.
 */
import { expect, test } from 'vitest'
import { summariseParty } from './party-summary'
import { hasPartyData, partyCostCategoryLabel } from './party-words'

test('no cost counts as paid beyond its total, and one without a total counts as it is', () => {
  const costs = [
    { total_cost: 120, paid_amount: 50 },
    { total_cost: 40, paid_amount: 60 },
    { total_cost: 0, paid_amount: 10 },
  ]
  // Paid is 50 + 40 + 10 = 100, as the 60 is capped at 40. Due is 70 + 0 + 0, so 170 is committed
  // and 30 of 200 is left.
  expect(summariseParty(costs, 200)).toEqual({
    budget: 200,
    committed: 170,
    paid: 100,
    due: 70,
    budgetLeft: 30,
  })
  expect(summariseParty(costs, 50).budgetLeft).toBe(-120)
  expect(summariseParty()).toMatchObject({ committed: 0, due: 0, budgetLeft: null })
})

test('a party is planned once there is a budget, a cost or a tick', () => {
  const plan = (party_budget: number, ...ticks: string[]) => ({
    party_budget,
    party_checklist_completed: ticks,
  })
  expect([null, plan(0), plan(50), plan(0, 'venue_booked')].map((one) => hasPartyData(one))).toEqual([
    false,
    false,
    true,
    true,
  ])
  // `toString` exists on plain objects, so a direct lookup would find a function instead of
  // falling back to Other.
  expect(['cake', 'fireworks', 'toString'].map(partyCostCategoryLabel)).toEqual(['Cake', 'Other', 'Other'])
})
