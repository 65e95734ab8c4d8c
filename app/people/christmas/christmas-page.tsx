import { useEffect, useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { createRoom } from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import { usePlanning } from '~/app/planning/use-planning'
import { FieldError } from '~/app/ui/fields/field-error'
import { FirstPersonOnboardingDialog } from '../first-person/first-person-onboarding-dialog'
import { noteStep } from '../first-person/note-first-steps'
import { SaveListDialog } from '../first-person/save-list-dialog'
import { useFirstPersonOnboarding } from '../first-person/use-first-person-onboarding'
import { NewChristmasCard } from '../new-christmas/new-christmas-card'
import { PersonFormSheet } from '../person-form/person-form-sheet'
import { AdventCalendarsCard } from './advent-calendars-card'
import { ChristmasHero } from './christmas-hero'
import { ChristmasLoading } from './christmas-loading'
import { ChristmasOverview } from './christmas-overview'
import { ChristmasPeople } from './christmas-people'

export function ChristmasPage() {
  const planning = usePlanning()
  const { householdId, activeYear, rooms, activeRooms, itemsByRoom } = planning
  const [isAdding, setAdding] = useState(false)
  const onboarding = useFirstPersonOnboarding(planning)
  const save = usePersonSaving(householdId)
  useEffect(() => void setPlanningMode('christmas'), [])

  if (planning.isLoading) return <ChristmasLoading />
  return (
    <>
      {planning.error && (
        <FieldError>
          {describeRecoveryAction(planning.error, "We couldn't load Christmas plans. Please try again.")}
        </FieldError>
      )}
      <ChristmasHero year={activeYear} />
      <NewChristmasCard activeYear={activeYear} />
      <ChristmasOverview
        year={activeYear}
        people={activeRooms}
        gifts={planning.christmasItems}
        giftsByRoom={itemsByRoom}
        expenses={planning.expenseItems}
      />
      <ChristmasPeople
        people={activeRooms}
        giftsByRoom={itemsByRoom}
        hasArchive={planning.archivedRooms.length > 0}
        onAdd={() => setAdding(true)}
        onAddFirst={onboarding.start ?? (() => setAdding(true))}
      />
      <AdventCalendarsCard />
      <PersonFormSheet
        open={isAdding}
        onOpenChange={setAdding}
        onSubmit={async (values) => {
          if (!householdId) return { ok: false, why: 'failed' }
          const isFirst = rooms.length === 0
          noteStep(householdId, 'christmas_full_person', 'person_save_attempt')
          const result = await save(() => createRoom(householdId, values, rooms), `${values.name} added`, {
            failed: "Couldn't add this person",
            advice: 'Please try again.',
          })
          if (!result.ok) noteStep(householdId, 'christmas_full_person', 'person_save_failed')
          else if (isFirst) onboarding.firstPersonAdded()
          return result
        }}
      />
      <FirstPersonOnboardingDialog
        open={onboarding.isHelpOpen}
        planning={planning}
        onDone={onboarding.finish}
      />
      <SaveListDialog open={onboarding.isSaveListOpen} onClose={onboarding.closeSaveList} />
    </>
  )
}
