/*
 * Checks matchesSubcategory over a table of products, and then the shape of the subcategory tables
 * it relies on. Most rows guard a border between two neighbouring choices, so they come in pairs
 * where one title is accepted in one place and refused in another.
 */
import { expect, test } from 'vitest'
import { matchesSubcategory, type SortedProduct } from './matches-subcategory'
import { HOME_KEEPSAKE_PATTERN } from './shared-words'
import { CATEGORY_LABELS, hasSubcategories, SUBCATEGORIES_BY_CATEGORY } from './subcategories'

/**
 * A plain string stands for a product with only a title; the objects are for rows that need
 * another field. "Ages 0-3" fits under-5, but "ages 3-12" must not: the pattern could read "3-1",
 * and the word boundary after it fails on the 2. The pair "constructor" and "name" checks that
 * names inherited from Object don't pass as categories.
 */
const cases: [string | SortedProduct, string, string, boolean][] = [
  ['Anything', 'nowhere', 'all', true],
  ['Anything', 'nowhere', 'art', false],
  ['Anything', 'constructor', 'name', false],
  ['Chanel perfume tester', 'beauty', 'perfume', false],
  ['Chanel perfume', 'beauty', 'perfume', true],
  ['Perfume gift set', 'beauty', 'beauty-gift-sets', true],
  ['Silver choker', 'jewellery', 'necklaces', true],
  ['Jewellery set with necklace', 'jewellery', 'jewellery-sets', true],
  ['Jewellery set with necklace', 'jewellery', 'necklaces', false],
  ['Watch and jewellery set', 'jewellery', 'watches', true],
  ['Watch and jewellery set', 'jewellery', 'jewellery-sets', true],
  ['Engraved ring', 'jewellery', 'personalised-jewellery', true],
  ['Uno', 'toys', 'board-games', true],
  ['Pretend play till', 'toys', 'pretend-play', true],
  ['Toy train set', 'toys', 'pretend-play', false],
  ['PlayStation 5 Console', 'games_tech', 'consoles', true],
  ['PlayStation 5 Console', 'games_tech', 'gaming-hardware', true],
  ['Wooden spoon', 'games_tech', 'gaming-hardware', false],
  [{ title: 'Wooden spoon', gamingGroup: 'audio-visual' }, 'games_tech', 'audio-visual', true],
  [{ title: 'Gamepad', gamingGroup: 'audio-visual' }, 'games_tech', 'controllers-input', false],
  ['Laptop backpack', 'games_tech', 'laptops', false],
  ['Laptop with a laptop bag', 'games_tech', 'laptops', true],
  ['Top 100 bestsellers', 'books', 'bestsellers', false],
  ['Fine art supplies', 'home', 'art', false],
  ['Fine art print', 'home', 'art', true],
  ['Gardening tools and hammer', 'home', 'tools', false],
  ['Non-fiction for winter', 'books', 'fiction', false],
  ['Science non fiction', 'books', 'fiction', false],
  [{ title: 'The Long Winter', categoryPath: 'Books > Fiction' }, 'books', 'fiction', true],
  ['Animals, ages 0-3', 'books', 'under-5', true],
  ['Animals, ages 3-12', 'books', 'under-5', false],
  ['Personalised oak chopping board for a new home', 'home', 'personalised-home', true],
  ['Personalised chopping board', 'home', 'personalised-home', false],
  ['Personalised chopping board', 'personalised', 'personalised-home', true],
  ['Spa weekend, 2-3 nights hotel stay', 'experiences', 'getaways', true],
  ['Wildflower seeds in a gift box', 'flowers', 'flower-sets', true],
]

test.each(cases)('%o in %s / %s: %s', (product, category, subcategory, expected) =>
  expect(
    matchesSubcategory(typeof product === 'string' ? { title: product } : product, category, subcategory),
  ).toBe(expected),
)

test('every category has its choices, each by its own name', () => {
  const counts = Object.values(SUBCATEGORIES_BY_CATEGORY).map(
    (rules) => new Set(rules.map(({ id }) => id)).size,
  )
  // Counted through a Set, so a repeated id lowers its number and fails. The numbers follow the
  // order of the categories in the table. Adding or removing a subcategory means changing its
  // count here; the first one also depends on GAMING_GROUPS.
  expect(counts).toEqual([26, 10, 11, 17, 8, 13, 7, 4, 10, 11, 5])
  expect(Object.keys(CATEGORY_LABELS).every(hasSubcategories)).toBe(true)
  // These have no table of their own; "toString" would slip through if inherited properties
  // counted.
  expect(['all', 'him', 'her', 'toString'].filter(hasSubcategories)).toEqual([])
})

test('a diffuser is for the home', () => {
  expect(HOME_KEEPSAKE_PATTERN.test('Tea light holders')).toBe(true)
  expect(HOME_KEEPSAKE_PATTERN.test('Reed diffuser')).toBe(true)
  // Only a diffuser with a fitting word beside it, such as "reed", or one in a gift box counts as
  // a keepsake.
  expect(HOME_KEEPSAKE_PATTERN.test('Hair diffuser')).toBe(false)
})
