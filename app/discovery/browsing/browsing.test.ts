/*
 * Checks the rules behind browsing the catalogue: where an address leads, which searches are too
 * short, which gifts and shops are shown, and how many tiles each category has. The functions are
 * called directly with small made-up gifts, without drawing anything.
 */
import { expect, test } from 'vitest'
import type { CatalogueGift } from '../catalogue/catalogue-gift'
import { type ShoppingCategory, SUBCATEGORIES_BY_CATEGORY } from '../categories/subcategories'
import { subcategoryTileGroups } from '../tiles/subcategory-tile-groups'
import { startOf } from './browse-location'
import { isTooShortCatalogueSearch } from './catalogue-search'
import { giftsForOccasion, shopChoices, shopIdOf, shownGifts } from './shown-gifts'

// Imports run before this line, so the tested code finds these settings only when it reads them on
// being called. Host and publisher match the link of the example gift below.
globalThis.__TOV_PUBLIC_CONFIG__ = { affiliateHosts: ['click.example'], affiliatePublisherId: '7' }

const gift = (about: Partial<CatalogueGift> = {}): CatalogueGift => ({
  id: '1',
  advertiserId: '12',
  url: 'https://click.example/cread.php?awinmid=12&awinaffid=7&ued=https%3A%2F%2Fshop.example',
  title: 'Sage teapot',
  image: '',
  retailer: 'Potters',
  category: 'Home & Living',
  price: 42,
  family: 'home',
  rankReason: 'Gift idea',
  ...about,
})

// The shop case shows that a shop outranks a category, and the last one that a subcategory is
// dropped unless results are shown. Gifts for her have no subcategories, so they stay at the first
// stage.
test.each([
  ['nothing', {}, ['categories', 'all', 'all']],
  ['a category', { initialCategory: 'home' }, ['subcategories', 'home', 'all']],
  ['gifts for her', { initialCategory: 'her' }, ['categories', 'her', 'all']],
  ['a shop', { initialShop: 'Potters', initialCategory: 'home' }, ['results', 'all', 'all']],
  [
    'a shelf',
    { initialBrowseStage: 'results', initialCategory: 'home', initialSubcategory: 'candles' },
    ['results', 'home', 'candles'],
  ],
  [
    'a shelf without its gifts',
    { initialBrowseStage: 'subcategories', initialCategory: 'home', initialSubcategory: 'candles' },
    ['subcategories', 'home', 'all'],
  ],
] as const)('an address with %s leads to its place in the catalogue', (_, start, place) => {
  const { stage, category, subcategory } = startOf(start)
  expect([stage, category, subcategory]).toEqual(place)
})

// The comparison ignores case and outer spaces, so " The " is caught. "up" passes, being neither a
// single letter nor a listed word, and an empty search passes because it means plain browsing.
test('words that say nothing are not searched for', () => {
  expect(['t', 'to', ' The ', 'toy', 'up', ''].filter(isTooShortCatalogueSearch)).toEqual([
    't',
    'to',
    ' The ',
  ])
})

// Gift 2 links straight to its shop. Gift 3 repeats the title of gift 1 but for case and spaces,
// across pages. Gift 4 has that title too, but from another advertiser, so it stays.
test('a gift is shown once, and only with a link of our own', () => {
  const pages = [
    { gifts: [gift(), gift({ id: '2', url: 'https://shop.example/teapot', title: 'Jug' })], nextCursor: 2 },
    {
      gifts: [gift({ id: '3', title: ' SAGE teapot ' }), gift({ id: '4', advertiserId: '13' })],
      nextCursor: null,
    },
  ]
  expect(shownGifts(pages, '7').map(({ id }) => id)).toEqual(['1', '4'])
  // Without a publisher id no link can count as our own.
  expect(shownGifts(pages, undefined)).toEqual([])
})

test('shops are known from those that joined and from their gifts', () => {
  const joined = [
    { id: '12', name: 'Potters' },
    { id: '14', name: 'Archers' },
  ]
  const feed = [gift({ retailer: "Potters' Yard" }), gift({ advertiserId: '13', retailer: 'Jugs' })]
  // Shop 12 goes by the name in its gifts here, yet its joined name still finds it below. Archers
  // is listed without having any gift.
  expect(shopChoices(feed, joined).map(({ name }) => name)).toEqual(['Archers', 'Jugs', "Potters' Yard"])
  // An unknown name gives "0" rather than "all", so it doesn't widen the choice to every shop.
  expect(['all', 'Potters', 'Jugs', 'Nobody'].map((name) => shopIdOf(name, joined, feed))).toEqual([
    'all',
    '12',
    '13',
    '0',
  ])
})

test('a birthday has no stockings', () => {
  const feed = [gift(), gift({ id: '2', title: 'Stocking filler set' })]
  expect(giftsForOccasion(feed, 'christmas', '7')).toHaveLength(2)
  expect(giftsForOccasion(feed, 'birthday', '7')).toHaveLength(1)
})

test('every tile leads to a shelf that there is', () => {
  const count = (category: ShoppingCategory, kind: 'gifts' | 'offers' = 'gifts') =>
    subcategoryTileGroups(category, kind).map(({ tiles }) => tiles.length)
  // Taken from the categories themselves, so a new one fails here until its count is added. Each
  // number is one group of tiles; only games_tech has two.
  const categories = Object.keys(SUBCATEGORIES_BY_CATEGORY) as ShoppingCategory[]
  expect(Object.fromEntries(categories.map((category) => [category, count(category)]))).toEqual({
    beauty: [7],
    toys: [9],
    books: [12],
    games_tech: [7, 6],
    jewellery: [8],
    home: [8],
    flowers: [7],
    experiences: [9],
    personalised: [4],
    hobbies: [10],
    food_hampers: [5],
  })
  expect(count('books', 'offers')).toEqual([11])
})
