import { useQueryClient } from '@tanstack/react-query'
import type { FailureWords } from '~/app/planning/saving/use-saving'
import { useSaving } from '~/app/planning/saving/use-saving'
import {
  birthdayPlanningQueryKeys,
  birthdayPlansQueryOptions,
  getOrCreateBirthdayPlan,
  updateBirthdayPlan,
} from '../birthday-planning'
import type { BirthdayPlan } from '../records'

/** Has the household's birthday plans and party costs read again. */
export function useBirthdayPlansRefresh(householdId: string) {
  const queryClient = useQueryClient()
  return () => {
    for (const kind of ['plans', 'partyExpenses'] as const)
      void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys[kind](householdId) })
  }
}

/** Saves changes of one birthday's plan, which is made first where there is none yet. */
export function usePlanSaving(householdId: string, roomId: string, year: number) {
  const queryClient = useQueryClient()
  const refresh = useBirthdayPlansRefresh(householdId)
  const save = useSaving(householdId)
  return async (
    plan: BirthdayPlan | undefined,
    patch: Parameters<typeof updateBirthdayPlan>[1],
    done: string,
    words: FailureWords,
  ) => {
    const write = async () => {
      const { id, updated_at } = plan ?? (await getOrCreateBirthdayPlan(householdId, roomId, year))
      const saved = await updateBirthdayPlan(id, patch, updated_at)
      // Shown at once, and what the next change builds on.
      queryClient.setQueryData(
        birthdayPlansQueryOptions(householdId).queryKey,
        (plans) => plans && [...plans.filter((plan) => plan.id !== saved.id), saved],
      )
      return saved
    }
    const result = await save(write, done, words)
    refresh()
    return result
  }
}
