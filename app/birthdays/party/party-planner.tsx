import type { BirthdayPartyExpense, BirthdayPlan } from '../records'
import { PartyBudget } from './party-budget'
import { PartyChecklist } from './party-checklist'
import { PartyCosts } from './party-costs'
import './party-planner.css'

export interface PartyPlannerProps {
  householdId: string
  room: { id: string; name: string }
  year: number
  /** None until something is saved in it. */
  plan: BirthdayPlan | null | undefined
  expenses: BirthdayPartyExpense[]
  /** A party that is over can be looked at, not changed. */
  readOnly?: boolean
  /** After something was saved, or may have been. */
  onChanged: () => void
}

/** The money and the tasks of somebody's birthday party, apart from their gifts. */
export function PartyPlanner(props: PartyPlannerProps) {
  const { householdId, room, year, readOnly } = props
  return (
    <div key={`${householdId} ${room.id} ${year}`} className="page party-planner">
      <PartyBudget {...props} />
      <PartyCosts {...props} />
      <PartyChecklist {...props} />
      {readOnly && (
        <p className="text-support text-muted-foreground">
          Party planning for Birthday {year} is kept read-only with the rest of this birthday history.
        </p>
      )}
    </div>
  )
}
