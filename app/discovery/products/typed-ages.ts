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

const inMonths = /\b(\d{1,2})[\s-]*months?(?:[\s-]*old)?\b/i
const relatives = [
  ...BOYS,
  ...GIRLS,
  'brother',
  'sister',
  'cousin',
  'friend',
  'birthday',
  'student',
  'pupil',
  'he is',
  'hes',
  "he's",
  'she is',
  'shes',
  "she's",
].join('|')
const inYears = [
  // "My son, 12", "a boy of 9", "he is 15", "15 boy", but no "son 10 quid".
  new RegExp(
    String.raw`(?<=\b(?:${relatives})s?,?\s+(?:(?:who is|is|of|turning)\s+)?)(\d{1,2})\b(?!\s*(?:quid|pounds?|pence|p|cm|ml|packs?|pieces?|x|to|[-–])(?:\b|(?<=[-–])))`,
    'i',
  ),
  /^(\d{1,2})\b(?=\s+(?:boy|girl)s?\b)/i,
  /\b(?:age[sd]?|turning|sweet)\s*(?:between\s+)?(\d{1,3})(?:\s*(?:[-–]|to|and)\s*(\d{1,3})|\s*\+)?/i,
  // A whisky is twelve years old too.
  /\b(\d{1,3})(?:\s*[-–]\s*(\d{1,3}))?[\s-]*(?:years?|yrs?|yo)\b(?:[\s-]*olds?)?(?!(?:\s+(?!who|that|for|with)\w+){0,3}\s+(?:whisk|scotch|malt\b|rum\b|port\b))/i,
  /\b(\d{1,3})()(?:st|nd|rd|th)\b/i,
]

const NUMBERS =
  words(`one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen
  seventeen eighteen nineteen`)
const number = `(?:${NUMBERS.join('|')})`
const spelledOut = new RegExp(
  String.raw`\b${number}(?=[\s-]+(?:years?|yrs?|yo|months?)\b)|(?<=\b(?:aged?|turning|sweet)\s+)${number}\b`,
  'gi',
)

/** "Under 16s", and "under 18", which is no budget. */
const youngerThan = /\bunder[\s-]?(?:(\d{1,2})s|(18))\b/i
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
  const [all, from = '', to = ''] =
    inMonths.exec(text) ?? inYears.map((said) => said.exec(text)).find(Boolean) ?? []
  if (!all) return { rest: text }
  const rest = text.replace(all, ' ')
  if (inMonths.test(all)) return { years: [Math.floor(Number(from) / 12)], rest }
  const [first, last] = [Math.min(Number(from), 18), Math.min(Number(to || from), 18)]
  const years = Array.from({ length: Math.max(last - first, 0) + 1 }, (_, more) => first + more)
  // Nothing for adults is for somebody between 16 and 18.
  return { years: first < 18 ? years.filter((year) => year < 18) : years, rest }
}
