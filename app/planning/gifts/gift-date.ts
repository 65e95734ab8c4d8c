import { formatDate } from '~/app/core/calendar/format-date'
import { isValidDate, parseLocalDate } from '~/app/core/calendar/local-date'

/** A day or a moment kept with a gift, as people write it: "14 Jan 2027". What can't be read stays as it is. */
export function formatGiftDate(value: string | null | undefined) {
  if (!value) return null
  const date = value.includes('T') ? new Date(value) : parseLocalDate(value)
  return isValidDate(date) ? formatDate(date, { day: 'numeric', month: 'short', year: 'numeric' }) : value
}
