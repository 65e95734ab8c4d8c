import { isRealDay, noonOf, shiftCalendarDate } from './event-date'

/** The day it is in the United Kingdom. */
export const getLondonToday = (now = new Date()) => londonDay(now, 'Unable to determine UK calendar date.')

/** The month it is in the United Kingdom, YYYY-MM. */
export const getLondonPayMonth = (now = new Date()) =>
  londonDay(now, 'Cannot resolve UK payday month').slice(0, 7)

/** That hour of the day in the United Kingdom, from 2 to 22: never one that a change of the clocks skips or repeats. */
export function getLondonInstant(date: string, hour: number) {
  const offset = isRealDay(date) ? londonOffset(date) : null
  if (offset === null || !Number.isInteger(hour) || hour < 2 || hour > 22) return null
  return instant(date, hour - offset)
}

export function ukTimeDaysBefore(date: string, days: number, hour: number) {
  if (!Number.isInteger(days) || days < 0 || days > 365 || !getLondonInstant(date, hour)) return null
  try {
    return getLondonInstant(shiftCalendarDate(date, -days), hour)
  } catch {
    return null
  }
}

/** How many hours the clocks are ahead on that day: 0 or 1. */
export function londonOffset(date: string) {
  const offset = Number(hours.format(noonOf(date))) - 12
  return offset === 0 || offset === 1 ? offset : null
}

export const instant = (date: string, utcHour: number) =>
  `${date}T${String(utcHour).padStart(2, '0')}:00:00.000Z`

function londonDay(now: Date, failure: string) {
  if (Number.isNaN(now.getTime())) throw new Error(failure)
  const parts = new Map(days.formatToParts(now).map(({ type, value }) => [type, value]))
  return `${parts.get('year')}-${parts.get('month')}-${parts.get('day')}`
}

const timeZone = 'Europe/London'
const hours = new Intl.DateTimeFormat('en-GB', { timeZone, hour: '2-digit', hourCycle: 'h23' })
const days = new Intl.DateTimeFormat('en-GB', {
  timeZone,
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
})
