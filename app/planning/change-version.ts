/*
 * Polls a household's change version and, when the number differs from the cached one, invalidates
 * the planning queries so that those in use load again. The query's own cache entry is the memory
 * between two polls: the earlier answer is read first, compared with the new one, and then
 * replaced by it. The wider refresh includes the narrower one, which other code can also call
 * alone after a change to people or gifts.
 */
import { type QueryClient, queryOptions, skipToken } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { planningQueryKeys, upcomingOccasionGiftKeys } from './planning-query-keys'
import { upcomingOccasionKeys } from './plans/upcoming-occasions'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_planning_change_version: number | null
  }
}

/** Asks every half minute whether anybody changed the household's planning, and if so reads it anew. */
export const changeVersionQuery = (householdId: string | null | undefined) => {
  const queryKey = planningQueryKeys.changeVersion(householdId)
  return queryOptions({
    queryKey,
    queryFn: householdId
      ? async ({ client }) => {
          // Read before the return, because the returned version takes this one's place in the
          // cache.
          const seen = client.getQueryData<number>(queryKey)
          const version = await fetchPlanningChangeVersion(householdId)
          // With 7 seen and 8 fetched the planning is refreshed; on a first load nothing is seen
          // yet, so there is nothing to catch up on.
          if (seen !== undefined && seen !== version) refreshPlanning(client, householdId)
          return version
        }
      : skipToken,
    refetchInterval: 30_000,
    refetchOnWindowFocus: 'always',
    refetchOnReconnect: 'always',
    retry: 2,
  })
}

/**
 * An answer of null becomes 0, so the query has a number to compare next time.
 */
export const fetchPlanningChangeVersion = async (householdId: string) =>
  Number(await call('get_planning_change_version', { _household_id: householdId })) || 0

export function refreshPlanning(queryClient: QueryClient, householdId: string | null | undefined) {
  return Promise.all([
    queryClient.invalidateQueries({ queryKey: planningQueryKeys.space }),
    queryClient.invalidateQueries({ queryKey: planningQueryKeys.members(householdId) }),
    queryClient.invalidateQueries({ queryKey: upcomingOccasionKeys.household(householdId) }),
    householdId && refreshPeopleAndGifts(queryClient, householdId),
  ])
}

export const refreshPeopleAndGifts = (queryClient: QueryClient, householdId: string) =>
  Promise.all([
    queryClient.invalidateQueries({ queryKey: planningQueryKeys.rooms(householdId) }),
    queryClient.invalidateQueries({ queryKey: planningQueryKeys.items(householdId) }),
    queryClient.invalidateQueries({ queryKey: upcomingOccasionGiftKeys.household(householdId) }),
  ])
