import { useQuery, useQueryClient } from '@tanstack/react-query'
import { refreshPlanning } from '../change-version'
import { planningSpaceQuery } from '../households/planning-space'
import { planningView } from '../planning-view'
import { roomsQueryOptions } from './read-people'

/** Whom somebody can give something, for pages that need none of their gifts. */
export function useMyPeople() {
  const queryClient = useQueryClient()
  const space = useQuery(planningSpaceQuery)
  const rooms = useQuery(roomsQueryOptions(space.data?.household.id))
  const { householdId, activeYear, activeRooms } = planningView(space.data, rooms.data)
  const error = space.error ?? rooms.error
  return {
    householdId,
    activeYear,
    activeRooms,
    isLoading: !error && (space.isPending || rooms.isPending),
    error,
    refresh: () => refreshPlanning(queryClient, householdId),
  }
}

export type MyPeople = ReturnType<typeof useMyPeople>
