/*
 * Sends both ways of ending an occasion through one gate, which answers false to a second request
 * while the first is running. The gate marks the occasion as being ended, waits for the save,
 * opens again and passes the save's `ok` on. Finishing then has further cached lists read again,
 * beyond those that the saving hook refreshes.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { upcomingOccasionGiftKeys } from '~/app/planning/planning-query-keys'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import { deleteUpcomingOccasion, finishUndatedUpcomingOccasion } from './save-occasion'
import { useOccasionSaving } from './use-occasion-saving'

/** Finishes and deletes occasions, one at a time. Both answer whether that is done. */
export function useEndOccasion(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  const save = useOccasionSaving(householdId)
  const [ending, setEnding] = useState<{ id: string; by: 'finishing' | 'deleting' } | null>(null)
  const isRunning = useRef(false)

  // `work` comes as a function, so that nothing is sent before the gate has let it through.
  async function end(next: NonNullable<typeof ending>, work: () => ReturnType<typeof save>) {
    if (isRunning.current) return false
    isRunning.current = true
    setEnding(next)
    const { ok } = await work()
    isRunning.current = false
    setEnding(null)
    return ok
  }

  return {
    /** The occasion that is just being ended. */
    ending,
    finish: async ({ id, household_id, name }: UpcomingOccasion) => {
      const isFinished = await end({ id, by: 'finishing' }, () =>
        save(
          () => finishUndatedUpcomingOccasion(household_id, id),
          `${name} finished`,
          "Couldn't finish that occasion",
          'The occasion was left active so its planning stays safe.',
        ),
      )
      // This happens whatever the outcome: a finish can have taken effect although its answer got
      // lost.
      for (const queryKey of [
        upcomingOccasionGiftKeys.list(household_id, id),
        ['needs-sorting', household_id],
        ['archive-summaries', household_id],
        ['price-watch-list'],
      ]) {
        // Not awaited, so the caller gets its answer without waiting for these reads.
        void queryClient.invalidateQueries({ queryKey })
      }
      return isFinished
    },
    remove: ({ id, household_id, name }: UpcomingOccasion) =>
      end({ id, by: 'deleting' }, () =>
        save(
          () => deleteUpcomingOccasion(household_id, id),
          `${name} deleted`,
          "Couldn't delete that occasion",
          'The occasion was left unchanged so its planning stays safe.',
        ),
      ),
  }
}
