/*
 * Covers when a product counts as similar to a dismissed one, how a fingerprint survives storage,
 * and how dismissals, dislikes and avoided shops filter recommendations together. Only the data
 * backend is mocked, so matching and parsing run for real. The steps of the last test depend on
 * their order, because what was loaded for a person stays in the module between calls.
 */
import { expect, test, vi } from 'vitest'
import { readRows } from '~/app/core/backend/data'
import type { RecommendationProduct } from '../products/recommendation-product'
import { parseFingerprint, productFingerprint, serialiseFingerprint } from './fingerprint'
import {
  filterRecommendations,
  loadRecommendationDismissals,
  localRecommendationDismissal,
} from './recommendation-dismissals'
import { matchesShopsToAvoid } from './shops-to-avoid'
import { isSimilarToDismissed, tokenOverlap } from './similar-products'

vi.mock('~/app/core/backend/data')

/**
 * Unchanged, this is the product that the first table dismisses; each case there alters what it
 * could be known by.
 */
const product = (changes: Partial<RecommendationProduct> = {}): RecommendationProduct => ({
  title: 'Walnut desk tidy',
  brand: null,
  retailer: 'Potters Yard',
  price: 20,
  currency: 'GBP',
  image: '',
  url: 'https://clicks.example/1',
  destinationUrl: 'https://shop.example/tidy',
  isAffiliate: true,
  advertiserId: '1',
  advertiserName: 'Potters Yard',
  approvalRate: null,
  epc: null,
  source: 'verified-catalog',
  productId: 'T-1',
  searchTokens: [],
  score: 0,
  ...changes,
})

/**
 * There is no product number, and the address follows the title, so two different titles can't
 * match by page or number. The outcome then rests on brand, family and words.
 */
const mug = (title: string, brand: string | null = 'Acme') =>
  product({ title, brand, retailer: '', productId: null, destinationUrl: `https://shop.example/${title}` })

test.each([
  [
    'its page with other tracking',
    { title: 'Tidy', productId: null, destinationUrl: 'https://shop.example/tidy/?utm_source=a&GCLID=1#top' },
    true,
  ],
  ['its number in the same shop', { title: 'Tidy', destinationUrl: 'https://shop.example/2' }, true],
  [
    'its number in another shop',
    { title: 'Socks', retailer: 'Barn', destinationUrl: 'https://barn.example/2' },
    false,
  ],
  [
    'its title elsewhere',
    { title: 'WALNUT desk-tidy', productId: null, destinationUrl: 'https://b.example' },
    true,
  ],
])('a dismissed product is known by %s', (_by, changes, similar) =>
  expect(isSimilarToDismissed(product(changes), localRecommendationDismissal('anna', product()))).toBe(
    similar,
  ),
)

// The first pair shares "acme" and "blue" out of four telling words, which is 0.5 and just enough
// within one brand; "tall" makes it 2 of 5, or 0.4. Without a brand, 3 of 4 is 0.75 and passes,
// while 3 of 5 is 0.6 and stays below 0.66. The last pair shares four words and fails only because
// a mug and a candle are of different families.
test.each([
  ['Acme blue fox mug', 'Acme blue owl mug', 'Acme', true],
  ['Acme blue fox tall mug', 'Acme blue owl mug', 'Acme', false],
  ['blue fox tall forest mug', 'blue fox tall mug', null, true],
  ['blue fox tall forest mug', 'blue fox tall meadow mug', null, false],
  ['blue fox tall forest mug', 'blue fox tall forest candle', null, false],
])('"%s" beside "%s"', (offered, dismissed, brand, similar) =>
  expect(
    isSimilarToDismissed(mug(offered, brand), localRecommendationDismissal('anna', mug(dismissed, brand))),
  ).toBe(similar),
)

// "mug" and "set" are dropped before counting, which leaves "fox" against "owl": 0 of 2.
test('words that all products of a kind share tell nothing', () =>
  expect(tokenOverlap(['mug', 'set', 'fox'], ['mug', 'set', 'owl'])).toEqual({ shared: 0, coverage: 0 }))

// A seller matches when either name contains the other, so "Barn" is caught by "Toy Barn". An
// address has to match by whole words, so toy-barn is caught and toybarn is not.
test.each([
  ['Page Turner & Co', 'https://x.example', true],
  ['Barn', 'https://x.example', true],
  ['Else', 'https://www.toy-barn.co.uk/a', true],
  ['Else', 'https://toybarn.co.uk/a', false],
  ['', 'no address', false],
])('a product of %s at %s', (retailer, destinationUrl, avoided) =>
  expect(matchesShopsToAvoid({ retailer, destinationUrl }, ['Toy Barn', 'Page Turner'])).toBe(avoided),
)

test('a stored dismissal reads as it was written, and nothing else as one', () => {
  const fingerprint = productFingerprint(product())
  expect(parseFingerprint(serialiseFingerprint(fingerprint))).toEqual(fingerprint)
  // The last one isn't JSON at all; the others parse, but hold no address, title or family.
  for (const other of ['{}', 'null', '[]', 'a wish']) expect(parseFingerprint(other)).toBeNull()
})

test("a person's own dismissals, dislikes and avoided shops decide what is recommended", async () => {
  const products = Array.from({ length: 12 }, (_, index) =>
    product({
      title: `Thing${index}`,
      productId: `${index}`,
      destinationUrl: `https://shop.example/${index}`,
      retailer: index === 3 ? 'Toy Barn' : 'Else',
    }),
  )
  // Dismisses Thing0 for the given person, but always filters for anna.
  const titles = (dismissed: string, dislikes = '') => {
    const [first] = products
    const dismissals = first ? [localRecommendationDismissal(dismissed, first)] : []
    return filterRecommendations(products, dismissals, 'anna', dislikes).map(({ title }) => title)
  }
  // Nothing has been loaded for anna yet, so the product from Toy Barn still passes, and ben's
  // dismissal doesn't touch her list. Only the limit of ten shortens it.
  expect(titles('ben')).toEqual(products.slice(0, 10).map(({ title }) => title))

  const read = vi.mocked(readRows)
  // The answers are handed out in the order of the calls: the dismissals first, then the person's
  // row.
  read.mockResolvedValueOnce([]).mockResolvedValueOnce([{ shops_to_avoid: 'Toy Barn' }] as never)
  await loadRecommendationDismissals('household', 'anna')
  // Thing0 goes as dismissed, Thing1 as disliked and Thing3 for its shop, which leaves nine of
  // twelve. Thing10 and Thing11 stay, so a dislike doesn't match the mere beginning of a word.
  expect(titles('anna', 'no thing1')).toEqual([2, 4, 5, 6, 7, 8, 9, 10, 11].map((index) => `Thing${index}`))

  // No row for the person makes the load fail, and from then on anna gets nothing, whatever the
  // dismissals say.
  read.mockResolvedValueOnce([]).mockResolvedValueOnce([])
  await expect(loadRecommendationDismissals('household', 'anna')).rejects.toThrow('unavailable')
  expect(titles('ben')).toEqual([])
})
