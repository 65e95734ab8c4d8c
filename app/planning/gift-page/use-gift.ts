import { skipToken, useQuery } from '@tanstack/react-query'
import { fetchGift } from '../gifts/read-gifts'
import { planningQueryKeys } from '../planning-query-keys'
import type { PlanningView } from '../use-planning'

/** One gift, also one that is on none of the planning lists, such as a wedding gift. */
export function useGift(itemId: string, { householdId, allItems, isLoading }: PlanningView) {
  const planned = allItems.find(({ id }) => id === itemId)
  const { data: fetched, isFetching } = useQuery({
    // Refreshed together with the lists.
    queryKey: [...planningQueryKeys.items(householdId), 'gift-detail', itemId],
    queryFn: householdId && !isLoading && !planned ? () => fetchGift(itemId) : skipToken,
    retry: false,
    staleTime: 30_000,
  })
  const gift = planned ?? fetched
  return { gift, isPlanned: !!planned, isLoading: !gift && (isLoading || isFetching) }
}
