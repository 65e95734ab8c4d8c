/*
 * Shows the person form and saves its values as a new person. The save's result goes back to the
 * form, and the attempt and a failure are noted as first steps on the way.
 */
import { createRoom } from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { noteStep } from '../first-person/note-first-steps'
import { PersonFormSheet } from '../person-form/person-form-sheet'

interface AddPersonProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  planning: PlanningView
  onFirstAdded: () => void
}

export function AddPerson({ open, onOpenChange, planning, onFirstAdded }: AddPersonProps) {
  const { householdId, rooms } = planning
  const save = usePersonSaving(householdId)
  return (
    <PersonFormSheet
      open={open}
      onOpenChange={onOpenChange}
      onSubmit={async (values) => {
        if (!householdId) return { ok: false, why: 'failed' }
        // Judged by the people known before the save: with none, a successful save calls
        // `onFirstAdded`; with one or more, it doesn't.
        const isFirst = rooms.length === 0
        noteStep(householdId, 'christmas_full_person', 'person_save_attempt')
        const result = await save(() => createRoom(householdId, values, rooms), `${values.name} added`, {
          inForm: true,
        })
        if (!result.ok) noteStep(householdId, 'christmas_full_person', 'person_save_failed')
        else if (isFirst) onFirstAdded()
        return result
      }}
    />
  )
}
