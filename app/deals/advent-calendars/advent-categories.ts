/*
 * Sorts calendars into themes by the words in their titles. The list of themes supplies the chips,
 * the type of the keys and the test itself, so a new theme needs only one more entry there.
 */
import { wordList } from '~/app/discovery/words/word-list'
import type { AdventCalendarProduct } from './advent-calendar'

/**
 * The type parameter keeps each key as its literal; as a plain string, it would make
 * AdventCategory accept any text.
 */
const category = <Key extends string>(key: Key, label: string, words: string) => ({
  key,
  label,
  words: wordList(words),
})

/**
 * Whole words count: "tea" doesn't find "Teapots". An (s) allows the plural, and a dot joins words
 * that must stand together, as in "Harry Potter".
 */
const THEMES = [
  category(
    'chocolate',
    'Chocolate & sweets',
    'chocolate, sweet(s), candy, confectionery, cadbury, truffle(s)',
  ),
  category(
    'beauty',
    'Beauty',
    `beauty, skincare, makeup, cosmetic(s), mask(s), nail(s), lipstick, perfume, toiletries, bath, body, fragrance`,
  ),
  category(
    'toys',
    'Toys & games',
    `lego, playmobil, toy(s), game(s), collectible(s), figurine(s), mini·figure(s), puzzle(s), brick(s)`,
  ),
  category('books', 'Books & stories', 'book(s), stories, story, reading, harry·potter, minecraft·book'),
  category(
    'personalised',
    'Personalised',
    'personali[s|z]ed, custom, customised, customized, bespoke, name·on',
  ),
  category('reusable', 'Reusable', 'reusable, refillable, fill·your·own, wooden, fabric, empty·calendar'),
  category(
    'food',
    'Food & drink',
    'tea, coffee, biscuit(s), snack(s), food, treat(s), jam, honey, spice(s), hot·chocolate',
  ),
  category(
    'craft',
    'Crafts & activities',
    'craft(s), diy, colour, colouring, paint, painting, art, sewing, knitting, decorate',
  ),
  category('pets', 'Pets', 'dog(s), cat(s), pet(s), puppy, puppies, feline, canine'),
]

export type AdventCategory = 'all' | (typeof THEMES)[number]['key'] | 'other'

/** In the order of their chips. */
export const ADVENT_CATEGORIES: { key: AdventCategory; label: string }[] = [
  { key: 'all', label: 'All calendars' },
  ...THEMES,
  { key: 'other', label: 'Unusual' },
]

/** A calendar may belong to several; what belongs to none is unusual. */
export function isInAdventCategory(
  { title }: Pick<AdventCalendarProduct, 'title'>,
  category: AdventCategory,
) {
  if (category === 'all') return true
  const themes = THEMES.filter(({ words }) => words.test(title))
  // "Treats for cats" has the themes food and pets, so it is in both of these and not in "other".
  return category === 'other' ? themes.length === 0 : themes.some(({ key }) => key === category)
}
