import { detectGamingPlatforms } from '../categories/gaming-platforms'
import { askedIn, type Meaning } from '../kinds-of-gift/named-in'
import { wordsOf } from '../kinds-of-gift/names'
import { type Animal, namesOf } from '../people/animals'
import { BOYS, GIRLS, himOrHer, mayBeChild, withoutOwners } from '../people/him-or-her'
import { people, saysSomething } from './says-something'
import { agesOfPeople, typedAges } from './typed-ages'
import { typedBudget } from './typed-budget'

/** One thing that somebody names: "dressing gown" or "golf". */
export interface Term {
  words: string[]
  meanings: Meaning[]
}

export interface AskedFor {
  /** How old the person is or may be, where that is known by itself. */
  ages?: number[] | null
  recipient?: 'him' | 'her' | null
  /** Such as a nephew of whom nobody knows how old he is. */
  mayBeChild?: boolean
  /** What kind of pet it is for. */
  animal?: Animal | null
  isUnasked?: boolean
}

export type Asked = ReturnType<typeof askedFor>

/** What somebody looks for, and for whom. */
export function askedFor(typed: string, about: AskedFor = {}) {
  const { ages: known = null, recipient = null, animal = null } = about
  // Searches for the smallest say "baby", and mean no baby things where somebody's age is known.
  const { min, max, rest } = typedBudget(known ? typed.replace(/\sbaby$/i, '') : typed)
  const ages = typedAges(
    withoutOwners(rest)
      .replace(/[\s-]in[\s-]laws?\b/gi, '')
      .replace(smallPresents, ' ')
      .replace(christmasPresents, ' '),
  )
  const spoken = typedWords(ages.rest)
  const terms = termsIn(spoken)
  const named = spoken.filter((word) => people.has(word))
  // "21st birthday girl" is no child.
  const grown = ages.years ? named.filter((word) => !BOYS.has(word) && !GIRLS.has(word)) : named
  const [thing = ''] = ages.rest.split(/\b(?:for|with|from|who|that)\b/i)
  const wish = mainOf(termsIn(typedWords(thing)))
  const main = wish ?? mainOf(terms)
  const years =
    youngest(ages.years, knownAges(agesOfPeople(grown), known)) ??
    (terms.some(isForAdults) ? agesBetweenTheLines(ages.rest, terms) : undefined)
  const said = himOrHer(named)
  return {
    /** It is more than said of somebody: "harry potter", not "for my impossible wife". */
    namesThing: wish !== undefined,
    isUnasked: about.isUnasked,
    /** Each thing named is wanted by itself: of what somebody likes, and in "wallet or bag". */
    isEither: about.isUnasked || /\sor\s/i.test(typed),
    mayBeChild: !years && (about.mayBeChild || littleOnes.test(typed) || mayBeChild(named)),
    /** What such a pet is called, as in "cat" and "kitten". */
    animal: animal && namesOf(animal),
    main: main && years?.every((year) => year < 18) && isNovel(main) ? bookFor(years) : main,
    others: terms.filter(({ words }) => words.join() !== main?.words.join()),
    years,
    audience: said ?? recipient,
    isAudienceSaid: said !== null,
    platforms: detectGamingPlatforms(typed),
    /** Only a quality was named, such as "funny". */
    isAnyThing: main !== undefined && isQuality(main),
    isSmall: smallPresents.test(typed),
    isForBirthday: /\bbirthday\b/i.test(typed),
    min: min ?? (!main && /\bluxur/i.test(typed) ? LUXURY_FROM : null),
    max,
  }
}

/** The words of a search: "K-pop" is "kpop", and no pop. */
export const typedWords = (text: string) => wordsOf(text.replace(/\b([a-z])-(?=[a-z]{2})/gi, '$1'))

/** Whether it is what no child may have. */
export const isForAdults = (term: Term) =>
  ['alcohol', 'rude', 'blade'].some((subject) => isAbout(term, subject))

export const namesThingForAdults = (text: string) => termsIn(typedWords(text)).some(isForAdults)

export const namesRudeThing = (text: string) =>
  termsIn(typedWords(text)).some((term) => isAbout(term, 'rude'))

export const isAbout = ({ meanings }: Term, subject: string) =>
  meanings.some(({ department, kind = department, subjects = kind?.subjects }) => subjects?.includes(subject))

/** "Vodka 14" speaks of somebody's age, and "rude party bag fillers" of children. A whisky has an age of its own. */
function agesBetweenTheLines(typed: string, terms: Term[]) {
  const [, age] = /(?<!\b(?:whisk\w*|scotch|malt|rum|port)\b.*)\b(1[0-7]|[5-9])\s*$/i.exec(typed) ?? []
  if (age) return [Number(age)]
  const kind = terms
    .flatMap(({ meanings }) => meanings.flatMap(({ kind }) => kind ?? []))
    .find(({ ages }) => ages[1] < 13)
  return kind && [...kind.ages]
}

const pronouns = new Set(['him', 'her', 'them', 'me', 'my', 'his', 'their'])

const littleOnes = /\b(?:little|younger|baby|kid) (?:brother|sister|cousin)/i

/** In pounds. */
const LUXURY_FROM = 40

const smallPresents =
  /\b(?:stocking fillers?|secret santa|small (?:gift|present)s?|little (?:gift|present|something)s?)\b/i

// Whatever is given then is one.
const christmasPresents = /\b(?:christmas|xmas)\s+(?:gift|present|pressie)s?\b/gi

/** Novels are for adults; a child or teenager gets books of their own. */
const isNovel = ({ meanings }: Term) =>
  meanings.some(({ kind }) => kind?.department.id === 'book' && kind.ages[0] >= 18)
const bookFor = ([age = 0]: number[]) => termsIn(wordsOf(age > 12 ? 'teen book' : 'book'))[0]

/** Who is looked for with somebody grown up may still be a child. */
const knownAges = (spoken: number[] | undefined, known: number[] | null) =>
  !known || (known.every((age) => age >= 18) && spoken?.every((age) => age < 18))
    ? spoken
    : known.map((age) => Math.min(age, 18))

/** Numbers say it best, unless they speak of an adult where something else speaks of a child. */
const youngest = (said?: number[], known?: number[]) => (said && !(said[0] === 18 && known) ? said : known)

/** What is named, and each other word that says something. */
function termsIn(words: string[]): Term[] {
  // "Keep her warm" is to keep warm.
  const spoken = words.filter((word) => !pronouns.has(word))
  const named = new Map(askedIn(spoken).map((found) => [found.start, found]))
  const terms: Term[] = []
  for (let place = 0; place < spoken.length; place++) {
    const { end = place + 1, meanings = [] } = named.get(place) ?? {}
    const words = spoken.slice(place, end)
    if (words.length > 1 || saysSomething(words[0] ?? '')) terms.push({ words, meanings: clearest(meanings) })
    place = end - 1
  }
  return terms
}

/** Who types "golf" means the game, and no golf ball, and who loves his shed needs none. */
function clearest(meanings: Meaning[]) {
  const isSubject = meanings.some(({ subjects }) => subjects)
  return meanings.filter(
    ({ sign, kind }) =>
      !((sign === '~' || kind?.isEveryday) && isSubject) &&
      // "Toys" are all of them, and not only those without a name of their own.
      (!kind || kind.id !== kind.department.id),
  )
}

const QUALITIES = ['funny', 'keepsake', 'cosy', 'thanks', 'party', 'personalised', 'christmas', 'romance']
export const isQuality = ({ meanings }: Term) =>
  meanings.length > 0 && meanings.every(({ subjects }) => subjects?.every((id) => QUALITIES.includes(id)))

/** In "silver earrings", the earrings. */
const mainOf = (terms: Term[]) =>
  terms.findLast(({ meanings }) => meanings.some(({ kind }) => kind)) ??
  terms.findLast(({ meanings }) => meanings.some(({ department }) => department)) ??
  terms.findLast((term) => term.meanings.length > 0 && !isQuality(term)) ??
  terms.findLast((term) => term.meanings.length > 0) ??
  terms.at(-1)
