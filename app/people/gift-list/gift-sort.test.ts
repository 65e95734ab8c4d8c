/*
 * Checks the four orders and the text search of `filterAndSortGifts` on one small list, whose own
 * order stands for "recent".
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { filterAndSortGifts, type GiftSort } from './gift-sort'

/**
 * The totals are 8, 5 × 2 = 10 and, as the paid price goes first, 12 for Éclairs. Book 2 and Vase
 * count as unpriced and keep their order at the end.
 */
const gifts = [
  gift({ name: 'Book 10', price: 8 }),
  gift({ name: 'scarf', price: 5, quantity: 2, retailer_name: 'Hollins & Wren' }),
  gift({ name: 'Book 2' }),
  gift({ name: 'Éclairs', price: 20, actual_price: 12, status: 'bought' }),
  gift({ name: 'Vase', price: -1 }),
]

test.each<[GiftSort, string[]]>([
  ['recent', ['Book 10', 'scarf', 'Book 2', 'Éclairs', 'Vase']],
  ['name', ['Book 2', 'Book 10', 'Éclairs', 'scarf', 'Vase']],
  ['price-low', ['Book 10', 'scarf', 'Éclairs', 'Book 2', 'Vase']],
  ['price-high', ['Éclairs', 'scarf', 'Book 10', 'Book 2', 'Vase']],
])('sorted by %s', (sort, names) =>
  expect(filterAndSortGifts(gifts, ' ', sort).map(({ name }) => name)).toEqual(names),
)

test('a gift is found by its name or its shop', () => {
  expect(filterAndSortGifts(gifts, ' BOOK', 'recent')).toHaveLength(2)
  expect(filterAndSortGifts(gifts, 'wren', 'recent').map(({ name }) => name)).toEqual(['scarf'])
})
