import type { OccasionType } from '~/app/planning/plans/upcoming-occasions'
import { impliedRecurrenceRule, ukDayOf } from '../occasion-input'

/** The next Mother's or Father's Day, today's included; null for occasions that the calendar doesn't date. */
export function pickAutomaticOccasionDate(type: OccasionType, today: string) {
  const rule = impliedRecurrenceRule(type)
  const year = Number(today.slice(0, 4))
  const thisYear = ukDayOf(rule, year)
  return thisYear && thisYear < today ? ukDayOf(rule, year + 1) : thisYear
}
