/*
 * Turns the raw search parameters of the offers page into checked ones. The rules judge them
 * together, then shop and retailer pass a narrower check of their own. What isn't usable ends up
 * undefined instead of raising an error.
 */
import { oneOf } from '~/app/core/one-of'
import { searchRules, text, textLike } from '~/app/core/routes/search-rules'

const categories = [
  'beauty',
  'toys',
  'books',
  'games_tech',
  'jewellery',
  'home',
  'flowers',
  'experiences',
  'personalised',
  'hobbies',
  'food_hampers',
] as const

const rules = {
  view: oneOf('gifts', 'offers'),
  shop: text,
  retailer: text,
  category: oneOf(...categories),
  audience: oneOf('him', 'her'),
  voucherCategory: oneOf('codes', 'tech', 'gaming', ...categories),
  browse: oneOf('categories', 'subcategories', 'results'),
  subcategory: textLike(/^[a-z0-9-]{1,80}$/),
}
const known = searchRules(rules)

export type OffersPageParams = ReturnType<typeof known> & { advent?: true }

/** One wrong value drops them all, so that the page never opens half filtered; only `advent` stands alone. */
export function offersPageParams(raw: Record<string, unknown>): OffersPageParams {
  // Gives every known name a key, so that a dropped parameter is present as undefined. It must be
  // spread before the given values, or it would erase them.
  const nothing = Object.fromEntries(Object.keys(rules).map((name) => [name, undefined]))
  const given = knownOrNone(raw)
  return {
    advent: raw.advent === true || raw.advent === '1' || undefined,
    ...nothing,
    ...given,
    shop: parseShopId(given.shop),
    retailer: parseRetailerParam(given.retailer),
  }
}

function knownOrNone(raw: Record<string, unknown>): ReturnType<typeof known> {
  try {
    return known(raw)
  } catch {
    return {}
  }
}

/**
 * One to ten digits without a leading zero, kept as text: "3787" passes, "0" and "007" don't.
 */
export const parseShopId = (text: unknown) =>
  typeof text === 'string' && /^[1-9]\d{0,9}$/.test(text) ? text : undefined

/**
 * Trimmed before it is measured, so spaces around a name don't count towards the 100 characters.
 */
function parseRetailerParam(text: unknown) {
  const name = typeof text === 'string' ? text.trim() : ''
  return name && name.length <= 100 ? name : undefined
}
