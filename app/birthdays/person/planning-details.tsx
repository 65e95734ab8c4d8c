import { Minus, Plus } from 'lucide-react'
import { useState } from 'react'
import { formatMoney, moneyEntry } from '~/app/core/money/format-currency'
import { BudgetPanel } from '~/app/people/person/budget-panel'
import { DetailsDisclosure } from '~/app/people/person/details-disclosure'
import type { BudgetSummary } from '~/app/planning/budgets/budget-summary'
import { useKeptAmount } from '~/app/planning/forms/use-kept-amount'
import type { Room } from '~/app/planning/records'
import { notSaved } from '~/app/planning/saving/not-saved'
import { Button } from '~/app/ui/button'
import { Form, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { summariseParty } from '../party/party-summary'
import type { BirthdayPartyExpense, BirthdayPlan } from '../records'
import { usePlanSaving } from '../use-plan-saving'
import './planning-details.css'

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
  const stored = plan?.budget ?? 0
  const entry = useKeptAmount(moneyEntry(stored))
  const [busy, setBusy] = useState<'budget' | 'gift' | null>(null)
  const save = usePlanSaving(householdId)
  const hasNoGift = plan?.skip_gift ?? false
  const saved = plan ?? { room_id: person.id, year }

  async function saveBirthdayBudget() {
    if (busy) return
    const budget = Number(entry.text)
    if (!Number.isFinite(budget) || budget < 0) return refuse('budget', 'Budget must be zero or more.')
    const theirs = entry.warn()
    if (theirs) return refuse('budget', theirs)
    setBusy('budget')
    const result = await save(saved, { budget }, 'Birthday budget saved', {
      inForm: true,
    })
    setBusy(null)
    if (!result.ok) return notSaved('budget', "Couldn't save the budget", result)
    entry.saved()
  }

  async function toggleNoGiftThisYear() {
    setBusy('gift')
    await save(
      saved,
      { skip_gift: !hasNoGift },
      hasNoGift ? 'Gift planning turned back on' : 'Marked as no gift this year',
      { failed: "Couldn't update this birthday" },
    )
    setBusy(null)
  }

  return (
    <Form className="birthday-budget" onSubmit={saveBirthdayBudget}>
      <FormField label={`Budget for ${person.name}`}>
        <MoneyInput name="budget" value={entry.text} onChange={({ target }) => entry.type(target.value)} />
      </FormField>
      <Button data-person-primary variant="secondary" busy={busy === 'budget' && 'Saving…'} disabled={!!busy}>
        Save
      </Button>
      <Button
        type="button"
        variant="outline"
        data-person-outline
        disabled={!!busy}
        onClick={toggleNoGiftThisYear}
      >
        {hasNoGift ? 'Plan a gift this year' : 'No gift this year'}
      </Button>
    </Form>
  )
}
