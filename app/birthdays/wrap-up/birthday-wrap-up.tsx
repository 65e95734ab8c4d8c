/*
 * Picks the first birthday that still needs a wrap-up and isn't snoozed, and shows a prompt to add
 * gifts, skip or be asked later. Each answer is saved on the plan through the shared plan saving.
 * Adding also opens the dialog, whose state is held apart from the candidate.
 */
import { localDateString } from '~/app/core/calendar/local-date'
import type { Room } from '~/app/planning/records'
import { openedLater } from '~/app/ui/overlays/opened-later'
import type { BirthdayPlan } from '../records'
import { usePlanSaving } from '../use-plan-saving'
import { useOpenWrapUp } from './use-open-wrap-up'
import { WrapUpPrompt } from './wrap-up-prompt'
import { listWrapUpCandidates } from './wrap-up-state'

/**
 * The dialog's code is imported on demand, apart from the prompt's.
 */
const BirthdayWrapUpDialog = openedLater(
  async () => (await import('./birthday-wrap-up-dialog')).BirthdayWrapUpDialog,
)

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
  const wrapUp = useOpenWrapUp()
  // What is being filled in stays, also when nobody is left to ask about.
  const dialog = <BirthdayWrapUpDialog {...wrapUp.dialog} />
  if (!candidate) return dialog

  const { plan, room } = candidate
  const day = localDateString(today)
  const change = (patch: Partial<BirthdayPlan>, done: string, failed: string) =>
    save(plan, patch, done, { failed, advice: 'Please try again.' })
  async function start() {
    // A wrap-up begun earlier keeps its first start date and opens without another save.
    if (plan.wrap_up_started_date) return wrapUp.open(room, plan)
    const started = await save(plan, { wrap_up_started_date: day, wrap_up_snoozed_until: null }, () => {}, {
      failed: "Couldn't start the birthday wrap-up",
      advice: 'Please try again.',
    })
    // The saved plan is handed on, since the one from the props still lacks the start date. After
    // a failed save the dialog stays shut.
    if (started.ok) wrapUp.open(room, started.saved)
  }
  // Skipping ends the wrap-up today and clears the snooze; snoozing only moves the date. Two days
  // after 30 January is asked for as 32 January, which Date rolls over to 1 February.
  return (
    <>
      <WrapUpPrompt
        key={plan.id}
        room={room}
        onAdd={start}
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
      {dialog}
    </>
  )
}

/** At noon, so that a change of the clocks never moves it. */
const daysAfter = (day: Date, days: number) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate() + days, 12)
