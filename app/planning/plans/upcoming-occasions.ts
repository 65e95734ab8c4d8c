import { queryOptions, skipToken } from '@tanstack/react-query'
import { readRows } from '~/app/core/backend/data'

/** A wedding, a housewarming or another day that gifts are planned for. */
export interface UpcomingOccasion {
  id: string
  household_id: string
  name: string
  occasion_date: string | null
  occasion_type:
    | 'wedding'
    | 'new_baby'
    | 'anniversary'
    | 'graduation'
    | 'housewarming'
    | 'celebration'
    | 'mothers_day'
    | 'fathers_day'
    | 'other'
  recurrence_rule: 'none' | 'annual_fixed' | 'uk_mothering_sunday' | 'uk_fathers_day'
  archived_at: string | null
  created_at: string
  updated_at: string
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    upcoming_occasions: UpcomingOccasion
  }
}

/** Every occasion of the household, finished ones too: the latest first, those without a date last. */
export const allUpcomingOccasionsQuery = (householdId: string | null | undefined) =>
  queryOptions({
    queryKey: ['upcoming-occasions', householdId ?? 'none', 'all'],
    queryFn: householdId
      ? () =>
          readRows('upcoming_occasions', {
            where: { household_id: householdId },
            order: [{ by: 'occasion_date', descending: true, nullsLast: true }, { by: 'id' }],
          })
      : skipToken,
  })
