import { APP_LOCALE } from '../calendar/format-date'

interface CurrencyOptions {
  locale?: string
  currency?: string
  minimumFractionDigits?: number
  maximumFractionDigits?: number
}

export function formatCurrency(
  value: unknown,
  {
    locale = APP_LOCALE,
    currency = 'GBP',
    minimumFractionDigits = 2,
    maximumFractionDigits = 2,
  }: CurrencyOptions = {},
) {
  const digits = { minimumFractionDigits, maximumFractionDigits }
  return new Intl.NumberFormat(locale, { style: 'currency', currency, ...digits }).format(Number(value) || 0)
}

/** Pounds as people write them: pence only where there are some. */
export function formatMoney(value: unknown) {
  const rounded = Math.round((Number(value) || 0) * 100) / 100
  return formatCurrency(rounded, { minimumFractionDigits: Number.isInteger(rounded) ? 0 : 2 })
}
