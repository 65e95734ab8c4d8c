import { MEN, WOMEN } from '../people/him-or-her'

const words = (text: string) => text.trim().split(/\s+/)

/** Who somebody speaks of, and how old those are. The first that is named counts. */
const AGES_OF_PEOPLE: [years: number[], people: Set<string>][] = [
  [[0, 1], new Set(words('newborn christening baby infant'))],
  [[2, 3], new Set(words('toddler'))],
  [[5, 7, 9], new Set(words('child children'))],
  [[3, 5, 7, 9], new Set(words('kid'))],
  [[13, 15], new Set(words('teen teenager teenage'))],
  [
    [18],
    new Set([
      ...MEN,
      ...WOMEN,
      ...words(`adult parent grandparent couple partner teacher boss colleague coworker neighbour wedding engagement
        anniversary retirement housewarming`),
    ]),
  ],
  [[5, 7, 9], new Set(words('boy girl'))],
]
export const PEOPLE = new Set(AGES_OF_PEOPLE.flatMap(([, people]) => [...people]))

export const agesOfPeople = (spoken: string[]) =>
  AGES_OF_PEOPLE.find(([, people]) => spoken.some((word) => people.has(word)))?.[0]

const inMonths = /\b(\d{1,2})[\s-]*months?(?:[\s-]*old)?\b/i
const inYears = [
  /\bage[sd]?\s*(\d{1,3})(?:\s*[-–]\s*(\d{1,3})|\s*\+)?/i,
  // A whisky is twelve years old too.
  /\b(\d{1,3})(?:\s*[-–]\s*(\d{1,3}))?[\s-]*(?:years?|yrs?|yo)\b(?:[\s-]*olds?)?(?!(?:\s+(?!who|that|for|with)\w+){0,3}\s+(?:whisk|scotch|malt\b|rum\b|port\b))/i,
  /\b(\d{1,3})()(?:st|nd|rd|th)\b/i,
]

const NUMBERS = words('one two three four five six seven eight nine ten eleven twelve')
const spelledOut = new RegExp(String.raw`\b(?:${NUMBERS.join('|')})(?=[\s-]+(?:years?|months?)\b)`, 'gi')

/** "Age 6–8", "for a 7 year old", "18th birthday": whom a text names in numbers, and the text without that. 18 is any adult. */
export function typedAges(typed: string): { years?: number[]; rest: string } {
  const text = typed.replace(spelledOut, (word) => String(NUMBERS.indexOf(word.toLowerCase()) + 1))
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
