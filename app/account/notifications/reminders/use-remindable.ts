/*
 * Gathers gifts, people and birthday plans into the one object the reminder schedule is built
 * from, along with how far loading has got. The planning space comes first, since its household id
 * keys the other queries, and the people decide which years of plans to ask for. Failed plans are
 * reported apart from the rest, because gifts and returns can be scheduled without them.
 */
import { useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { birthdayPlanIndexQueryOptions } from '~/app/birthdays/birthday-planning'
import { tryingAgain } from '~/app/core/network/trying-again'
import { itemsQueryOptions } from '~/app/planning/gifts/read-gifts'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import { planningView } from '~/app/planning/planning-view'
import { birthdayYearsFor, buildBirthdayReminderInputs } from './birthday-reminders'
import type { Remindable } from './device-reminders'

/** All that a phone can remind of. Unlike the planning pages, it needs the gifts of every year. */
export function useRemindable() {
  const space = useQuery(planningSpaceQuery)
  const householdId = space.data?.household.id
  const rooms = useQuery(roomsQueryOptions(householdId))
  const items = useQuery(itemsQueryOptions(householdId))
  const { allItems, occasionItems, activeRooms, activeYear } = useMemo(
    () => planningView(space.data, rooms.data, items.data),
    [space.data, rooms.data, items.data],
  )
  const years = birthdayYearsFor(activeRooms)
  const plans = useQuery({ ...birthdayPlanIndexQueryOptions(householdId, years), ...tryingAgain })
  // Memoised because ReminderDeviceSync has it as an effect dependency: a new object on each
  // render would restart its delay and sync again without a change.
  const remindable: Remindable = useMemo(
    () => ({
      items: [...allItems, ...occasionItems],
      birthdays: buildBirthdayReminderInputs(activeRooms, plans.data ?? []),
      activeChristmasYear: activeYear,
    }),
    [allItems, occasionItems, activeRooms, plans.data, activeYear],
  )
  const planning = [space, rooms, items]
  // With no birthday years there is nothing for plans to add, so their state counts towards
  // neither isLoading nor isWhole.
  const queries = [...planning, ...(years.length > 0 ? [plans] : [])]
  return {
    householdId,
    people: activeRooms,
    plans: plans.data,
    remindable,
    isLoading: queries.some((query) => query.isPending && !query.isError),
    /** Reminders made of this would be none. */
    hasFailed: planning.some((query) => query.isLoadingError),
    // Plans are left out, as they have their own retry options above.
    retry: () => {
      for (const query of planning) if (query.isError) void query.refetch()
    },
    havePlansFailed: plans.isLoadingError,
    /** Nothing is missing, and nothing is known to be out of date. */
    isWhole: queries.every((query) => query.isSuccess),
  }
}
