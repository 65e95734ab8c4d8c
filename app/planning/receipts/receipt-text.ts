import { localDateString, parseLocalDate } from '~/app/core/calendar/local-date'
import { cutText } from '~/app/core/text/cut-text'

export interface ReceiptParseResult {
  retailer: string | null
  purchaseDate: string | null
  /** Pounds, as all amounts here. */
  total: number | null
  lineItems: ReceiptLineItem[]
}

interface ReceiptLineItem {
  description: string
  amount: number
}

/** What the text of a British receipt says, as far as it can be made out. */
export function parseReceiptText(text: string, today = localDateString()): ReceiptParseResult {
  const lines = text.split(/\r?\n/).map(cleanReceiptLine).filter(Boolean)
  return {
    retailer: findReceiptRetailer(lines),
    // A later day is the last one to bring it back, or the next visit.
    purchaseDate: lines.map(findReceiptDate).find((day) => day && day <= today) ?? null,
    total: findReceiptTotal(lines),
    lineItems: findReceiptLineItems(lines),
  }
}

const cleanReceiptLine = (line: string) => line.trim().replace(/\s+/g, ' ')

function findReceiptRetailer(lines: readonly string[]) {
  const name = lines
    .slice(0, 8)
    .find((line) => !notAShop.test(line) && !/^\d+[\s,.-]/.test(line) && /([a-z].*){3}/i.test(line))
  return name === undefined ? null : cutText(name, 120)
}

const notAShop =
  /^(www\.\w|(receipt|tax invoice|invoice|vat receipt|welcome|thank you|date|time|tel|telephone|http|store|branch)(?!\w))/i

export function findReceiptDate(line: string) {
  const yearFirst = /\b(20\d\d)[-/.](\d{1,2})[-/.](\d{1,2})\b/.exec(line)
  if (yearFirst) return validReceiptDate(Number(yearFirst[1]), Number(yearFirst[2]), Number(yearFirst[3]))
  const dayFirst = /\b(\d{1,2})[-/.](\d{1,2})[-/.](?:20)?(\d\d)\b/.exec(line)
  return dayFirst && validReceiptDate(2000 + Number(dayFirst[3]), Number(dayFirst[2]), Number(dayFirst[1]))
}

export function validReceiptDate(year: number, month: number, day: number) {
  const date = [year, month, day].map((part) => String(part).padStart(2, '0')).join('-')
  return year >= 2000 && year <= 2100 && parseLocalDate(date) ? date : null
}

/** The surest total; of two alike, the one further down. */
export function findReceiptTotal(lines: readonly string[]) {
  let best = { score: 0, amount: null as number | null }
  for (const [place, line] of lines.entries()) {
    const amount = trailingReceiptAmount(line) ?? amountBelow(lines, place)
    const score = amount === null ? 0 : totalScore(line)
    // Nothing is left to pay, which says nothing about what was.
    if (score && score >= best.score && amount !== 0) best = { score, amount }
  }
  return best.amount
}

/** Where "TOTAL" has a line for itself, its amount may have the next. Several amounts there are a column of prices. */
function amountBelow(lines: readonly string[], place: number) {
  const isAmount = (line = '') => /^(£|GBP)?\s*[\d.,]+$/i.test(line) && trailingReceiptAmount(line) !== null
  const [line = '', below, next] = lines.slice(place, place + 3)
  return /total\W*(?:(?:to pay|due|gbp)\W*)?$/i.test(line) && isAmount(below) && !isAmount(next)
    ? trailingReceiptAmount(below ?? '')
    : null
}

function totalScore(line: string) {
  if (/\b(cash|tendered|given|change)\b/i.test(line)) return 0
  if (/(grand\s+total|(amount|total|balance)\s+due)/i.test(line)) return 6
  if (/\btotal\b/i.test(line) && !/sub[\s-]*total/i.test(line)) return partOfTotal.test(line) ? 0 : 5
  return /\b(amount|paid|card|visa|mastercard)\b/i.test(line) ? 2 : 0
}

/** "Total VAT" and "Total savings", but not "Total incl. VAT". */
const partOfTotal = /^(?!.*\binc.*\b(vat|tax)\b).*\b(vat|tax|saved|savings?|discount|points)\b/i

/** An amount with pence; what stands before it must not be part of a longer number, "£1 2.99" too, or a date. */
const amountAtEnd = String.raw`(?<!\d[.,]?|£\s?\d+\s)(\d{1,3}(?:,\d{3})+\.\d\d|\d{1,6}[.,]\d\d)\s*$`
const trailingAmount = new RegExp(`(-?)${amountAtEnd}`)
const pricedLine = new RegExp(String.raw`^(.*?)\s+(?:(?:£|GBP)\s*)?${amountAtEnd}`, 'i')

function trailingReceiptAmount(line: string) {
  const [, minus, digits] = trailingAmount.exec(line) ?? []
  return digits && !minus ? parseReceiptAmount(digits) : null
}

function findReceiptLineItems(lines: readonly string[]): ReceiptLineItem[] {
  return lines
    .filter((line) => !notAnItem.test(line))
    .flatMap((line) => {
      const [, text = '', digits = ''] = pricedLine.exec(line) ?? []
      const description = cutText(cleanReceiptLine(text), 160)
      const amount = parseReceiptAmount(digits)
      return amount !== null && /[a-z]/i.test(description) ? [{ description, amount }] : []
    })
    .slice(0, 20)
}

const notAnItem =
  /\b(total|subtotal|sub total|amount due|balance|change|cash|visa|mastercard|card|vat|tax|tender|payment)\b/i

export function parseReceiptAmount(text: string) {
  const digits = text.replace(/[£$€\s]/g, '')
  const amount = Number(digits.includes('.') ? digits.replaceAll(',', '') : digits.replace(',', '.'))
  return digits && Number.isFinite(amount) && amount >= 0 ? Math.round(amount * 100) / 100 : null
}
