/** An amount as people type it, in pence; null when nothing was typed. */
export function parsePricePence(text: string) {
  const typed = text.trim()
  if (!typed) return null
  const parts = /^(0|[1-9]\d{0,7})(?:\.(\d{1,2}))?$/.exec(typed)
  if (!parts) throw new Error('Enter a valid ticket price, e.g. 10 or 10.50.')
  const [, pounds, pence = ''] = parts
  return Number(pounds) * 100 + Number(pence.padEnd(2, '0'))
}

/** The amount as a field shows it. */
export function formatPenceAsPriceText(pence: number | null) {
  if (pence === null) return ''
  if (!Number.isSafeInteger(pence) || pence < 0) {
    throw new Error('Event ticket price must be exact, nonnegative GBP pence')
  }
  return `${Math.floor(pence / 100)}.${String(pence % 100).padStart(2, '0')}`
}

/** How many people, from 1 to 10,000; null for anything else. */
export function parsePeople(text: string) {
  const people = /^\d+$/.test(text) ? Number(text) : 0
  return people >= 1 && people <= 10_000 ? people : null
}
