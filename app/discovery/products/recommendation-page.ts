import type { GiftKind } from '../gift-finder/choices'
import type { Animal } from '../people/animals'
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
  /** Found by itself, and not for what somebody types. */
  isUnasked?: boolean
  /** What the person must not have. */
  avoids?: string
  /** Such as a nephew of whom nobody knows how old he is. */
  mayBeChild?: boolean
  /** What kind of pet it is for. */
  animal?: Animal | null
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
  /** As people say it, such as "7" or "25–34". */
  age: string | null
  animal: Animal | null
  /** Where it is a child or a teenager. */
  childAge: number | null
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
