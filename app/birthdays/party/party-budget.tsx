/*
 * Shows what has been paid and is still due for a birthday party against its budget, and offers a
 * form for the budget unless the page is read-only. summariseParty works out the amounts from the
 * expenses and the saved budget, and the ribbon and the figures both draw on that one result. The
 * form keeps its entry to itself until it is saved, so typing doesn't move the figures.
 */
import { formatMoney, moneyEntry } from '~/app/core/money/format-currency'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { Button } from '~/app/ui/button'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Figures } from '~/app/ui/page/figures'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { usePlanSaving } from '../use-plan-saving'
import type { PartyPlannerProps } from './party-planner'
import { isAmount, summariseParty } from './party-summary'

export function PartyBudget(props: PartyPlannerProps) {
  const { room, year, plan, expenses, readOnly } = props
  // budgetLeft can be null, which is shown as Not set, and can fall below zero: -20 has its sign
  // turned and is shown as an amount of 20 over.
  const { budget, paid, due, budgetLeft } = summariseParty(expenses, plan?.party_budget)
  // A budget of 0 reads as not set, not as an amount of zero.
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

function BudgetForm({ householdId, room, year, plan }: PartyPlannerProps) {
  const save = usePlanSaving(householdId)
  // Number(undefined) is NaN, and both NaN and 0 are falsy, so a missing or zero budget reaches
  // moneyEntry as null.
  const form = useFormSaving({
    stored: { budget: moneyEntry(Number(plan?.party_budget) || null) },
    // The entry is text. It is turned into a number in the same way here and in save, so the
    // amount that was checked is the amount that is stored.
    check: ({ budget }) =>
      isAmount(Number(budget)) ? null : { field: 'budget', message: 'Party budget must be £0 or more.' },
    // A birthday without a plan yet has only its person and year to go by, so those two are passed
    // in the plan's place. The budget is the one change handed over.
    save: ({ budget }) =>
      save(plan ?? { room_id: room.id, year }, { party_budget: Number(budget) }, 'Party budget saved', {
        inForm: true,
      }),
    failed: { field: 'budget', message: "Couldn't save the party budget" },
  })
  return (
    <Form problem={form.problem} className="field-with-button" onSubmit={form.submit}>
      <FormField label="Party budget">
        <MoneyInput
          name="budget"
          placeholder="0.00"
          value={form.entries.budget}
          onChange={({ target }) => form.enter('budget', target.value)}
        />
      </FormField>
      <Button variant="secondary" busy={form.isSaving && 'Saving…'}>
        Save budget
      </Button>
    </Form>
  )
}
