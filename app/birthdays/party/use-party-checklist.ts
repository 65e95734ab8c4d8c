/*
 * Keeps presses that are still being saved in `wanted`, laid over the stored plan: `isDone` asks
 * there first and then the plan. `toggle` enters its wish, saves, and takes the wish out once the
 * save has answered, so after a failure the box falls back to what is stored.
 */
import { useState } from 'react'
import { usePlanSaving } from '../use-plan-saving'
import type { PartyPlannerProps } from './party-planner'

/** What is ticked shows at once, however long it takes to be saved. */
export function usePartyChecklist({ householdId, room, year, plan, onChanged }: PartyPlannerProps) {
  const save = usePlanSaving(householdId)
  const [wanted, setWanted] = useState(new Map<string, boolean>())
  const isDone = (key: string) => wanted.get(key) ?? !!plan?.party_checklist_completed.includes(key)

  return {
    isDone,
    async toggle(key: string) {
      const isTicked = !isDone(key)
      setWanted((wanted) => new Map(wanted).set(key, isTicked))
      const result = await save(
        plan ?? { room_id: room.id, year },
        ({ party_checklist_completed: done }) => {
          // Taken out before it is added, so a key already stored is not listed twice.
          const others = done.filter((one) => one !== key)
          return { party_checklist_completed: isTicked ? [...others, key] : others }
        },
        () => {},
        { failed: "Couldn't update the checklist" },
      )
      if (result.ok) onChanged()
      setWanted((wanted) => {
        // Unless it was pressed again meanwhile.
        if (wanted.get(key) !== isTicked) return wanted
        const left = new Map(wanted)
        left.delete(key)
        return left
      })
    },
  }
}
