import { useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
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
export function useMoreSources(today: string) {
  const isPermanent = isPermanentUser(useSignedInUser())
  const wishes = useQuery(personalWishlistQuery(isPermanent))
  const wishlists = useQuery(sharedWishlistsQuery(isPermanent))
  const occasions = useQuery(sharedOccasionsQuery(isPermanent))
  const plans = useQuery(planCollaborationsQuery(isPermanent))
  const entries = useMemo(
    () => [
      ...(wishes.data ?? []).map(wishEntry),
      ...(wishlists.data ?? []).map(sharedWishlistEntry),
      ...(occasions.data ?? []).map((occasion) => sharedOccasionEntry(occasion, today)),
      ...(plans.data ?? []).map(sharedPlanEntry),
    ],
    [wishes.data, wishlists.data, occasions.data, plans.data, today],
  )
  return { entries, reads: isPermanent ? [wishes, wishlists, occasions, plans] : [] }
}
