import { type UseQueryResult, useQueries, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { itemsQueryOptions } from '~/app/planning/gifts/read-gifts'
import { allUpcomingOccasionsQuery } from '~/app/planning/plans/upcoming-occasions'
import type { Item } from '~/app/planning/records'
import { usePlanning } from '~/app/planning/use-planning'
import type { SearchEntry } from './index/search-entry'
import type { SearchedLists } from './index/searched-lists'
import { MORE_SOURCES } from './more-sources'

/** Everything that "Search my lists" searches. */
export function useSearchedLists() {
  const { householdId, rooms, activeYear, isLoading } = usePlanning()
  const today = localDateString(useCurrentLocalDate())
  const items = useQuery(itemsQueryOptions(householdId))
  const occasions = useQuery(allUpcomingOccasionsQuery(householdId))
  const isPermanent = isPermanentUser(useSignedInUser())
  const more = useQueries({
    queries: (isPermanent ? MORE_SOURCES : []).map((query) => query(today)),
    combine: together,
  })
  const lists = useMemo<SearchedLists>(
    () => ({
      rooms,
      items: items.data ?? noItems,
      occasions: occasions.data ?? [],
      more: more.entries,
      activeChristmasYear: activeYear,
      today,
    }),
    [rooms, items.data, occasions.data, more.entries, activeYear, today],
  )
  return {
    householdId,
    lists,
    isLoading: isLoading || isAwaited(items) || isAwaited(occasions) || more.isAwaited,
    /** Something is missing that the search can do without. */
    isIncomplete: !isLoading && (isMissing(occasions) || more.isMissing),
  }
}

const noItems: Item[] = []

type Read<Data = unknown> = Pick<UseQueryResult<Data>, 'data' | 'isLoading' | 'failureCount'>

/** Nobody waits for a second attempt, nor for a network. */
const isAwaited = ({ isLoading, failureCount }: Read) => isLoading && failureCount === 0
const isMissing = (read: Read) => read.data === undefined && !isAwaited(read)

const together = (reads: Read<SearchEntry[]>[]) => ({
  entries: reads.flatMap(({ data = [] }) => data),
  isAwaited: reads.some(isAwaited),
  isMissing: reads.some(isMissing),
})
