/*
 * Reads and saves what the payday plan needs, and moves a booking to the next payday.
 * loadPaydayMonthData and savePaydayBudget share the budget row of a month, stored under its first
 * day. approveMoveToNextPayday doesn't rely on the plan on screen: it reads the event and its
 * payments again, applies assessBookingTiming to them, and writes only if the event is still as it
 * was read.
 */
import { insertRows, readRows, updateRows } from '~/app/core/backend/data'
import { isPayMonth } from '../calendar/pay-month'
import { onlyChangedRow, requirePermanentUserId } from '../changing/one-row'
import { isWholePence } from '../costs/pence'
import { readAllRows } from '../list/fetch-all-by-keyset'
import type { MyEventPayment } from '../records'
import { assessBookingTiming } from './booking-timing'
import type { PaydaySchedule } from './payday'

export type PaydayMonthData = Awaited<ReturnType<typeof loadPaydayMonthData>>

/** The payments and extra costs of all months, and the budget of this one. */
export async function loadPaydayMonthData(month: string) {
  if (!isPayMonth(month)) throw new Error('Invalid payroll month')
  // Payments aren't limited to the month, since groupPaydayBookings needs older ones for what is
  // already paid and what is overdue.
  const [payments, extraCosts, budgets] = await Promise.all([
    readAllRows('my_event_payments', [
      'id',
      'occurrence_id',
      'amount_pence',
      'kind',
      'status',
      'pay_month',
      'due_date',
    ]),
    readAllRows('my_event_extra_costs', [
      'id',
      'occurrence_id',
      'estimated_amount_pence',
      'must_pay_at_booking',
    ]),
    readRows('my_event_payday_budgets', { where: { pay_month: `${month}-01` }, limit: 2 }).catch(refuse),
  ])
  // Two rows are asked for although one is expected, so that a second budget is noticed rather
  // than ignored.
  if (budgets.length > 1) refuse()
  // A month without a row and a row that holds null both mean no budget; 0 stays a budget of
  // nothing.
  return { payments, extraCosts, budgetPence: budgets[0]?.budget_pence ?? null }
}

function refuse(cause?: unknown): never {
  throw new Error("Couldn't load your entire payday budget.", { cause })
}

/** Null: no budget for this payday. */
export async function savePaydayBudget(month: string, budgetPence: number | null) {
  if (!isPayMonth(month) || (budgetPence !== null && !isWholePence(budgetPence))) {
    throw new Error('Enter a valid payday month and budget.')
  }
  const owner_user_id = await requirePermanentUserId()
  // One row per account and month: saving again overwrites the amount, and null is written into
  // the row instead of deleting it.
  await insertRows(
    'my_event_payday_budgets',
    { owner_user_id, pay_month: `${month}-01`, budget_pence: budgetPence },
    { onConflict: { columns: ['owner_user_id', 'pay_month'], existing: 'update' } },
  ).catch((cause) => {
    throw new Error("Couldn't save your payday budget.", { cause })
  })
}

/** Moves a booking to the next payday, if the event as it is now still allows that. */
export async function approveMoveToNextPayday({
  occurrenceId,
  currentPayMonth,
  nextPayday,
}: {
  occurrenceId: string
  /** YYYY-MM */
  currentPayMonth: string
  /**
   * Its payMonth is written to assigned_pay_month as it stands, unlike currentPayMonth, which gets
   * its '-01' here.
   */
  nextPayday: PaydaySchedule
}) {
  if (!isPayMonth(currentPayMonth) || !/^[0-9a-f-]{36}$/i.test(occurrenceId))
    throw new Error('Invalid event.')
  const owner_user_id = await requirePermanentUserId()
  const [event, payments] = await Promise.all([
    readRows('my_event_occurrences', { where: { id: occurrenceId, owner_user_id } }).then(([row]) => row),
    readAllRows('my_event_payments', ['id', 'kind', 'due_date', 'status'], {
      owner_user_id,
      occurrence_id: occurrenceId,
    }),
  ]).catch((cause) => {
    throw new Error(unconfirmed, { cause })
  })
  if (!event) throw new Error(unconfirmed)

  // With month 05 as the current one, an event assigned to 04 or 05 may still be moved, one
  // assigned to 06 may not.
  const isMovedAlready = !!event.assigned_pay_month && event.assigned_pay_month > `${currentPayMonth}-01`
  if (event.booking_status !== 'unbooked' || event.priority === 'must_go' || isMovedAlready) {
    throw new Error('This event can no longer be moved automatically. Please review it.')
  }
  const { status } = assessBookingTiming({
    eventDate: event.event_local_date,
    bookingDeadlineAt: event.booking_deadline_at,
    bookingDeadlineDate: event.booking_deadline_date,
    paymentDueBeforeNextPayday: payments.some((payment) => isDueBefore(payment, nextPayday)),
    nextExpectedPayday: nextPayday,
  })
  // A mere 'review' isn't enough either: without a known deadline the move is refused.
  if (status !== 'eligible') throw new Error('The event no longer qualifies for next payday.')

  const changed = 'The event changed on another device. Refresh before trying again.'
  // The values read above are conditions of the update. If one of them has changed in between, no
  // row matches and nothing is overwritten.
  const moved = await onlyChangedRow(
    updateRows(
      'my_event_occurrences',
      { assigned_pay_month: nextPayday.payMonth, assignment_source: 'manual' },
      {
        id: occurrenceId,
        owner_user_id,
        updated_at: event.updated_at,
        booking_status: 'unbooked',
        assigned_pay_month: event.assigned_pay_month,
      },
      { returning: ['id', 'assigned_pay_month'] },
    ),
    changed,
    changed,
  )
  if (moved.assigned_pay_month !== nextPayday.payMonth) throw new Error(changed)
}

const unconfirmed = "Couldn't confirm the event details. Refresh and try again."

/** A refund is awaited, not due. */
export const isDueBefore = (
  { kind, status, due_date }: Pick<MyEventPayment, 'kind' | 'status' | 'due_date'>,
  nextPayday: PaydaySchedule,
) =>
  status === 'planned' && kind !== 'refund' && due_date !== null && due_date <= nextPayday.expectedRevolutDate
