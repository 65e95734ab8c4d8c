import { useQueryClient } from '@tanstack/react-query'
import { turnsOf } from '~/app/planning/saving/in-turn'
import { type Done, type FailureWords, useSaving } from '~/app/planning/saving/use-saving'
import { birthdayPlanningQueryKeys, getOrCreateBirthdayPlan, updateBirthdayPlan } from './birthday-planning'
import type { BirthdayPlan } from './records'
import { showPlan } from './show-saved'

/** Has the household's birthday plans and party costs read again. */
export function useBirthdayPlansRefresh(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  return () => {
    for (const kind of ['plans', 'partyExpenses'] as const)
      void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys[kind](householdId) })
  }
}

type PlanChange = Parameters<typeof updateBirthdayPlan>[1]

const inTurn = turnsOf<BirthdayPlan>()

/**
 * How a page changes a birthday plan, which is made first where only its person and year are known. Changes in quick
 * succession are saved in turn, each on top of the one before.
 */
export function usePlanSaving(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  const refresh = useBirthdayPlansRefresh(householdId)
  const save = useSaving(householdId)
  return async (
    plan: BirthdayPlan | Pick<BirthdayPlan, 'room_id' | 'year'>,
    change: PlanChange | ((now: BirthdayPlan) => PlanChange),
    done: Done<BirthdayPlan>,
    words: FailureWords,
  ) => {
    const write = async () => {
      if (!householdId) throw new Error('The household is not known yet.')
      const seen = 'id' in plan ? plan : await getOrCreateBirthdayPlan(householdId, plan.room_id, plan.year)
      const saved = await inTurn(seen, (now) =>
        updateBirthdayPlan(now.id, typeof change === 'function' ? change(now) : change, now.updated_at),
      )
      await showPlan(queryClient, saved)
      return saved
    }
    const result = await save(write, done, words)
    refresh()
    void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys.planIndex(householdId) })
    return result
  }
}
