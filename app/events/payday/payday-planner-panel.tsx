/*
 * Shows the plan for one payday and lets the user change it in two ways: by saving a budget or by
 * moving a booking to the next payday. The plan comes from usePaydayPlan, and a short notice takes
 * the planner's place until there is one. A saved budget is followed by a refetch here, while an
 * attempted move is reported through onChanged. One shared isBusy flag keeps the two changes from
 * being started side by side. The planner's last height lives in a module variable and sizes the
 * waiting notice.
 */
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { formatDay } from '~/app/core/calendar/format-date'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { describeEventFailure } from '../changing/one-row'
import { useOneChange } from '../changing/use-one-change'
import { formatPenceAsPriceText, parsePricePence } from '../entry/price'
import type { MyEventView } from '../records'
import { approveMoveToNextPayday, savePaydayBudget } from './payday-month'
import { PaydaySuggestionsPanel } from './payday-suggestions-panel'
import { usePaydayPlan } from './use-payday-plan'
import './payday-planner-panel.css'

interface PaydayPlannerPanelProps {
  events: MyEventView[]
  /** A booking moved to the next payday. */
  onChanged: () => void
}

/** What to book on this payday, what can wait, and whether the budget allows it. */
export function PaydayPlannerPanel({ events, onChanged }: PaydayPlannerPanelProps) {
  const { data, isError, refetch } = usePaydayPlan(events)
  // Null means untouched, so the field shows the saved budget. An emptied field holds '' rather
  // than null, and ?? lets it stay empty instead of bringing the old amount back.
  const [typed, type] = useState<string | null>(null)
  const budget = useOneChange(
    (error) => describeEventFailure(error, "Couldn't save your payday budget.", { inForm: true }),
    'budget',
  )
  const move = useOneChange((error) =>
    describeEventFailure(error, "Couldn't move this booking. Please try again."),
  )
  // An error alone does not hide the planner: as long as data is there, the plan stays on screen.
  if (isError && !data) {
    return (
      <FieldError>Couldn't verify payday or bank holidays. No postponement suggestions are shown.</FieldError>
    )
  }
  if (!data) {
    return (
      <p role="status" style={{ minHeight: lastHeight }}>
        Checking UK payday dates and bookings…
      </p>
    )
  }

  const { month, payday, nextPayday, plan, budgetPence } = data
  // Covers both changes, so a budget can't be submitted during a move either.
  const isBusy = budget.isBusy || move.isBusy
  const budgetText = typed ?? formatPenceAsPriceText(budgetPence)
  const saveBudget = () => {
    if (isBusy) return
    return budget.run(
      async () => {
        // Parsed inside the async function, so that unreadable text becomes a rejection for
        // budget.run and not an exception in the submit handler. The refetch belongs to the same
        // action, which therefore lasts until the plan has been read again.
        await savePaydayBudget(month, parseBudget(budgetText))
        await refetch()
      },
      () => type(null),
    )
  }
  // Takes the eventId of a suggestion. The month and the next payday are those of the plan on
  // screen, so the request says which move the user saw.
  const approve = (occurrenceId: string) =>
    move.run(
      // Also after a failure: perhaps only the answer got lost.
      () => approveMoveToNextPayday({ occurrenceId, currentPayMonth: month, nextPayday }).finally(onChanged),
      () => {},
    )

  return (
    <section ref={keepHeight} aria-label="Your payday bookings" className="payday">
      <h2 className="font-display text-section">Payday booking planner</h2>
      <p>
        Expected pay: <b>{formatDay(payday.expectedRevolutDate)} at 5 pm</b>.
      </p>
      <p className="text-support text-muted-foreground">
        Estimated for pay around the 28th, not proof that your salary has arrived. Based on the England and
        Wales bank-holiday calendar.
      </p>
      <Form className="payday-budget" onSubmit={saveBudget}>
        <FormField label="Budget for this payday (£)">
          <MoneyInput
            name="budget"
            placeholder="Optional"
            value={budgetText}
            onChange={({ target }) => type(target.value)}
          />
        </FormField>
        <Button variant="outline" size="lg" disabled={isBusy}>
          Save budget
        </Button>
      </Form>
      <PaydayGroup title="Must book now" events={plan.mustBookNow} isUrgent />
      <PaydayGroup title="Book this payday" events={plan.bookThisPayday} />
      <PaydayGroup title="Can wait until next payday" events={plan.bookNextMonth} />
      <PaydayGroup title="Check booking deadlines" events={plan.needsReview} />
      <PaydaySuggestionsPanel
        advice={plan.advice.suggestions}
        budgetPence={budgetPence}
        paidPence={plan.paidPence - plan.refundsPence}
        isBusy={isBusy}
        failure={move.failure}
        onApprove={approve}
      />
    </section>
  )
}

/** Every change below reads the plan anew. Its place is kept, so that the events stay where they are. */
let lastHeight = 0
/**
 * A ref callback that returns its own cleanup. React runs the cleanup when the section goes away,
 * and its height is measured then. Defined outside the component to stay the same function between
 * renders; a new one each time would be detached and attached again.
 */
const keepHeight = (planner: HTMLElement) => () => {
  lastHeight = planner.offsetHeight
}

/**
 * Whatever parsePricePence throws is replaced by one message that tells the user what to type.
 */
function parseBudget(text: string) {
  try {
    return parsePricePence(text)
  } catch {
    throw refused('Enter a valid budget in pounds, such as 90.00.')
  }
}

interface PaydayGroupProps {
  title: string
  events: MyEventView[]
  isUrgent?: boolean
}

/**
 * An urgent group is marked only when it has events. The || undefined drops the attribute
 * altogether, since React would write false as data-urgent="false", which a selector for the bare
 * attribute still matches.
 */
const PaydayGroup = ({ title, events, isUrgent }: PaydayGroupProps) => (
  <div className="payday-group" data-urgent={(isUrgent && events.length > 0) || undefined}>
    <h3>
      {title} ({events.length})
    </h3>
    {events.length === 0 && <p>None at the moment.</p>}
    <ul>
      {events.map((event) => (
        <li key={event.id}>
          <span>
            <strong>{event.title ?? 'Event to name'}</strong>
            {formatDay(event.date) ?? 'Date to confirm'} · {priceOf(event)}
          </span>
          {event.bookingDeadline && <span>Book by: {formatDay(event.bookingDeadline)}</span>}
        </li>
      ))}
    </ul>
  </div>
)

/**
 * Only null is unknown. A price of 0 is formatted like any other amount.
 */
const priceOf = ({ totalTicketPence }: MyEventView) =>
  totalTicketPence === null ? 'Price unknown' : `£${formatPenceAsPriceText(totalTicketPence)}`
