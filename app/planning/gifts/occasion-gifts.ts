/*
 * Builds the query for one occasion's gifts in two steps: the server lists the ids, then the gifts
 * are fetched by them. It stays idle until both ids are known.
 */
import { queryOptions, skipToken } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { upcomingOccasionGiftKeys } from '../planning-query-keys'
import { fetchGifts } from './read-gifts'

/**
 * Adds this procedure to the shared table of types, so `call` knows its name and answer.
 */
declare module '~/app/core/backend/tables' {
  interface Procedures {
    list_upcoming_occasion_item_ids: string[] | null
  }
}

/** The gifts for a wedding or another occasion, which are on no other list. */
export const upcomingOccasionGiftsQuery = (
  householdId: string | null | undefined,
  occasionId: string | null | undefined,
) =>
  queryOptions({
    queryKey: upcomingOccasionGiftKeys.list(householdId, occasionId),
    queryFn:
      householdId && occasionId
        ? async () => {
            const about = { _household_id: householdId, _upcoming_occasion_id: occasionId }
            // A null answer counts as no gifts.
            return fetchGifts((await call('list_upcoming_occasion_item_ids', about)) ?? [])
          }
        : skipToken,
  })
