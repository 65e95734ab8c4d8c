/*
 * Lets somebody enter one more payment, extra cost or ticket category for an event. One draft of
 * typed strings is shared by the three modes; the mode decides which fields are shown and which
 * function of `./finances` gets the draft. Submitting goes through `useOneChange`, which runs one
 * change at a time and clears the draft only after success, so that a failed entry can be
 * corrected. Amounts, dates and quantities are parsed in `./finances`, not here.
 */
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { EVENT_DAYS } from '../calendar/event-date'
import { getLondonPayMonth } from '../calendar/london-time'
import { describeEventFailure } from '../changing/one-row'
import { useOneChange } from '../changing/use-one-change'
import type { ExtraCostKind, MyEventView, PaymentKind, PaymentStatus, TicketCategory } from '../records'
import {
  addMyEventExtraCost,
  addMyEventPayment,
  addTicketCategory,
  type OccurrenceFinances,
} from './finances'
import { formatPence } from './pence'

type Mode = 'payment' | 'extra' | 'tickets'

/**
 * Everything typed is kept as text, so that half-entered values survive a render. `payment`,
 * `extra` and `category` hold the chosen kind for one mode each; `amount` serves all three and
 * becomes the ticket price in the third.
 */
interface NewCost {
  payment: PaymentKind
  extra: ExtraCostKind
  category: TicketCategory
  status: PaymentStatus
  amount: string
  dueDate: string
  payMonth: string
  dueAtBooking: boolean
  quantity: string
  label: string
}

/**
 * The switch shows the modes in this order, and `save` is the text of the button while that mode
 * is chosen.
 */
const modes: { value: Mode; label: string; save: string }[] = [
  { value: 'payment', label: 'Add payment/refund', save: 'Save payment' },
  { value: 'extra', label: 'Add extra cost', save: 'Save cost' },
  { value: 'tickets', label: 'Add ticket category', save: 'Save ticket category' },
]

/**
 * Used for a new draft and again on each switch of mode, which puts all three kinds back to the
 * first option of their lists.
 */
const firstKinds = { payment: 'deposit', extra: 'booking_fee', category: 'adult' } as const

/**
 * A function, so that the pay month is worked out when a draft begins and not once when the module
 * loads. React calls it both as the initial state and, after a save, as an updater whose argument
 * it ignores.
 */
const newCost = (): NewCost => ({
  ...firstKinds,
  status: 'planned',
  amount: '',
  dueDate: '',
  payMonth: getLondonPayMonth(),
  dueAtBooking: true,
  quantity: '1',
  label: '',
})

interface AddCostFormProps {
  event: MyEventView
  /** What is saved for it so far. */
  tickets: OccurrenceFinances['tickets']
  /**
   * Called when a try has ended, whether it was saved or not.
   */
  onTried: () => void
}

/** One more payment, extra cost or kind of ticket. */
export function AddCostForm({ event, tickets, onTried }: AddCostFormProps) {
  const [mode, setMode] = useState<Mode>('payment')
  const [cost, setCost] = useState(newCost)
  // `inForm` makes a lost answer read as unconfirmed, not as failed, which matches the form
  // offering the same change again.
  const change = useOneChange((error) =>
    describeEventFailure(error, "Couldn't save this cost. Please try again.", { inForm: true }),
  )
  // Only ticket categories are closed once the event is no longer unbooked. Payments and extra
  // costs can still be added then. `addTicketCategory` checks the same condition itself.
  const areTicketsSettled = mode === 'tickets' && event.bookingStatus !== 'unbooked'
  // A line of type `general` is the one price for everybody. It changes the hint below, because
  // adding a category takes its place.
  const priceForAll = tickets.find(({ ticket_type }) => ticket_type === 'general')
  // Merges into the draft of this render, not into the latest state. Two calls in one handler
  // would lose the first, so parts that change together have to go into a single call.
  const onType = (part: Partial<NewCost>) => setCost({ ...cost, ...part })
  const fields = { cost, onType }
  // Also after a failure: the next try is made against the event as it is then.
  const add = () => addCost(event, mode, cost).finally(onTried)
  // `submit` gets the change and what to do after it. The draft is reset in the second, so it runs
  // after success only.
  return (
    <Form className="add-cost" onSubmit={(submit) => change.submit(submit, add, () => setCost(newCost))}>
      <StatusSwitch
        aria-label="What to add"
        statuses={modes}
        current={mode}
        onChange={(next) => {
          setMode(next)
          // Only the kinds go back. Amount, status and dates stay as typed when the mode changes.
          onType(firstKinds)
        }}
      />
      {mode === 'payment' && <PaymentFields {...fields} />}
      {mode === 'extra' && <ExtraCostFields {...fields} />}
      {mode === 'tickets' && <TicketFields {...fields} />}
      {mode === 'tickets' && !areTicketsSettled && tickets.length > 0 && (
        <p className="text-support text-muted-foreground">
          {priceForAll
            ? `This replaces the one price for all (${priceForAll.quantity} × ${formatPence(priceForAll.unit_price_pence)}). Add a category for everybody who is coming.`
            : 'To correct a category, save it again.'}
        </p>
      )}
      {areTicketsSettled && (
        <p className="text-support text-muted-foreground">
          Ticket categories cannot be added after the event is booked.
        </p>
      )}
      <Button variant="secondary" disabled={areTicketsSettled}>
        {modes.find(({ value }) => value === mode)?.save}
      </Button>
      <FormProblem />
    </Form>
  )
}

/**
 * Picks the kind that belongs to the mode and passes the rest of the draft along; each function
 * reads the fields it needs. They are async, so a refused entry arrives as a rejection. That is
 * what lets `finally(onTried)` and the failure handling of `useOneChange` see it.
 */
function addCost(event: MyEventView, mode: Mode, cost: NewCost) {
  switch (mode) {
    case 'payment':
      return addMyEventPayment(event, { ...cost, kind: cost.payment })
    case 'extra':
      return addMyEventExtraCost(event, { ...cost, kind: cost.extra })
    case 'tickets':
      // The ticket functions speak of a price where the draft has `amount`.
      return addTicketCategory(event, { ...cost, price: cost.amount })
  }
}

interface CostFieldsProps {
  cost: NewCost
  onType: (part: Partial<NewCost>) => void
}

/**
 * The due date is required only while the payment is planned, the same rule that
 * `addMyEventPayment` applies. Changing the status to paid keeps a date already typed and sends it
 * as an optional reference date.
 */
const PaymentFields = ({ cost, onType }: CostFieldsProps) => (
  <>
    <div className="field-pair">
      <KindField
        label="Payment type"
        kinds={['deposit', 'balance', 'full', 'refund', 'other']}
        value={cost.payment}
        onChange={(payment) => onType({ payment })}
      />
      <AmountField label="Amount (£)" cost={cost} onType={onType} />
    </div>
    <FormField label="Payment status">
      <Select
        value={cost.status}
        onChange={({ target }) => onType({ status: target.value === 'planned' ? 'planned' : 'confirmed' })}
      >
        <option value="planned">Planned / not yet paid</option>
        <option value="confirmed">Paid or refunded</option>
      </Select>
    </FormField>
    <div className="field-pair">
      <FormField label="Payday month">
        <Input
          required
          name="payMonth"
          type="month"
          placeholder="YYYY-MM"
          value={cost.payMonth}
          onChange={({ target }) => onType({ payMonth: target.value })}
        />
      </FormField>
      <FormField label={cost.status === 'planned' ? 'Due date' : 'Reference date (optional)'}>
        <Input
          required={cost.status === 'planned'}
          name="dueDate"
          type="date"
          {...EVENT_DAYS}
          value={cost.dueDate}
          onChange={({ target }) => onType({ dueDate: target.value })}
        />
      </FormField>
    </div>
  </>
)

/**
 * The checkbox decides which total the cost goes into: paid at booking it counts towards the
 * booking cost and the full cost, otherwise towards the full cost alone.
 */
const ExtraCostFields = ({ cost, onType }: CostFieldsProps) => (
  <>
    <div className="field-pair">
      <KindField
        label="Extra cost type"
        kinds={['booking_fee', 'parking', 'travel', 'other']}
        value={cost.extra}
        onChange={(extra) => onType({ extra })}
      />
      <AmountField label="Amount (£)" cost={cost} onType={onType} />
    </div>
    <Checkbox checked={cost.dueAtBooking} onChange={({ target }) => onType({ dueAtBooking: target.checked })}>
      Paid at booking (rather than on the event day)
    </Checkbox>
  </>
)

/**
 * The name field appears for `custom` only and may stay empty, in which case `addTicketCategory`
 * saves "Custom". A name typed before switching to another category stays in the draft but isn't
 * saved with it.
 */
const TicketFields = ({ cost, onType }: CostFieldsProps) => (
  <>
    <div className="field-pair">
      <KindField
        label="Ticket category"
        kinds={['adult', 'child', 'concession', 'custom']}
        value={cost.category}
        onChange={(category) => onType({ category })}
      />
      <FormField label="Number attending">
        <Input
          required
          name="quantity"
          type="number"
          inputMode="numeric"
          min={1}
          max={10000}
          value={cost.quantity}
          onChange={({ target }) => onType({ quantity: target.value })}
        />
      </FormField>
    </div>
    {cost.category === 'custom' && (
      <FormField label="Ticket type name">
        <Input
          maxLength={120}
          value={cost.label}
          onChange={({ target }) => onType({ label: target.value })}
        />
      </FormField>
    )}
    <AmountField label="Price per ticket (£)" cost={cost} onType={onType} />
  </>
)

/**
 * Shared by the three modes. If the field is invalid when a submit fails, `submit` in
 * `useOneChange` finds it in the form and uses its `name` to say where the problem is.
 */
const AmountField = ({ label, cost, onType }: CostFieldsProps & { label: string }) => (
  <FormField label={label}>
    <MoneyInput
      required
      name="amount"
      placeholder="0.00"
      value={cost.amount}
      onChange={({ target }) => onType({ amount: target.value })}
    />
  </FormField>
)

/**
 * `Kind` ties the options, the value and the callback together, so a list for payments can't be
 * wired to the draft's ticket category.
 */
interface KindFieldProps<Kind> {
  label: string
  kinds: Kind[]
  value: Kind
  onChange: (kind: Kind) => void
}

/**
 * A select reports a plain string. Looking it up in `kinds` gives it back its type without a cast,
 * and a value that isn't listed leaves the current one in place.
 */
const KindField = <Kind extends string>({ label, kinds, value, onChange }: KindFieldProps<Kind>) => (
  <FormField label={label}>
    <Select
      value={value}
      onChange={({ target }) => onChange(kinds.find((kind) => kind === target.value) ?? value)}
    >
      {kinds.map((kind) => (
        <option key={kind} value={kind}>
          {wordsOf(kind)}
        </option>
      ))}
    </Select>
  </FormField>
)

/**
 * `booking_fee` becomes "Booking fee".
 */
const wordsOf = (kind: string) => kind.charAt(0).toUpperCase() + kind.slice(1).replaceAll('_', ' ')
