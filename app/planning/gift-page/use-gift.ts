import { skipToken, useQuery } from '@tanstack/react-query'
import { BackendError } from '~/app/core/backend/backend-error'
import { findGift } from '../gifts/read-gifts'
import { planningQueryKeys } from '../planning-query-keys'
import { upcomingOccasionQuery } from '../plans/upcoming-occasions'
import type { PlanningView } from '../use-planning'

/** One gift, also one that is on none of the planning lists, such as a wedding gift. */
export function useGift(itemId: string, { householdId, allItems, isLoading }: PlanningView) {
  const planned = allItems.find(({ id }) => id === itemId)
  const alone = useQuery({
    // Refreshed together with the lists.
    queryKey: planningQueryKeys.gift(householdId, itemId),
    queryFn:
      householdId && !isLoading && !planned
        ? async () => [await findGift(itemId)].filter((gift) => gift !== null)
        : skipToken,
    retry: false,
    staleTime: 30_000,
  })
  const gift = planned ?? alone.data?.[0]
  const { data: occasion } = useQuery(upcomingOccasionQuery(householdId, gift?.upcoming_occasion_id))
  return {
    gift,
    /** The wedding or other occasion that it is for. */
    occasion,
    isLoading: !gift && (isLoading || alone.isFetching),
    /** The server never answered, so the gift may well be there. */
    isUnreachable: alone.isPaused || (alone.error instanceof BackendError && !alone.error.status),
    retry: alone.refetch,
  }
}
