import { queryOptions } from '@tanstack/react-query'
import { personalWishlistQuery } from '~/app/planning/wishlist/personal-wishlist'
import { sharedOccasionsQuery } from '~/app/sharing/occasion/shared-occasion'
import { planCollaborationsQuery } from '~/app/sharing/plans/shared-plan'
import { sharedWishlistsQuery } from '~/app/sharing/wishlist/shared-wishlist'
import { sharedPlanEntry } from './index/shared-plan-entry'
import { sharedOccasionEntry, sharedWishlistEntry, wishEntry } from './index/wishlist-entries'

/**
 * What account holders find besides the people, gifts and occasions of their household. The search does without a
 * source that fails.
 */
export const MORE_SOURCES = [
  () => queryOptions({ ...personalWishlistQuery(), select: (wishes) => wishes.map(wishEntry) }),
  () =>
    queryOptions({
      ...sharedWishlistsQuery(),
      select: (wishlists) => wishlists.map(sharedWishlistEntry),
    }),
  (today: string) =>
    queryOptions({
      ...sharedOccasionsQuery(),
      select: (occasions) => occasions.map((occasion) => sharedOccasionEntry(occasion, today)),
    }),
  () => queryOptions({ ...planCollaborationsQuery(), select: (plans) => plans.map(sharedPlanEntry) }),
] as const
