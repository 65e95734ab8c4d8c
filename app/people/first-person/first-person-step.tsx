/*
 * The form for the first person: it checks the entries, creates the room, marks the onboarding as
 * completed and hands the new person to the parent. The saving flag belongs to the parent and
 * comes back as a prop, so the dialog around the form is locked for as long as the save runs.
 * Problems and failures are returned from `add` to the form, not thrown.
 */
import { useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import type { Room } from '~/app/planning/records'
import { refuseOrDoubt } from '~/app/planning/saving/not-saved'
import { createRoom } from '~/app/planning/saving/save-person'
import { firstPersonProblem, firstPersonValues } from '~/app/planning/starting/first-person'
import { FirstPersonFields } from '~/app/planning/starting/first-person-fields'
import type { PlanningView } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { DialogDescription, DialogHeader, DialogTitle } from '~/app/ui/overlays/dialog'
import { noteOnboarding, noteStep } from './note-first-steps'
import { useCompleteOnboarding } from './use-complete-onboarding'
import './first-person-step.css'

interface FirstPersonStepProps {
  planning: PlanningView
  isSaving: boolean
  onSaving: (isSaving: boolean) => void
  onTyping: () => void
  onAdded: (person: Room) => void
  onLater: () => void
}

export function FirstPersonStep({
  planning,
  isSaving,
  onSaving,
  onTyping,
  onAdded,
  onLater,
}: FirstPersonStepProps) {
  const { householdId, rooms, refresh } = planning
  const [entries, setEntries] = useState({ name: '', budget: '' })
  const completeOnboarding = useCompleteOnboarding()
  // Used for the button alone. " Ann " gives "Add Ann", while spaces only leave the button
  // disabled and reading "Add person".
  const typedName = entries.name.trim()

  async function add() {
    // Ignores a second submit during a save, which could otherwise create the person twice.
    if (isSaving || !householdId) return
    const problem = firstPersonProblem(entries)
    // Returned before the saving flag is set or an attempt is noted, so invalid entries neither
    // lock the dialog nor count as an attempt.
    if (problem) return problem
    onSaving(true)
    noteStep(householdId, 'christmas_first_person', 'person_save_attempt')
    try {
      // The values are built from the entries just checked, and the existing rooms are passed
      // along with them.
      const person = await createRoom(householdId, firstPersonValues(entries), rooms)
      noteOnboarding(householdId, 'completed')
      await completeOnboarding()
      // Moves the parent on to the gift step, which replaces this form. It comes after the awaited
      // completion, so the next step doesn't appear while that is still under way.
      onAdded(person)
      // Not awaited, since the parent already has the person and needn't wait for the whole plan.
      void refresh()
    } catch (error) {
      noteStep(householdId, 'christmas_first_person', 'person_save_failed')
      const message = describeRecoveryAction(error, "Couldn't add this person. Please try again.")
      // The error goes along with the message, so `refuseOrDoubt` can take its kind into account.
      return refuseOrDoubt(null, message, error)
    } finally {
      // Runs after success and failure alike. Without it the parent's dialog would stay locked.
      // The flag is the parent's state, so this works even when the form has just been replaced.
      onSaving(false)
    }
  }

  return (
    <Form onSubmit={add} onInput={onTyping}>
      <DialogHeader>
        <DialogTitle>Start with one person 🎁</DialogTitle>
        <DialogDescription>
          Add someone you buy for. That's all you need to begin. Tovera will help you keep their ideas,
          spending and gift progress together.
        </DialogDescription>
      </DialogHeader>
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for controls */}
      <div role="group" aria-label="How Tovera works" className="numbered-steps">
        {['Add person', 'Save ideas', 'Track it'].map((step, index) => (
          <p key={step}>
            <span>{index + 1}</span> {step}
          </p>
        ))}
      </div>
      <FirstPersonFields entries={entries} onChange={setEntries} disabled={isSaving} />
      <FormProblem />
      <div className="grid gap-2">
        <Button
          size="lg"
          className="py-2 wrap-anywhere whitespace-normal"
          busy={isSaving && 'Adding…'}
          disabled={!typedName}
        >
          {typedName ? `Add ${typedName}` : 'Add person'}
        </Button>
        <Button type="button" variant="ghost" disabled={isSaving} onClick={onLater}>
          I'll do this later
        </Button>
      </div>
    </Form>
  )
}
