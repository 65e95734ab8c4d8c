import { fnv1a } from '~/app/core/text/fnv1a'
import { withoutShop } from '~/app/products/names/without-shop'
import { classifyBeauty } from '../categories/beauty'
import { classifyGamingProduct, NON_GIFT_TECH_PATTERN } from '../categories/gaming'
import { detectGamingPlatforms } from '../categories/gaming-platforms'
import { detectGiftFamily, type GiftFamily } from '../categories/gift-family'
import { classifyJewellery } from '../categories/jewellery'
import { matchesSubcategory, type SortedProduct } from '../categories/matches-subcategory'
import { HOME_KEEPSAKE_PATTERN, PUZZLE_GAME_PATTERN } from '../categories/shared-words'
import { type ShoppingCategory, SUBCATEGORIES_BY_CATEGORY } from '../categories/subcategories'
import { classifyToy } from '../categories/toys'
import type { Kind } from '../kinds-of-gift/named-in'
import { wordsOf } from '../kinds-of-gift/names'
import { type Fed, shelvesIn, type Thing, thingOf, withoutBabies } from '../kinds-of-gift/thing-of'
import { occasionsFor, type Receiver, USUAL_PRESENTS } from '../kinds-of-gift/usual-presents'
import { heldIn } from '../people/needs'
import { wordList } from '../words/word-list'
import { audiencesOf } from './audiences'
import { isNonFestiveGift } from './festive'
import { mark, spokenMarks } from './product-words'
import { suitedAges } from './suited-ages'
import { tradeOf } from './trade-of'

/** A product as a shop's feed tells it. */
interface FedProduct extends Fed {
  brand: string | null
  retailer: string
  hasImage: boolean
  /** Its place among the shop's hundred bestsellers. */
  bestseller: number | null
}

/** Where people find a product. */
export interface ProductPlace {
  /** One of the shopping categories, or the label of another department. */
  category: string
  family: GiftFamily
  words: string[]
  /** The best come first. */
  rank: number
}

/** Sorts a product into the catalogue, once, as it is read; null when it is no gift. */
export function sortProduct(fed: FedProduct): ProductPlace | null {
  // "Robin mug | Jollypost Toys" is no toy.
  const title = withoutShop(fed.title, fed.retailer)
  const product = { ...fed, title, category: withoutBabies(fed.category) }
  if (isNoGift(product)) return null
  const thing = thingOf(product)
  const categories = categoriesOf(product, thing)
  const [category = otherLabel(thing)] = categories
  const named = `${title} ${product.brand ?? ''} ${categories.map((id) => WORDS_OF[id]).join(' ')}`
  const marks = marksOf(product, categories, thing)
  const about = [product.brand, product.category, ...thing.contents, ...spokenMarks(marks)]
  const held = heldIn(`${title} ${thing.kind?.id}`, about.join(' '))
  return {
    category,
    family: familyOf(product, categories, thing),
    words: [...new Set([...wordsIn(named), ...marks, ...held.map(mark.holds)])],
    rank: rankOf(product),
  }
}

/** What no shelf has is found by searching, and may be picked by its label. */
const otherLabel = ({ department }: Thing) =>
  department && !department.shelf ? department.label : 'More gifts'

const spares = wordList(`
  replacement(s), refill(s), spare(s), [spare|car|auto]·part(s), [printer|ink|toner]·cartridge(s), screen·protector(s)
  [wall|tv]·bracket(s), inner·tube(s), gas·[cartridge|canister](s), ball·bearings, [aa|aaa]·batteries, hoover·bag(s), tempered·glass, grave·vase(s), paint·thinner
  school·[uniform|shoes|shirt(s)|skirt(s)|trousers|pinafore|dress(es)]
`)
const remedies = wordList(`
  flea {9} [treatment|spot|tick](s), wormer(s), worming, #·pipette(s), [sleep·aid|pain·relief] {9} tablet(s), vape(s), e-liquid, nicotine, #mg, melatonin, slimming, detox {20} [tea|drink|juice|shake|patch|capsule|tablet|pill](s|es), weight·loss, cannabis, cbd, thc, kratom
`)
const spareShelves = wordList(
  'spare(s), part(s), school·uniform(s), back·to·school, consumables, medicine(s)',
)

/** What is bought because something broke, hurts or ran out, or because the school asks for it. Books may be called anything. */
const isNoGift = ({ title, category, trade }: FedProduct) =>
  spareShelves.test(category) ||
  (trade !== 'books' &&
    !/\bbook/i.test(category) &&
    (remedies.test(title) ||
      spares.test(title.replace(extras, '')) ||
      // A toner may also be for the skin.
      (!/\b(?:beauty|skin)/i.test(category) && NON_GIFT_TECH_PATTERN.test(title))))
/** "Torch with AA batteries" */
const extras = /\b(?:with|includes?|including|incl?)\b.*/i

/** "Make-up" is also found as "makeup". */
const wordsIn = (text: string) =>
  wordsOf(
    `${text} ${
      text
        .match(/[a-z]+-[a-z]+/gi)
        ?.join(' ')
        .replaceAll('-', '') ?? ''
    }`,
  )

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

const personalisedTitle = wordList('personalised, personalized, engraved, monogrammed')

/**
 * The categories in which a product is a gift, its main one first. Where the shop files it counts most; without that,
 * or for something personalised, which may be anything, its title has to say it.
 */
function categoriesOf(product: FedProduct, thing: Thing): ShoppingCategory[] {
  if (thing.isRude) return []
  const { id, shelf } = thing.department ?? {}
  if (shelf && (shelf === 'experiences' || id === 'pet')) return [shelf]
  const { filedOn } = thing
  const isTold = filedOn !== undefined && filedOn !== 'personalised'
  // Without a shelf of the shop, and without a name for the thing, its title is all there is.
  const guessed = isTold ? [filedOn] : thing.department ? [] : allCategories.filter((id) => id !== 'books')
  const found = guessed.filter((id) => id !== 'personalised' && isGiftOf(id, product, isTold))
  const isForChildren = suitedAges(product, thing).may[0] < 18
  // Children look at toys: only what they may have stands there.
  const others = (found.length > 0 ? found : shelfByKind(product, thing)).filter(
    (id) => id !== 'toys' || isForChildren,
  )
  if (filedOn === 'personalised') return ['personalised', ...others]
  return personalisedTitle.test(product.title) ? [...others, 'personalised'] : others
}

/** The rules of a shelf may find nothing to go by in a title that names a known thing. */
function shelfByKind(product: FedProduct, { kind, department }: Thing): ShoppingCategory[] {
  const shelf = kind?.isEveryday ? undefined : department?.shelf
  return shelf && [undefined, 'gift', 'review'].includes(statusOn(shelf, product)) ? [shelf] : []
}

const allCategories = Object.keys(WORDS_OF) as ShoppingCategory[]

function isGiftOf(id: ShoppingCategory, product: FedProduct, isFiledThere: boolean) {
  const { title } = product
  // What is behind its doors may be small; the calendar is a gift.
  if (id === 'toys' && isFiledThere && adventCalendars.test(title)) return true
  if (id === 'games_tech') {
    return !HOME_KEEPSAKE_PATTERN.test(title) && !PUZZLE_GAME_PATTERN.test(title) && isTech(product)
  }
  const status = statusOn(id, product)
  return status ? status === 'gift' : isFiledThere || subcategoriesOf(id, { title }).length > 0
}

/** What the rules of a shelf say, where it has such. */
function statusOn(id: ShoppingCategory, { title, retailer, category }: FedProduct) {
  if (id === 'toys') return classifyToy({ title }).status
  if (id === 'beauty') return classifyBeauty({ title, retailer, sourceCategory: category }).status
  return id === 'jewellery' ? classifyJewellery({ title, retailer }).status : undefined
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
const shelfIn = (path: string) => shelvesIn(path).at(-1) ?? ''

function familyOf(
  { title, category: path }: FedProduct,
  [category]: ShoppingCategory[],
  { department }: Thing,
): GiftFamily {
  if (category === 'games_tech') return classifyGamingProduct({ title }) ? 'gaming' : 'technology'
  const known = category && FAMILY_OF[category]
  return known ?? detectGiftFamily(title) ?? detectGiftFamily(shelfIn(path)) ?? department?.family ?? 'home'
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

const adventCalendars = wordList('advent·calendar(s)')
const bundles = wordList('gift·[set|box](s|es), bundle(s), hamper(s), box(ed)·set(s), selection·box(es)')

function marksOf(product: FedProduct, categories: ShoppingCategory[], thing: Thing) {
  const { title, bestseller } = product
  const shelves = categories.flatMap((category) =>
    subcategoriesOf(category, product).map((id) => ({ category, id })),
  )
  const { kind, department, subjects, mentions, isRude } = thing
  const marks = (categories.length > 0 ? categories : [otherLabel(thing)]).map(mark.category)
  marks.push(...shelves.map(({ category, id }) => mark.subcategory(category, id)))
  if (kind) marks.push(mark.thing(kind.id))
  if (department) marks.push(mark.department(department.id))
  marks.push(
    ...subjects.map(mark.subject),
    ...mentions.map(mark.mention),
    ...wordsOf(product.category).map(mark.shelf),
  )
  marks.push(...tradeOf(product, thing).map(mark.trade))
  const { best, may } = suitedAges(product, thing)
  marks.push(...YEARS.filter(within(best)).map(mark.age))
  marks.push(...YEARS.filter((year) => !within(may)(year)).map(mark.never))
  if (best[1] < 18) marks.push(mark.forChildren)
  if (isRude) marks.push(mark.rude)
  else if (kind) marks.push(...usualFor(kind).map(mark.usual), ...occasionsFor(kind.id).map(mark.subject))
  if (kind?.isEveryday) marks.push(mark.everyday)
  if (department?.id === 'game-tech') {
    const named = classifyGamingProduct({ title })?.platforms ?? detectGamingPlatforms(title)
    marks.push(...named.map(mark.platform))
  }
  marks.push(...audiencesOf(product, thing))
  if (!isNonFestiveGift(product) || [...subjects, ...mentions].includes('christmas')) marks.push(mark.festive)
  if (adventCalendars.test(title)) marks.push(mark.adventCalendar)
  if (bundles.test(title)) marks.push(mark.bundle)
  if (bestseller) marks.push(mark.bestseller)
  if (bestseller && categories.includes('books')) marks.push(mark.subcategory('books', 'bestsellers'))
  return marks
}

/** 18 stands for all adults. */
const YEARS = Array.from({ length: 19 }, (_, year) => year)
const within =
  ([from, to]: readonly [number, number]) =>
  (year: number) =>
    from <= year && year <= to

const usualFor = ({ id }: Kind) => RECEIVERS.filter((receiver) => USUAL_PRESENTS[receiver].includes(id))
const RECEIVERS = Object.keys(USUAL_PRESENTS) as Receiver[]

/** Bestsellers by their place, then the rest mixed, so that no shop fills a page. Sizes of one thing stay together. */
function rankOf({ title, retailer, bestseller, hasImage }: FedProduct) {
  const mixed = fnv1a(`${retailer} ${title.toLowerCase()}`) % 1_000_000
  if (!hasImage) return mixed
  return (bestseller ? 200 - bestseller : 1) * 1_000_000 + mixed
}
