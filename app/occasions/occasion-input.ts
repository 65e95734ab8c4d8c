import { getUkFathersDay, getUkMotheringSunday } from '~/app/core/calendar/uk-days'
import type { OccasionRecurrenceRule, OccasionType } from '~/app/planning/plans/upcoming-occasions'

/** An occasion as a form or a captured idea names it. */
export interface UpcomingOccasionInput {
  name: string
  /** YYYY-MM-DD; empty or left out for one without a date. */
  occasionDate?: string | null
  occasionType?: OccasionType
  recurrenceRule?: OccasionRecurrenceRule
}

/** The occasion as it can be stored. What can't be is refused in the words people read. */
export function validateUpcomingOccasionInput(input: UpcomingOccasionInput) {
  const cleanName = input.name.trim()
  const occasionDate = input.occasionDate || null
  const occasionType = input.occasionType ?? 'other'
  const implied = impliedRecurrenceRule(occasionType)
  const recurrenceRule = implied ?? input.recurrenceRule ?? 'none'
  const refusal =
    refuseName(cleanName) ?? refuseRule(recurrenceRule, implied) ?? refuseDate(recurrenceRule, occasionDate)
  if (refusal) throw new Error(refusal)
  return { cleanName, occasionDate, occasionType, recurrenceRule }
}

/** Two occasions have their day in the calendar, every year anew. */
export function impliedRecurrenceRule(type: OccasionType) {
  if (type === 'mothers_day') return 'uk_mothering_sunday'
  return type === 'fathers_day' ? 'uk_fathers_day' : null
}

/** The day of a rule in a year, where the calendar says it. */
export function ukDayOf(rule: OccasionRecurrenceRule | null, year: number) {
  if (rule === 'uk_mothering_sunday') return getUkMotheringSunday(year)
  return rule === 'uk_fathers_day' ? getUkFathersDay(year) : null
}

function refuseName(name: string) {
  if (!name) return 'Add an occasion name.'
  return name.length > 120 ? 'Occasion names must be 120 characters or fewer.' : null
}

const refuseRule = (rule: OccasionRecurrenceRule, implied: OccasionRecurrenceRule | null) =>
  rule.startsWith('uk_') && !implied ? 'Choose a repeat option that matches this occasion.' : null

function refuseDate(rule: OccasionRecurrenceRule, date: string | null) {
  if (rule === 'none') return null
  if (!date) return 'Add a date before making an occasion repeat every year.'
  if (rule === 'annual_fixed') {
    return date.endsWith('-02-29') ? "Yearly repeats for 29 February aren't available yet." : null
  }
  if (!/^\d{4}-\d{2}-\d{2}$/.test(date)) return 'That occasion date is not valid.'
  if (date === ukDayOf(rule, Number(date.slice(0, 4)))) return null
  return 'The date for this occasion is set automatically for the UK. Please use that date.'
}
