import { FAMILY_WORDS } from '../products/product-family'
import type { RecommendationProduct } from '../products/recommendation-product'
import { cleanText } from '../words/search-tokens'
import { type DismissalFingerprint, productFingerprint } from './fingerprint'

/** Whether a product is the dismissed one, or so like it that it would annoy as much. */
export function isSimilarToDismissed(
  product: RecommendationProduct,
  { fingerprint: dismissed }: { fingerprint: DismissalFingerprint },
) {
  const offered = productFingerprint(product)
  const isSame = (key: 'productId' | 'title' | 'brand' | 'retailer') =>
    comparableText(offered[key]) === comparableText(dismissed[key])
  if (canonicalProductUrl(offered.destinationUrl) === canonicalProductUrl(dismissed.destinationUrl))
    return true
  if (offered.productId && dismissed.productId && isSame('productId') && isSame('retailer')) return true
  if (isSame('title')) return true
  if (offered.family !== dismissed.family) return false
  const { shared, coverage } = tokenOverlap(offered.tokens, dismissed.tokens)
  const isSameBrand = offered.brand && dismissed.brand && isSame('brand')
  return (isSameBrand && shared >= 2 && coverage >= 0.5) || (shared >= 3 && coverage >= 0.66)
}

/** The address of a product's page without what only tells where a visitor came from. */
export function canonicalProductUrl(link: unknown) {
  const text = cleanText(link, 2000)
  if (!URL.canParse(text)) return text.replace(/\/$/, '').toLowerCase()
  const url = new URL(text)
  url.hash = ''
  for (const name of [...url.searchParams.keys()])
    if (/^(utm_.*|fbclid|gclid|msclkid)$/i.test(name)) url.searchParams.delete(name)
  return url.href.replace(/\/$/, '').toLowerCase()
}

export const comparableText = (text: unknown) =>
  cleanText(text, 500)
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ')
    .trim()

const GENERIC_PRODUCT_WORDS = new Set([
  ...'new set pack piece pieces small medium large mini classic premium official style collection edition'.split(
    ' ',
  ),
  ...FAMILY_WORDS,
])
// These are said of few products, so two that share them are alike.
for (const word of 'boardgame boardgames softtoy moisturiser moisturizers lipsticks'.split(' '))
  GENERIC_PRODUCT_WORDS.delete(word)

/** How many telling words two products share, and what part of all their telling words that is. */
export function tokenOverlap(one: readonly string[], other: readonly string[]) {
  const [ours, theirs] = [one, other].map(
    (tokens) => new Set(tokens.filter((token) => !GENERIC_PRODUCT_WORDS.has(token))),
  ) as [Set<string>, Set<string>]
  const shared = [...ours].filter((token) => theirs.has(token)).length
  const all = ours.size + theirs.size - shared
  return { shared, coverage: all && shared / all }
}
