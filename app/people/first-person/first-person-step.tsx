import { type FormEvent, useState } from 'react'
import { toast } from 'sonner'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { createRoom } from '~/app/planning/people/save-person'
import type { Room } from '~/app/planning/records'
import type { PlanningView } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { DialogDescription, DialogHeader, DialogTitle } from '~/app/ui/overlays/dialog'
import { useCompleteOnboarding } from './use-complete-onboarding'

interface FirstPersonStepProps {
  planning: PlanningView
  isSaving: boolean
  onSaving: (isSaving: boolean) => void
  onAdded: (person: Room) => void
  onLater: () => void
}

export function FirstPersonStep({ planning, isSaving, onSaving, onAdded, onLater }: FirstPersonStepProps) {
  const { householdId, rooms, refresh } = planning
  const [name, setName] = useState('')
  const [budget, setBudget] = useState('')
  const [error, setError] = useState<string | null>(null)
  const completeOnboarding = useCompleteOnboarding()
  const typedName = name.trim()

  async function add(event: FormEvent) {
    event.preventDefault()
    if (isSaving || !householdId) return
    const problem = firstPersonProblem(name, budget)
    setError(problem)
    if (problem) return
    onSaving(true)
    try {
      const person = await createRoom(householdId, { name: typedName, budget: Number(budget) }, rooms)
      toast.success(`${person.name} added`)
      await completeOnboarding()
      onAdded(person)
      void refresh()
    } catch (failure) {
      setError(describeRecoveryAction(failure, "Couldn't add this person. Please try again."))
    }
    onSaving(false)
  }

  return (
    <form onSubmit={add}>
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
      <FormField label="Name">
        <Input
          placeholder="e.g. Mum"
          autoComplete="off"
          required
          disabled={isSaving}
          value={name}
          onChange={(event) => setName(event.target.value)}
        />
      </FormField>
      <FormField
        label={
          <>
            Typical budget (£) <span className="font-normal text-muted-foreground">optional</span>
          </>
        }
      >
        <Input
          inputMode="decimal"
          placeholder="e.g. 50"
          autoComplete="off"
          disabled={isSaving}
          value={budget}
          onChange={(event) => setBudget(event.target.value)}
        />
      </FormField>
      {error && <FieldError className="mt-0">{error}</FieldError>}
      <div className="grid gap-2">
        <Button size="lg" busy={isSaving && 'Adding…'} disabled={!typedName}>
          {typedName ? `Add ${typedName}` : 'Add person'}
        </Button>
        <Button type="button" variant="ghost" disabled={isSaving} onClick={onLater}>
          I'll do this later
        </Button>
      </div>
    </form>
  )
}

function firstPersonProblem(name: string, budget: string) {
  if (!name.trim()) return 'Who are you buying for?'
  const amount = Number(budget)
  return Number.isFinite(amount) && amount >= 0 ? null : 'Budget must be zero or more.'
}
