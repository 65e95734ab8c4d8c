/*
 * Checks the sentences made for price changes, watches and check times. One complete price and one
 * complete watch serve as the starting point, and the rows of the tables override a field or two
 * of them. The expected sentence comes first in a row and is also the name of its test.
 */
import { expect, test } from 'vitest'
import type { PriceWatchState, VerifiedPrice } from './price-watch'
import { describePriceChange, describePriceWatch, formatPriceCheckTime } from './price-words'

const price: VerifiedPrice = {
  freshness: 'fresh',
  currentPrice: 10,
  previousPrice: 12,
  movement: 'down',
  changeAmount: 2,
  retailer: 'Hollins & Wren',
  checkedAt: null,
  historyComplete: true,
  currentIsLowestObserved: true,
}

// The rows needn't agree with themselves: the second says 'up' although the price still goes from
// 12 to 10, because the words follow the movement given and don't compare the prices again.
test.each([
  ['Previously observed £12 · now £2 lower.', {}],
  ['Previously observed £12 · now £2 higher.', { movement: 'up' }],
  ['Previously observed £12.', { movement: 'none' }],
  ["We'll show a price change when one is available.", { previousPrice: null }],
  ['Price changes will appear when an updated price is available.', { freshness: 'stale' }],
] as const)('%s', (words, about) => expect(describePriceChange({ ...price, ...about })).toBe(words))

const watch: PriceWatchState = {
  watched: true,
  baselinePrice: 12,
  currentPrice: 10,
  currentFreshness: 'fresh',
  difference: 2,
  movement: 'lower',
}

test.each([
  ['Now £10 · £12 when you started watching · £2 lower.', {}],
  ['Now £12 · £12 when you started watching.', { currentPrice: 12, movement: 'none' }],
  ['You started Price Watch at £12. A current price is unavailable right now.', { currentPrice: null }],
  ['', { watched: false }],
] as const)('of a watch: %s', (words, about) =>
  expect(describePriceWatch({ ...watch, ...about })).toBe(words),
)

// The second moment has no offset, so JavaScript reads it as local time.
test('a check at an unknown time says so', () => {
  expect(formatPriceCheckTime('soon')).toBe('Check time unavailable')
  expect(formatPriceCheckTime('2026-12-03T09:05:00')).toBe('Checked 3 Dec, 09:05')
})
