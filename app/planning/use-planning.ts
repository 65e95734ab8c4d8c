import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useCallback, useMemo } from 'react'
import { isMissing } from '~/app/core/network/is-missing'
import { tryingAgain } from '~/app/core/network/trying-again'
import { type PageFacts, useOwnPage } from '~/app/core/routes/page-facts'
import { changeVersionQuery, refreshPeopleAndGifts, refreshPlanning } from './change-version'
import { itemsQueryOptions, operationalItemsQueryOptions } from './gifts/read-gifts'
import { planningSpaceQuery } from './households/planning-space'
import { roomsQueryOptions } from './people/read-people'
import { activeYearOf, planningView } from './planning-view'

export type PlanningView = ReturnType<typeof usePlanning>

/** The people and gifts of the household somebody plans in, kept fresh while the page is open. */
export function usePlanning() {
  const { space, rooms, items, gifts, earlierGifts, error, refresh } = usePlanningQueries(useOwnPage())
  const view = useMemo(() => planningView(space.data, rooms.data, gifts), [space.data, rooms.data, gifts])
  return {
    ...view,
    isLoading: !error && (space.isPending || rooms.isPending || (!gifts && items.isPending)),
    earlierGifts,
    /** Why there is nothing to show. What was shown stays when only reading it again fails. */
    error,
    refresh,
  }
}

/** What lies behind them, for those who only ask whether it is there. */
export function usePlanningQueries({ gifts: shown }: PageFacts, { keepsTrying = false } = {}) {
  const queryClient = useQueryClient()
  const persistence = keepsTrying ? tryingAgain : {}
  const space = useQuery({ ...planningSpaceQuery, ...persistence })
  const householdId = space.data?.household.id
  const rooms = useQuery({ ...roomsQueryOptions(householdId), ...persistence })
  const all = itemsQueryOptions(householdId)
  const christmas = operationalItemsQueryOptions(householdId, activeYearOf(space.data))
  // A person, their gifts and the next Christmas open with this one, however many years lie behind it, and at once
  // from the Christmas page, also without a network.
  const startsWithChristmas = shown === 'christmas-first'
  const hasAll = queryClient.getQueryData(all.queryKey) !== undefined
  const first = useQuery({ ...christmas, enabled: startsWithChristmas && !hasAll && !!space.data })
  const isOperational = shown === 'christmas'
  /** What is known of the gifts while these can't be read. */
  const standIn = () => {
    if (isOperational) return queryClient.getQueryData(all.queryKey)
    return startsWithChristmas ? queryClient.getQueryData(christmas.queryKey) : undefined
  }
  const items = useQuery({
    ...(isOperational ? christmas : all),
    ...persistence,
    enabled: !startsWithChristmas || hasAll || !first.isFetching,
    refetchOnMount: shown === 'all-anew' ? 'always' : true,
    placeholderData: (previous, query) =>
      // Somebody may start the next Christmas while this page is typed in.
      standIn() ?? (isOperational && query?.queryKey[2] === householdId ? previous : undefined),
  })
  useQuery(changeVersionQuery(householdId))
  const gifts = items.data ?? standIn()
  const isNothingThere = [space, rooms].some(isMissing) || (!gifts && isMissing(items))
  return {
    space,
    rooms,
    items,
    gifts,
    earlierGifts: earlierGifts(items, !!gifts && !isOperational),
    error: isNothingThere ? (space.error ?? rooms.error ?? items.error) : null,
    /** Nothing was ever read, and trying has ended or waits for a network. */
    isMissing: isNothingThere,
    /** It was read once, and can't be read again now. */
    isOld: [space, rooms, items].some(({ isRefetchError }) => isRefetchError),
    refresh: useCallback(() => refreshPlanning(queryClient, householdId), [queryClient, householdId]),
  }
}

/** The gifts of other years and plans follow those of this Christmas, which open a page at once. */
function earlierGifts(
  { isPlaceholderData, isLoadingError }: { isPlaceholderData: boolean; isLoadingError: boolean },
  hasStandIn: boolean,
): 'there' | 'awaited' | 'unread' {
  if (isLoadingError && hasStandIn) return 'unread'
  return isPlaceholderData ? 'awaited' : 'there'
}

/** Has the household's people and gifts read again. */
export function usePlanningInvalidator(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  return useCallback(
    async () => householdId && refreshPeopleAndGifts(queryClient, householdId),
    [queryClient, householdId],
  )
}
