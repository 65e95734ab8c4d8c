/*
 * Folds a birthday's yearly planning into one disclosure: the figures of the gift and party
 * budgets, and below them a form that sets the gift budget or marks the year as one without a
 * gift. The figures only read what the props bring. Both actions of the form write the same plan
 * through one save function, and each disables the other's button while it runs.
 */
import { Minus, Plus } from 'lucide-react'
import { useState } from 'react'
import { formatMoney, moneyEntry } from '~/app/core/money/format-currency'
import { BudgetPanel } from '~/app/people/person/budget-panel'
import { DetailsDisclosure } from '~/app/people/person/details-disclosure'
import type { BudgetSummary } from '~/app/planning/budgets/budget-summary'
import type { Room } from '~/app/planning/records'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { Button } from '~/app/ui/button'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { isAmount, summariseParty } from '../party/party-summary'
import type { BirthdayPartyExpense, BirthdayPlan } from '../records'
import { usePlanSaving } from '../use-plan-saving'
import './planning-details.css'

/**
 * Builds on the form's props, so that `PlanningDetails` can take out the two that only the figures
 * need and pass the rest on to `BudgetForm` as they are.
 */
interface PlanningDetailsProps extends BudgetFormProps {
  expenses: BirthdayPartyExpense[]
  /** How the gift budget stands. */
  budget: BudgetSummary
}

export function PlanningDetails({ expenses, budget, ...form }: PlanningDetailsProps) {
  return (
    <DetailsDisclosure
      summary="Gift budget, party budget & yearly planning"
      mark={(isOpen) => (isOpen ? <Minus /> : <Plus />)}
    >
      <div className="person-figures">
        <BudgetPanel title="Gift budget" summary={budget} ofBudget />
        <PartyBudget plan={form.plan} expenses={expenses} />
      </div>
      <BudgetForm {...form} />
    </DetailsDisclosure>
  )
}

function PartyBudget({ plan, expenses }: Pick<PlanningDetailsProps, 'plan' | 'expenses'>) {
  // `budgetLeft` can be null, which is ruled out before its sign is tested. A value of -30 on a
  // budget of 200 is turned round and reads as 30 over the 200 budget. Null, zero or more leads to
  // the plain line with the budget, or with "No budget set" when that is 0.
  const { budget, committed, paid, due, budgetLeft } = summariseParty(expenses, plan?.party_budget)
  return (
    <div>
      <div className="person-figure">
        <h2>Party budget</h2>
      </div>
      <Ribbon label="Party budget" value={paid} planned={due} max={budget} />
      <div className="person-figure-notes">
        <p>
          {formatMoney(committed)} planned · {formatMoney(paid)} spent
        </p>
        {budgetLeft !== null && budgetLeft < 0 ? (
          <p className="font-bold text-destructive">
            {formatMoney(-budgetLeft)} over {formatMoney(budget)} budget
          </p>
        ) : (
          <p className="font-bold text-foreground">
            {budget > 0 ? `${formatMoney(budget)} budget` : 'No budget set'}
          </p>
        )}
      </div>
    </div>
  )
}

interface BudgetFormProps {
  person: Room
  year: number
  householdId: string
  plan: BirthdayPlan | undefined
}

function BudgetForm({ person, year, householdId, plan }: BudgetFormProps) {
  // Covers the write of the no-gift button only; the budget field has `form.isSaving`. The buttons
  // look at both, so that two changes of one plan do not run at the same time.
  const [isSkipping, setSkipping] = useState(false)
  const save = usePlanSaving(householdId)
  const hasNoGift = plan?.skip_gift ?? false
  // Where there is no plan yet, the person and the year stand in for it and say which birthday is
  // being saved. Both writes below start from this.
  const saved = plan ?? { room_id: person.id, year }
  // The budget stays text while it is typed and becomes a number only for the check and for
  // saving.
  const form = useFormSaving({
    stored: { budget: moneyEntry(plan?.budget ?? 0) },
    // An emptied field is checked as 0, because `Number('')` is 0, and 0 means no budget. Text
    // that is not a number arrives here as `NaN`.
    check: ({ budget }) =>
      isAmount(Number(budget)) ? null : { field: 'budget', message: 'Budget must be zero or more.' },
    save: ({ budget }) => save(saved, { budget: Number(budget) }, 'Birthday budget saved', { inForm: true }),
    failed: { field: 'budget', message: "Couldn't save the budget" },
  })

  // Turns round what the plan says now. A missing plan counts as not skipped, so the first press
  // marks the year as one without a gift. The button's label is read from `plan` and not from
  // local state, so it changes only once an updated plan comes in.
  async function toggleNoGiftThisYear() {
    setSkipping(true)
    await save(
      saved,
      { skip_gift: !hasNoGift },
      hasNoGift ? 'Gift planning turned back on' : 'Marked as no gift this year',
      { failed: "Couldn't update this birthday" },
    )
    setSkipping(false)
  }

  // The no-gift button stands inside the form, but its `type="button"` keeps a press from
  // submitting whatever is typed in the budget field.
  return (
    <Form problem={form.problem} className="birthday-budget" onSubmit={form.submit}>
      <FormField label={`Budget for ${person.name}`}>
        <MoneyInput
          name="budget"
          value={form.entries.budget}
          onChange={({ target }) => form.enter('budget', target.value)}
        />
      </FormField>
      <Button data-person-primary variant="secondary" busy={form.isSaving && 'Saving…'} disabled={isSkipping}>
        Save
      </Button>
      <Button
        type="button"
        form=""
        variant="outline"
        data-person-outline
        disabled={isSkipping || form.isSaving}
        onClick={toggleNoGiftThisYear}
      >
        {hasNoGift ? 'Plan a gift this year' : 'No gift this year'}
      </Button>
    </Form>
  )
}
