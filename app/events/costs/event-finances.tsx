/*
 * Shows the costs of one event: totals, ticket lines, payments and extra costs, with the form for
 * adding another below them. A query loads everything together through `loadOccurrenceFinances`,
 * and the parts are drawn from that one result. After each try to add something the form calls
 * `onChanged`; an event that then arrives with a new `updatedAt` has a new query key, which reads
 * the costs again.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query'
import { formatDay } from '~/app/core/calendar/format-date'
import { tryingAgain } from '~/app/core/network/trying-again'
import { FieldError } from '~/app/ui/fields/field-error'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import type { MyEventPayment } from '../records'
import { AddCostForm } from './add-cost-form'
import { loadOccurrenceFinances, type OccurrenceFinances } from './finances'
import type { MyEventFinancesPanelProps } from './my-event-finances-panel'
import { formatPence } from './pence'
import { Sum } from './sum'

export function EventFinances({ event, onChanged }: MyEventFinancesPanelProps) {
  // The revision in the key is what makes data outdated, so age never does (`staleTime`). While a
  // new key loads, the previous result stays on screen, which keeps the form mounted. A failed
  // read isn't repeated by itself, and the result is dropped from the cache as soon as nothing
  // uses it.
  const finances = useQuery({
    queryKey: ['my-event-finances', event.id, event.updatedAt],
    queryFn: () => loadOccurrenceFinances(event),
    placeholderData: keepPreviousData,
    ...tryingAgain,
    networkMode: 'always',
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  // What is typed below stays while the costs are read anew, also where that fails.
  const data = useWhileTyping(finances.data)
  // An error takes over the panel only when there is nothing to show. Otherwise it would remove
  // the form together with what is typed in it.
  if (finances.isError && !data) return <FieldError>Couldn't load event costs.</FieldError>
  if (!data) return <p role="status">Loading private event finances…</p>
  // The payments are sorted with `toSorted`, which copies; sorting in place would change the array
  // held by the query cache.
  return (
    <>
      <Summary cost={data.cost} />
      <CostLines
        lines={data.tickets.map((line) => ({
          id: line.id,
          name: line.ticket_type,
          cost: `${line.quantity} × ${formatPence(line.unit_price_pence)}`,
        }))}
      />
      <CostLines
        lines={data.payments.toSorted(byDay).map((payment) => ({
          id: payment.id,
          name: payment.kind,
          cost: [
            formatPence(payment.amount_pence),
            payment.status,
            payment.due_date && `due ${formatDay(payment.due_date)}`,
          ]
            .filter(Boolean)
            .join(' · '),
        }))}
      />
      <CostLines
        lines={data.extras.map((extra) => ({
          id: extra.id,
          name: extra.kind.replaceAll('_', ' '),
          cost: `${formatPence(extra.estimated_amount_pence)} ${extra.must_pay_at_booking ? '(due at booking)' : '(event-day cost)'}`,
        }))}
      />
      <AddCostForm event={event} tickets={data.tickets} onTried={onChanged} />
    </>
  )
}

/** Paid ones by when they were paid, planned ones by when they are due. */
const byDay = (one: MyEventPayment, other: MyEventPayment) => (dayOf(one) < dayOf(other) ? -1 : 1)
/**
 * A payment with neither date gets the empty string and so comes before the dated ones.
 */
const dayOf = ({ paid_at, due_date }: MyEventPayment) => paid_at ?? due_date ?? ''

function Summary({ cost }: Pick<OccurrenceFinances, 'cost'>) {
  // These two are used more than once: as sums or text and, limited, as the length of the ribbon.
  const { bookingCostPence, netPaidPence } = cost
  // The ribbon is left out when the booking cost is unknown or 0, as there is nothing to measure
  // against. Its value is held between 0 and the cost: −500 is drawn as 0, and 4000 of 3250 as
  // 3250. The text below it still gives the real net amount.
  return (
    <div>
      <dl className="sums">
        <Sum label="Ticket total">{formatPence(cost.ticketTotalPence)}</Sum>
        <Sum label="Booking cost incl. fees">{formatPence(bookingCostPence)}</Sum>
        <Sum label="Full estimated event cost">{formatPence(cost.fullEventCostPence)}</Sum>
        <Sum label="Outstanding booking balance" isTotal>
          {formatPence(cost.outstandingBookingPence)}
        </Sum>
      </dl>
      {!!bookingCostPence && (
        <>
          <Ribbon
            label="Paid of the booking cost"
            value={Math.min(Math.max(netPaidPence, 0), bookingCostPence)}
            max={bookingCostPence}
          />
          <p className="mt-2 text-support text-muted-foreground">
            {formatPence(netPaidPence)} of {formatPence(bookingCostPence)} paid
          </p>
        </>
      )}
    </div>
  )
}

/**
 * An empty list gives `false`, which React draws as nothing, so no empty `ul` is left behind.
 */
const CostLines = ({ lines }: { lines: { id: string; name: string; cost: string }[] }) =>
  lines.length > 0 && (
    <ul className="cost-lines">
      {lines.map(({ id, name, cost }) => (
        <li key={id}>
          <span>{name}:</span> <span>{cost}</span>
        </li>
      ))}
    </ul>
  )
