import { localDateString } from '~/app/core/calendar/local-date'
import type { Room } from '~/app/planning/records'
import type { BirthdayPlan } from '../records'
import { usePlanSaving } from '../use-plan-saving'
import { WrapUpPrompt } from './wrap-up-prompt'
import { listWrapUpCandidates } from './wrap-up-state'

interface BirthdayWrapUpProps {
  householdId: string | undefined
  people: Room[]
  plans: BirthdayPlan[]
  today: Date
}

/** Asks what somebody received for the birthday just past, one person at a time. */
export function BirthdayWrapUp({ householdId, people, plans, today }: BirthdayWrapUpProps) {
  const save = usePlanSaving(householdId)
  const candidate = listWrapUpCandidates(people, plans, today).find(({ snoozed }) => !snoozed)
  if (!candidate) return null

  const { plan, room } = candidate
  const day = localDateString(today)
  const change = (patch: Partial<BirthdayPlan>, done: string, failed: string) =>
    save(plan, patch, done, { failed, advice: 'Please try again.' })
  return (
    <WrapUpPrompt
      key={plan.id}
      room={room}
      onSkip={() =>
        change(
          { wrap_up_status: 'skipped', wrap_up_completed_date: day, wrap_up_snoozed_until: null },
          'Birthday wrapped up',
          "Couldn't finish the birthday wrap-up",
        )
      }
      onSnooze={() =>
        change(
          { wrap_up_snoozed_until: localDateString(daysAfter(today, 2)) },
          "We'll ask again later",
          "Couldn't snooze the birthday wrap-up",
        )
      }
    />
  )
}

/** At noon, so that a change of the clocks never moves it. */
const daysAfter = (day: Date, days: number) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate() + days, 12)
