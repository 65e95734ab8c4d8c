import type { QueryClient } from '@tanstack/react-query'
import { planningQueryKeys } from '../planning-query-keys'
import type { Room } from '../records'

/** Shows a person as they were just saved, before the people are read again. */
export const showPerson = (queryClient: QueryClient, person: Room) =>
  changePeople(queryClient, person, (others) =>
    [...others, person].sort((one, other) => one.sort_order - other.sort_order),
  )

/** Takes somebody who was deleted for good off the list. */
export const hidePerson = (queryClient: QueryClient, person: Room) =>
  changePeople(queryClient, person, (others) => others)

function changePeople(
  queryClient: QueryClient,
  { id, household_id }: Room,
  change: (others: Room[]) => Room[],
) {
  const queryKey = planningQueryKeys.rooms(household_id)
  queryClient.setQueryData<Room[]>(
    queryKey,
    (people) => people && change(people.filter((person) => person.id !== id)),
    { updatedAt: queryClient.getQueryState(queryKey)?.dataUpdatedAt },
  )
}
