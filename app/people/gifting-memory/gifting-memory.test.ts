/*
 * Follows an old gift through its three paths: listed in the memory, copied to buy again, and
 * typed in by hand. The functions are called directly with plain records, without any component.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { buildPreviousGiftValues, checkPreviousGift, newPreviousGift } from './previous-gift-form'
import { listPreviousGifts, summariseGiftingMemory } from './previous-gifts'
import { buildQuickAddValues } from './quick-add'

const given = (name: string, occasion: 'christmas' | 'birthday', occasion_year: number, about = {}) =>
  gift({ id: name, name, status: 'bought', room_ids: ['dad'], occasion, occasion_year, ...about })

/**
 * Each of the last four breaks one rule: not bought, in the stash, an extra expense, or for
 * another person. Map was created before Mug and Scarf but still precedes them, since the occasion
 * is compared before the creation time.
 */
const gifts = [
  given('This Christmas', 'christmas', 2026),
  given('Scarf', 'christmas', 2025, { created_at: '2025-11-01' }),
  given('Mug', 'christmas', 2025, { created_at: '2025-12-01' }),
  given('Map', 'birthday', 2025, { created_at: '2025-01-01' }),
  given('Kite', 'birthday', 2026),
  given('Idea', 'christmas', 2025, { status: 'inspiration' }),
  given('In the stash', 'christmas', 2025, { is_stash: true }),
  given('Paper', 'christmas', 2025, { is_extra_expense: true }),
  given('For Mum', 'christmas', 2025, { room_ids: ['mum'] }),
]

test.each([
  ['christmas', ['Kite', 'Map', 'Mug', 'Scarf']],
  ['birthday', ['Map', 'Mug', 'Scarf']],
] as const)('what was given before this %s, the newest first', (occasion, expected) => {
  // Kite, a birthday gift of 2026, is earlier than Christmas 2026 but belongs to the current plan
  // when that is the birthday of 2026.
  const previous = listPreviousGifts(gifts, 'dad', { occasion, year: 2026 })
  expect(previous.map((entry) => entry.gift.name)).toEqual(expected)
  expect(summariseGiftingMemory(previous)).toMatchObject({
    occasions: ['birthday', 'christmas'],
    mostRecent: { gift: { name: expected[0] } },
  })
})

// The listed price is null, so the 35 that was paid takes its place. The photo is dropped because
// the gift has an `image_reference`.
test('an old gift is added to buy again, without how it went or its private photo', () => {
  const old = gift({
    price: null,
    actual_price: 35,
    tags: ['reaction:loved', 'capture_source:clipboard'],
    image: 'https://files.test/signed',
    image_reference: 'gift-photo:a/b.jpg',
  })
  expect(buildQuickAddValues(old, { occasion: 'birthday', year: 2027 })).toMatchObject({
    price: 35,
    status: 'need_to_get',
    tags: ['capture_source:clipboard'],
    image: null,
    occasion_year: 2027,
    gift_year: null,
  })
})

/**
 * The year starts as 2025, one before the 2026 passed in, so each case below changes only what it
 * tests.
 */
const form = { ...newPreviousGift(2026), name: ' Perfume ' }

// An empty year turns into 0, a whole number, and so fails on the lower limit instead. In the last
// case nothing is wrong: a price of 0 and a scheme in capitals are both accepted.
test.each([
  [{ year: '2026' }, 'Choose a year before 2026.'],
  [{ year: '' }, 'Year must be 1900 or later.'],
  [{ year: '2020.5' }, 'Enter a whole year.'],
  [{ price: '4,50' }, 'Price must be zero or more.'],
  [{ price: '-1' }, 'Price must be zero or more.'],
  [{ link: 'shop.test' }, 'Product link must start with http:// or https://'],
  [{ image: 'https://shop.test/a b' }, 'Image URL must start with http:// or https://'],
  [{ price: '0', link: 'HTTPS://shop.test' }, undefined],
])('%o is answered with %s', (typed, message) =>
  expect(checkPreviousGift({ ...form, ...typed }, 2026)?.message).toBe(message),
)

test('a gift of the past is bought, in the year it was given', () => {
  expect(buildPreviousGiftValues({ ...form, price: '12.50', reaction: 'loved' }, 'christmas')).toMatchObject({
    name: 'Perfume',
    price: 12.5,
    actual_price: 12.5,
    status: 'bought',
    tags: ['reaction:loved'],
    occasion_year: 2025,
    gift_year: 2025,
    brand: null,
  })
})
