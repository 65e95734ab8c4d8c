/*
 * Scores how well an offer fits the search terms and orders the finds. Each term earns points from
 * the offer's normalised texts, which are prepared through onceForEach. The number of terms
 * matched counts before the sum of points, so an offer with more of the words comes first, however
 * well another fits a single one.
 */
import { onceForEach } from '~/app/core/once-for-each'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { HEADPHONE_MODELS, isHeadphoneWord, normaliseOfferText, type OfferSearchTerm } from './offer-words'

export interface FoundOffer {
  offer: AffiliateOffer
  /**
   * How many terms earned any points.
   */
  matched: number
  score: number
}

export const byRelevance = (found: FoundOffer[]) =>
  found.toSorted((a, b) => b.matched - a.matched || b.score - a.score).map(({ offer }) => offer)

/** Null for an offer that doesn't fit. Names with others that mean the same also find what fits only in part. */
export function relevanceOf(offer: AffiliateOffer, terms: OfferSearchTerm[]): FoundOffer | null {
  if (terms.length === 0) return { offer, matched: 0, score: 0 }
  const texts = textsOf(offer)
  let matched = 0
  let score = 0
  let hasName = false
  for (const term of terms) {
    const points = pointsFor(term, texts)
    if (points === 0) continue
    matched++
    score += points
    hasName ||= term.related.length > 0
  }
  // For "wireless laptop", laptops fit through "laptop" alone, as it has related names. Wireless
  // headphones don't, as "wireless" has none.
  return matched === terms.length || hasName ? { offer, matched, score } : null
}

/** Each begins and ends with a space, so that only whole words are found in them. */
const textsOf = onceForEach(({ title, description, retailer }: AffiliateOffer) => ({
  title: spaced(normaliseOfferText(title)),
  description: spaced(normaliseOfferText(description)),
  retailer: spaced(normaliseOfferText(retailer)),
}))

const spaced = (phrase: string) => ` ${phrase} `

type Texts = ReturnType<typeof textsOf>

/**
 * The first hit decides, so the order of the checks matters: the exact phrase in any text comes
 * before a related one.
 */
function pointsFor({ exact, related }: OfferSearchTerm, texts: Texts) {
  const { title, description, retailer } = texts
  const phrase = spaced(exact)
  if (title.includes(phrase)) return 6
  if (description.includes(phrase)) return 5
  if (retailer.includes(phrase)) return 3
  const isIn = (text: string) => related.some((other) => text.includes(spaced(other)))
  if (isIn(title)) return 4
  if (isIn(description)) return 2
  if (isIn(retailer)) return 1
  if (isHeadphoneWord(exact) && namesHeadphones(texts)) return 5
  // Without the closing space it also finds beginnings of words: "lapt" finds "laptops", but "lap"
  // is too short.
  return exact.length >= 4 && title.includes(` ${exact}`) ? 2 : 0
}

/**
 * The maker may stand in either text, as AirPods by Apple needn't say "Apple" in the title. The
 * model must be in the title.
 */
const namesHeadphones = ({ title, retailer }: Texts) =>
  Object.entries(HEADPHONE_MODELS).some(
    ([maker, models]) =>
      (retailer + title).includes(spaced(maker)) && models.some((model) => title.includes(spaced(model))),
  )
