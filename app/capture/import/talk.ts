import { sentencePattern } from '~/app/core/text/sentence'
import type { IsPerson } from './for-whom'

/** Whether a text is a letter, a chat, a recipe, a shop's mail or the like, in which gifts are only mentioned. */
export function isTalk(lines: readonly string[]) {
  const sentences = lines.filter((line) => sentencePattern.test(line) && line.split(' ').length > 4)
  return (
    politePattern.test(lines[0] ?? '') ||
    lines.some((line) => speakerPattern.test(line) || factPattern.test(line)) ||
    lines.filter((line) => measurePattern.test(line)).length > 2 ||
    sentences.length > lines.length / 4
  )
}

/** A message without when and from whom it came, and nothing of a greeting. "Mum: scarf" says for whom. */
export const whatIsSaid = (line: string, isPerson: IsPerson) =>
  line
    .replace(speakerPattern, '')
    .replace(/^([\p{L} ]{2,20}):\s+/u, (label, name) => (isPerson(name) ? label : ''))
    .replace(politePattern, '')

/** "[12/12/2026, 18:03:11] Nan: " */
const speakerPattern =
  /^\W{0,3}\d{1,2}[/.]\d{1,2}[/.]\d{2,4},? \d{1,2}[:.]\d{2}[^\p{L}]*(?:[ap]m\W+)?(?:[^:]{1,30}(?::\s|$))?/iu
/** "Dear Nan" and the start of "Hi everyone, this is my list", but no "Hello Kitty plush". */
const politePattern =
  /^(?:(?:and|or)\s|(?:dear|hi|hello|hey)(?: \S+)?(?:$|(?: \S+)?[,!:])|(?:(?:lots of )?love(?:,| from\b.*| and .*)?|thank(?:s| you)\b.*|from \S+|(?:from|to|cc|date|sent|subject):.*|-+ ?forwarded.*)$)/i
/** When something takes place or ends, and addresses. */
const factPattern = /\b\d{1,2}:\d\d\b|\b\d{1,2} \p{L}{3,9} 20\d\d\b|\b[A-Z]{1,2}\d[A-Z\d]? \d[A-Z]{2}$/u
/** "350g plain flour", "2 tbsp honey" */
const measurePattern = /^(?:\d[\d./]*|[½¼¾])\s?(?:k?g|m?l|oz|lbs?|tsps?|tbsps?|cups?|pints?)\b/i
