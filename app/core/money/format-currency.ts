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
  const name = `${locale} ${currency} ${minimumFractionDigits} ${maximumFractionDigits}`
  const known = formats.get(name)
  const digits = { minimumFractionDigits, maximumFractionDigits }
  const format = known ?? new Intl.NumberFormat(locale, { style: 'currency', currency, ...digits })
  if (!known) formats.set(name, format)
  return format.format(Number(value) || 0)
}

/** Making a format takes a hundred times as long as using it, and a page shows hundreds of amounts. */
const formats = new Map<string, Intl.NumberFormat>()

/** Pounds as people write them: pence only where there are some. */
export function formatMoney(value: unknown) {
  const rounded = Math.round((Number(value) || 0) * 100) / 100
  return formatCurrency(rounded, { minimumFractionDigits: Number.isInteger(rounded) ? 0 : 2 })
}

/** An amount as it stands in a field: 12.5 would look unfinished. */
export const moneyEntry = (value: number | null | undefined) => String(value ?? '').replace(/\.\d$/, '$&0')
