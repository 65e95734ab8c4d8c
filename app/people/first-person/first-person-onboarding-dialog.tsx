import { useState } from 'react'
import { ItemFormSheet } from '~/app/planning/gift-form/item-form-sheet'
import type { Room } from '~/app/planning/records'
import { createGift } from '~/app/planning/saving/create-gift'
import { useSaving } from '~/app/planning/saving/use-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { Dialog, DialogContent } from '~/app/ui/overlays/dialog'
import { FirstGiftStep } from './first-gift-step'
import { FirstPersonStep } from './first-person-step'
import type { OnboardingOutcome } from './use-first-person-onboarding'
import { useFirstRun } from './use-first-run'

interface FirstPersonOnboardingDialogProps {
  open: boolean
  planning: PlanningView
  onDone: (outcome: OnboardingOutcome) => void
}

/** From an empty list to the first person, and on to a first gift for them. */
export function FirstPersonOnboardingDialog({ open, planning, onDone }: FirstPersonOnboardingDialogProps) {
  const [person, setPerson] = useState<Room | null>(null)
  const [isSaving, setSaving] = useState(false)
  const [isAddingGift, setAddingGift] = useState(false)
  const { householdId, activeRooms, activeYear } = planning
  const save = useSaving(householdId)
  const isVisible = open && (!!person || activeRooms.length === 0)
  useFirstRun(isVisible, householdId)
  const finish = (outcome: OnboardingOutcome) => onDone(person ? 'completed' : outcome)
  return (
    <>
      <Dialog
        open={isVisible && !isAddingGift}
        backDismissDisabled={isSaving}
        onOpenChange={() => isSaving || finish('dismissed')}
      >
        <DialogContent closeDisabled={isSaving}>
          {person ? (
            <FirstGiftStep
              person={person}
              onAddGift={() => setAddingGift(true)}
              onDone={() => finish('completed')}
            />
          ) : (
            <FirstPersonStep
              planning={planning}
              isSaving={isSaving}
              onSaving={setSaving}
              onAdded={setPerson}
              onLater={() => finish('skipped')}
            />
          )}
        </DialogContent>
      </Dialog>
      {person && (
        <ItemFormSheet
          open={isVisible && isAddingGift}
          onOpenChange={setAddingGift}
          mode="gift"
          rooms={[person, ...activeRooms.filter(({ id }) => id !== person.id)]}
          activeYear={activeYear}
          householdId={householdId}
          defaultRoomId={person.id}
          onSubmit={async ({ values, roomIds }) => {
            if (!householdId) return false
            const people = roomIds.length > 0 ? roomIds : [person.id]
            const isSaved = await save(
              () => createGift(householdId, values, people),
              `${values.name} added`,
              {
                failed: "Couldn't add that gift",
              },
            )
            if (isSaved) finish('completed')
            return isSaved
          }}
        />
      )}
    </>
  )
}
