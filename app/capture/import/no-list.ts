import { sentencePattern } from '~/app/core/text/sentence'
import { GBP_PRICE_PATTERN } from '../shared-text/shared-price'
import type { IsPerson } from './for-whom'
import { markPattern } from './list-marks'

/** `talk`: letters, chats and tales, where gifts are mentioned among other things. `other`: pages, recipes, addresses. */
export function kindOfText(lines: readonly string[], isPerson: IsPerson): 'list' | 'talk' | 'other' {
  const isEntry = (line: string) => markPattern.test(line) || GBP_PRICE_PATTERN.test(line)
  const own = lines.filter((line) => !markPattern.test(line))
  if (
    lines.some((line) => chatPattern.test(line)) ||
    (isConversation(own) && own.some((line) => sentencePattern.test(line)))
  )
    return 'talk'
  if (lines.filter((line) => markPattern.test(line) && GBP_PRICE_PATTERN.test(line)).length > 1) return 'list'
  if (isAboutNoGift(lines) || (lines.length > 1 && isFromPage(own, isPerson))) return 'other'
  if (lines.length > 1 && lines.filter(isEntry).length >= lines.length / 2) return 'list'
  const sentences = own.filter((line) => sentencePattern.test(line) && line.split(' ').length > 4)
  const isTalk =
    own.some((line) => line.length > 120) ||
    greetingPattern.test(lines[0] ?? '') ||
    (own.length > 1
      ? sentences.length > own.length / 4
      : sentences.some((line) => line.split(' ').length > 12))
  return isTalk ? 'talk' : 'list'
}

/** What somebody said in a chat, without when and who. */
export const whatIsSaid = (line: string) =>
  line
    .replace(/^\W*\d[\d/.]{5,9},? \d[\d:.]{3,7}(?: ?[ap]m)?\W*(?=\p{L})/iu, '')
    .replace(labelPattern, '')
    .trim()
    .replace(/^(?:and|or|maybe|also)\s/i, '')
    .replace(politePattern, '')

/** "Jo: what does he want? / Me: a watch / Jo: which one": somebody speaks again after somebody else. */
function isConversation(lines: readonly string[]) {
  const silent = new Set<string>()
  let last = ''
  return lines.some((line) => {
    const [speaker] = labelPattern.exec(line) ?? []
    if (!speaker || speaker === last) return false
    silent.add(last)
    last = speaker
    return silent.has(speaker)
  })
}

/** Nobody types the same line again, nor when something takes place or what is true of it. */
function isFromPage(lines: readonly string[], isPerson: IsPerson) {
  const times = new Map<string, number>()
  for (const line of lines) {
    const shape = line.toLowerCase().replace(/\d+(?:[.,]\d+)?/g, '0')
    times.set(shape, (times.get(shape) ?? 0) + 1)
  }
  const { length } = lines
    .flatMap((line) => labelPattern.exec(line) ?? [])
    .filter((label) => !isPerson(label))
  // In a list for several people, each line begins with a name.
  const isLabelled = length > 1 && length < lines.length / 2
  const isRepeated = [...times].some(([shape, count]) => count > (shape.includes('£') ? 2 : 1))
  return isLabelled || isRepeated || lines.some((line) => factPattern.test(line))
}

const labelPattern = /^[\p{L} ]{2,20}:(?=\s+\S)/u
/** "Like · 4", "14:00", "10am", "31 March 2027", "03/2028", "Save 33%", "£45 per person", "by Weave & Co", "Book now" */
const factPattern =
  /\S\s[·•|>]\s\S|\b[012]\d:[0-5]\d\b|\b\d{1,2} ?[ap]m\b|\b\d{1,2} \p{L}{3,9} 20\d\d\b|\b\d\d\/20\d\d\b|[%©]|\S (?:per|or more)\b|^by\s|\snow$/iu

/** Recipes and addresses. */
const isAboutNoGift = (lines: readonly string[]) =>
  lines.filter((line) => measurePattern.test(line)).length > 2 ||
  lines.some((line) => postcodePattern.test(line))

/** "350g plain flour", "2 tbsp honey" */
const measurePattern = /^(?:\d[\d./]*|[½¼¾])\s?(?:k?g|m?l|oz|lbs?|tsps?|tbsps?|cups?|pints?)\b/i
const postcodePattern = /\b[A-Z]{1,2}\d[A-Z\d]? \d[A-Z]{2}$/

const politePattern =
  /^(?:(?:dear|hi|hello|hey)\s[^,!]{1,30}[,!]?|(?:lots of )?love(?:,| from\b.*| and .*)?|thank(?:s| you)\b.*|from \S+)$/i
/** "Dear Nan" and "Hi everyone, this is my list", but no "Hello Kitty plush". */
const greetingPattern = /^(?:hi|hello|hey|dear)\b(?:\s\S+)?(?:$|\s*[,!:]|\s\S+\s*[,!]$)/i
/** Each message begins with its time, and each entry of a diary with its day. */
const chatPattern =
  /^\W*(?:\d{1,2}[/.]\d{1,2}[/.]\d{2,4},? \d{1,2}[:.]\d{2}|(?:jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)\p{L}* \d{1,2}\b|(?:mon|tues?|wed(?:nes)?|thu(?:rs)?|fri|sat(?:ur)?|sun)(?:day)?:)/iu
