import { parseLocalDate } from './local-date'

export const APP_LOCALE = 'en-GB'

export const formatDate = (
  date: Date | number,
  options?: Intl.DateTimeFormatOptions,
  locale: string = APP_LOCALE,
) => new Intl.DateTimeFormat(locale, options).format(date)

export const formatDateTime = (
  date: Date | number,
  options: Intl.DateTimeFormatOptions = { dateStyle: 'medium', timeStyle: 'short' },
  locale: string = APP_LOCALE,
) => formatDate(date, options, locale)

/** A day as "5 Mar 2026", or null where the text names none. */
export function formatDay(text: unknown) {
  const day = parseLocalDate(text)
  return day && formatDate(day, { day: 'numeric', month: 'short', year: 'numeric' })
}

/** A day as "Thursday 5 March 2026", or null where the text names none. */
export function formatWholeDay(text: unknown) {
  const day = parseLocalDate(text)
  return day && formatDate(day, { dateStyle: 'full' })
}
