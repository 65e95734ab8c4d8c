import { detectGamingPlatforms } from '../categories/gaming-platforms'
import type { Audience } from '../gift-finder/age-groups'
import { ageBandFromAge } from '../gift-finder/audience'
import {
  findAmountMentions,
  findBudgetRanges,
  MAX_WORDS,
  MIN_WORDS,
  removeSpans,
} from '../gift-finder/mentions'
import { searchTokens, singularise } from '../words/search-tokens'
import { eitherOf, has, hasKind, hasTyped, mark } from './product-words'

const words = (text: string) => new Set(text.trim().split(/\s+/))

/** Said around what is looked for. */
const fillers = words(`
  my your our his something someone somebody who like love into lover fan mad popular have has everything want
  need really best favourite good great nice perfect cool new old year yr under over about around some any is are
  day two you an in on of to by at it he she they enjoy month cheap
  pound quid gbp
`)

const him = words(`
  him man men gentleman gentlemen dad daddy father husband boyfriend fiance grandad grandpa grandfather brother uncle
  hubby stepdad stepfather godfather
`)
const her = words(`
  her woman women lady mum mummy mom mother wife girlfriend fiancee nan nana nanna gran granny grandma grandmother
  sister aunt auntie aunty mam stepmum stepmother godmother
`)
const boys = words('boy son grandson nephew stepson godson')
const girls = words('girl daughter granddaughter niece stepdaughter goddaughter')
const peopleOfAge: [Audience, Set<string>][] = [
  ['baby', words('baby newborn christening')],
  ['toddler', words('toddler')],
  ['teen', words('teen teenager teenage')],
  [
    'adult',
    new Set([
      ...him,
      ...her,
      ...words('adult parent grandparent couple partner teacher boss colleague neighbour'),
      // Secret Santa is for colleagues.
      ...words('secret wedding engagement anniversary retirement housewarming'),
    ]),
  ],
  ['child', words('child children kid boy girl')],
]

const people = new Set([
  ...peopleOfAge.flatMap(([, people]) => [...people]),
  ...boys,
  ...girls,
  'friend',
  'family',
  'age',
])
/** What kind of gift it is to be, or for which day. */
const qualities = words(`
  fun useful thoughtful unusual experience keepsake small main luxury treat idea cosy little stocking filler santa pocket
  money thank leaving job graduation valentine
`)

/** Who does something, or what else it is called, and the word by which its gifts are found. */
const alsoFoundAs = new Map(
  Object.entries({
    gardener: 'gardening',
    baker: 'baking',
    gamer: 'gaming',
    reader: 'book',
    photographer: 'photography',
    runner: 'running',
    cyclist: 'cycling',
    golfer: 'golf',
    earphone: 'headphones',
    earbud: 'headphones',
  }),
)

/** Nouns that say nothing without the word before them. */
const vague = words('set kit box pack pair piece size thing item accessory up back')

/** A condition: words that were typed, and marks that go without saying. */
export interface Way {
  typed: string[]
  marks: string[]
  /** Only where hardly anything else is found. */
  isLast?: boolean
}

export type Asked = ReturnType<typeof askedFor>

/** What somebody looks for, and for whom. */
export function askedFor(typed: string) {
  const text = withoutBudget(typed).replace(/[\s-]in[\s-]laws?\b|(?<=\bbaby)\s+shower\b/gi, '')
  const asked = wordsOf(text)
  const singular = asked.map(singularise)
  const telling = asked.filter(tells)
  // In "rucksack for school", the rucksack.
  const thing = wordsOf(text.split(/\b(?:for|with|from)\b/i)[0] ?? '').filter(tells)
  const platforms = detectGamingPlatforms(text)
  const [, years, months] =
    /\b(?:(\d{1,3})[\s-]*(?:years?|yrs?|yo)|(\d{1,2})[\s-]*months?[\s-]*old)\b/i.exec(text) ?? []
  const [ageOfPeople] = peopleOfAge.find(([, people]) => singular.some((word) => people.has(word))) ?? []
  const isForHim = singular.some((word) => him.has(word) || boys.has(word))
  const isForHer = singular.some((word) => her.has(word) || girls.has(word))
  return {
    words: asked,
    telling,
    /** Those of them that say something by themselves, the noun last. "PS5 games" are no games without a PS5. */
    nouns: (thing.length > 0 ? thing : telling).filter(
      (word) => !vague.has(singularise(word)) && platforms.length === 0,
    ),
    age: ageBandFromAge(months ? Number(months) / 12 : years) ?? ageOfPeople,
    audience: isForHim === isForHer ? null : isForHim ? ('him' as const) : ('her' as const),
    platforms,
  }
}

/** What is left is searched for, and "up to" is in few titles. */
const withoutBudget = (text: string) =>
  removeSpans(text, [
    ...findBudgetRanges(text),
    ...findAmountMentions(text, MAX_WORDS),
    ...findAmountMentions(text, MIN_WORDS),
  ])

const wordsOf = (text: string) => searchTokens(text).filter((word) => !fillers.has(singularise(word)))
/** Few titles say for whom or what for. So such words order products but rule none out. */
const tells = (word: string) =>
  !people.has(singularise(word)) && !qualities.has(singularise(word)) && !/^£?\d/.test(word)

/** The ways to find it, those that fit best first. */
export function waysToFind({ words, telling, age, audience, platforms }: Asked): Way[] {
  const notForOthers = audience ? [`!${has(mark.audience(audience === 'him' ? 'her' : 'him'))}`] : []
  const fitting = age ? [...notForOthers, has(mark.age(age))] : notForOthers
  const ways: Way[] = []
  if (words.length > telling.length) ways.push({ typed: allOf(words, typedAs), marks: fitting })
  if (telling.length === 0) {
    const wanted = words.filter((word) => qualities.has(singularise(word)))
    if (wanted.length > 0) ways.push({ typed: [eitherOf(wanted.map(hasTyped))], marks: fitting })
    if (audience) ways.push({ typed: [], marks: [has(mark.audience(audience)), ...fitting] })
    return [...ways, { typed: [], marks: fitting }]
  }
  const typed = allOf(telling, typedAs)
  // Whoever has a PlayStation can't play other games.
  const kinds = [...allOf(telling, named), ...platforms.map((platform) => has(mark.platform(platform)))]
  ways.push({ typed, marks: fitting }, { typed: kinds, marks: fitting })
  return age ? [...ways, { typed: kinds, marks: notForOthers, isLast: true }] : ways
}

/** More of the same: other candles for who looks for scented ones. */
export function wayToMore(asked: Asked): Way | undefined {
  const noun = asked.nouns.at(-1)
  return noun && asked.words.length > 1
    ? waysToFind({ ...asked, words: [noun], telling: [noun] })[1]
    : undefined
}

const namesOf = (word: string) => [word, alsoFoundAs.get(singularise(word)) ?? []].flat()
const typedAs = (word: string) => eitherOf(namesOf(word).map(hasTyped))
const named = (word: string) => eitherOf(namesOf(word).flatMap((name) => [hasTyped(name), hasKind(name)]))

/** All of them; two neighbours may be one word, as in "cook book". */
function allOf(words: string[], condition: (word: string) => string) {
  const joined = words.slice(1).map((word, place) => words.toSpliced(place, 2, `${words[place]}${word}`))
  return [eitherOf([words, ...joined].map((some) => `(${some.map(condition).join('&')})`))]
}
