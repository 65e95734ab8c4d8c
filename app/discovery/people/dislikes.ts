import { listEntries } from '~/app/core/text/list-entries'
import type { RecommendationProduct } from '../products/recommendation-product'
import { uniqueIgnoringCase } from '../words/preference-list'
import { cleanText, firstThirty, singularise } from '../words/search-tokens'
import { eitherOf } from '../words/word-list'

const DISLIKE_FILLER_WORDS = new Set('anything thing things stuff really very much please'.split(' '))

const saysDislike = new RegExp(
  `^(?:(?:i|they|he|she)\\s+)?(?:${eitherOf(`
    do(es) not like, do(es)nt like, do(es)n['|’]t like
    dislike(s), hate(s), avoid, no, not into, not a fan of
  `)})\\s+`,
  'i',
)

/** Products that hit nothing this person dislikes. */
export const filterDislikedProducts = <Product extends RecommendationProduct>(
  products: Product[],
  dislikes: unknown,
) =>
  products.filter(
    ({ title, brand, searchTokens }) =>
      !matchesDislike(`${title} ${brand ?? ''} ${searchTokens.join(' ')}`, dislikes),
  )

/** "Board games" is hit only by a text with both words, "hates spiders" by a "Spider plush toy". */
export function matchesDislike(text: unknown, dislikes: unknown) {
  const held = new Set(dislikeTokens(text))
  if (held.size === 0) return false
  return parseDislikes(dislikes).some((dislike) => {
    const asked = dislikeTokens(dislike)
    return asked.length > 0 && asked.every((token) => held.has(token))
  })
}

export const parseDislikes = (dislikes: unknown) =>
  uniqueIgnoringCase(
    listEntries(dislikes)
      .map((entry) => cleanText(entry, 120).replace(saysDislike, '').trim())
      .filter(Boolean),
  ).slice(0, 24)

const dislikeTokens = (text: unknown) =>
  firstThirty(
    cleanText(text, 1000)
      .toLowerCase()
      .replace(/[^a-z0-9&+\s-]+/g, ' ')
      .split(/\s+/)
      .map(singularise)
      .filter((token) => token.length > 1 && !DISLIKE_FILLER_WORDS.has(token)),
  )
