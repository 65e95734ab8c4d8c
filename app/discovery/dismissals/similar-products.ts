import { onceForEach } from '~/app/core/once-for-each'
import { normaliseDuplicateTitle, normaliseDuplicateUrl } from '~/app/planning/duplicates/comparable-text'
import { FAMILY_WORDS } from '../products/product-family'
import type { RecommendationProduct } from '../products/recommendation-product'
import { cleanText } from '../words/search-tokens'
import { type DismissalFingerprint, productFingerprint } from './fingerprint'

/** Whether a product is the dismissed one, or so like it that it would annoy as much. */
export function isSimilarToDismissed(
  product: RecommendationProduct,
  { fingerprint: dismissed }: { fingerprint: DismissalFingerprint },
) {
  const [one, other] = [comparable(fingerprintOf(product)), comparable(dismissed)]
  if (one.page === other.page || one.title === other.title) return true
  if (one.productId && one.productId === other.productId && one.retailer === other.retailer) return true
  if (one.family !== other.family) return false
  const { shared, coverage } = tokenOverlap(one.tokens, other.tokens)
  const isSameBrand = one.brand && one.brand === other.brand
  return (isSameBrand && shared >= 2 && coverage >= 0.5) || (shared >= 3 && coverage >= 0.66)
}

// Each product is held against hundreds of dismissals, again with every letter that somebody types beside them.
const fingerprintOf = onceForEach(productFingerprint)
const comparable = onceForEach((fingerprint: DismissalFingerprint) => ({
  page: canonicalProductUrl(fingerprint.destinationUrl),
  productId: comparableText(fingerprint.productId),
  title: comparableText(fingerprint.title),
  brand: comparableText(fingerprint.brand),
  retailer: comparableText(fingerprint.retailer),
  family: fingerprint.family,
  tokens: fingerprint.tokens,
}))

/** The address of a product's page without what only tells where a visitor came from. */
const canonicalProductUrl = (link: unknown) => normaliseDuplicateUrl(cleanText(link, 2000))

export const comparableText = (text: unknown) => normaliseDuplicateTitle(cleanText(text, 500))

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
