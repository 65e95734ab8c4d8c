import { useQueryClient } from '@tanstack/react-query'
import { type Done, type FailureWords, useSaving } from '~/app/planning/saving/use-saving'
import {
  birthdayPlanningQueryKeys,
  birthdayPlansQueryOptions,
  getOrCreateBirthdayPlan,
  updateBirthdayPlan,
} from './birthday-planning'
import type { BirthdayPlan } from './records'

/** Has the household's birthday plans and party costs read again. */
export function useBirthdayPlansRefresh(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  return () => {
    for (const kind of ['plans', 'partyExpenses'] as const)
      void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys[kind](householdId) })
  }
}

/** How a page changes a birthday plan, which is made first where only its person and year are known. */
export function usePlanSaving(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  const refresh = useBirthdayPlansRefresh(householdId)
  const save = useSaving(householdId)
  return async (
    plan: BirthdayPlan | Pick<BirthdayPlan, 'room_id' | 'year'>,
    patch: Parameters<typeof updateBirthdayPlan>[1],
    done: Done<BirthdayPlan>,
    words: FailureWords,
  ) => {
    const write = async () => {
      if (!householdId) throw new Error('The household is not known yet.')
      const { id, updated_at } =
        'id' in plan ? plan : await getOrCreateBirthdayPlan(householdId, plan.room_id, plan.year)
      const saved = await updateBirthdayPlan(id, patch, updated_at)
      const { queryKey } = birthdayPlansQueryOptions(householdId)
      // An answer that was asked for before the change would take it back.
      await queryClient.cancelQueries({ queryKey })
      // Shown at once, and what the next change builds on.
      queryClient.setQueryData(
        queryKey,
        (plans) => plans && [...plans.filter((plan) => plan.id !== saved.id), saved],
      )
      return saved
    }
    const result = await save(write, done, words)
    refresh()
    return result
  }
}
