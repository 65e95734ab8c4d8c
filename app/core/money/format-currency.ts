import { APP_LOCALE } from '../calendar/format-date'
import { wholePence } from './whole-pence'

interface CurrencyOptions {
  locale?: string
  currency?: string
  minimumFractionDigits?: number
  maximumFractionDigits?: number
}

export function formatCurrency(value: unknown, options?: CurrencyOptions) {
  const amount = Number(value) || 0
  // Browsers round half a penny in their own way.
  const isClear = Math.abs(Math.abs((amount * 100) % 1) - 0.5) > 1e-4
  return !options && isClear && Math.abs(amount) < 1e10 ? pounds(amount, 2) : internationally(amount, options)
}

/** Pounds as people write them: pence only where there are some. */
export function formatMoney(value: unknown) {
  const amount = wholePence(Number(value))
  const pence = Number.isInteger(amount) ? 0 : 2
  return Math.abs(amount) < 1e12
    ? pounds(amount, pence)
    : internationally(amount, { minimumFractionDigits: pence })
}

/** An amount as it stands in a field: 12.5 would look unfinished. */
export const moneyEntry = (value: number | null | undefined) => String(value ?? '').replace(/\.\d$/, '$&0')

/** The browser's own format for a currency takes a slow phone a seventh of its work until a page shows. */
const pounds = (amount: number, pence: number) =>
  `${amount < 0 ? '-' : ''}£${Math.abs(amount)
    .toFixed(pence)
    .replace(/\B(?=(\d{3})+(\.|$))/g, ',')}`

function internationally(amount: number, options: CurrencyOptions = {}) {
  const { locale = APP_LOCALE, currency = 'GBP', ...digits } = options
  const { minimumFractionDigits = 2, maximumFractionDigits = 2 } = digits
  const style = { style: 'currency', currency, minimumFractionDigits, maximumFractionDigits } as const
  return new Intl.NumberFormat(locale, style).format(amount)
}
