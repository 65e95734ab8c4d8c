/*
 * Lists what a birthday party costs, with a form to add a cost and, on each row, a form to change
 * what was paid or to delete it. `PartyCosts` calls `usePartyCosts` once and hands the result to
 * the new-cost form and to the upkeep of each row, so they share one view of which save is busy.
 * The rows themselves come from `expenses` in the props and are not kept here, so a saved change
 * shows once the caller passes new ones. With `readOnly` the button and both forms are left out,
 * and only the figures remain.
 */
import { Plus, Trash2 } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { formatMoney, moneyEntry } from '~/app/core/money/format-currency'
import { notSaved } from '~/app/planning/saving/not-saved'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { Button } from '~/app/ui/button'
import { Form, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Section } from '~/app/ui/page/section'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import type { BirthdayPartyExpense } from '../records'
import type { PartyPlannerProps } from './party-planner'
import { isAmount, paidOf, summariseParty } from './party-summary'
import { PARTY_COST_CATEGORIES, partyCostCategoryLabel } from './party-words'
import { usePartyCosts } from './use-party-costs'

export function PartyCosts(props: PartyPlannerProps) {
  const { expenses, year, readOnly } = props
  // Summed without a budget, as only these two figures are used. A cost of 120 with 50 paid adds
  // 70 to `due` and 120 to `committed`; one without a total but with 10 paid adds 10 to
  // `committed` and nothing to `due`.
  const { committed, due } = summariseParty(expenses)
  const costs = usePartyCosts(props)
  const [isAdding, setAdding] = useState(false)
  const adding = useRef<HTMLButtonElement>(null)
  // Called after a cost was added. The field or button last used is hidden along with the form, so
  // focus goes back to the button that opened it; otherwise keyboard users would lose their place.
  const close = () => {
    setAdding(false)
    adding.current?.focus()
  }
  return (
    <Section
      title="Party costs"
      controls={
        !readOnly && (
          <Button ref={adding} aria-expanded={isAdding} onClick={() => setAdding(!isAdding)}>
            <Plus />
            Add expense
          </Button>
        )
      }
    >
      <p className="text-small text-muted-foreground">
        {expenses.length > 0
          ? `${expenses.length} saved · ${formatMoney(committed)} total cost · ${formatMoney(due)} still due`
          : 'Venue, food, cake, decorations and everything else.'}
      </p>
      {!readOnly && <NewCost hidden={!isAdding} costs={costs} onAdded={close} />}
      {expenses.length === 0 && (
        <div className="mt-4 text-small">
          <h3 className="font-bold">No party costs yet</h3>
          <p className="text-muted-foreground">
            Add costs when you know them. Deposits and part-payments are tracked separately from the total
            price.
          </p>
        </div>
      )}
      <ul className="party-costs">
        {expenses.map((cost) => (
          <PartyCost key={cost.id} cost={cost}>
            {!readOnly && <CostUpkeep cost={cost} year={year} costs={costs} />}
          </PartyCost>
        ))}
      </ul>
    </Section>
  )
}

/**
 * Amounts are kept as the text that was typed and become numbers only in `add`, so a half-typed
 * entry is not rewritten. The category must be a key of `PARTY_COST_CATEGORIES` to match an option
 * of the select.
 */
const emptyCost = { name: '', category: 'other', total: '', paid: '' }

interface NewCostProps {
  /** What is typed stays while it is out of sight. */
  hidden: boolean
  costs: ReturnType<typeof usePartyCosts>
  onAdded: () => void
}

function NewCost({ hidden, costs, onAdded }: NewCostProps) {
  const [cost, setCost] = useState(emptyCost)
  const form = useRef<HTMLFormElement>(null)
  // Runs when the form is shown or hidden, not on typing. It starts out hidden, so `field` is null
  // on the first run and loading the page moves no focus.
  useEffect(() => {
    // Opened by a button low on a phone, it would lie behind the tabs.
    const field = hidden ? null : form.current?.querySelector('input')
    // The browser's own scroll on focus is held back, so that the centring below decides where the
    // field ends up.
    field?.focus({ preventScroll: true })
    field?.scrollIntoView({ block: 'center' })
  }, [hidden])
  // Spread onto an input or the select, this ties it to one key of `cost`. The same key becomes
  // the field's `name`, and `add` uses these names to say which field it refuses.
  const text = (field: keyof typeof emptyCost) => ({
    name: field,
    value: cost[field],
    onChange: ({ target }: { target: { value: string } }) => setCost({ ...cost, [field]: target.value }),
  })

  // Checks name, total and paid in that order and stops at the first that fails, so one message
  // shows at a time. The paid check relies on the total having passed already. With 40 as the
  // total, 40 paid is accepted and 60 is refused.
  async function add() {
    // An empty field becomes 0, so a cost can be saved with nothing but a name. Text that is no
    // number becomes NaN, which `isAmount` turns down.
    const [total, paid] = [Number(cost.total), Number(cost.paid)]
    if (!cost.name.trim()) return refuse('name', 'Give this party cost a name.')
    if (!isAmount(total)) return refuse('total', 'Total cost must be £0 or more.')
    if (!isAmount(paid) || paid > total) {
      return refuse('paid', 'Paid so far must be between £0 and the total cost.')
    }
    // The numbers come after the spread so that they replace the typed text of the same names.
    const result = await costs.add({ ...cost, name: cost.name.trim(), total, paid })
    // No answer means that another save was running. Nothing was sent, so the form stays open with
    // its entries.
    if (!result) return
    if (!result.ok) return notSaved('name', "Couldn't add this party cost", result)
    // The form stays mounted while hidden, so without this the cost just added would still be
    // filled in at the next opening. After a failure it is not reached, and the entries can be
    // sent again.
    setCost(emptyCost)
    onAdded()
  }

  return (
    <Form ref={form} hidden={hidden} className="new-party-cost" onSubmit={add}>
      <FormField label="Expense">
        <Input placeholder="e.g. Soft play venue" autoComplete="off" {...text('name')} />
      </FormField>
      <FormField label="Category">
        <Select {...text('category')}>
          {Object.entries(PARTY_COST_CATEGORIES).map(([value, label]) => (
            <option key={value} value={value}>
              {label}
            </option>
          ))}
        </Select>
      </FormField>
      <FormField label="Total cost">
        <MoneyInput placeholder="0.00" {...text('total')} />
      </FormField>
      <FormField label="Paid so far">
        <MoneyInput placeholder="0.00" {...text('paid')} />
      </FormField>
      <Button size="lg" variant="secondary" busy={costs.isAdding && 'Adding…'}>
        Add to party
      </Button>
    </Form>
  )
}

/**
 * Shows one cost, with what was paid capped at its total by `paidOf`: 60 paid on 40 reads as 40
 * paid, 0 due and is marked as paid. A cost without a total never gets that mark, whatever was
 * paid.
 */
function PartyCost({ cost, children }: { cost: BirthdayPartyExpense; children: ReactNode }) {
  const [total, paid] = [totalOf(cost), paidOf(cost)]
  return (
    <li>
      <div className="party-cost-line">
        <h3 className="text-gift font-bold">{cost.name}</h3>
        <b className="text-gift">{formatMoney(total)}</b>
      </div>
      <div className="party-cost-line text-small text-muted-foreground">
        <p>{partyCostCategoryLabel(cost.category)}</p>
        <p>
          {formatMoney(paid)} paid · {formatMoney(Math.max(0, total - paid))} due
        </p>
      </div>
      <Ribbon label={`Paid for ${cost.name}`} value={paid} max={total} />
      {total > 0 && paid >= total && <p className="text-support font-bold text-bought">Paid ✓</p>}
      {children}
    </li>
  )
}

interface CostUpkeepProps {
  cost: BirthdayPartyExpense
  year: number
  costs: ReturnType<typeof usePartyCosts>
}

function CostUpkeep({ cost, year, costs }: CostUpkeepProps) {
  const total = totalOf(cost)
  // Starts from the amount as stored, not from the capped figure the row shows. If 60 is stored on
  // a total of 40, the field opens with 60 and is refused until it is lowered.
  const form = useFormSaving({
    stored: { paid: moneyEntry(Number(cost.paid_amount) || 0) },
    // Null lets the save go ahead. The whole total is allowed, and an emptied field counts as 0.
    check: ({ paid }) =>
      isAmount(Number(paid)) && Number(paid) <= total
        ? null
        : { field: 'paid', message: `Enter an amount from £0 to ${formatMoney(total)}.` },
    // The whole cost goes along, not just its id, because the hook also needs its `updated_at`.
    save: ({ paid }) => costs.updatePaid(cost, Number(paid)),
    failed: { field: 'paid', message: "Couldn't update the amount paid" },
  })

  return (
    <Form problem={form.problem} className="field-with-button" onSubmit={form.submit}>
      <FormField isLabelHidden label={`Amount paid for ${cost.name}`}>
        <MoneyInput
          name="paid"
          value={form.entries.paid}
          onChange={({ target }) => form.enter('paid', target.value)}
        />
      </FormField>
      <Button variant="secondary" disabled={costs.busyCost === cost.id}>
        Update paid
      </Button>
      <ConfirmDestructiveAction
        trigger={
          <Button
            type="button"
            form=""
            variant="ghost"
            size="icon"
            className="text-destructive"
            aria-label={`Delete ${cost.name}`}
            disabled={costs.busyCost !== null}
          >
            <Trash2 />
          </Button>
        }
        title={`Delete ${cost.name}?`}
        description={`This permanently removes the ${formatMoney(total)} party cost from Birthday ${year}. Other party costs and the gift plan are unchanged.`}
        confirmLabel="Delete cost"
        onConfirm={() => costs.remove(cost)}
      />
    </Form>
  )
}

/**
 * A missing, unreadable or negative total becomes 0, so the limit for what was paid is a real
 * number.
 */
const totalOf = ({ total_cost }: BirthdayPartyExpense) => Math.max(0, Number(total_cost) || 0)
