/*
 * Puts together the Christmas plan's page and passes one `planning` view down to the parts that
 * show or change it. The year, rooms and gifts read from that view feed the hero, the overview and
 * the list of people. Two ways of adding somebody meet here: the plain add dialog, opened by
 * `isAdding`, and the guided first-person dialog, opened by the onboarding hook. That hook also
 * learns of a first person added through the plain dialog, and decides when the save-list dialog
 * shows.
 */
import { useEffect, useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { usePlanning } from '~/app/planning/use-planning'
import { FieldError } from '~/app/ui/fields/field-error'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { useFirstPersonOnboarding } from '../first-person/use-first-person-onboarding'
import { NewChristmasCard } from '../new-christmas/new-christmas-card'
import { AdventCalendarsCard } from './advent-calendars-card'
import { ChristmasHero } from './christmas-hero'
import { ChristmasLoading } from './christmas-loading'
import { ChristmasOverview } from './christmas-overview'
import { ChristmasPeople } from './christmas-people'

/**
 * The import stands inside a function, so loading this page doesn't by itself load the dialog's
 * module. The same goes for the two dialogs below.
 */
const AddPerson = openedLater(async () => (await import('./add-person')).AddPerson)
const FirstPersonOnboardingDialog = openedLater(
  async () => (await import('../first-person/first-person-onboarding-dialog')).FirstPersonOnboardingDialog,
)
const SaveListDialog = openedLater(
  async () => (await import('../first-person/save-list-dialog')).SaveListDialog,
)

export function ChristmasPage() {
  const planning = usePlanning()
  const { activeYear, activeRooms, itemsByRoom } = planning
  const [isAdding, setAdding] = useState(false)
  const onboarding = useFirstPersonOnboarding(planning)
  // `void` makes the arrow return undefined, since React would take a returned value for a
  // cleanup. The hooks all stand above the loading return, so that each render calls them in the
  // same order.
  useEffect(() => void setPlanningMode('christmas'), [])

  if (planning.isLoading) return <ChristmasLoading />
  // An error is shown above the page, not in place of it. `onAddFirst` falls back to the plain add
  // dialog whenever the onboarding hook offers no `start`.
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
      <AddPerson
        open={isAdding}
        onOpenChange={setAdding}
        planning={planning}
        onFirstAdded={onboarding.firstPersonAdded}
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
