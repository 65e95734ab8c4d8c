import { MS_PER_DAY } from '~/app/core/calendar/local-date'

/** Year, month and day of a day that events can have: a real one from 2000 to 2100, written YYYY-MM-DD. */
export function parseEventCalendarDate(date: string): [year: number, month: number, day: number] {
  const parts = /^(\d{4})-(\d{2})-(\d{2})$/.exec(date)
  if (!parts) throw new Error(`Invalid calendar date: ${date}`)
  const [, year = 0, month = 0, day = 0] = parts.map(Number)
  if (year < 2000 || year > 2100) throw new Error(`Unsupported year: ${parts[1]}`)
  if (!isRealDay(date)) throw new Error(`Invalid calendar date: ${date}`)
  return [year, month, day]
}

export function isValidEventDate(date: string) {
  try {
    return !!parseEventCalendarDate(date)
  } catch {
    return false
  }
}

/** The day that many days later, or earlier. */
export function shiftCalendarDate(date: string, days: number) {
  parseEventCalendarDate(date)
  if (!Number.isInteger(days) || Math.abs(days) > 3660) {
    throw new Error('Calendar-day offset is out of range')
  }
  const shifted = dayOf(noonOf(date) + days * MS_PER_DAY)
  parseEventCalendarDate(shifted)
  return shifted
}

export function calendarDateDiff(from: string, to: string) {
  for (const date of [from, to]) parseEventCalendarDate(date)
  return (noonOf(to) - noonOf(from)) / MS_PER_DAY
}

export function isRealDay(date: string) {
  const noon = noonOf(date)
  return /^\d{4}-\d{2}-\d{2}$/.test(date) && !Number.isNaN(noon) && dayOf(noon) === date
}

/** Noon is the same day everywhere in the United Kingdom, whatever the clocks do. */
export const noonOf = (date: string) => Date.parse(`${date}T12:00:00Z`)
const dayOf = (moment: number) => new Date(moment).toISOString().slice(0, 10)

/** For a date field. */
export const EVENT_DAYS = { min: '2000-01-01', max: '2100-12-31' }
