/*
 * Pins down how products are scored, put into families and spread over a list of results. The
 * expected points are exact sums of the scoring weights. The fixture gives each title its own shop
 * and page and no brand, so a test brings these into play only by naming them.
 */
import { expect, test } from 'vitest'
import { diversifyProducts } from './diversify-products'
import { productFamilyKey } from './product-family'
import type { RecommendationProduct } from './recommendation-product'
import { productRelevance, relevanceForLike } from './relevance'

const product = (title: string, values: Partial<RecommendationProduct> = {}): RecommendationProduct => ({
  title,
  brand: null,
  retailer: `Shop of ${title}`,
  price: 10,
  currency: 'GBP',
  image: '',
  url: '',
  destinationUrl: `https://shop.example/${title}`,
  isAffiliate: true,
  advertiserId: '1',
  advertiserName: '',
  approvalRate: null,
  epc: null,
  source: 'verified-catalog',
  productId: null,
  searchTokens: [],
  score: 0,
  ...values,
})

// "Wireless headphones case" earns 14 for its word and 25 for the phrase, less 35 for an accessory
// nobody asked for: 4. "Gifts for the garden" holds its whole query and still gets 0, because no
// search word is left of that query.
test.each([
  ['gifts for the', 'Gifts for the garden', {}, 0],
  ['lego', 'LEGO Star Wars set', {}, 39],
  ['leggo', 'LEGO Star Wars set', {}, 7],
  ['headphones', 'Wireless headphones case', {}, 4],
  ['phone', 'Phone case', {}, 4],
  ['phone case', 'Phone case', {}, 53],
  ['phone', 'Protector case for tablets', {}, 0],
  ['acme mug', 'Blue mug', { brand: 'Acme' }, 23],
  ['soccer', 'Ball', { brand: 'Football Club', searchTokens: ['football'] }, 5],
])('a search for "%s" gives "%s" its points', (query, title, values, points) =>
  expect(productRelevance(product(title, values), query)).toBe(points),
)

test('who likes candles also likes one candle, and the other way round', () => {
  const [one, many] = [product('Candle in a jar'), product('Six candles')]
  // "adult" keeps the whole phrase out of the title, so the 14 points are for the one word,
  // matched in the singular.
  expect(relevanceForLike(one, 'Candles adult')).toBe(14)
  expect(relevanceForLike(many, 'Candle adult')).toBe(14)
  expect(relevanceForLike(one, 'Canals adult')).toBe(0)
})

test.each([
  ['Ring light with tripod', null, 'ring'],
  ['Acme Widget Deluxe', 'Acme', 'other:widget-deluxe'],
  ['Acme', 'Acme', 'other:acme'],
  ['Gift', null, 'other:product'],
])('"%s" of %s is of its family', (title, brand, key) =>
  expect(productFamilyKey(product(title, { brand }))).toBe(key),
)

test('no kind, brand or shop fills the top of the results', () => {
  const order = (products: RecommendationProduct[]) => diversifyProducts(products).map(({ title }) => title)
  // Without brands and with a shop for each, the family alone decides: two mugs pass, the others
  // wait behind the candles.
  const mugs = [1, 2, 3, 4, 5].map((number) => product(`Mug ${number}`))
  const candles = [product('Candle 1'), product('Candle 2')]
  expect(order([...mugs, ...candles])).toEqual([
    'Mug 1',
    'Mug 2',
    'Candle 1',
    'Candle 2',
    'Mug 3',
    'Mug 4',
    'Mug 5',
  ])
  // Each of these is a family of its own, so here the fourth product of a brand waits, and below
  // the fifth of a shop.
  const things = ['Lamp', 'Globe', 'Kite', 'Drum', 'Vase']
  expect(order(things.map((title) => product(title, { brand: title === 'Vase' ? 'Bo' : 'Acme' })))).toEqual([
    'Lamp',
    'Globe',
    'Kite',
    'Vase',
    'Drum',
  ])
  expect(
    order([...things, 'Clock'].map((title) => product(title, { retailer: title === 'Clock' ? 'B' : 'A' }))),
  ).toEqual(['Lamp', 'Globe', 'Kite', 'Drum', 'Clock', 'Vase'])
})

test('a product found twice is shown once, except in a list of two', () => {
  // The copy keeps the id and the page address made from "Mug"; its title alone differs.
  const mug = product('Mug', { productId: '7' })
  expect(diversifyProducts([mug, { ...mug, title: 'Mug, blue' }, product('Kite')])).toHaveLength(2)
  expect(diversifyProducts([mug, mug])).toEqual([mug, mug])
})
