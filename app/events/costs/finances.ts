/*
 * Reads and saves the costs of an event. Loading fetches ticket lines, payments and extra costs
 * and hands them to `computeEventCost`. Each saving function first parses the typed strings, then
 * asks for a permanent account, and then calls the server with the event's id and revision from
 * `asSeen`. New payments and extra costs go through `addOnce`, tickets through `saveTickets`; both
 * can look up whether a change arrived although its answer didn't. Failures leave through
 * `refuse`, which picks the message and keeps the cause.
 */
import { call, readRows } from '~/app/core/backend/data'
import { isRefusal, refused } from '~/app/core/backend/refused'
import type { Where } from '~/app/core/backend/request'
import { createUnderId } from '~/app/planning/saving/create-under-id'
import { doneOrFound } from '~/app/planning/saving/done-or-found'
import { isPayMonth } from '../calendar/pay-month'
import { parseOptionalEventDate } from '../changing/edit-event'
import { requirePermanentUserId } from '../changing/one-row'
import { parsePeople, parsePricePence } from '../entry/price'
import { readAllRows } from '../list/fetch-all-by-keyset'
import type { ExtraCostKind, MyEventView, PaymentKind, PaymentStatus, TicketCategory } from '../records'
import { computeEventCost } from './event-cost'

/**
 * Taken from the loader, so a change to what it returns reaches the components that use this type.
 */
export type OccurrenceFinances = Awaited<ReturnType<typeof loadOccurrenceFinances>>

export async function loadOccurrenceFinances(event: MyEventView) {
  // One filter for all three tables: rows of this event that belong to this account.
  const where = { owner_user_id: await requirePermanentUserId(), occurrence_id: event.id }
  const [tickets, payments, extras] = await Promise.all([
    readAllRows('my_event_ticket_lines', undefined, where),
    readAllRows('my_event_payments', undefined, where),
    readAllRows('my_event_extra_costs', undefined, where),
  ])
  // Translates table rows into the terms of the calculation. Only the kind `refund` counts as
  // money coming back, and its amount is stored without a sign, as a negative one would be
  // refused. Planned payments are passed on as unconfirmed.
  const cost = computeEventCost({
    tickets: tickets.map((line) => ({ unitPricePence: line.unit_price_pence, quantity: line.quantity })),
    extraCosts: extras.map((extra) => ({
      amountPence: extra.estimated_amount_pence,
      dueAtBooking: extra.must_pay_at_booking,
    })),
    payments: payments.map(({ amount_pence, kind, status }) => ({
      amountPence: amount_pence,
      direction: kind === 'refund' ? 'refund' : 'payment',
      confirmed: status === 'confirmed',
    })),
  })
  return { tickets, payments, extras, cost }
}

interface PaymentForm {
  kind: PaymentKind
  status: PaymentStatus
  amount: string
  dueDate: string
  /** YYYY-MM */
  payMonth: string
}

/** A payment that was planned before, of the same kind and amount, is then paid: it doesn't count twice. */
export async function addMyEventPayment(event: MyEventView, payment: PaymentForm) {
  // The kind and status come from fixed choices; amount, month and date still have to be checked
  // below.
  const { kind, status, payMonth } = payment
  const pence = parsePricePence(payment.amount)
  // Turns away both an unreadable amount (null) and 0. An extra cost, in contrast, may be 0.
  if (!pence) throw new Error('Enter a payment greater than £0.')
  if (!isPayMonth(payMonth)) throw new Error('Choose a payday month.')
  const dueDate = parseOptionalEventDate(payment.dueDate)
  // A planned payment is listed and sorted by its due date. For a confirmed one the date may be
  // missing.
  if (status === 'planned' && !dueDate) throw new Error('Planned payments need a due date.')
  // Awaited outside the `catch` below, so that a missing account is reported as such and not as an
  // unconfirmed payment.
  await requirePermanentUserId()
  // The month is sent as its first day: 2026-03 becomes 2026-03-01.
  const values = {
    _kind: kind,
    _status: status,
    _amount_pence: pence,
    _pay_month: `${payMonth}-01`,
    _due_date: dueDate,
  }
  // The call carries a `_new_id`, and the same id is used to look in the named table whether the
  // row is there. That lookup is how a lost answer can still turn out to be a saved payment.
  await addOnce(event, values, 'my_event_payments', (named) => call('add_my_event_payment', named)).catch(
    refuse('Payment not confirmed. Check the list before retrying.'),
  )
}

interface ExtraCostForm {
  kind: ExtraCostKind
  amount: string
  dueAtBooking: boolean
}

export async function addMyEventExtraCost(event: MyEventView, { kind, amount, dueAtBooking }: ExtraCostForm) {
  const pence = parsePricePence(amount)
  // Compares with null, because 0 is a valid amount here and would fail a plain truth test.
  if (pence === null) throw new Error('Enter an amount, or £0 if this is free.')
  await requirePermanentUserId()
  const values = { _kind: kind, _amount_pence: pence, _must_pay_at_booking: dueAtBooking }
  await addOnce(event, values, 'my_event_extra_costs', (named) =>
    call('add_my_event_extra_cost', named),
  ).catch(refuse('Extra cost not confirmed. Check before retrying.'))
}

interface TicketCategoryForm {
  category: TicketCategory
  price: string
  quantity: string
  label: string
}

export async function addTicketCategory(event: MyEventView, tickets: TicketCategoryForm) {
  // The form disables its button in this case too, but the event may be booked by the time the
  // change is made.
  if (event.bookingStatus !== 'unbooked') throw new Error('Booked tickets cannot be repriced.')
  const pence = parsePricePence(tickets.price)
  const people = parsePeople(tickets.quantity)
  // Both have to be known here, unlike in `updateSingleTicketLine`, where the price may stay open.
  if (pence === null || people === null) throw new Error('Enter a valid price and number attending.')
  await requirePermanentUserId()
  const { category } = tickets
  // Only a custom category has a name of its own. It is trimmed first and then cut to 120
  // characters; if nothing is left, it is saved as "Custom". The others send null, which the
  // lookup in `saveTickets` then matches as well.
  const label = category === 'custom' ? tickets.label.trim().slice(0, 120) || 'Custom' : null
  await saveTickets(event, { category, label, pence, people }).catch(
    refuse('Ticket category not confirmed. Check before retrying.'),
  )
}

/** The price and number of people of an event with one kind of ticket, or with none yet. */
export async function updateSingleTicketLine(event: MyEventView, price: string, people: string) {
  if (event.bookingStatus !== 'unbooked') {
    throw new Error('Booked tickets must keep their original price and attendees.')
  }
  // With several lines, one price and one number of people couldn't say which line they are meant
  // for.
  if (event.ticketLineCount > 1) {
    throw new Error('This event has multiple ticket categories; edit them separately.')
  }
  // A null price isn't refused: it goes to the server as it is, and the totals then stay unknown.
  const pence = parsePricePence(price)
  const attendees = parsePeople(people)
  if (attendees === null) throw new Error('Number attending must be between 1 and 10,000.')
  await requirePermanentUserId()
  // Null while the event has no ticket line yet. `saveTickets` then sends no line id and looks the
  // line up by category and label.
  const { ticketLineId: id } = event
  await saveTickets(event, { category: 'general', label: null, id, pence, people: attendees }).catch(
    refuse(
      event.ticketLineId
        ? "Couldn't update ticket details."
        : 'Ticket details may already exist. Refresh before retrying.',
      'Ticket prices are locked once payments are recorded.',
    ),
  )
}

/** Adds a cost. Asked for once more after a lost answer, it is there once. */
const addOnce = <Cost extends object>(
  event: MyEventView,
  cost: Cost,
  table: 'my_event_payments' | 'my_event_extra_costs',
  add: (named: Cost & ReturnType<typeof asSeen> & { _new_id: string }) => Promise<string>,
) =>
  createUnderId(
    { _occurrence_id: event.id, ...cost },
    (_new_id) => add({ ...cost, ...asSeen(event), _new_id }),
    async (id) => (await readRows(table, { where: { id } }))[0]?.id,
  )

/**
 * The values of one ticket line as they should be after saving, already parsed.
 */
interface Tickets {
  category: 'general' | TicketCategory
  label: string | null
  /** The line they are in already. */
  id?: string | null
  pence: number | null
  people: number
}

/** Tickets that are there as they should be are saved, also where the answer got lost. */
const saveTickets = (event: MyEventView, { category, label, id, pence, people }: Tickets) =>
  doneOrFound<unknown>(
    () =>
      call('save_my_event_tickets', {
        ...asSeen(event),
        _ticket_type: category,
        _custom_label: label,
        _unit_price_pence: pence,
        _quantity: people,
        _ticket_line_id: id ?? null,
      }),
    async () => {
      // A known line is found by its id, a new one by category and label. Price and number of
      // people have to match too, otherwise a line still holding its old values would pass as
      // saved: 2 people at 1500 doesn't confirm a change to 3.
      const line: Where = id ? { id } : { ticket_type: category, custom_label: label }
      const where = { occurrence_id: event.id, ...line, unit_price_pence: pence, quantity: people }
      return (await readRows('my_event_ticket_lines', { where }))[0]
    },
  )

/** Costs are entered against the event as this page shows it: see `access.change_event`. */
const asSeen = (event: MyEventView) => ({ _occurrence_id: event.id, _event_updated_at: event.updatedAt })

/** What is paid for has to stay as it was, which the server says in words of its own where none are given. */
const refuse =
  (failed: string, locked?: string) =>
  (cause: unknown): never => {
    // A refusal because the tickets are settled gets the caller's text or else the server's own.
    // Anything else is wrapped with its cause, which `mayBeSaved` needs to tell a lost answer from
    // a plain failure.
    throw isRefusal(cause, 'tickets_settled')
      ? refused(locked ?? cause.message)
      : new Error(failed, { cause })
  }
