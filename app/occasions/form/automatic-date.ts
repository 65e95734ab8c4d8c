import { nextYearly } from '~/app/core/calendar/next-yearly'
import type { OccasionType } from '~/app/planning/plans/upcoming-occasions'
import { impliedRecurrenceRule, type UpcomingOccasionInput, ukDayOf } from '../occasion-input'

/** The next Mother's or Father's Day, today's included; null for occasions that the calendar doesn't date. */
export function pickAutomaticOccasionDate(type: OccasionType, today: string) {
  const rule = impliedRecurrenceRule(type)
  return nextYearly((year) => ukDayOf(rule, year), today, yearOf(today))
}

/** People give what comes every year its very first day, such as that of a wedding. What is planned is the next. */
export function withNextDay(input: UpcomingOccasionInput, today: string): UpcomingOccasionInput {
  const { occasionDate, recurrenceRule } = input
  if (recurrenceRule !== 'annual_fixed' || !occasionDate || occasionDate >= today) return input
  const dayIn = (year: number) => `${year}${occasionDate.slice(4)}`
  return { ...input, occasionDate: nextYearly(dayIn, today, yearOf(today)) }
}

const yearOf = (day: string) => Number(day.slice(0, 4))
