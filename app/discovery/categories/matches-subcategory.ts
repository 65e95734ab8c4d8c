/*
 * Answers whether a product belongs under a given subcategory of a category. Some answers are
 * settled early: "all" accepts everything, and certain home titles are vetoed. Gaming groups,
 * beauty, jewellery, toys and consoles then go to their own classifiers, and what remains is
 * matched by words over the product's texts. An unknown category or subcategory gives false.
 */
import { wordList } from '../words/word-list'
import { classifyBeauty } from './beauty'
import { isConsoleTitle } from './console-title'
import { classifyGamingProduct } from './gaming'
import { classifyJewellery } from './jewellery'
import { GAMING_GROUPS, hasSubcategories, SUBCATEGORIES_BY_CATEGORY } from './subcategories'
import { subcategoryWords } from './subcategory-words'
import { classifyToy } from './toys'
import type { TitleTest } from './word-rules'

/** A product or an offer, as far as its subcategory depends on it. */
export interface SortedProduct {
  title: string
  retailer?: string | null
  category?: string | null
  categoryPath?: string | null
  description?: string | null
  /** Where the server has sorted it already. */
  gamingGroup?: string | null
}

const artMaterials = wordList(`
  art·supplies, art·[material|set|kit](s), paint·[set|kit](s), painting·[set|kit](s), colouring·[book|kit](s)
`)
const otherTools = wordList('garden·[tool|kit](s), gardening·[tool|kit](s), beauty·tool(s)')

/**
 * Holds just what the helpers below need, without the label that the rows in the subcategory
 * tables carry.
 */
interface SubcategoryRule {
  id: string
  pattern: TitleTest
}

/** For those that something else than their words decides. */
const notByWords: TitleTest = { test: () => false }

export function matchesSubcategory(product: SortedProduct, category: string, subcategory: string) {
  const { title } = product
  if (subcategory === 'all') return true
  // A veto on the title alone: "Fine art supplies" contains "fine art" and would otherwise pass as
  // art.
  if (category === 'home' && subcategory === 'art' && artMaterials.test(title)) return false
  if (category === 'home' && subcategory === 'tools' && otherTools.test(title)) return false
  if (category === 'games_tech' && GAMING_GROUPS.some(({ id }) => id === subcategory)) {
    // A stored group beats the title, even when the title points elsewhere. Null, undefined and an
    // empty string all fall back to classifying the title.
    return (product.gamingGroup || classifyGamingProduct({ title })?.group) === subcategory
  }
  if (!hasSubcategories(category)) return false
  // Has to follow the category check, since an unknown category has no list to search.
  if (!SUBCATEGORIES_BY_CATEGORY[category].some(({ id }) => id === subcategory)) return false
  const rule = { id: subcategory, pattern: subcategoryWords(category, subcategory) ?? notByWords }
  if (category === 'beauty') return isBeautyGift(product, rule)
  if (category === 'jewellery') return isJewelleryGift(product, rule)
  if (category === 'toys') return isToyGift(product, rule)
  if (category === 'games_tech' && subcategory === 'consoles') return isConsoleTitle(title)
  // Empty fields become empty strings, and the spaces keep the last word of one text from fusing
  // with the first of the next. Thus "The Long Winter" counts as fiction through its path "Books >
  // Fiction".
  return rule.pattern.test(
    [title, product.category, product.categoryPath, product.description].map((text) => text ?? '').join(' '),
  )
}

function isBeautyGift(
  { title, category, categoryPath, retailer }: SortedProduct,
  { id, pattern }: SubcategoryRule,
) {
  const found = classifyBeauty({
    title,
    sourceCategory: category,
    sourceCategoryPath: categoryPath,
    retailer,
  })
  if (found.status !== 'gift') return false
  return id === 'beauty-gift-sets' ? found.giftSet : pattern.test(title)
}

function isJewelleryGift(product: SortedProduct, { id, pattern }: SubcategoryRule) {
  const found = classifyJewellery(product)
  if (found.status !== 'gift') return false
  if (id === 'jewellery-sets') return found.giftSet
  // The words can add a second home: an engraved ring has the group rings, and is also found under
  // personalised-jewellery.
  return found.group === id || pattern.test(product.title)
}

function isToyGift({ title }: SortedProduct, { id, pattern }: SubcategoryRule) {
  const found = classifyToy({ title })
  return found.status === 'gift' && (found.group === id || pattern.test(title))
}
