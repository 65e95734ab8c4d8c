import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useCallback, useMemo } from 'react'
import { isMissing } from '~/app/core/network/is-missing'
import { usePage } from '~/app/core/routes/page-facts'
import { changeVersionQuery, refreshPeopleAndGifts, refreshPlanning } from './change-version'
import { itemsQueryOptions, operationalItemsQueryOptions } from './gifts/read-gifts'
import { planningSpaceQuery } from './households/planning-space'
import { roomsQueryOptions } from './people/read-people'
import { activeYearOf, planningView } from './planning-view'

export type PlanningView = ReturnType<typeof usePlanning>

/** The people and gifts of the household somebody plans in, kept fresh while the page is open. */
export function usePlanning() {
  const { space, rooms, items, error, refresh } = usePlanningQueries()
  const view = useMemo(
    () => planningView(space.data, rooms.data, items.data),
    [space.data, rooms.data, items.data],
  )
  return {
    ...view,
    isLoading: !error && (space.isPending || rooms.isPending || items.isPending),
    /** The gifts of other years and plans are still to come. */
    isPartial: items.isPlaceholderData,
    error,
    refresh,
  }
}

/** What lies behind them, for those who only ask whether it is there. */
export function usePlanningQueries() {
  const queryClient = useQueryClient()
  const { gifts: shown } = usePage()
  const space = useQuery(planningSpaceQuery)
  const householdId = space.data?.household.id
  const rooms = useQuery({ ...roomsQueryOptions(householdId), refetchOnMount: 'always' })
  const all = itemsQueryOptions(householdId)
  const christmas = operationalItemsQueryOptions(householdId, activeYearOf(space.data))
  // A person, their gifts and the next Christmas open with this one, however many years lie behind it, and at once
  // from the Christmas page, also without a network.
  const startsWithChristmas = shown === 'christmas-first'
  const hasAll = queryClient.getQueryData(all.queryKey) !== undefined
  const first = useQuery({ ...christmas, enabled: startsWithChristmas && !hasAll && !!space.data })
  const items = useQuery({
    ...(shown === 'christmas' ? christmas : all),
    enabled: !startsWithChristmas || hasAll || !first.isFetching,
    refetchOnMount: shown === 'all-anew' ? 'always' : true,
    placeholderData: (previous, query) => {
      if (shown === 'christmas') {
        // Somebody may start the next Christmas while this page is typed in.
        const isSameHousehold = query?.queryKey[2] === householdId
        return queryClient.getQueryData(all.queryKey) ?? (isSameHousehold ? previous : undefined)
      }
      return startsWithChristmas ? queryClient.getQueryData(christmas.queryKey) : undefined
    },
  })
  useQuery(changeVersionQuery(householdId))
  return {
    space,
    rooms,
    items,
    error: space.error ?? rooms.error ?? items.error,
    /** Nothing was ever read, and trying has ended or waits for a network. */
    isMissing: [space, rooms, items].some(isMissing),
    refresh: useCallback(() => refreshPlanning(queryClient, householdId), [queryClient, householdId]),
  }
}

/** Has the household's people and gifts read again. */
export function usePlanningInvalidator(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  return useCallback(
    async () => householdId && refreshPeopleAndGifts(queryClient, householdId),
    [queryClient, householdId],
  )
}
