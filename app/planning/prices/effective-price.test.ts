/*
 * Pins down which price counts for a gift and how its quantity multiplies it. Most rows vary one
 * bought gift, listed at 20 and paid at 18, so the result shows which of the two was taken.
 */
import { expect, test } from 'vitest'
import { effectiveItemPrice, effectiveItemTotal } from './effective-price'

const bought = { status: 'bought', price: 20, actual_price: 18 } as const

test.each([
  ['what was paid', bought, 18],
  ['the list price, when someone else paid', { ...bought, purchased_by_other: true }, 20],
  ['the list price, until it is bought', { ...bought, status: 'need_to_get' as const }, 20],
  ['nothing known', { status: 'inspiration' as const, price: null }, null],
  ['nothing, for a negative price', { status: 'inspiration' as const, price: -5 }, null],
])('a gift shows %s', (_what, gift, price) => expect(effectiveItemPrice(gift)).toBe(price))

test('a line counts every piece, and at least one', () => {
  // Three pieces at 12.5 make 37.5, while a quantity of 0 and a missing one both count as one
  // piece.
  const total = (quantity?: number) => effectiveItemTotal({ status: 'inspiration', price: 12.5, quantity })
  expect([total(3), total(0), total()]).toEqual([37.5, 12.5, 12.5])
})
