import { useQuery, useQueryClient } from '@tanstack/react-query'
import { readRows } from '~/app/core/backend/data'
import { refreshPlanning } from '../change-version'
import { type PlanningSpace, planningSpaceQuery } from '../households/planning-space'
import { planningQueryKeys } from '../planning-query-keys'
import { activeYearOf } from '../planning-view'
import { roomsQueryOptions } from './read-people'

/**
 * Whom somebody can buy for by themselves, on pages that need none of their gifts: the people of their own list, since
 * such a gift would be lost with their access to somebody else's. Those of the open list where they have no other.
 */
export function useMyPeople() {
  const queryClient = useQueryClient()
  const space = useQuery(planningSpaceQuery)
  const own = ownListElsewhere(space.data)
  const householdId = own ?? space.data?.household.id
  const rooms = useQuery(roomsQueryOptions(householdId))
  const settings = useQuery({
    queryKey: [...planningQueryKeys.space, 'christmas-settings', householdId],
    queryFn: () => readRows('christmas_settings', { where: { household_id: own ?? '' } }),
    enabled: !!own,
  })
  const error = space.error ?? rooms.error ?? settings.error
  return {
    householdId,
    /** Their own list, while another one is open. */
    isElsewhere: !!own,
    activeYear: settings.data?.[0]?.active_year ?? activeYearOf(space.data),
    activeRooms: rooms.data?.filter(({ archived }) => !archived) ?? [],
    isLoading: !error && (space.isPending || rooms.isPending || (!!own && settings.isPending)),
    error,
    refresh: () => refreshPlanning(queryClient, householdId),
  }
}

const ownListElsewhere = (space: PlanningSpace | undefined) =>
  space?.currentRole === 'owner'
    ? undefined
    : space?.spaces.find(({ member_role, holds }) => member_role === 'owner' && holds === 'plans')
        ?.household_id

export type MyPeople = ReturnType<typeof useMyPeople>
