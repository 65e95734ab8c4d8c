/*
 * Runs the deletion of an occasion through the shared saving hook and tells which one is in
 * progress, so that a list can mark it.
 */
import { useRef, useState } from 'react'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import { deleteUpcomingOccasion } from './save-occasion'
import { useOccasionSaving } from './use-occasion-saving'

/** Deletes one occasion at a time. `id` is that of the one being deleted. */
export function useDeleteOccasion(householdId: string | null | undefined) {
  const save = useOccasionSaving(householdId)
  const [id, setId] = useState<string | null>(null)
  // A ref changes at once, while state waits for the next render, so a second click in between is
  // turned away too.
  const isRunning = useRef(false)
  return {
    id,
    async remove(occasion: UpcomingOccasion) {
      if (!householdId || isRunning.current) return
      isRunning.current = true
      setId(occasion.id)
      await save(
        () => deleteUpcomingOccasion(householdId, occasion.id),
        `${occasion.name} deleted`,
        "Couldn't delete that occasion",
      )
      isRunning.current = false
      setId(null)
    },
  }
}
