import { cleanupDraftsForPerson } from '~/app/planning/drafts/clean-up-drafts'
import type { Room } from '~/app/planning/records'
import {
  archiveRoom,
  permanentlyDeleteRoom,
  restoreRoom,
  scheduleRoomDeletion,
} from '~/app/planning/saving/save-person'
import { useSaving } from '~/app/planning/saving/use-saving'
import type { PlanningView } from '~/app/planning/use-planning'

/** Takes people off the lists and brings them back. Each answers whether it was saved. */
export function usePersonLifecycle({ householdId, activeRooms }: PlanningView) {
  const save = useSaving(householdId)
  return {
    archive: ({ id, name, updated_at }: Room) => save(() => archiveRoom(id, updated_at), `${name} archived`),
    restore: ({ id, name, updated_at }: Room) =>
      save(() => restoreRoom(id, activeRooms, updated_at), `${name} restored`),
    remove: ({ id, name, updated_at }: Room) =>
      save(
        () => scheduleRoomDeletion(id, updated_at),
        `${name} moved to deleted. You can recover it for 30 days.`,
      ),
    deleteForGood: ({ id, name, household_id, updated_at }: Room) =>
      save(async () => {
        await permanentlyDeleteRoom(household_id, id, updated_at)
        await cleanupDraftsForPerson(id)
      }, `${name} deleted`),
  }
}
