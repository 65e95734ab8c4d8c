import type { GiftKind } from '../gift-finder/choices'
import type { GiftConcept } from '../people/profile-search-concepts'
import type { RecommendationProduct } from './recommendation-product'

export interface RecommendationRequest {
  query: string
  /** Bounds in pounds; none for no bound. */
  budgetMin?: number | null
  budgetMax?: number | null
  /** How many products of this search the page has already. */
  offset: number
  allowExperiences: boolean
  /** How old the person is, where that is known better than the query says. */
  ages?: number[] | null
  recipient?: 'him' | 'her' | null
  /** Nobody wants Christmas things for a birthday. */
  occasion?: 'christmas' | 'birthday'
}

export interface RecommendationPage {
  ok: boolean
  products: RecommendationProduct[]
  hasMore: boolean
  /** A note for whoever searches. */
  message?: string
  error?: string
}

export interface GiftConceptRequest {
  roomId: string
  occasion: 'christmas' | 'birthday'
  budgetMax: number | null
  /** The age band chosen for this search, in place of the person's own. */
  ageGroupOverride: string | null
  temporaryInterests: string[]
  giftTypes: GiftKind[]
  useAi: boolean
}

export interface GiftConceptAnswer {
  ok: boolean
  concepts: GiftConcept[]
  message?: string
  error?: string
}
