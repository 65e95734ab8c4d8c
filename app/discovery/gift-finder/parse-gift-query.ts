/*
 * Splits typed text into a budget, an age and the words to look for. The order matters: the text
 * is cut to length, the budget is taken out, and ages are read only from what then remains.
 * Request phrases and punctuation at the ends go last.
 */
import { ageMentions } from '../products/typed-ages'
import { typedBudget } from '../products/typed-budget'
import { cleanText } from '../words/search-tokens'
import { eitherOf } from '../words/word-list'
import { MAX_QUERY_LENGTH } from './choices'
import { distinctValues, removeSpans } from './mentions'

interface ParsedGiftQuery {
  query: string
  age: number | null
  budgetMin: number | null
  budgetMax: number | null
}

/** "Lego for a 7 year old under £30": what to look for, for what age, at what price. */
export function parseGiftQuery(typed: unknown): ParsedGiftQuery {
  const text = cleanText(typed, MAX_QUERY_LENGTH)
  const { min, max, rest } = typedBudget(text)
  const age = ageIn(rest)
  return {
    query: finishQuery(removeSpans(rest, age.spans), text),
    age: age.value,
    budgetMin: min,
    budgetMax: max,
  }
}

/** Two different ages leave open which is meant, so neither is taken. */
function ageIn(text: string) {
  const mentions = ageMentions(text)
  // Doubt can come from two differing mentions or from one that holds two ages; the empty spans
  // then leave the words in the query. In "age 7 books for a 7 year old" both mentions say 7, so
  // it is taken and both are removed.
  const [ages = [], ...others] = distinctValues(mentions)
  const [value = null, ...more] = ages
  return others.length > 0 || more.length > 0 ? { value: null, spans: [] } : { value, spans: mentions }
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
  // Phrases can follow one another, so this repeats until nothing changes: "Can you find me", then
  // "gift ideas for", then "someone who loves", which leaves "fishing". Each round shortens the
  // text, so it ends.
  return rest === trimmed ? trimmed : stripRequestPhrases(rest)
}
