import { useState } from 'react'
import { formatMoney, moneyEntry } from '~/app/core/money/format-currency'
import { useKeptAmount } from '~/app/planning/forms/use-kept-amount'
import { notSaved } from '~/app/planning/saving/not-saved'
import { Button } from '~/app/ui/button'
import { Form, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Figures } from '~/app/ui/page/figures'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { usePlanSaving } from '../use-plan-saving'
import type { PartyPlannerProps } from './party-planner'
import { summariseParty } from './party-summary'

export function PartyBudget(props: PartyPlannerProps) {
  const { room, year, plan, expenses, readOnly } = props
  const { budget, paid, due, budgetLeft } = summariseParty(expenses, plan?.party_budget)
  const budgetText = budget > 0 ? formatMoney(budget) : 'Not set'
  return (
    <section className="party-budget">
      <p className="text-support text-muted-foreground">Party planner · Birthday {year}</p>
      <header>
        <h2 className="font-display text-section">Party budget</h2>
        <p>
          <b className="font-display text-section">{formatMoney(paid)}</b> paid so far
        </p>
      </header>
      <Ribbon label="Party budget" value={paid} planned={due} max={budget} />
      <p className="text-small">
        {readOnly && `Saved party budget: ${budgetText} · `}
        {formatMoney(paid)} paid · {formatMoney(due)} still due
      </p>
      <p className="text-small text-muted-foreground">
        Keep party spending separate from {room.name}'s gift budget.
      </p>
      <Figures
        amounts
        label="Party budget"
        figures={{
          Budget: budgetText,
          'Paid so far': formatMoney(paid),
          'Budget left':
            budgetLeft === null ? (
              'Not set'
            ) : budgetLeft < 0 ? (
              <span className="text-destructive">{formatMoney(-budgetLeft)} over</span>
            ) : (
              formatMoney(budgetLeft)
            ),
        }}
      />
      {!readOnly && <BudgetForm {...props} />}
    </section>
  )
}

function BudgetForm({ householdId, room, year, plan, onChanged }: PartyPlannerProps) {
  const stored = Number(plan?.party_budget) || 0
  const entry = useKeptAmount(moneyEntry(stored || null))
  const [isSaving, setSaving] = useState(false)
  const save = usePlanSaving(householdId)

  async function saveBudget() {
    const budget = Number(entry.text)
    if (!Number.isFinite(budget) || budget < 0) return refuse('budget', 'Party budget must be £0 or more.')
    const theirs = entry.warn()
    if (theirs) return refuse('budget', theirs)
    setSaving(true)
    const result = await save(
      plan ?? { room_id: room.id, year },
      { party_budget: budget },
      'Party budget saved',
      { inForm: true },
    )
    setSaving(false)
    if (!result.ok) return notSaved('budget', "Couldn't save the party budget", result)
    entry.saved()
    onChanged()
  }

  return (
    <Form className="field-with-button" onSubmit={saveBudget}>
      <FormField label="Party budget">
        <MoneyInput
          name="budget"
          placeholder="0.00"
          value={entry.text}
          onChange={({ target }) => entry.type(target.value)}
        />
      </FormField>
      <Button variant="secondary" busy={isSaving && 'Saving…'}>
        Save budget
      </Button>
    </Form>
  )
}
