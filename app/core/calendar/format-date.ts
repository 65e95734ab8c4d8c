import { parseLocalDate } from './local-date'

export const APP_LOCALE = 'en-GB'

export const formatDate = (
  date: Date | number,
  options?: Intl.DateTimeFormatOptions,
  locale: string = APP_LOCALE,
) =>
  (locale === APP_LOCALE && dayOfMonth(new Date(date), options)) ||
  new Intl.DateTimeFormat(locale, options).format(date)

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

const months = 'January February March April May June July August September October November December'.split(
  ' ',
)

/** "5 March" and the like. The browser's own formats take a slow phone longer than all else on many a page. */
function dayOfMonth(date: Date, { day, month, year, ...others }: Intl.DateTimeFormatOptions = {}) {
  const isPlain = day === 'numeric' && (year ?? 'numeric') === 'numeric' && Object.keys(others).length === 0
  const name = months[date.getMonth()]
  if (!isPlain || !name || (month !== 'long' && month !== 'short')) return
  const written = month === 'long' ? name : name.slice(0, name === 'September' ? 4 : 3)
  return [date.getDate(), written, year && date.getFullYear()].filter(Boolean).join(' ')
}
