/*
 * Turns the typed birthday into day, month and year with a message for what is wrong, and turns
 * stored parts back into text. The same parser also decides whether to ask about non-leap years.
 */
import type { Room } from '~/app/planning/records'

interface BirthdayInput {
  day: number | null
  month: number | null
  year: number | null
  error: string | null
}

export function parseBirthdayInput(text: string): BirthdayInput {
  const typed = text.trim()
  // Text that doesn't match gives no parts and leaves through the return below, as a format error
  // unless it is empty. A year needs four digits, so "1/2/90" doesn't match.
  const [, day, month, year] = /^(\d{1,2})\/(\d{1,2})(?:\/(\d{4}))?$/.exec(typed) ?? []
  if (!day || !month) {
    const error = typed ? "Use DD/MM/YYYY, or DD/MM if you don't know the year." : null
    return { day: null, month: null, year: null, error }
  }
  const birthday = { day: Number(day), month: Number(month), year: year ? Number(year) : null }
  return { ...birthday, error: birthdayProblem(birthday) }
}

function birthdayProblem({ day, month, year }: { day: number; month: number; year: number | null }) {
  if (year !== null && (year < 1900 || year > new Date().getFullYear()))
    return 'Enter a realistic birth year.'
  // Without a year, 29 February is as good as any day.
  const date = new Date(year ?? 2024, month - 1, day)
  // Date carries impossible days over instead of failing: 31/04/2000 becomes 1 May, whose month is
  // no longer the one typed.
  const exists = date.getMonth() === month - 1 && date.getDate() === day
  return exists ? null : 'Enter a valid calendar date.'
}

export function formatBirthdayInput(room: Pick<Room, 'birthday_day' | 'birthday_month' | 'birth_year'>) {
  const { birthday_day: day, birthday_month: month, birth_year: year } = room
  if (!day || !month) return ''
  const parts = [day, month].map((part) => `${part}`.padStart(2, '0'))
  return [...parts, year].filter(Boolean).join('/')
}

/** Keyboards for numbers have no slash, so it comes by itself with the digit after it. */
export const addSlashes = (typed: string) =>
  typed.replace(/^(\d\d)(?=\d)/, '$1/').replace(/^(\d\d\/\d\d)(?=\d)/, '$1/')

export const isLeapDay = (text: string) => {
  const { day, month } = parseBirthdayInput(text)
  return day === 29 && month === 2
}
