import { distinctValues, mentionsOf, removeSpans } from '../gift-finder/mentions'

/** In pounds. */
interface TypedBudget {
  min: number | null
  max: number | null
  /** The text without it. */
  rest: string
}

const least = 'over|above|at least|more than|minimum|min|from'
const about = 'around|about|roughly|approx(?:imately)?|circa'
const most =
  'under|below|up to|less than|(?:no|not) (?:more than|over|above)|sub|maximum|max|within|budget(?: of| is|:)?'

const number = String.raw`\d{1,3}(?:,\d{3})+(?!\d)(?:\.\d{1,2})?|\d{1,6}(?:[.,]\d{1,2})?(?!\d)`
const amount = (name: string) =>
  String.raw`(?:(?<${name}Before>£|\bgbp)\s*|(?<![\d.,£])\b)(?<${name}>${number})\s*(?<${name}After>(?:pounds?|quid|gbp)\b)?`
const qualified = String.raw`-?ish\b|\+|(?:or|and) (?:so|less|under|below|more|over|above|up)\b|(?:max(?:imum)?|min(?:imum)?|tops|budget)\b`
// "Under 5s" and "about 8 years" are ages.
const unit = String.raw`-?\s*(?:s|'s|st|nd|rd|th|years?|yrs?|yo|months?|mo|pieces?|pcs?|cm|mm|ml|cl|kg|g|x)\b`

/** "Under £20", "15 quid", "£10-15", "between 20 and 30", "£50ish", "20 max". */
const sums = new RegExp(
  [
    String.raw`(?:\bfor\s+)?(?:\b(?<word>${least}|${about}|${most}|between)\s+)?${amount('low')}`,
    String.raw`(?:(?:[-–—]|to\b|(?<=between .{0,20})(?:and\b|&))\s*${amount('high')})?`,
    `(?<more>${qualified})?`,
    `(?<unit>${unit})?`,
  ].join(String.raw`\s*`),
  'gi',
)
const notes = { fiver: '£5', tenner: '£10' }

/** How far "around £50" goes. */
const LEEWAY = 0.3

/** The budget in what somebody typed. Any sum is the most that they would spend, unless they say otherwise. */
export function typedBudget(typed: string): TypedBudget {
  const text = typed.replace(/\b(?:an? )?(fiver|tenner)\b/gi, (_, note: string) =>
    note.toLowerCase() === 'fiver' ? notes.fiver : notes.tenner,
  )
  const mentions = mentionsOf(text, sums, budgetIn)
  const budgets = distinctValues(mentions)
  const lowest = new Set(budgets.flatMap(({ min }) => min ?? []))
  const highest = new Set(budgets.flatMap(({ max }) => max ?? []))
  // Of two different ones, nobody knows which is meant.
  if (lowest.size > 1 || highest.size > 1) return { min: null, max: null, rest: typed }
  const [[min = null], [max = null]] = [[...lowest], [...highest]]
  return { min, max, rest: removeSpans(text, mentions) }
}

function budgetIn(said: Partial<Record<string, string>>) {
  const { word = '', more = '', unit } = said
  const [low, high] = [poundsIn(said.low), poundsIn(said.high)]
  const isMoney = said.lowBefore || said.lowAfter || said.highBefore || said.highAfter
  if (!low || (!isMoney && (unit || !isPlainSum(low, high, word, more)))) return null
  if (high) return { min: low, max: high }
  if (is(least, word) || /\+|more|over|above|up|min/i.test(more)) return { min: low, max: null }
  if (is(about, word) || /ish|so/i.test(more)) return { min: low * (1 - LEEWAY), max: low * (1 + LEEWAY) }
  return { min: null, max: low }
}

/** Nobody who says no currency means another, but "between 6 and 8" and "under 18" are ages. */
function isPlainSum(low: number, high: number | null, word: string, more: string) {
  if (high) return is('between', word) && high >= 20
  return (is(`${most}|${about}`, word) && low !== 18) || /ish|less|max|tops|budget/i.test(more)
}

const is = (words: string, word: string) => new RegExp(`^(?:${words})$`, 'i').test(word)

/** "£7,50" is 7.5 and "£1,000" a thousand. */
function poundsIn(digits = '') {
  const whole = digits.replace(/,(?=\d{3}(?!\d))/g, '')
  return Number(whole.includes('.') ? whole : whole.replace(',', '.')) || null
}
