/*
 * Adds up what an event costs, what has been paid and what is still open at booking, all in whole
 * pence. Ticket lines give a total or null, and null carries through to every sum that includes
 * tickets. Bad amounts and results beyond the safe integer range throw, so no total is silently
 * rounded.
 */
import { addSignedPence, assertWholePence, sumWholePence } from './pence'

interface Tickets {
  /** Null: not known yet. */
  unitPricePence: number | null
  quantity: number
}

interface ExtraCost {
  amountPence: number
  dueAtBooking: boolean
}

interface Payment {
  amountPence: number
  direction: 'payment' | 'refund'
  confirmed: boolean
}

/** In pence; null wherever a ticket price is missing. */
interface EventCost {
  ticketTotalPence: number | null
  bookingCostPence: number | null
  fullEventCostPence: number | null
  /** Below zero when more came back than was paid. */
  netPaidPence: number
  outstandingBookingPence: number | null
}

export function computeEventCost({
  tickets,
  extraCosts = [],
  payments = [],
}: {
  tickets: Tickets[]
  extraCosts?: ExtraCost[]
  payments?: Payment[]
}): EventCost {
  const ticketTotalPence = computeTicketTotal(tickets)
  const extras = sumWholePence(extraCosts.map((extra) => assertWholePence(extra.amountPence)))
  const bookingExtras = sumWholePence(
    extraCosts.filter((extra) => extra.dueAtBooking).map((extra) => extra.amountPence),
  )
  // Covers planned payments too, which the filter below leaves out of the sum.
  for (const payment of payments) assertWholePence(payment.amountPence)
  const netPaidPence = payments
    .filter((payment) => payment.confirmed)
    .reduce(
      (paid, { amountPence, direction }) =>
        addSignedPence(paid, direction === 'refund' ? -amountPence : amountPence),
      0,
    )
  // An unknown ticket total stays unknown, whatever the extras come to.
  const withTickets = (others: number) =>
    ticketTotalPence === null ? null : sumWholePence([ticketTotalPence, others])
  const bookingCostPence = withTickets(bookingExtras)
  // After a refund of 500 alone, a booking cost of 3000 leaves 3000 − (−500) = 3500 open. Paying
  // too much leaves 0, not a negative balance.
  return {
    ticketTotalPence,
    bookingCostPence,
    fullEventCostPence: withTickets(extras),
    netPaidPence,
    outstandingBookingPence:
      bookingCostPence === null ? null : Math.max(0, addSignedPence(bookingCostPence, -netPaidPence)),
  }
}

/**
 * One unknown price makes the whole total null, since a partial sum would look like the full one.
 * No tickets at all counts as unknown, not as free.
 */
function computeTicketTotal(tickets: Tickets[]) {
  const costs = tickets.map(ticketCost)
  const known = costs.filter((cost) => cost !== null)
  return tickets.length === 0 || known.length < costs.length ? null : sumWholePence(known)
}

function ticketCost({ unitPricePence, quantity }: Tickets) {
  // Checked before the price, so a bad quantity is refused even while the price is unknown.
  if (!Number.isSafeInteger(quantity) || quantity < 1) {
    throw new Error('Ticket quantity must be a positive whole number')
  }
  if (unitPricePence === null) return null
  const cost = assertWholePence(unitPricePence) * quantity
  if (!Number.isSafeInteger(cost)) throw new Error('Ticket cost is too large')
  return cost
}
