import { queryOptions, skipToken } from '@tanstack/react-query'
import { readRows } from '~/app/core/backend/data'
import { fetchAllPages } from '../fetch-all-pages'
import { planningQueryKeys } from '../planning-query-keys'

/** Everybody on the household's list, archived people included. */
export const roomsQueryOptions = (householdId: string | null | undefined) =>
  queryOptions({
    queryKey: planningQueryKeys.rooms(householdId),
    queryFn: householdId ? () => fetchRooms(householdId) : skipToken,
    // Every page reads them anew, but what was asked for while it opened is new.
    staleTime: 5_000,
  })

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
