import { queryOptions, skipToken } from '@tanstack/react-query'
import { readRows } from '~/app/core/backend/data'
import type { Order, Where } from '~/app/core/backend/request'

/** A wedding, a housewarming or another day that gifts are planned for. */
export interface UpcomingOccasion {
  id: string
  household_id: string
  name: string
  /** Without a day it stays until somebody finishes it. */
  occasion_date: string | null
  occasion_type: OccasionType
  recurrence_rule: OccasionRecurrenceRule
  /** Set once it is over: nobody changes it any more. */
  archived_at: string | null
  created_at: string
  updated_at: string
}

export type OccasionType = (typeof OCCASION_TYPE_OPTIONS)[number]['value']
export type OccasionRecurrenceRule = (typeof recurrenceRules)[number]

export const OCCASION_TYPE_OPTIONS = [
  { value: 'wedding', label: 'Wedding' },
  { value: 'new_baby', label: 'New baby' },
  { value: 'anniversary', label: 'Anniversary' },
  { value: 'graduation', label: 'Graduation' },
  { value: 'housewarming', label: 'Housewarming' },
  { value: 'celebration', label: 'Celebration' },
  { value: 'mothers_day', label: 'Mother’s Day' },
  { value: 'fathers_day', label: 'Father’s Day' },
  { value: 'other', label: 'Other' },
] as const

const recurrenceRules = ['none', 'annual_fixed', 'uk_mothering_sunday', 'uk_fathers_day'] as const

declare module '~/app/core/backend/tables' {
  interface Tables {
    upcoming_occasions: UpcomingOccasion
  }
}

type Id = string | null | undefined

/** Refreshing `household` refreshes every list of its occasions, and each of them. */
export const upcomingOccasionKeys = {
  household: (householdId: Id) => ['upcoming-occasions', householdId ?? 'none'],
  list: (householdId: Id, today: string) => [...upcomingOccasionKeys.household(householdId), today],
  all: (householdId: Id) => [...upcomingOccasionKeys.household(householdId), 'all'],
  detail: (householdId: Id, occasionId: Id) => [
    ...upcomingOccasionKeys.household(householdId),
    'detail',
    occasionId ?? 'none',
  ],
}

/** The occasions still to come, today's included: the next first, those without a date last. */
export const upcomingOccasionsQuery = (householdId: Id, today: string) =>
  queryOptions({
    queryKey: upcomingOccasionKeys.list(householdId, today),
    queryFn:
      householdId && today
        ? () =>
            readOccasions(
              {
                household_id: householdId,
                archived_at: null,
                either: [{ occasion_date: { from: today } }, { occasion_date: null }],
              },
              { by: 'occasion_date', nullsLast: true },
            )
        : skipToken,
  })

/** Every occasion of the household, finished ones too: the latest first, those without a date last. */
export const allUpcomingOccasionsQuery = (householdId: Id) =>
  queryOptions({
    queryKey: upcomingOccasionKeys.all(householdId),
    queryFn: householdId
      ? () =>
          readOccasions(
            { household_id: householdId },
            { by: 'occasion_date', descending: true, nullsLast: true },
          )
      : skipToken,
  })

/** One occasion, or null where this household has none of that id. */
export const upcomingOccasionQuery = (householdId: Id, occasionId: Id) =>
  queryOptions({
    queryKey: upcomingOccasionKeys.detail(householdId, occasionId),
    queryFn:
      householdId && occasionId
        ? async () => (await readOccasions({ household_id: householdId, id: occasionId }))[0] ?? null
        : skipToken,
  })

async function readOccasions(where: Where, ...order: Order<'occasion_date'>[]) {
  const rows = await readRows('upcoming_occasions', { where, order: [...order, { by: 'id' }] })
  return rows.map(checkUpcomingOccasionRow)
}

/** A page that was open while the system learned new kinds of occasions doesn't know what to do with them. */
export function checkUpcomingOccasionRow(row: UpcomingOccasion) {
  const isKnown =
    OCCASION_TYPE_OPTIONS.some(({ value }) => value === row.occasion_type) &&
    recurrenceRules.includes(row.recurrence_rule)
  if (!isKnown) throw new Error('This occasion has an unsupported type or recurrence rule.')
  return row
}
