/*
 * Reads and writes the plans, party costs and received gifts of a household's birthdays. Reads are
 * query options that fetch page by page and stay idle until a household is known. Inserts keep a
 * row that already exists, so they can be repeated without harm. Changes and deletions name the
 * `updated_at` last seen, so they don't overwrite what somebody else has changed since.
 */
import { queryOptions, skipToken } from '@tanstack/react-query'
import { deleteRows, insertRows, readRows } from '~/app/core/backend/data'
import { changeRow } from '~/app/core/data-integrity/change-row'
import { dataIntegrityConflict, requireRevision } from '~/app/core/data-integrity/data-integrity'
import { fetchAllPages } from '~/app/planning/fetch-all-pages'
import type { BirthdayPartyExpense, BirthdayPlan, ReceivedGift } from './records'

/**
 * Empty while the household is still loading. Keys then end in `none`, and `skipToken` keeps the
 * query from running.
 */
type Id = string | null | undefined
type Revision = string | null | undefined

/** Under these keys lies what is known of a household's birthdays. */
export const birthdayPlanningQueryKeys = {
  // The household is part of the key, so two households never share cached rows.
  plans: (householdId: Id) => ['birthday-planning', 'plans', householdId ?? 'none'],
  /** Refreshing it refreshes the index of any years. */
  planIndex: (householdId: Id): unknown[] => ['birthday-planning', 'plan-index', householdId ?? 'none'],
  partyExpenses: (householdId: Id) => ['birthday-planning', 'party-expenses', householdId ?? 'none'],
  receivedGifts: (householdId: Id) => ['birthday-planning', 'received-gifts', householdId ?? 'none'],
}

/**
 * Ordered by year and then by id. Many plans share a year, and without the id their order could
 * differ between two requests, so that a page might repeat or skip a row.
 */
export const birthdayPlansQueryOptions = (householdId: Id) =>
  queryOptions({
    queryKey: birthdayPlanningQueryKeys.plans(householdId),
    queryFn: householdId
      ? () =>
          inPages((page) =>
            readRows('birthday_plans', {
              where: { household_id: householdId },
              order: [{ by: 'year' }, { by: 'id' }],
              ...page,
            }),
          )
      : skipToken,
  })

/**
 * Must name the same columns as the index query below, which is typed to answer these rows.
 */
export type BirthdayPlanIndexRow = Pick<
  BirthdayPlan,
  'id' | 'room_id' | 'year' | 'reminder_lead_days' | 'skip_gift' | 'updated_at'
>

/** Which plans there are for some years, without all that is in them. */
export function birthdayPlanIndexQueryOptions(householdId: Id, years: readonly number[]) {
  // Brings the years into one form, because they become part of the key: `[2026, 2025, 2026]` and
  // `[2025, 2026]` both give `[2025, 2026]` and share one cache entry. With no whole year left,
  // the query doesn't run.
  const wanted = [...new Set(years.filter(Number.isInteger))].sort((a, b) => a - b)
  return queryOptions({
    queryKey: [...birthdayPlanningQueryKeys.planIndex(householdId), wanted],
    queryFn:
      householdId && wanted.length > 0
        ? (): Promise<BirthdayPlanIndexRow[]> =>
            inPages((page) =>
              readRows('birthday_plans', {
                columns: ['id', 'room_id', 'year', 'reminder_lead_days', 'skip_gift', 'updated_at'],
                where: { household_id: householdId, year: { in: wanted } },
                order: [{ by: 'year' }, { by: 'id' }],
                ...page,
              }),
            )
        : skipToken,
  })
}

/**
 * Newest first. The id settles the order of costs created at the same instant, which keeps the
 * pages apart.
 */
export const partyExpensesQueryOptions = (householdId: Id) =>
  queryOptions({
    queryKey: birthdayPlanningQueryKeys.partyExpenses(householdId),
    queryFn: householdId
      ? () =>
          inPages((page) =>
            readRows('birthday_party_expenses', {
              where: { household_id: householdId },
              order: [
                { by: 'created_at', descending: true },
                { by: 'id', descending: true },
              ],
              ...page,
            }),
          )
      : skipToken,
  })

/**
 * Latest birthday first, and within it the latest entry; the id again decides between equal times.
 */
export const receivedGiftsQueryOptions = (householdId: Id) =>
  queryOptions({
    queryKey: birthdayPlanningQueryKeys.receivedGifts(householdId),
    queryFn: householdId
      ? () =>
          inPages((page) =>
            readRows('received_gifts', {
              where: { household_id: householdId },
              order: [
                { by: 'birthday_year', descending: true },
                { by: 'created_at', descending: true },
                { by: 'id', descending: true },
              ],
              ...page,
            }),
          )
      : skipToken,
  })

/**
 * Translates between two ways of naming a page: `fetchAllPages` gives the first and last position,
 * both included, while `readRows` wants a start and a count. Positions 100 to 199 become offset
 * 100 and limit 100; without the `+ 1` each page would lose its last row.
 */
const inPages = <Row extends { id: string }>(
  read: (page: { offset: number; limit: number }) => Promise<Row[]>,
) =>
  fetchAllPages(
    (from, to) => read({ offset: from, limit: to - from + 1 }),
    (row) => row.id,
  )

/** The plan of somebody's birthday in a year. Whoever else makes it at the same moment ends with the same one. */
export async function getOrCreateBirthdayPlan(
  householdId: string,
  roomId: string,
  year: number,
): Promise<BirthdayPlan> {
  // Used twice below: before inserting, and again if the insert answers nothing.
  const find = async () => {
    const where = { household_id: householdId, room_id: roomId, year }
    return (await readRows('birthday_plans', { where, limit: 1 }))[0]
  }
  const found = await find()
  if (found) return found
  // The answer is empty when another device made the plan after the first look, since the insert
  // then keeps the existing row and returns only new ones. The second look finds that row.
  const [created] = await createBirthdayPlans(householdId, [{ room_id: roomId, year }])
  const plan = created ?? (await find())
  // Reached when nothing was inserted and nothing can be read either, so callers never get an
  // undefined plan.
  if (!plan) throw new Error('Birthday plan could not be initialised.')
  return plan
}

/** Makes these plans and answers the new ones; those that are there already stay as they are. */
export const createBirthdayPlans = (
  householdId: string,
  birthdays: readonly Pick<BirthdayPlan, 'room_id' | 'year'>[],
) =>
  insertRows(
    'birthday_plans',
    birthdays
      // In order, so that no two devices wait for each other.
      .toSorted((a, b) => (a.room_id < b.room_id ? -1 : 1))
      .map((birthday) => ({
        household_id: householdId,
        ...birthday,
        budget: 0,
        party_budget: 0,
        skip_gift: false,
        reminder_lead_days: 42,
      })),
    { onConflict: { columns: ['household_id', 'room_id', 'year'], existing: 'keep' } },
  )

/** Changes a plan, if it still is as it was last seen. */
export async function updateBirthdayPlan(
  planId: string,
  patch: Partial<Omit<BirthdayPlan, 'id' | 'household_id' | 'room_id' | 'year' | 'updated_at'>>,
  expectedUpdatedAt: Revision,
) {
  // The caller's revision may be null or undefined by its type, but the match below needs a real
  // one.
  const revision = requireRevision(expectedUpdatedAt, 'birthday-plan')
  return changeRow('birthday_plans', patch, { id: planId, updated_at: revision }, 'birthday-plan')
}

/** Saves a cost under the id it was given. One that had arrived before stays as it is. */
export const insertPartyExpense = (values: Omit<BirthdayPartyExpense, 'created_at' | 'updated_at'>) =>
  insertRows('birthday_party_expenses', values, { onConflict: { columns: ['id'], existing: 'keep' } })

/**
 * Only the paid amount can change here; the other values of a cost stay as they were inserted.
 */
export async function updatePartyExpense(
  expenseId: string,
  patch: Pick<BirthdayPartyExpense, 'paid_amount'>,
  expectedUpdatedAt: Revision,
) {
  const revision = requireRevision(expectedUpdatedAt, 'birthday-expense')
  // Both values must match the stored row. Matching the id alone would let an older view overwrite
  // a newer amount.
  const seen = { id: expenseId, updated_at: revision }
  return changeRow('birthday_party_expenses', patch, seen, 'birthday-expense')
}

/**
 * A cost that is already gone counts as deleted, while one that was changed since it was seen is a
 * conflict.
 */
export async function deletePartyExpense(expenseId: string, expectedUpdatedAt: Revision) {
  const revision = requireRevision(expectedUpdatedAt, 'birthday-expense')
  await deleteSeen('birthday_party_expenses', { id: expenseId, updated_at: revision }, 'birthday-expense')
}

/**
 * The fields of a gift that can be edited; its household, birthday and revision can't be patched.
 */
type Noted = 'gift_name' | 'exact_product' | 'variant_detail' | 'giver_name' | 'reaction' | 'notes'

/**
 * Takes the whole gift as it was last seen, so its id and revision come from the same row.
 */
export const updateReceivedGift = ({ id, updated_at }: ReceivedGift, patch: Pick<ReceivedGift, Noted>) =>
  changeRow('received_gifts', patch, { id, updated_at }, 'received-gift')

export const deleteReceivedGift = ({ id, updated_at }: ReceivedGift) =>
  deleteSeen('received_gifts', { id, updated_at }, 'received-gift')

/**
 * Deletes a row only in the revision that was seen, and finds out why if nothing was deleted. Seen
 * at revision A and still at A, the row goes. If it is at B by now, it stays and the caller gets a
 * conflict. If it no longer exists, the call ends quietly, because the wish is already fulfilled.
 */
async function deleteSeen(
  table: 'birthday_party_expenses' | 'received_gifts',
  seen: { id: string; updated_at: string },
  resource: string,
) {
  // Asking for the id back shows whether a row matched; a deletion that matches none would
  // otherwise look the same.
  const [gone] = await deleteRows(table, seen, { returning: ['id'] })
  if (gone) return
  // Somebody else may have removed it already.
  const [left] = await readRows(table, { where: { id: seen.id } })
  // Looked up by id alone, so a row found here still exists under another revision.
  if (left) throw dataIntegrityConflict(resource)
}
