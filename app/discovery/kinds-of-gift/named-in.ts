import type { GiftFamily } from '../categories/gift-family'
import type { ShoppingCategory } from '../categories/subcategories'
import { DEPARTMENTS } from './kinds'
import { nameFinder, wordsOf } from './names'
import { SAID_OF_PEOPLE, SUBJECTS, SUBJECTS_OF_INTEREST } from './subjects'

export interface Department {
  id: string
  label: string
  shelf?: ShoppingCategory
  family: GiftFamily
  subjects: string[]
}

/** One kind of thing that people give. */
export interface Kind {
  id: string
  department: Department
  /** What those are into who get it. */
  subjects: string[]
  /** How old they are. */
  ages: [from: number, to: number]
  mostlyFor: 'him' | 'her' | null
  /** Bought when it is needed. */
  isEveryday: boolean
}

/** What a name stands for: a kind of thing, a department of shops, or what people are into. */
export interface Meaning {
  kind?: Kind
  department?: Department
  subjects?: string[]
  sign: Sign
}

/** As in the list of kinds: `~` may mean something else, `!` settles it, `@` counts only in its department. */
type Sign = '' | '~' | '!' | '@'

const names: [string, Meaning][] = []

for (const { names, kinds, subjects, ...named } of DEPARTMENTS) {
  const department = { ...named, id: idOf(named.label), subjects: subjects.split(' ').filter(Boolean) }
  add(names, { department })
  for (const line of kinds.trim().split('\n'))
    add(line.split('|')[0] ?? '', { kind: kindIn(line, department) })
}
addSubjects(SUBJECTS)
const inTitles = [...names]
addSubjects(SAID_OF_PEOPLE)
const interests = Object.entries(SUBJECTS_OF_INTEREST).map(([interest, subjects]): [string, Meaning] => [
  interest,
  { subjects: subjects.split(' '), sign: '' },
])

const ownNames = new Set(
  names.filter(([, { sign }]) => sign !== '~').map(([name]) => wordsOf(name).join(' ')),
)

/** What a title or a shelf names. */
export const namedIn = nameFinder(inTitles)
/** What a search names, also by the interests that the Gift Finder offers, and by what people do: "she knits". */
export const askedIn = nameFinder([
  ...names.filter(([, { sign }]) => sign !== '@'),
  ...interests,
  ...names.flatMap(([name, meaning]) =>
    meaning.subjects ? doingOf(name).map((word): [string, Meaning] => [word, meaning]) : [],
  ),
])
export const nameWords = new Set(names.flatMap(([name]) => wordsOf(name)))

/** What has a name of its own keeps it. */
function doingOf(name: string) {
  return formsOf(name).filter((word) => !ownNames.has(wordsOf(word).join(' ')))
}

/** Who is into beekeeping is a beekeeper, and who is into baking bakes. */
export function formsOf(name: string) {
  const [, verb = ''] = /^([a-z]{3,})ing$/.exec(name) ?? []
  const short = verb.replace(/([^aeiou])\1$/, '$1')
  return verb ? [verb, `${verb}e`, `${verb}er`, short] : []
}

/** "Hand cream" is `hand-cream`. */
export function idOf(name: string) {
  return wordsOf(name).join('-')
}

function kindIn(line: string, department: Department): Kind {
  const [names = '', subjects = '', whom = ''] = line.split('|')
  const [, from = 0, to = 99] = /(\d+)(?:-(\d+)|\+)/.exec(whom) ?? []
  return {
    id: idOf(names.split(',')[0] ?? ''),
    department,
    subjects: [...new Set([...subjects.split(' ').filter(Boolean), ...department.subjects])],
    ages: [Number(from), Number(to)],
    mostlyFor: whom.includes('for her') ? 'her' : whom.includes('for him') ? 'him' : null,
    isEveryday: whom.includes('everyday'),
  }
}

function addSubjects(list: string) {
  for (const line of list.trim().split('\n')) {
    const [id = '', names = ''] = line.trim().split(': ')
    add(names, { subjects: [id] })
  }
}

function add(list: string, meaning: Omit<Meaning, 'sign'>) {
  for (const name of list.split(/[,\n]/)) {
    const [, sign = '', plain = ''] = /^\s*([~!@]?)(.*?)\s*$/.exec(name) ?? []
    if (plain) names.push([plain, { ...meaning, sign: sign as Sign }])
  }
}
