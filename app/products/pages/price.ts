export interface Price {
  amount: number
  currency: string
}

/** A price as shops write it in their data. Null where it could mean two things, or has no currency. */
export function priceOf(value: unknown, currency: unknown): Price | null {
  const text = String(value ?? '').trim()
  const amount = Math.round(amountIn(text) * 100) / 100
  const code = currencyIn(currency) ?? currencyIn(text)
  return amount > 0 && amount < 10_000_000 && code ? { amount, currency: code } : null
}

function amountIn(text: string) {
  const digits = text.match(/^(?:[A-Z]{3}|[£€$])?\s?([\d.,]{1,20})\s?(?:[A-Z]{3}|[£€$])?$/i)?.[1] ?? ''
  // Many decimals are left from a calculation, three are a thousand.
  if (/^\d+(\.(\d\d?|\d\d00+|\d{6,}))?$/.test(digits)) return Number(digits)
  if (/^\d{1,3}(,\d{3})+(\.\d\d?)?$/.test(digits)) return Number(digits.replaceAll(',', ''))
  if (/^(\d+|\d{1,3}(\.\d{3})+),\d\d$/.test(digits))
    return Number(digits.replaceAll('.', '').replace(',', '.'))
  return Number.NaN
}

function currencyIn(value: unknown) {
  const text = String(value ?? '').trim()
  const code = text.match(/^[A-Z]{3}$/i) ?? text.match(/\b[A-Z]{3}\b/)
  // A dollar can be one of many.
  const sign = text.match(/[£€]/)?.[0]
  return code?.[0].toUpperCase() ?? (sign && { '£': 'GBP', '€': 'EUR' }[sign])
}
