export const MS_PER_DAY = 86_400_000

/** A day as people name it, YYYY-MM-DD, where they are. */
export function localDateString(date = new Date()) {
  const part = (value: number, digits = 2) => String(value).padStart(digits, '0')
  return `${part(date.getFullYear(), 4)}-${part(date.getMonth() + 1)}-${part(date.getDate())}`
}

/** The day at noon, so that a change of the clocks never moves it; null when there is no such day. */
export function parseLocalDate(text: unknown) {
  if (typeof text !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(text)) return null
  const [year = 0, month = 0, day = 0] = text.split('-').map(Number)
  const date = new Date(year, month - 1, day, 12)
  return localDateString(date) === text ? date : null
}

export const isValidDate = (value: unknown): value is Date =>
  value instanceof Date && !Number.isNaN(value.getTime())

export function calendarDaysBetween(from: unknown, to: unknown) {
  return isValidDate(from) && isValidDate(to) ? (utcDay(to) - utcDay(from)) / MS_PER_DAY : null
}

const utcDay = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())

export const daysUntil = (text: unknown, now = new Date()) => calendarDaysBetween(now, parseLocalDate(text))

export function relativeDayLabel(days: number | null) {
  if (days === null || !Number.isInteger(days)) return null
  if (days === 0) return 'Today'
  if (Math.abs(days) === 1) return days === 1 ? 'Tomorrow' : 'Yesterday'
  return days > 0 ? `In ${days} days` : `${-days} days ago`
}
