import { useQueryClient } from '@tanstack/react-query'
import { toast } from '~/app/ui/notices/toast'
import { showPerson } from '../people/people-list'
import { roomsQueryOptions } from '../people/read-people'
import { noteOnSecret } from '../people/secrets'
import type { Room } from '../records'
import { type Done, type FailureWords, useSaving } from './use-saving'

/** How a page saves people: as with `useSaving`, and the list shows at once who was saved. */
export function usePersonSaving(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  const save = useSaving(householdId)
  const people = roomsQueryOptions(householdId)

  return async (write: () => Promise<Room>, done: Done<Room>, words?: FailureWords) => {
    const before = queryClient.getQueryData(people.queryKey) ?? []
    const result = await save(
      async () => {
        const person = await write()
        showPerson(queryClient, person)
        return person
      },
      done,
      words,
    )
    if (result.ok) void tellOfSecret(result.saved, before)
    return result
  }

  /** Only the list tells who is kept secret by now. It is being read again anyway. */
  async function tellOfSecret({ id }: Room, before: readonly Room[]) {
    const after = await queryClient.fetchQuery(people).catch(() => [])
    const note = noteOnSecret(id, before, after)
    if (note) toast.info(note)
  }
}
