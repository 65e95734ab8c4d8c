/*
 * Checks which watched gifts count as a saving, in what order they come, and how the line about a
 * gift's plan is put together. Every case starts from one kettle that does count and changes only
 * what it is about.
 */
import { expect, test } from 'vitest'
import type { PriceWatch } from '~/app/planning/price-watches/price-watch'
import { selectSavingNow, watchContextLine } from './saving-now'

const watch = (about: Partial<PriceWatch> = {}): PriceWatch => ({
  itemId: 'kettle',
  itemName: 'Kettle',
  itemStatus: 'need_to_get',
  baselinePrice: 45,
  currentPrice: 40,
  currentFreshness: 'fresh',
  difference: 5,
  movement: 'lower',
  retailerName: 'Hollins & Wren',
  createdAt: '2026-11-01T10:00:00+00:00',
  occasion: 'christmas',
  occasionName: null,
  occasionYear: 2026,
  recipientNames: ['Mum', 'Dad'],
  ...about,
})

test.each([
  ['it is bought', { itemStatus: 'bought' }],
  ['its price is old', { currentFreshness: 'stale' }],
  ['it costs more', { movement: 'higher' }],
  ['its price is gone', { currentPrice: null }],
  ['its shop is avoided, however that was written', { retailerName: 'HOLLINS  &  wren' }],
] as const)('a watched gift saves nothing now when %s', (_why, about) => {
  const avoided = 'retailerName' in about ? ['Hollins & Wren'] : ['Another shop']
  // The unchanged kettle has to pass first, or an empty result below would prove nothing.
  expect(selectSavingNow([watch()], ['Another shop'])).toHaveLength(1)
  expect(selectSavingNow([watch(about)], avoided)).toEqual([])
})

// The three gifts with a difference of 5 go by date, and "a" and "b", which share a date too, by
// id. The input is in another order, so an unsorted list would fail.
test('the most saved comes first, of equals the newest', () => {
  const later = '2026-12-01T10:00:00+00:00'
  const watches = [
    watch({ itemId: 'b' }),
    watch({ itemId: 'a' }),
    watch({ itemId: 'new', createdAt: later }),
    watch({ itemId: 'most', difference: 9, retailerName: null }),
  ]
  expect(selectSavingNow(watches, []).map(({ itemId }) => itemId)).toEqual(['most', 'new', 'a', 'b'])
})

test('people see for whom they watch it, in which plan', () => {
  expect(watchContextLine(watch())).toBe('Mum, Dad · Christmas 2026 · Hollins & Wren')
  // Empty parts must leave no stray separator, and a missing year no gap after the name.
  const wedding = { occasion: 'custom', occasionName: 'Wedding', occasionYear: null } as const
  expect(watchContextLine(watch({ ...wedding, recipientNames: [], retailerName: null }))).toBe('Wedding')
})
