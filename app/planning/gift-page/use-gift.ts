import { skipToken, useQuery } from '@tanstack/react-query'
import { BackendError } from '~/app/core/backend/backend-error'
import { fetchGift } from '../gifts/read-gifts'
import { planningQueryKeys } from '../planning-query-keys'
import type { PlanningView } from '../use-planning'

/** One gift, also one that is on none of the planning lists, such as a wedding gift. */
export function useGift(itemId: string, { householdId, allItems, isLoading }: PlanningView) {
  const planned = allItems.find(({ id }) => id === itemId)
  const alone = useQuery({
    // Refreshed together with the lists.
    queryKey: [...planningQueryKeys.items(householdId), 'gift-detail', itemId],
    queryFn: householdId && !isLoading && !planned ? () => fetchGift(itemId) : skipToken,
    retry: false,
    staleTime: 30_000,
  })
  const gift = planned ?? alone.data
  return {
    gift,
    isPlanned: !!planned,
    isLoading: !gift && (isLoading || alone.isFetching),
    /** The server never answered, so the gift may well be there. */
    isUnreachable: alone.isPaused || (alone.error instanceof BackendError && !alone.error.status),
    retry: alone.refetch,
  }
}
