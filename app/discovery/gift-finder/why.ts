import { wordsOf } from '../kinds-of-gift/names'
import type { GiftConcept } from '../people/profile-search-concepts'
import type { RecommendationProduct } from '../products/recommendation-product'
import { saysSomething } from '../products/says-something'
import { cleanText, searchTokens } from '../words/search-tokens'
import type { Budget } from './budget'
import { MAX_QUERY_LENGTH } from './choices'

/** Something known of a person, or chosen for this search, for which a gift may be shown. */
export interface GiftEvidence {
  source: 'temporary' | 'saved'
  label: string
  /** What to look for in products, where that is not the label. */
  query?: string
}

interface ProductContext {
  /** What somebody typed, where that found the product. */
  searchedFor: string | null
  evidence: readonly GiftEvidence[]
  ageLabel: string | null
  budget: Budget
}

/** Why a product is shown, and nothing that isn't true. */
export function productWhyText(
  { title, brand, searchTokens: tokens, missed = [], price }: RecommendationProduct,
  { searchedFor, evidence, ageLabel, budget }: ProductContext,
) {
  const asked = cleanText(searchedFor, MAX_QUERY_LENGTH)
  const isWhatWasAsked = asked && !searchTokens(asked).some((word) => missed.includes(word))
  const reason = isWhatWasAsked
    ? `Shown for this search: “${asked}”`
    : (evidenceText(bestEvidence([title, brand, ...tokens].filter(Boolean).join(' '), evidence)) ??
      `Shown from a broad gift search${ageLabel ? ` for age ${cleanText(ageLabel, 50)}` : ''}`)
  return [reason, budgetFitText(price, budget)].filter(Boolean).join(' · ')
}

export function conceptWhyText(
  { title, searchQuery, source }: GiftConcept,
  evidence: readonly GiftEvidence[],
  ageLabel: string | null,
) {
  const known = evidenceText(bestEvidence(`${title} ${searchQuery}`, evidence))
  if (known) return known
  if (ageLabel) return `Broad starting idea using age ${cleanText(ageLabel, 50)}`
  return source === 'ai'
    ? 'AI-generated idea from the current gift context'
    : 'Broad starting idea from the current gift context'
}

/** The first of those that say most about a text. */
export function bestEvidence(text: string, evidence: readonly GiftEvidence[]) {
  let best: GiftEvidence | null = null
  let bestScore = 0
  for (const entry of evidence) {
    const label = cleanText(entry.label, 100)
    const score = label && evidenceScore(text, cleanText(entry.query || label, MAX_QUERY_LENGTH))
    if (!score || score <= bestScore) continue
    best = { ...entry, label }
    bestScore = score
  }
  return best
}

/** Half of it is no reason: a hand cream has nothing to do with a cream tea. */
function evidenceScore(text: string, query: string) {
  const held = new Set(searchTokens(text))
  const words = searchTokens(query)
  const telling = words.filter((word) => wordsOf(word).some(saysSomething))
  // "Useful" tells nothing of a gift, unless its title says it.
  const asked = telling.length > 0 ? telling : words
  return asked.every((token) => held.has(token)) ? 10 * asked.length : 0
}

const evidenceText = (evidence: GiftEvidence | null) =>
  evidence &&
  `Related to ${evidence.source === 'temporary' ? 'this search choice' : 'saved preference'}: “${evidence.label}”`

export function budgetFitText(price: number, { min, max }: Budget) {
  if (!(price > 0) || (min && price < min) || (max && price > max)) return null
  if (min && max) return `Within £${min}–£${max} budget`
  if (max) return `Within £${max} budget`
  return min ? `Within £${min}+ budget` : null
}

/** The idea to start from where nothing is known; it leads to a broad search, not to one for these words. */
export const isBroadPopularQuery = (query: string) =>
  cleanText(query, 160).toLowerCase().startsWith('popular gifts')
