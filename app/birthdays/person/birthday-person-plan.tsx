/*
 * Works out a person's next birthday and shows the plan for that year, or asks for the birthday
 * where none is known. The plans and expenses passed in may belong to other people and other
 * years; they are narrowed down here before `BirthdayYear` gets them. The sheet for editing the
 * person sits outside that choice, so it is there in both cases.
 */
import { Pencil } from 'lucide-react'
import { useState } from 'react'
import { PersonFormSheet } from '~/app/people/person-form/person-form-later'
import { resolveCardColour } from '~/app/planning/people/avatar/card-colours'
import { nextBirthday } from '~/app/planning/people/birthday'
import type { Room } from '~/app/planning/records'
import { updateRoomChecked } from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import type { BirthdayPartyExpense, BirthdayPlan } from '../records'
import { BirthdayYear } from './birthday-year'

interface BirthdayPersonPlanProps {
  person: Room
  planning: PlanningView
  plans: BirthdayPlan[]
  expenses: BirthdayPartyExpense[]
  today: Date
}

export function BirthdayPersonPlan({ person, planning, plans, expenses, today }: BirthdayPersonPlanProps) {
  // Shared by both buttons: adding a missing birthday opens the same sheet as editing the person.
  const [isEditing, setEditing] = useState(false)
  const save = usePersonSaving(planning.householdId)
  const colour = resolveCardColour(person.card_colour, person.id)
  // Worked out anew on each render from `today`. When its year changes, the plan and the expenses
  // picked below change with it.
  const next = nextBirthday(person, today)
  // Person and year must both match: with the next birthday in 2027, a cost from 2026 is left out.
  // Without a next birthday the year is undefined and no row matches. A plan that isn't found is
  // passed on as undefined, which stands for nothing saved yet.
  const ofThisBirthday = (row: BirthdayPlan | BirthdayPartyExpense) =>
    row.room_id === person.id && row.year === next?.year
  return (
    <div className="page with-gifts" data-person-theme={colour} data-person-colour={colour}>
      <PageBar back={<BackLink to="/birthdays">Birthdays</BackLink>}>
        <Button variant="ghost" className="-mr-4" onClick={() => setEditing(true)}>
          <Pencil />
          Edit person
        </Button>
      </PageBar>
      {next && planning.householdId ? (
        <BirthdayYear
          person={person}
          next={next}
          planning={planning}
          householdId={planning.householdId}
          plan={plans.find(ofThisBirthday)}
          expenses={expenses.filter(ofThisBirthday)}
        />
      ) : (
        <EmptyState missing="person" title={person.name}>
          <p>Add {person.name}'s birthday to their profile before starting a birthday plan.</p>
          <Button data-person-primary onClick={() => setEditing(true)}>
            Add birthday
          </Button>
        </EmptyState>
      )}
      <PersonFormSheet
        open={isEditing}
        onOpenChange={setEditing}
        room={person}
        onSubmit={(values) =>
          save(() => updateRoomChecked(person.id, values, person.updated_at), 'Person updated', {
            inForm: true,
          })
        }
      />
    </div>
  )
}
