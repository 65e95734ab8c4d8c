import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { birthdayPlansQueryOptions } from '../birthday-planning'
import { usePlanSaving } from '../use-plan-saving'
import type { PartyPlannerProps } from './party-planner'

/** What is ticked shows at once and is saved in turn, so that ticks in quick succession don't overtake each other. */
export function usePartyChecklist({ householdId, room, year, plan, onChanged }: PartyPlannerProps) {
  const queryClient = useQueryClient()
  const save = usePlanSaving(householdId)
  const [wanted, setWanted] = useState(new Map<string, boolean>())
  const queue = useRef(Promise.resolve())
  const done = plan?.party_checklist_completed ?? []
  const isDone = (key: string) => wanted.get(key) ?? done.includes(key)

  async function saveTick(key: string, isTicked: boolean) {
    const plans = queryClient.getQueryData(birthdayPlansQueryOptions(householdId).queryKey)
    const latest = plans?.find((one) => one.room_id === room.id && one.year === year)
    const others = (latest?.party_checklist_completed ?? []).filter((one) => one !== key)
    const result = await save(
      latest ?? { room_id: room.id, year },
      { party_checklist_completed: isTicked ? [...others, key] : others },
      () => {},
      { failed: "Couldn't update the checklist" },
    )
    if (result.ok) onChanged()
  }

  return {
    isDone,
    toggle(key: string) {
      const isTicked = !isDone(key)
      setWanted((wanted) => new Map(wanted).set(key, isTicked))
      queue.current = queue.current
        .then(() => saveTick(key, isTicked))
        .then(() =>
          setWanted((wanted) => {
            // Unless it was pressed again meanwhile.
            if (wanted.get(key) !== isTicked) return wanted
            const left = new Map(wanted)
            left.delete(key)
            return left
          }),
        )
    },
  }
}
