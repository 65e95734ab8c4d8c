import { queryOptions, skipToken } from '@tanstack/react-query'
import { readRows } from '~/app/core/backend/data'
import { fetchAllPages } from '../fetch-all-pages'
import { planningQueryKeys } from '../planning-query-keys'
import type { Room } from '../records'

/** Everybody on the household's list, archived people included. */
export const roomsQueryOptions = (householdId: string | null | undefined) =>
  queryOptions({
    queryKey: planningQueryKeys.rooms(householdId),
    queryFn: householdId
      ? async ({ client, queryKey }) => {
          const before = client.getQueryData<Room[]>(queryKey) ?? []
          const people = await fetchRooms(householdId)
          if (isSomebodyGone(before, people))
            client.removeQueries({
              type: 'inactive',
              fetchStatus: 'idle',
              predicate: (query) => query.queryKey.includes(householdId),
            })
          return people
        }
      : skipToken,
    // Every page reads them anew, but what was asked for while it opened is new.
    staleTime: 5_000,
  })

/** Whoever is gone may have come to be kept from the reader, and so may all that was read before. */
export const isSomebodyGone = (before: readonly { id: string }[], people: readonly { id: string }[]) => {
  const ids = new Set(people.map(({ id }) => id))
  return before.some(({ id }) => !ids.has(id))
}

const fetchRooms = (householdId: string) =>
  fetchAllPages(
    (from, to) =>
      readRows('rooms', {
        where: { household_id: householdId },
        order: [{ by: 'sort_order' }, { by: 'created_at' }, { by: 'id' }],
        offset: from,
        limit: to - from + 1,
      }),
    (room) => room.id,
  )
