import type { PlanAddress } from '~/app/sharing/plans/plan-address'

/** Anything that can be found again. */
export interface SearchEntry {
  /** Its kind and its own id, such as `person:` and the person's id. */
  id: string
  category: SearchCategory
  label: 'Person' | 'Gift' | 'Idea' | 'Wishlist item' | 'Plan'
  title: string
  context: string
  /** Further words that find it and aren't shown. */
  searchText: string
  /** Over and done; what is current comes first. */
  historical: boolean
  destination: SearchDestination
}

type SearchCategory = 'people' | 'gifts' | 'plans'

export type SearchDestination =
  | { kind: 'person'; roomId: string }
  | { kind: 'gift'; itemId: string }
  | { kind: 'occasion'; occasionId: string }
  | { kind: 'wishlist' | 'christmas' | 'birthdays' }
  | { kind: 'year-review'; year: number }
  | { kind: 'shared-wishlist'; ownerUserId: string }
  | { kind: 'shared-occasion'; occasionId: string }
  | { kind: 'shared-plan'; plan: PlanAddress }
