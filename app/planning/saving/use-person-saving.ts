import { useQueryClient } from '@tanstack/react-query'
import { showPerson } from '../people/people-list'
import type { Room } from '../records'
import { type Done, type FailureWords, useSaving } from './use-saving'

/** How a page saves people: as with `useSaving`, and the list shows at once who was saved. */
export function usePersonSaving(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  const save = useSaving(householdId)
  return (write: () => Promise<Room>, done: Done<Room>, words?: FailureWords) =>
    save(
      async () => {
        const person = await write()
        showPerson(queryClient, person)
        return person
      },
      done,
      words,
    )
}
