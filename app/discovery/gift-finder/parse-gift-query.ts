import { cleanText } from '../words/search-tokens'
import { eitherOf } from '../words/word-list'
import { MAX_QUERY_LENGTH } from './choices'
import {
  distinctValues,
  findAgeMentions,
  findAmountMentions,
  findBudgetRanges,
  MAX_WORDS,
  MIN_WORDS,
  removeSpans,
} from './mentions'

interface ParsedGiftQuery {
  query: string
  age: number | null
  budgetMin: number | null
  budgetMax: number | null
}

/** "Lego for a 7 year old under £30": what to look for, for what age, at what price. */
export function parseGiftQuery(typed: unknown): ParsedGiftQuery {
  const text = cleanText(typed, MAX_QUERY_LENGTH)
  const age = ageIn(text)
  const budget = budgetIn(text)
  return {
    query: finishQuery(removeSpans(text, [...age.spans, ...budget.spans]), text),
    age: age.value,
    budgetMin: budget.min,
    budgetMax: budget.max,
  }
}

/** Two different ages leave open which is meant, so neither is taken. */
function ageIn(text: string) {
  const mentions = findAgeMentions(text)
  const [value = null, ...others] = distinctValues(mentions)
  return value === null || others.length > 0 ? { value: null, spans: [] } : { value, spans: mentions }
}

function budgetIn(text: string) {
  const ranges = findBudgetRanges(text)
  const highest = findAmountMentions(text, MAX_WORDS)
  const lowest = findAmountMentions(text, MIN_WORDS)
  const bounds = [...highest, ...lowest]
  const [range, ...otherRanges] = distinctValues(ranges)
  const [max = null, ...otherHighest] = distinctValues(highest)
  const [min = null, ...otherLowest] = distinctValues(lowest)
  if (range && otherRanges.length === 0 && bounds.length === 0) return { ...range, spans: ranges.slice(0, 1) }
  if (range || otherHighest.length > 0 || otherLowest.length > 0) return { min: null, max: null, spans: [] }
  return { min, max, spans: bounds }
}

function finishQuery(text: string, fallback: string) {
  const query = cleanText(
    stripRequestPhrases(text)
      .replace(/^[,;:!?–—-]+|[,;:!?–—-]+$/g, ' ')
      .replace(/\s+(?=[,;:!?])/g, ''),
    MAX_QUERY_LENGTH,
  )
  return query.length > 1 ? query : fallback
}

const requests = eitherOf(`
  (please )[can|could|would] you [find|show] me
  (please )[find|show] me
  (i'm |i am )looking for
  i [need|want|would like]
  idea(s) for
  (for )[someone|somebody|a person] who [likes|loves|is into]
  who [likes|loves|is into]
`)
const requestPhrase = new RegExp(
  String.raw`^(?:(?:${requests})\s+|${eitherOf('(some )[gift|present] idea(s)')}\b\s*(?:for\s+)?)`,
  'i',
)

function stripRequestPhrases(text: string): string {
  const trimmed = text.trim()
  const rest = trimmed.replace(requestPhrase, '')
  return rest === trimmed ? trimmed : stripRequestPhrases(rest)
}
