/*
 * Checks how a gift gets its price, how that price is rounded up to a sum to spend, and which gift
 * is suggested first.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { affordableItemPrice, nextAffordableStep, suggestionAmount } from './next-gift'

/**
 * Only this status counts as still to buy, so the cases below start from it; a bare example gift
 * has no cost.
 */
const toBuy = (about = {}) => gift({ status: 'need_to_get', ...about })

test.each([
  ['all of its pieces', toBuy({ price: 12.5, quantity: 2 }), {}, 25],
  ['the latest checked price', toBuy({ price: 30 }), { gift: 9.99 }, 9.99],
  ['the saved price, where none was found', toBuy({ price: 30 }), { gift: 0 }, 30],
  ['one, where the quantity makes no sense', toBuy({ price: 10, quantity: -1 }), {}, 10],
  ['nothing known, without a price', toBuy({ price: 0 }), {}, null],
  ['nothing, once somebody else bought it', toBuy({ price: 10, purchased_by_other: true }), {}, null],
  ['nothing, as an idea', gift({ price: 10 }), {}, null],
])('a gift to buy costs %s', (_what, item, prices, cost) =>
  expect(affordableItemPrice(item, prices)).toBe(cost),
)

test('the sum to spend is round and pays for the gift', () => {
  // 10.01 is past the first step and gives 20; 42.5 / 5 is 8.5, rounded up to 9, which gives 45.
  expect([7.99, 10, 10.01, 20, 20.01, 25, 42.5].map(suggestionAmount)).toEqual([10, 10, 20, 20, 25, 25, 45])
})

test('the cheapest gift comes first, and of two at one price always the same', () => {
  // Two cost 15, so the smaller id wins, and 15 rounds up to 20.
  const gifts = [toBuy({ id: 'b', price: 15 }), toBuy({ id: 'a', price: 15 }), toBuy({ id: 'c' })]
  expect(nextAffordableStep(gifts)).toMatchObject({
    title: 'Tick one gift off for £20 or less',
    cheapestItemId: 'a',
    knownPriceCount: 2,
    unknownPriceCount: 1,
  })
  expect(nextAffordableStep([toBuy()])).toMatchObject({ title: 'Choose one gift to buy next', amount: null })
  expect(nextAffordableStep([gift(), gift({ status: 'bought' })])).toBeNull()
})
