/*
 * Turns an occasion's date into the words people read, with separate wording for an occasion
 * without one.
 */
import { formatDay } from '~/app/core/calendar/format-date'
import { daysUntil, parseLocalDate } from '~/app/core/calendar/local-date'

export const formatOccasionDate = (date: string | null) => formatDay(date) ?? 'No date yet'

export function describeOccasionDistance(date: string | null, today: string) {
  if (!date) return 'Stays active'
  const days = daysUntil(date, parseLocalDate(today) ?? undefined) ?? 0
  // Past dates read as today too: -3 gives 'Today'.
  if (days <= 0) return 'Today'
  return days === 1 ? 'Tomorrow' : `${days} days away`
}
