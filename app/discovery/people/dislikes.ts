import { listEntries } from '~/app/core/text/list-entries'
import type { RecommendationProduct } from '../products/recommendation-product'
import { uniqueIgnoringCase } from '../words/preference-list'
import { cleanText, firstThirty, singularise } from '../words/search-tokens'
import { eitherOf } from '../words/word-list'
import { isIngredient, isNeed, mayHold } from './needs'

const FILLERS = new Set(
  `anything thing things stuff really very much please and or any all severe mild allergy allergic intolerant intolerance to is has
   she he they that colour anymore with carry epipen free from can cant have eat`.split(/\s+/),
)

/** What people say before they name it. */
export const aversions = `
  do(es)[ not|nt|n't|n’t] [like|want|need|wear], [cant|can't|can’t|cannot] stand, dislike(s), hate(s), not into, not keen on, not a fan of
  not interested in, [scared|frightened|sick] of, already [has|have|got], [has|have|got] [enough|plenty of|loads of|too many]
  gave up, given up, avoid, no more, no
`
export const articles = '(?:(?:a|an|any|the|more|lots of|plenty of|enough)\\s+)*'

const saysDislike = new RegExp(
  `^(?:please\\s+)?(?:(?:i|they|he|she)\\s+)?(?:${eitherOf(`${aversions}, nothing [with|too], nothing, not`)})\\s+${articles}`,
  'i',
)
/** "Loves anything but pink" */
export const saysAllBut =
  /^(?:(?:\w+\s+)?(?:loves?|likes?|eats?|wears?)\s+)?(?:any|every)thing (?:but|except)(?: for)?\s+/i

/** "Chicken upsets his tummy" */
const whatItDoes = /(?<=\w)\s+(?:upsets?|makes?|gives?|sets? off)\s(?!.*(?:migraine|nois)).*$/i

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
    .flatMap((entry) => tokensOf(entry).filter(isNeed))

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
 * Tells which texts hit one of the dislikes. "Board games" is hit only by a text with both words, "hates spiders" by a "Spider plush toy". What somebody can't have
 * counts by itself, whatever is said around it, and is hit by all that may hold it. Of what they like, only the same words are.
 */
export function dislikeFinder(dislikes: unknown, { isLike = false } = {}) {
  const avoided = parseDislikes(dislikes).map((dislike) => ({ dislike, asked: tokensOf(dislike) }))
  return (text: string) => {
    const held = new Set(tokensOf(text))
    return avoided.some(({ dislike, asked }) => {
      const needs = isLike ? [] : needsIn(dislike)
      if (needs.length > 0) return needs.some((need) => mayHold(text, need))
      if (saysAllergy.test(dislike)) return asked.some((token) => held.has(token))
      return asked.length > 0 && asked.every((token) => held.has(token))
    })
  }
}

/** The needs among what somebody avoids, such as "nut". */
export const needsOf = (dislikes: string) => [...new Set(parseDislikes(dislikes).flatMap(needsIn))]

/** Whether foods or an allergy are among them. Nobody here knows what is in a product. */
export const namesAllergy = (dislikes: string) =>
  saysAllergy.test(dislikes) || needsOf(dislikes).some(isIngredient)

export const parseDislikes = (dislikes: unknown) =>
  uniqueIgnoringCase(
    listEntries(dislikes)
      .flatMap((entry) => entry.split(betweenDislikes))
      .map((entry) =>
        cleanText(entry, 120).replace(saysAllBut, '').replace(saysDislike, '').replace(whatItDoes, '').trim(),
      )
      .filter(Boolean),
  ).slice(0, 24)

/** "Jehovah's Witness - no Christmas things", "no sweets or slime", "candles and perfume", but "black and white films". */
const betweenDislikes =
  /\s[-–—]\s|[.!?()]+(?:\s|$)|\s\(|\bso (?=no\b)|(?<!thing)\s(?:or|but)\s|\s(?:and|&)\s(?=[\w-]+$)|(?<=\w{3})\/(?=\w{3})/i

const saysAllergy =
  /allerg|intoleran|anaphyla|c(?:o?e)liac|\bepi-?pen|\w[\s-]free\b|\bcan(?:no|['’])?t (?:eat|have)\b/i
export const needsIn = (dislike: string) =>
  tokensOf(dislike.replace(drinksNothing, 'alcohol').replace(/[-/]/g, ' ')).filter(isNeed)
/** "Doesn't drink" and "not drinking at the moment", but no "doesn't drink coffee". */
const drinksNothing =
  /\b(?:(?:do|does|can)(?:n['’]?t| ?not)|not|never|stopped|no longer|neither(?: of them)?) drink(?:s|ing)?\b(?! (?!any ?more|at |now|much|or |and |since )[a-z])/gi

export const tokensOf = (text: unknown) =>
  firstThirty(
    cleanText(text, 1000)
      .toLowerCase()
      .replace(/[^a-z0-9&+\s-]+/g, ' ')
      .replace(/\bknives\b/g, 'knife')
      .split(/\s+/)
      .map(singularise)
      .filter((token) => token.length > 1 && !FILLERS.has(token)),
  )
