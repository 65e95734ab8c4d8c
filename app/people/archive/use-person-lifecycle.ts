/*
 * Binds four changes to a person to their saves and success messages. Archiving, restoring and
 * moving to deleted go through the saving for people, while deleting for good uses the general one
 * and tidies up by itself. Each change passes on the `updated_at` of the person it was given.
 */
import { useQueryClient } from '@tanstack/react-query'
import { cleanupDraftsForPerson } from '~/app/planning/drafts/clean-up-drafts'
import { hidePerson } from '~/app/planning/people/people-list'
import type { Room } from '~/app/planning/records'
import {
  archiveRoom,
  permanentlyDeleteRoom,
  restoreRoom,
  scheduleRoomDeletion,
} from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import { useSaving } from '~/app/planning/saving/use-saving'
import type { PlanningView } from '~/app/planning/use-planning'

/** Takes people off the lists and brings them back. */
export function usePersonLifecycle({ householdId, activeRooms }: PlanningView) {
  const queryClient = useQueryClient()
  const save = usePersonSaving(householdId)
  const saveOther = useSaving(householdId)
  return {
    archive: ({ id, name, updated_at }: Room) => save(() => archiveRoom(id, updated_at), `${name} archived`),
    restore: ({ id, name, updated_at }: Room) =>
      save(() => restoreRoom(id, activeRooms, updated_at), `${name} restored`),
    remove: ({ id, name, updated_at }: Room) =>
      save(
        () => scheduleRoomDeletion(id, updated_at),
        `${name} moved to deleted. You can recover it for 30 days.`,
      ),
    deleteForGood: (person: Room) =>
      saveOther(async () => {
        // The order matters: when this delete rejects, the two steps below are skipped, so the
        // person stays on the list and their drafts are kept.
        await permanentlyDeleteRoom(person.household_id, person.id, person.updated_at)
        hidePerson(queryClient, person)
        await cleanupDraftsForPerson(person.id)
      }, `${person.name} deleted`),
  }
}
