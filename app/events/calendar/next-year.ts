import { localDateString, parseLocalDate } from '~/app/core/calendar/local-date'
import type { MyEventView } from '../records'

/**
 * The day on which the next year of a yearly event is there to be planned: New Year's Day, or three months before its
 * own day. A pantomime on 3 January would come back when its tickets are gone.
 */
export function nextYearBegins({ date, occurrenceYear }: Pick<MyEventView, 'date' | 'occurrenceYear'>) {
  const newYear = `${occurrenceYear + 1}-01-01`
  const day = parseLocalDate(date)
  if (!day) return newYear
  const ahead = localDateString(new Date(day.getFullYear() + 1, day.getMonth() - 3, day.getDate(), 12))
  return ahead < newYear ? ahead : newYear
}
