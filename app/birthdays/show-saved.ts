import { notifyManager, type QueryClient } from '@tanstack/react-query'
import { birthdayPlanningQueryKeys } from './birthday-planning'
import type { BirthdayPartyExpense, BirthdayPlan } from './records'

/** Shows a plan as it was just saved, before any list is read again: the next change builds on it. */
export async function showPlan(queryClient: QueryClient, plan: BirthdayPlan) {
  await showSaved(queryClient, 'plans', plan)
  // The reminders of a phone go by it.
  await showSaved(queryClient, 'planIndex', plan)
}

/** The same for a cost of a party. */
export const showPartyExpense = (queryClient: QueryClient, cost: BirthdayPartyExpense) =>
  showSaved(queryClient, 'partyExpenses', cost)

async function showSaved<Row extends { id: string; household_id: string }>(
  queryClient: QueryClient,
  list: 'plans' | 'planIndex' | 'partyExpenses',
  saved: Row,
) {
  const queryKey = birthdayPlanningQueryKeys[list](saved.household_id)
  // An answer that was asked for before the change would take it back.
  await queryClient.cancelQueries({ queryKey })
  queryClient.setQueriesData<Row[]>({ queryKey }, (rows) =>
    rows?.some(({ id }) => id === saved.id)
      ? rows.map((row) => (row.id === saved.id ? saved : row))
      : rows && [...rows, saved],
  )
  // Pages hear of it a moment later. Until then, what was ticked or typed must not give way to what was there before.
  await new Promise<void>((heard) => notifyManager.schedule(heard))
}
