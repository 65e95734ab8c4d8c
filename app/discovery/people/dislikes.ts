import { listEntries } from '~/app/core/text/list-entries'
import type { RecommendationProduct } from '../products/recommendation-product'
import { uniqueIgnoringCase } from '../words/preference-list'
import { cleanText, firstThirty, singularise } from '../words/search-tokens'
import { eitherOf } from '../words/word-list'
import { isFood, mayHold } from './foods'

const DISLIKE_FILLER_WORDS = new Set('anything thing things stuff really very much please'.split(' '))

const saysDislike = new RegExp(
  `^(?:(?:i|they|he|she)\\s+)?(?:${eitherOf(`
    do(es) not like, do(es)nt like, do(es)n['|’]t like
    dislike(s), hate(s), avoid, no, not into, not a fan of
  `)})\\s+`,
  'i',
)

interface Profile {
  dislikes: string | null
  likes?: string | null
  interests?: string | null
  gift_hints?: string | null
  notes?: string | null
}

/** All that somebody must not have, as one list: what they dislike, and what they are said to be allergic to anywhere. */
export const mustNotHave = ({ dislikes, likes, interests, gift_hints, notes }: Profile) =>
  [dislikes, ...[likes, interests, gift_hints, notes].flatMap(allergiesIn)].filter(Boolean).join(', ')

/** "Chocolate, but she has a nut allergy" speaks of nuts. */
const allergiesIn = (text: string | null | undefined) =>
  listEntries(text)
    .flatMap((entry) => entry.split(/[.!?]\s/))
    .filter((entry) => saysAllergy.test(entry))
    .flatMap((entry) => tokensOf(entry).filter(isFood))

/** Products that hit nothing this person dislikes. */
export const filterDislikedProducts = <Product extends RecommendationProduct>(
  products: Product[],
  dislikes: unknown,
) => {
  const isDisliked = dislikeFinder(dislikes)
  return products.filter(
    ({ title, brand, searchTokens }) => !isDisliked(`${title} ${brand ?? ''} ${searchTokens.join(' ')}`),
  )
}

/**
 * Tells which texts hit one of the dislikes. "Board games" is hit only by a text with both words, "hates spiders" by a "Spider plush toy". Any food that many can't eat
 * counts by itself, whatever is said around it: "keep away from nuts" is hit by a "Hazelnut bar".
 */
export function dislikeFinder(dislikes: unknown) {
  const avoided = parseDislikes(dislikes).map((dislike) => ({
    allergens: allergensIn(dislike),
    asked: tokensOf(dislike),
  }))
  return (text: string) => {
    const held = new Set(tokensOf(text))
    if (held.size === 0) return false
    return avoided.some(({ allergens, asked }) => {
      if (allergens.length > 0) return allergens.some((allergen) => mayHold(text, allergen))
      return asked.length > 0 && asked.every((token) => held.has(token))
    })
  }
}

/** Whether foods or an allergy are among them. Nobody here knows what is in a product. */
export const namesAllergy = (dislikes: string) =>
  saysAllergy.test(dislikes) || parseDislikes(dislikes).some((dislike) => allergensIn(dislike).length > 0)

export const parseDislikes = (dislikes: unknown) =>
  uniqueIgnoringCase(
    listEntries(dislikes)
      .map((entry) => cleanText(entry, 120).replace(saysDislike, '').trim())
      .filter(Boolean),
  ).slice(0, 24)

const saysAllergy =
  /allerg|intoleran|anaphyla|c(?:o?e)liac|\bepi-?pen|\w[\s-]free\b|\bcan(?:no|['’])?t (?:eat|have)\b/i
const AROUND_ALLERGENS = new Set(
  `and or any all no severe mild allergy allergic intolerant intolerance to is has she he they with carry epipen free from cant
   have eat`.split(/\s+/),
)

/** What somebody can't eat or touch: the foods that are named, or whatever else is with an allergy. */
function allergensIn(dislike: string) {
  const named = tokensOf(dislike.replace(/[-/]/g, ' '))
  const foods = named.filter(isFood)
  if (foods.length > 0) return foods
  return saysAllergy.test(dislike) ? named.filter((token) => !AROUND_ALLERGENS.has(token)) : []
}

const tokensOf = (text: unknown) =>
  firstThirty(
    cleanText(text, 1000)
      .toLowerCase()
      .replace(/[^a-z0-9&+\s-]+/g, ' ')
      .split(/\s+/)
      .map(singularise)
      .filter((token) => token.length > 1 && !DISLIKE_FILLER_WORDS.has(token)),
  )
