/*
 * Checks which gifts count as hidden at home and how their free-text places are grouped, suggested
 * and matched. The grouping and suggestion tests read one shared list, whose order matters because
 * the first spelling met becomes the name of the place.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { setReturnStageTag } from '../gifts/return-stage'
import { hasHidingPlace } from './held-gift'
import {
  groupGiftsByLocation,
  listStorageLocationSuggestions,
  matchStorageLocation,
} from './storage-locations'

/**
 * The overrides are spread last, so a case can replace even the bought status.
 */
const hidden = (id: string, storage_location: string | null, about = {}) =>
  gift({ id, status: 'bought', storage_location, ...about })

test.each([
  ['given', { tags: [' GIFT:given '] }],
  ['on its way', { ordered: true }],
  ['sent back', { tags: setReturnStageTag([], 'returned') }],
  ['refunded', { return_resolved: true }],
  ['bought by somebody else', { purchased_by_other: true }],
  ['an expense', { is_extra_expense: true }],
  ['not bought yet', { status: 'need_to_get' }],
])('a gift that is %s hides nowhere', (_why, about) => {
  expect(hasHidingPlace(hidden('scarf', 'Loft', about))).toBe(false)
  expect(hasHidingPlace(hidden('scarf', 'Loft', { ordered: true, delivered: true }))).toBe(true)
})

const gifts = [
  hidden('a', 'Wardrobe'),
  hidden('b', null),
  hidden('c', ' under  the Bed '),
  hidden('d', 'Under the bed'),
  hidden('e', 'attic'),
]

test('two spellings are one place, and gifts without a place come last', () => {
  expect(
    groupGiftsByLocation(gifts).map(({ location, items }) => [location, items.map(({ id }) => id).join()]),
  ).toEqual([
    ['attic', 'e'],
    ['under the Bed', 'c,d'],
    ['Wardrobe', 'a'],
    [null, 'b'],
  ])
})

test('the most used places are offered first, and what is typed becomes one of them', () => {
  // Leaving out e removes the attic; two gifts put the bed before the wardrobe, which has one.
  expect(listStorageLocationSuggestions(gifts, 'e')).toEqual(['under the Bed', 'Wardrobe'])
  const places = listStorageLocationSuggestions(gifts)
  expect(matchStorageLocation(' UNDER the  bed', places)).toBe('under the Bed')
  // No known place has this key, so the typed text comes back with its spaces collapsed.
  expect(matchStorageLocation(' New   shed ', places)).toBe('New shed')
  expect(matchStorageLocation('   ', places)).toBeNull()
})
