/*
 * Checks the words and numbers on a person's page: how their budget stands, how far the shopping
 * has come and what the tabs count. Small gifts are made for each case and run through the real
 * summary functions.
 */
import { expect, test } from 'vitest'
import { summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import { buildReturnStagePatch } from '~/app/planning/gifts/return-stage'
import type { Item } from '~/app/planning/records'
import { gift } from '~/tests/examples'
import { giftTabs } from '../gift-list/gift-tabs'
import { describePersonBudget } from './person-budget'
import { shoppingProgress } from './shopping-progress'

const toBuy = (price: number | null) => gift({ status: 'need_to_get', price })
const bought = (about: Partial<Item> = {}) => gift({ status: 'bought', price: 10, ...about })

// Each row gives budget, gifts and expected status. A budget of 0 counts as none, so the last two
// rows never speak of money left or over.
test.each([
  [100, [toBuy(60)], '£40 left'],
  [100, [toBuy(60), toBuy(null)], 'Up to £40 left · 1 price missing'],
  [100, [toBuy(120)], '£20 over budget'],
  [100, [toBuy(120), toBuy(null)], 'At least £20 over budget · 1 price missing'],
  [0, [], 'No budget set'],
  [0, [toBuy(null), bought({ price: null })], 'No budget set · 2 prices missing'],
])('a budget of £%d stands at: %#', (budget, gifts, status) =>
  expect(describePersonBudget(summariseRecipientBudget(gifts, budget))).toMatchObject({ status }),
)

test('only what we bought ourselves has to arrive and to be wrapped', () => {
  // Three of five are bought, hence 60 percent. The first is wrapped and so has arrived, the
  // second is still on order, and the third was bought by somebody else and counts for neither.
  const gifts = [
    bought({ wrapped: true }),
    bought({ ordered: true }),
    bought({ purchased_by_other: true }),
    toBuy(5),
    toBuy(5),
  ]
  expect(shoppingProgress(gifts)).toEqual({
    bought: 3,
    planned: 5,
    percent: 60,
    delivered: 1,
    wrapped: 1,
    isSorted: false,
    isChristmasReady: false,
  })
  // Sorted needs no wrapping, Christmas-ready does. An empty list is not sorted, although nothing
  // in it is left to buy.
  expect(shoppingProgress([bought()])).toMatchObject({ isSorted: true, isChristmasReady: false })
  expect(shoppingProgress([bought({ purchased_by_other: true })])).toMatchObject({ isChristmasReady: true })
  expect(shoppingProgress([])).toMatchObject({ percent: 0, isSorted: false })
})

test.each(['returned', 'refund_pending', 'refunded'] as const)('a gift that is %s is no present', (stage) => {
  const sentBack = bought({ wrapped: true, ...buildReturnStagePatch({}, stage) })
  expect(shoppingProgress([sentBack])).toMatchObject({ planned: 0, isSorted: false, isChristmasReady: false })
  expect(shoppingProgress([sentBack, bought()])).toMatchObject({ planned: 1, wrapped: 0, isSorted: true })
  expect(giftTabs([sentBack, bought()])).toMatchObject([{ count: 0 }, { count: 0 }, { count: 1 }])
})
