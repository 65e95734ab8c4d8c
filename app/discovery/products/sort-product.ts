import { fnv1a } from '~/app/core/text/fnv1a'
import { classifyBeauty } from '../categories/beauty'
import { classifyGamingProduct, NON_GIFT_TECH_PATTERN } from '../categories/gaming'
import { detectGiftFamily, type GiftFamily } from '../categories/gift-family'
import { classifyJewellery } from '../categories/jewellery'
import { matchesSubcategory, type SortedProduct } from '../categories/matches-subcategory'
import { HOME_KEEPSAKE_PATTERN, PUZZLE_GAME_PATTERN } from '../categories/shared-words'
import { type ShoppingCategory, SUBCATEGORIES_BY_CATEGORY } from '../categories/subcategories'
import { classifyToy } from '../categories/toys'
import { searchTokens } from '../words/search-tokens'
import { wordList } from '../words/word-list'
import { isNonFestiveGift } from './festive'
import { mark, spellings } from './product-words'
import { suitedAges } from './suited-ages'

/** A product as a shop's feed tells it. */
export interface FedProduct {
  title: string
  brand: string | null
  retailer: string
  /** The shop's own, such as "Toys > Building". */
  category: string
  hasImage: boolean
  /** Its place among the shop's hundred bestsellers. */
  bestseller: number | null
}

/** Where people find a product. */
export interface ProductPlace {
  category: ShoppingCategory
  family: GiftFamily
  words: string[]
  /** The best come first. */
  rank: number
}

/** Sorts a product into the catalogue, once, as it is read; null when it is no gift. */
export function sortProduct(product: FedProduct): ProductPlace | null {
  const categories = categoriesOf(product)
  const [category] = categories
  if (!category) return null
  const family = familyOf(category, product)
  const words = searchTokens(`${product.title} ${product.brand ?? ''}`)
  words.push(
    ...searchTokens(`${family.replaceAll('_', ' ')} ${categories.map((id) => WORDS_OF[id]).join(' ')}`),
  )
  return {
    category,
    family,
    words: [...new Set([...words.flatMap(wordsIn), ...marksOf(product, categories)])],
    rank: rankOf(product),
  }
}

/** "make-up" is found as "makeup" and "die-cast" as "die cast". */
const wordsIn = (word: string) =>
  [word, ...word.split('-').filter((part) => part.length > 1)].flatMap(spellings)

/** What people type who mean all of a category. */
const WORDS_OF: Record<ShoppingCategory, string> = {
  games_tech: 'tech',
  beauty: 'beauty',
  toys: 'toy',
  books: 'book',
  jewellery: 'jewellery',
  home: 'home',
  flowers: 'flower',
  personalised: 'personalised',
  hobbies: 'hobby',
  experiences: 'experience',
  food_hampers: 'food',
}

/** How shops call the departments in which they file such things. */
const departments = Object.entries({
  games_tech: `tech, technology, electronic(s), electrical(s), gaming, video·game(s), console(s), computer(s), computing
    audio, headphone(s), phone(s), camera(s), gadget(s)`,
  experiences: 'experience(s), days·out, activities, getaway(s), short·break(s), ticket(s)',
  books: 'book(s), fiction, non-fiction',
  jewellery: 'jewel[le|e]ry, watches, necklace(s), bracelet(s), earring(s)',
  beauty: 'beauty, fragrance(s), perfume(s), cosmetics, make-up, skin·care, hair·care, toiletries, grooming',
  toys: 'toy(s), game(s)·[&|and]·puzzle(s), puzzle(s), jigsaw(s), board·game(s), doll(s), lego',
  food_hampers:
    'food, drink(s), hamper(s), chocolate(s), confectionery, sweets, tea, coffee, grocery, groceries',
  flowers: 'flower(s), bouquet(s), florist, plant(s), houseplant(s)',
  personalised: 'personalised, personalized, engraved',
  hobbies: `hobby, hobbies, craft(s), art·supplies, sport(s), fitness, gardening, outdoor(s), camping, stationery, music
    musical·instrument(s), pet(s), motoring, collectable(s), collectible(s), photography`,
  home: 'home, homeware(s), kitchen, kitchenware, dining, tableware, décor, decor, furnishing(s), candle(s), bedding, living',
} satisfies Record<ShoppingCategory, string>).map(([id, words]) => ({
  id: id as ShoppingCategory,
  words: wordList(words),
}))

const personalisedTitle = wordList('personalised, personalized, engraved, monogrammed')

/**
 * The categories in which a product is a gift, its main one first. Where the shop files it counts most; without that,
 * or for something personalised, which may be anything, its title has to say it.
 */
function categoriesOf(product: FedProduct) {
  if (NON_GIFT_TECH_PATTERN.test(product.title)) return []
  const filed = filedUnder(product.category)
  const isTold = filed.some((id) => id !== 'personalised')
  const found = (isTold ? filed : allCategories).filter((id) => isGiftOf(id, product, isTold))
  const isPersonalised = filed.includes('personalised') || personalisedTitle.test(product.title)
  const others = found.filter((id) => id !== 'personalised')
  if (!isPersonalised) return others
  return filed[0] === 'personalised'
    ? ['personalised' as const, ...others]
    : [...others, 'personalised' as const]
}

const allCategories = departments.map(({ id }) => id)

/** The first department that says something decides: "Toys > Vehicles > Camera cars" are toys. */
function filedUnder(path: string) {
  for (const department of path.split(/[>/|]/)) {
    const found = departments.filter(({ words }) => words.test(department)).map(({ id }) => id)
    if (found.length > 0) return found
  }
  return []
}

function isGiftOf(id: ShoppingCategory, product: FedProduct, isFiledThere: boolean) {
  const { title, retailer, category } = product
  switch (id) {
    case 'toys':
      // What is behind its doors may be small; the calendar is a gift.
      return classifyToy({ title }).status === 'gift' || (isFiledThere && adventCalendars.test(title))
    case 'beauty':
      return classifyBeauty({ title, retailer, sourceCategory: category }).status === 'gift'
    case 'jewellery':
      return classifyJewellery({ title, retailer }).status === 'gift'
    case 'games_tech':
      return !HOME_KEEPSAKE_PATTERN.test(title) && !PUZZLE_GAME_PATTERN.test(title) && isTech(product)
    default:
      return isFiledThere || subcategoriesOf(id, { title }).length > 0
  }
}

const isTech = (product: FedProduct) =>
  classifyGamingProduct(product) !== null || subcategoriesOf('games_tech', product).length > 0

/** By the title; where it names none, by the shop's own shelf. */
function subcategoriesOf(category: ShoppingCategory, { title, retailer, category: path = '' }: Shelved) {
  const matching = (product: SortedProduct) =>
    SUBCATEGORIES_BY_CATEGORY[category]
      .map(({ id }) => id)
      .filter((id) => matchesSubcategory(product, category, id))
  const named = matching({ title, retailer })
  return named.length > 0 || !path ? named : matching({ title, retailer, categoryPath: shelfIn(path) })
}

interface Shelved {
  title: string
  retailer?: string
  category?: string
}

/** "Family" in "Experiences > Family". */
const shelfIn = (path: string) => path.split(/[>/|]/).at(-1) ?? ''

function familyOf(category: ShoppingCategory, { title, category: path }: FedProduct): GiftFamily {
  if (category === 'games_tech') return classifyGamingProduct({ title }) ? 'gaming' : 'technology'
  return (
    FAMILY_OF[category] ??
    detectGiftFamily(title) ??
    detectGiftFamily(shelfIn(path)) ??
    (category === 'hobbies' ? 'arts_crafts' : 'home')
  )
}

const FAMILY_OF: Partial<Record<ShoppingCategory, GiftFamily>> = {
  beauty: 'beauty',
  toys: 'toys',
  books: 'book',
  jewellery: 'fashion',
  home: 'home',
  flowers: 'gardening',
  experiences: 'experience',
  food_hampers: 'food_cooking',
}

const forHim = wordList(`
  for him, men(')s, gentleman, gentlemen, dad(s), daddy, father(s), husband, boyfriend, grandad, grandfather, brother
  son, uncle, aftershave, beard, cufflink(s)
`)
const forHer = wordList(`
  for her, women(')s, ladies, mum(s), mummy, mother(s), wife, girlfriend, nan, nana, grandma, grandmother, sister
  daughter, auntie, aunt
`)
const mostlyForHer = wordList(
  'necklace(s), earring(s), bracelet(s), bangle(s), anklet(s), make-up, lipstick(s), eyeshadow(s)',
)

/** Whom a title speaks of, or whom such things are mostly given to. */
function audiencesOf(title: string) {
  const isForHim = forHim.test(title)
  const isForHer = forHer.test(title) || (!isForHim && mostlyForHer.test(title))
  return [...(isForHim ? ['him' as const] : []), ...(isForHer ? ['her' as const] : [])]
}

const adventCalendars = wordList('advent·calendar(s)')
const bundles = wordList('gift·[set|box](s|es), bundle(s), hamper(s), box(ed)·set(s), selection·box(es)')

function marksOf(product: FedProduct, categories: ShoppingCategory[]) {
  const { title, bestseller } = product
  const shelves = categories.flatMap((category) =>
    subcategoriesOf(category, product).map((id) => ({ category, id })),
  )
  const marks = categories.map(mark.category)
  for (const { category, id } of shelves) {
    marks.push(mark.subcategory(category, id), ...id.split('-').map(mark.kind))
  }
  const places = shelves.map(({ category, id }) => `${category}/${id}`)
  marks.push(...suitedAges(title, categories, places).map(mark.age))
  if (categories.includes('games_tech')) {
    marks.push(...(classifyGamingProduct({ title })?.platforms ?? []).map(mark.platform))
  }
  marks.push(...audiencesOf(title).map(mark.audience))
  if (!isNonFestiveGift(product)) marks.push(mark.festive)
  if (adventCalendars.test(title)) marks.push(mark.adventCalendar)
  if (bundles.test(title)) marks.push(mark.bundle)
  if (bestseller) marks.push(mark.bestseller)
  if (bestseller && categories.includes('books')) marks.push(mark.subcategory('books', 'bestsellers'))
  return marks
}

/** Bestsellers by their place, then the rest mixed, so that no shop fills a page. Sizes of one thing stay together. */
function rankOf({ title, retailer, bestseller, hasImage }: FedProduct) {
  const mixed = fnv1a(`${retailer} ${title.toLowerCase()}`) % 1_000_000
  if (!hasImage) return mixed
  return (bestseller ? 200 - bestseller : 1) * 1_000_000 + mixed
}
