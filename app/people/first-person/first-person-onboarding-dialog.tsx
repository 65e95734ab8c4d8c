/*
 * Leads from an empty list to a first person and then to a first gift. `person` decides the step:
 * while it is null the name form shows, and once it is set the gift step does. Adding a gift by
 * hand swaps the dialog for the gift form, and closing that form brings the dialog back. Each way
 * out passes through `finish`, which reports the outcome to the parent, and the parent then
 * controls `open`.
 */
import { useState } from 'react'
import { ItemFormSheet } from '~/app/planning/gift-form/item-form-sheet'
import type { Room } from '~/app/planning/records'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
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
  // Kept here as saved, so the second step needn't wait for the refreshed plan to contain them.
  const [person, setPerson] = useState<Room | null>(null)
  // Held above the form because the dialog needs it too: neither going back nor closing may end it
  // during a save.
  const [isSaving, setSaving] = useState(false)
  const [isAddingGift, setAddingGift] = useState(false)
  const { householdId, activeRooms, activeYear } = planning
  const gifts = useGiftSaving(householdId)
  // Set by the first input. From then on a person turning up in `activeRooms` no longer hides the
  // form, be it from elsewhere or from this very save.
  const [isTyping, setTyping] = useState(false)
  // Somebody may arrive from another device while this one is typed in.
  const isVisible = open && (!!person || isTyping || activeRooms.length === 0)
  // Gets `isVisible` rather than `open`, so a dialog held back because people already exist isn't
  // reported as shown.
  useFirstRun(isVisible, householdId)
  // Once a person exists, any way out counts as completed: closing the second step passes
  // "dismissed" but reports "completed". Before that, "skipped" and "dismissed" go through as they
  // are.
  const finish = (outcome: OnboardingOutcome) => {
    setTyping(false)
    onDone(person ? 'completed' : outcome)
  }
  // The new person is put first in the gift form's rooms and filtered out of `activeRooms`, so
  // they can be chosen before the plan refreshes and aren't listed twice after it.
  return (
    <>
      <Dialog
        open={isVisible && !isAddingGift}
        backDismissDisabled={isSaving}
        onOpenChange={() => isSaving || finish('dismissed')}
      >
        {/* Its own panel for each step: what was typed in the first is saved, and no longer keeps it open. */}
        <DialogContent key={person?.id} closeDisabled={isSaving}>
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
              onTyping={() => setTyping(true)}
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
            // With no recipient chosen, the gift goes to the new person.
            const people = roomIds.length > 0 ? roomIds : [person.id]
            const failed = "Couldn't add that gift"
            const result = await gifts.add(values, people, `${values.name} added`, { failed })
            // Only a saved gift ends the onboarding. After a failure the form stays open and gets
            // the result.
            if (result.ok) finish('completed')
            return result
          }}
        />
      )}
    </>
  )
}
