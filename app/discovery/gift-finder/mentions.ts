import { eitherOf } from '../words/word-list'

/** Where a text says something, and what. */
interface Mention<Value> {
  start: number
  end: number
  value: Value
}

interface BudgetRange {
  min: number
  max: number
}

export const MAX_WORDS = 'under, below, up to, maximum, max, no more than'
export const MIN_WORDS = 'over, above, at least, minimum, min, from'

const number = String.raw`(?:\d{1,3}(?:,\d{3})+(?!\d)(?:\.\d{1,2})?|\d{1,6}(?:[.,]\d{1,2})?)`
const amount = String.raw`((?:£|GBP)\s*${number}|${number}\s*(?:pounds?|quid|GBP))`
const dash = '[-–—]'

const budgetRanges = [
  String.raw`\bbetween\s+${amount}\s+(?:and|to)\s+${amount}\b`,
  String.raw`${amount}\s*(?:to|${dash})\s*${amount}`,
]

const ages = [
  // "Age 5-7" is a range, not an age.
  String.raw`\b(?:for\s+)?aged?\s*[:-]?\s*(\d{1,3})\b(?!\s*${dash}\s*\d)`,
  String.raw`\b(?:for\s+(?:(?:an?|my|the)\s+)?)?(\d{1,3})\s*(?:${dash}\s*)?(?:year|yr)s?\s*(?:${dash}\s*)?old\b`,
]

export const findAgeMentions = (text: string) =>
  inOrder(
    ages.flatMap((form) => mentionsOf(text, form, ([age]) => (Number(age) <= 120 ? Number(age) : null))),
  )

export const findBudgetRanges = (text: string) =>
  inOrder(
    budgetRanges.flatMap((form) =>
      mentionsOf(text, form, ([from, to]): BudgetRange | null => {
        const min = parseAmount(from)
        const max = parseAmount(to)
        return min && max ? { min, max } : null
      }),
    ),
  )

/** Amounts after one of the words, as in "under £30". */
export const findAmountMentions = (text: string, words: string) =>
  mentionsOf(text, String.raw`\b(?:${eitherOf(words)})\s+${amount}\b`, ([pounds]) => parseAmount(pounds))

/** "£7,50" is 7.5 and "£1,000" a thousand. */
function parseAmount(text = '') {
  const digits = text.replace(/[^\d.,]/g, '').replace(/,(?=\d{3}(?!\d))/g, '')
  const pounds = Number(digits.includes('.') ? digits.replaceAll(',', '') : digits.replace(',', '.'))
  return Number.isFinite(pounds) && pounds > 0 ? pounds : null
}

export const distinctValues = <Value>(mentions: Mention<Value>[]) => [
  ...new Map(mentions.map(({ value }) => [JSON.stringify(value), value])).values(),
]

export function removeSpans(text: string, spans: Pick<Mention<unknown>, 'start' | 'end'>[]) {
  let left = ''
  let at = 0
  for (const { start, end } of spans.toSorted((a, b) => a.start - b.start)) {
    if (start >= at) left += `${text.slice(at, start)} `
    at = Math.max(at, end)
  }
  return left + text.slice(at)
}

const mentionsOf = <Value>(text: string, form: string, read: (parts: string[]) => Value | null) =>
  [...text.matchAll(new RegExp(form, 'gi'))].flatMap((match): Mention<Value>[] => {
    const value = read(match.slice(1))
    return value === null ? [] : [{ start: match.index, end: match.index + match[0].length, value }]
  })

const inOrder = <Value>(mentions: Mention<Value>[]) =>
  mentions.sort((a, b) => a.start - b.start || b.end - a.end)
