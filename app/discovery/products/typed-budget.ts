import {
  findAmountMentions,
  findBudgetRanges,
  MAX_WORDS,
  MIN_WORDS,
  removeSpans,
} from '../gift-finder/mentions'

// Nobody who says no currency means another.
const noAge = String.raw`\b(?!\s*(?:years?|yrs?|yo|months?|pieces?|pcs?|cm|ml|-))`
const atMost = new RegExp(
  String.raw`\b(?:under|below|up to|max|maximum|less than)\s+(?!18\b)(\d{1,4})${noAge}`,
  'i',
)
const around = new RegExp(
  String.raw`\b(?:around|about|roughly)\s+£?\s?(\d{1,4})(?:\s*(?:quid|pounds?))?${noAge}`,
  'i',
)
// "Between 6 and 8" may be an age.
const between = new RegExp(
  String.raw`(?<!\baged?\s)\bbetween\s+(?=£|\d+\s+(?:and|to)\s+(?:£|\d+\s*(?:quid|pound)|\d{3}|[2-9]\d))£?\s?(\d{1,4})\s+(?:and|to)\s+£?\s?(\d{1,4})(?:\s*(?:quid|pounds?))?${noAge}`,
  'i',
)
/** How far "around £50" goes. */
const LEEWAY = 0.3

/** The budget in what somebody typed, in pounds, and the text without it. */
export function typedBudget(typed: string) {
  const text = typed.replace(/\b(?:an? )?(fiver|tenner)\b/gi, (_, note: string) =>
    note.toLowerCase() === 'fiver' ? '£5' : '£10',
  )
  const ranges = findBudgetRanges(text)
  const highest = findAmountMentions(text, MAX_WORDS)
  const lowest = findAmountMentions(text, MIN_WORDS)
  const [, from, to] = between.exec(text) ?? []
  const range = ranges[0]?.value ?? (to ? { min: Number(from), max: Number(to) } : null)
  const middle = Number(around.exec(text)?.[1]) || null
  const most = Number(atMost.exec(text)?.[1]) || null
  return {
    min: range?.min ?? lowest[0]?.value ?? (middle && middle * (1 - LEEWAY)),
    max: range?.max ?? highest[0]?.value ?? most ?? (middle && middle * (1 + LEEWAY)),
    rest: removeSpans(text, [...ranges, ...highest, ...lowest])
      .replace(between, ' ')
      .replace(atMost, ' ')
      .replace(around, ' '),
  }
}
