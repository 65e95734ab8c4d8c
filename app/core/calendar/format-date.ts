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
