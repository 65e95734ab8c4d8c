/*
 * Wraps the rollover request in a guard against repeated presses, and follows it with fresh data,
 * a notice and the way to the Christmas page. A failure is reported only after asking the server
 * whether the year has started after all.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useNavigate } from '@tanstack/react-router'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { rolloverChristmas } from '~/app/planning/households/christmas-settings'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { activeYearOf } from '~/app/planning/planning-view'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'

/** Starts the next Christmas, once however often it is pressed, and opens it. */
export function useRollover(householdId: string | undefined) {
  const queryClient = useQueryClient()
  const navigate = useNavigate()
  const [isStarting, once] = useOnce()

  const start = (year: number, keepsBudgets: boolean) =>
    once(async () => {
      if (!householdId) return
      try {
        // An error here may only mean that the answer got lost. If this household already has the
        // year active, the steps below run as after a success; otherwise the error goes on to the
        // outer catch.
        await rolloverChristmas(householdId, year, keepsBudgets).catch(async (error) => {
          if (!(await isStarted(year))) throw error
        })
        // Awaited before navigating, so that queries in use have refetched by the time the page
        // opens.
        await queryClient.invalidateQueries()
        toast.success(`Christmas ${year} is ready`)
        await navigate({ to: '/christmas' })
      } catch (error) {
        tellFailedChange("Couldn't start the new Christmas", error)
      }
    })

  /** By this press, whose answer got lost, or on another device. */
  const isStarted = (year: number) =>
    queryClient.fetchQuery({ ...planningSpaceQuery, staleTime: 0, retry: false, networkMode: 'always' }).then(
      (space) => space.household.id === householdId && activeYearOf(space) === year,
      () => false,
    )
  return { isStarting, start }
}
