import { mentionsOf, removeSpans } from '../gift-finder/mentions'
import { wordsOf } from '../kinds-of-gift/names'
import { BOYS, GIRLS, MEN, WOMEN } from '../people/him-or-her'

const words = (text: string) => text.trim().split(/\s+/)

/** Who somebody speaks of, and how old those are. The first that is named counts. */
const AGES_OF_PEOPLE: [years: number[], people: Set<string>][] = [
  [[0, 1], new Set(wordsOf('newborn christening baby infant'))],
  [[2, 3], new Set(wordsOf('toddler'))],
  [[5, 7, 9], new Set(wordsOf('child children'))],
  [[3, 5, 7, 9], new Set(wordsOf('kid kiddy junior youngster underage'))],
  [[7, 9, 11], new Set(wordsOf('schoolchild schoolboy schoolgirl pupil communion cub'))],
  [[5, 8, 11, 12], new Set(wordsOf('grandson granddaughter grandchild godson goddaughter godchild'))],
  [[10, 11, 12], new Set(wordsOf('tween preteen scout'))],
  [[13, 15], new Set(wordsOf('teen teenager teenage adolescent gcse mitzvah confirmation prom'))],
  [
    [18],
    new Set([
      ...MEN,
      ...WOMEN,
      ...wordsOf(`adult parent grandparent couple partner teacher boss colleague coworker neighbour wedding engagement
        anniversary retirement housewarming`),
    ]),
  ],
  [[5, 7, 9], new Set(wordsOf('boy girl'))],
]
export const PEOPLE = new Set(AGES_OF_PEOPLE.flatMap(([, people]) => [...people]))

export const agesOfPeople = (spoken: string[]) =>
  AGES_OF_PEOPLE.find(([, people]) => spoken.some((word) => people.has(word)))?.[0]

const relatives = [
  ...BOYS,
  ...GIRLS,
  ...words('brother sister cousin friend birthday student pupil lad lass hes shes'),
  '(?:he|she) is',
  "(?:he|she)'s",
].join('|')
const to = String.raw`(?:\s*(?<joint>[-–—]|to\b|and\b|or\b|&)\s*(?<last>\d{1,3}))?`
const half = String.raw`(?:\.\d|\s?½|\s1/2|\s(?:and|&) a half)?`
const forWhom = String.raw`(?:\bfor\s+(?:(?:an?|my|the|our)\s+)?)?`
const inNumbers = [
  // "18 months", "6mo".
  String.raw`${forWhom}\b(?<months>\d{1,2})[\s-]*(?:months?|mths?|mos?)\b(?:[\s-]*olds?)?`,
  // "My son, 12", "a boy of 9", "he is 15", but no "son 10 quid".
  String.raw`(?<=\b(?:${relatives})s?,?\s+(?:(?:who(?:['’]?s| is)|is|of|turning|turned|nearly|almost|just)\s+)*)(?<first>\d{1,2})\b(?!\s*(?:quid|pounds?|pence|p|cm|ml|packs?|pieces?|x|to|[-–])(?:\b|(?<=[-–])))`,
  String.raw`^(?<first>\d{1,2})\b(?=\s+(?:boy|girl)s?\b)`,
  String.raw`${forWhom}\b(?:age[sd]?|turning|turned|nearly|almost|sweet)\s*[:-]?\s*(?:between\s+)?(?<first>\d{1,3})\b(?![£\d])${to}(?:\s*\+)?(?!\s*(?:quid|pounds?))`,
  // A whisky is twelve years old too.
  String.raw`${forWhom}\b(?<first>\d{1,3})${half}${to}${half}[\s-]*(?:years?|yrs?|yo|y/o)\b(?:[\s-]*olds?)?(?!(?:\s+(?!who|that|for|with)\w+){0,3}\s+(?:whisk|scotch|malt\b|rum\b|port\b))`,
  String.raw`\b(?<first>\d{1,3})(?:st|nd|rd|th)\b(?!\s+(?:century|edition))`,
].map((form) => new RegExp(form, 'gi'))

/** Where a text says in numbers how old somebody is, or several people are. */
export const ageMentions = (text: string) =>
  inNumbers.flatMap((form) =>
    mentionsOf(text, form, ({ months, first, joint = '', last }) => {
      if (months) return [Math.floor(Number(months) / 12)]
      const [from, to] = [Number(first), Number(last ?? first)]
      if (Math.max(from, to) > 120) return null
      // "5 and 7" are two.
      if (/and|or|&/i.test(joint)) return [from, to]
      return Array.from({ length: Math.max(to - from, 0) + 1 }, (_, more) => from + more)
    }),
  )

const NUMBERS =
  words(`one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen
  seventeen eighteen nineteen`)
const number = `(?:${NUMBERS.join('|')})`
const spelledOut = new RegExp(
  String.raw`\b${number}(?=[\s-]+(?:and a half[\s-]+)?(?:years?|yrs?|yo|months?)\b)|(?<=\b(?:aged?|turning|turned|nearly|almost|sweet)\s+)${number}\b`,
  'gi',
)

/** "Under 16s", "10 and under", and "under 18", which is no budget. */
const youngerThan = /\b(?:under[\s-]?(?:(\d{1,2})s|(18))|(\d{1,2}) and under)\b/i
/** "Year 9 boy": children begin school with four. */
const schoolYear = /\byear\s(\d{1,2})\b/i

/** "Age 6–8", "for a 7 year old", "18th birthday": whom a text names in numbers, and the text without that. 18 is any adult. */
export function typedAges(typed: string): { years?: number[]; rest: string } {
  const text = typed
    .replace(spelledOut, (word) => String(NUMBERS.indexOf(word.toLowerCase()) + 1))
    .replace(/\bsixth[\s-]?form(?:er)?s?\b/gi, 'year 12')
  const [group, ...limits] = youngerThan.exec(text) ?? schoolYear.exec(text) ?? []
  if (group) {
    const oldest = Number(limits.find(Boolean)) + (schoolYear.test(group) ? 6 : 0)
    const years = [oldest - 3, oldest - 2, oldest - 1].filter((age) => age >= 0 && age < 18)
    return { years, rest: text.replace(group, ' ') }
  }
  const mentions = ageMentions(text)
  if (mentions.length === 0) return { rest: text }
  const years = [...new Set(mentions.flatMap(({ value }) => value.map((age) => Math.min(age, 18))))].sort(
    (a, b) => a - b,
  )
  // Nothing for adults is for somebody between 16 and 18.
  const young = years.filter((year) => year < 18)
  return { years: young.length > 0 ? young : years, rest: removeSpans(text, mentions) }
}
