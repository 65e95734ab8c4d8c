/*
 * Checks the sums and their wording together, from gifts to the sentence on the page. The cases
 * cover shares of joint gifts, missing prices, refunds and rounding to whole pence.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { sumItemTotals, summariseHouseholdBudget, summariseRecipientBudget } from './budget-summary'
import { describeBudgetStatus, describeSpend, summariseSpend } from './budget-text'

const toBuy = (price: number | null, about = {}) => gift({ status: 'need_to_get', price, ...about })
/**
 * Sets the paid price; a case that needs the list price as well passes it in about.
 */
const bought = (actual_price: number | null, about = {}) => gift({ status: 'bought', actual_price, ...about })

test.each([
  ['a share of a joint gift', [toBuy(30, { room_ids: ['anna', 'ben'] })], { planned: 15, committed: 15 }],
  ['a gift handed in for somebody else in full', [toBuy(30, { room_ids: ['ben', 'eve'] })], { planned: 30 }],
  ['one person named twice once', [toBuy(30, { room_ids: ['anna', 'anna'] })], { planned: 30 }],
  ['the list price until the paid one is known', [bought(null, { price: 12.5, quantity: 2 })], { spent: 25 }],
  ['a present that cost nothing', [bought(0, { price: 20 })], { spent: 0, exact: true }],
  [
    'a missing price',
    [bought(null), toBuy(null), toBuy(-1)],
    { missingSpentPriceCount: 1, missingPlannedPriceCount: 2 },
  ],
  ['a refund', [bought(40, { tags: ['return_stage:refunded'] })], { spent: 40, refunded: 40, netSpent: 0 }],
  [
    'neither ideas nor what others bought',
    [gift({ price: 9 }), bought(9, { purchased_by_other: true })],
    { committed: 0, exact: true },
  ],
])('the budget counts %s', (_what, gifts, sums) => {
  // All cases are counted for anna. A gift for ben and eve therefore comes in full, while one
  // shared with ben is halved. Only the sums named in a case are compared.
  expect(summariseRecipientBudget(gifts, null, 'anna')).toMatchObject(sums)
})

test('the household counts a joint gift once', () => {
  // It hangs under both rooms but is counted once: 30 + 1 for the tape is 31, against 20 + 5 = 25,
  // which leaves -6.
  const joint = toBuy(30, { room_ids: ['anna', 'ben'] })
  const rooms = [
    { id: 'anna', budget: 20 },
    { id: 'ben', budget: 5 },
  ]
  expect(
    summariseHouseholdBudget(rooms, { anna: [joint], ben: [joint, toBuy(1, { id: 'tape' })] }),
  ).toMatchObject({
    budget: 25,
    planned: 31,
    remaining: -6,
    overBudget: 6,
  })
})

test('quick totals leave refunds in', () => {
  const gifts = [bought(40, { return_resolved: true }), toBuy(10)]
  // The refunded 40 stays in, so committed is 10 + 40 = 50.
  expect(sumItemTotals(gifts)).toEqual({ planned: 10, spent: 40, committed: 50 })
})

// Two rows guard the rounding. Half of 10.01 is 5.005, and the rest must still read £44.99. In
// floating point 0.1 + 0.2 is slightly more than 0.3, which unrounded would show as overspent. In
// the "At least" row, 60 + 50 is 10 over while a third price is unknown.
test.each([
  [100, [toBuy(62.5)], null, '£37.50 left', 'of £100 budget'],
  [100, [toBuy(62.5), toBuy(null)], 'Up to', '£37.50 left', 'of £100 budget'],
  [100, [toBuy(100)], null, '£0 left', 'of £100 budget'],
  [50, [toBuy(10.01 / 2)], null, '£44.99 left', 'of £50 budget'],
  [0.3, [toBuy(0.1), toBuy(0.2)], null, '£0 left', 'of £0.30 budget'],
  [100, [toBuy(60), bought(50), bought(null)], 'At least', '£10 over', '£100 budget'],
  [0, [toBuy(60)], null, '—', 'Budget not set'],
])('of a budget of £%d there is left', (budget, gifts, qualifier, headline, detail) => {
  expect(describeBudgetStatus(summariseRecipientBudget(gifts, budget))).toMatchObject({
    qualifier,
    headline,
    detail,
  })
})

test('spending is told with its refunds', () => {
  const refunded = bought(12.5, { return_resolved: true })
  // Spent is 27.50 + 12.50 = 40, and the refund of 12.50 brings it back to 27.50.
  expect(describeSpend(summariseSpend([bought(27.5), refunded]))).toBe('£27.50 net spent · £12.50 refunded')
  expect(describeSpend(summariseSpend([bought(30)]))).toBe('£30 spent')
})
