import { type UseQueryResult, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { itemsQueryOptions } from '~/app/planning/gifts/read-gifts'
import { allUpcomingOccasionsQuery } from '~/app/planning/plans/upcoming-occasions'
import type { Item } from '~/app/planning/records'
import { usePlanning } from '~/app/planning/use-planning'
import type { SearchedLists } from './index/searched-lists'
import { useMoreSources } from './use-more-sources'

/** Everything that "Search my lists" searches. */
export function useSearchedLists() {
  const { householdId, rooms, activeYear, isLoading } = usePlanning()
  const today = localDateString(useCurrentLocalDate())
  const items = useQuery(itemsQueryOptions(householdId))
  const occasions = useQuery(allUpcomingOccasionsQuery(householdId))
  const more = useMoreSources(today)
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
    isLoading: isLoading || isAwaited(items) || isAwaited(occasions) || more.reads.some(isAwaited),
    /** Something is missing that the search can do without. */
    isIncomplete: !isLoading && [occasions, ...more.reads].some(isMissing),
  }
}

const noItems: Item[] = []

type Read = Pick<UseQueryResult, 'data' | 'isLoading' | 'failureCount'>

/** Nobody waits for a second attempt, nor for a network. */
const isAwaited = ({ isLoading, failureCount }: Read) => isLoading && failureCount === 0
const isMissing = (read: Read) => read.data === undefined && !isAwaited(read)
