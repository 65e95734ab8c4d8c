import { wordsOf } from '../kinds-of-gift/names'
import { isOccasion } from '../kinds-of-gift/usual-presents'
import { type Asked, isAbout, isForAdults, type Term } from './asked-for'
import { eitherOf, has, hasTyped, mark } from './product-words'

interface Way {
  /** They all hold. */
  conditions: string[]
  /** Not needed where as many were found before. */
  enough: number
  /** What was named that all its products answer. */
  answers: Term[]
}

/** A page, and what is seen of it at first. */
const MANY = 20
const SOME = 8

/**
 * The ways to find it, those that fit best first. Each gives up one more guess, or one more thing that was asked for. What
 * excludes is never given up.
 */
export function waysToFind(asked: Asked): Way[] {
  const { main, others } = asked
  const ways = main ? waysTo(main, others, asked) : []
  // Of what is said about somebody, not all is known here.
  const isUnknown = main?.meanings.length === 0 && !asked.namesThing
  // Who asks for something funny may like something else too.
  const usual = !main || asked.isAnyThing || isUnknown ? usualWays(asked) : []
  const guesses = guessesFor(asked)
  const least = mayLike(asked)
  // The smallest could swallow it.
  const isSmallest = (asked.years?.at(-1) ?? 18) < 5
  const always = neverGivenUp(asked)
  return [
    ...ways.flatMap((way) => [...guesses, least].map((guess) => ({ way, guess }))),
    ...(least.length > 0 && !isSmallest
      ? ways.map((way) => ({ way: { ...way, enough: 1 }, guess: [] }))
      : []),
    ...usual.flatMap((way) => guesses.map((guess) => ({ way, guess }))),
  ].map(({ way, guess }) => ({ ...way, conditions: [...way.conditions, ...guess, ...always] }))
}

/** All that excludes: what is not for somebody of this age, and what nobody gets who didn't ask for it. */
function neverGivenUp(asked: Asked) {
  const terms = termsOf(asked)
  return [
    ...unfitFor(asked),
    ...asked.platforms.map((platform) => has(mark.platform(platform))),
    ...(asked.isLittle || (asked.mayBeChild && !terms.some(isForAdults)) ? [`!${has(mark.forAdults)}`] : []),
    ...(terms.some((term) => isAbout(term, 'rude')) ? [] : [`!${has(mark.rude)}`]),
    ...(asked.isForBirthday ? [`!${has(mark.festive)}`] : []),
    ...(asked.main?.meanings.some(({ kind }) => kind?.isEveryday) ? [] : [`!${has(mark.everyday)}`]),
  ]
}

/** What is for adults, or says that it is for another age. */
const unfitFor = ({ years }: Pick<Asked, 'years'>) =>
  years ? [`!(${years.map((year) => has(mark.never(year))).join('&')})`] : []

/** What mostly suits somebody, the closest first. These are guesses: they put things in order. */
function guessesFor({ years, audience, main }: Asked) {
  const suited = [...(years ? [eitherOf(years.map((year) => has(mark.age(year))))] : []), ...notFor(audience)]
  // What suits a three-year-old and nobody of eight is made for them. Of all gifts, much is for older children anyway.
  const oldest = years?.at(-1) ?? 18
  return oldest < (main ? 13 : 4) ? [[...suited, `!${has(mark.age(oldest + 5))}`], suited] : [suited]
}

/** Grown-ups and teenagers may love building sets. What is for far younger or older people, a child gets last. */
function mayLike({ years, audience, isAudienceSaid }: Asked) {
  const oldest = years?.at(-1) ?? 18
  const alike = Array.from({ length: Math.min(oldest, 5) + 1 }, (_, less) => has(mark.age(oldest - less)))
  return [...(oldest < 18 ? [eitherOf(alike)] : []), ...(isAudienceSaid ? notFor(audience) : [])]
}

const notFor = (audience: Asked['audience']) =>
  audience ? [`!${has(mark.audience(audience === 'him' ? 'her' : 'him'))}`] : []

/** What a child may browse. */
export const suitedTo = (asked: Asked) => [...(guessesFor(asked).at(-1) ?? []), ...unfitFor(asked)]

function waysTo(main: Term, others: Term[], { audience, years }: Asked): Way[] {
  const wanted = others.map(anyOf)
  const all = [main, ...others]
  // "Magnetic tiles" are building sets, but not just any, and honey is no hot sauce.
  const alike = isSpecial(main) ? [] : [main]
  const ways = [{ conditions: [whatIs(main), ...wanted], answers: [...alike, ...others] }]
  if (isSpecial(main)) ways.unshift({ conditions: [whatIs(main), titled(main), ...wanted], answers: all })
  if (isSubject(main)) {
    // Who says only what somebody is into means an adult, and is glad of what is made for him or her.
    const best = [
      ...(audience ? [has(mark.audience(audience))] : []),
      ...(years || isForChildren(main) ? [] : [`!${has(mark.forChildren)}`]),
    ]
    if (best.length > 0) ways.unshift({ conditions: [whatIs(main), ...wanted, ...best], answers: all })
  }
  if (wanted.length > 0) ways.push({ conditions: [anyOf(main), ...wanted], answers: all })
  for (let left = 1; left <= Math.min(wanted.length, 4); left++) {
    const kept = left < 4 ? left : wanted.length
    ways.push({
      conditions: [whatIs(main), ...wanted.slice(kept)],
      answers: [...alike, ...others.slice(kept)],
    })
  }
  // After whisky, its glasses. After a board game, other games, which are none.
  if (!isSubject(main) && subjectsIn(main).length > 0) {
    const isItsName = subjectsIn(main).some((id) => wordsOf(id).join() === main.words.join())
    ways.push({ conditions: [isFor(main)], answers: isItsName ? [main] : [] })
  }
  // A teacher gets what says so first. Of what is new, too much says so.
  if (subjectsIn(main).some(isOccasion) && !main.words.includes('new'))
    ways.unshift({ conditions: [whatIs(main), titled(main)], answers: [main] })
  return [
    ...ways.map((way) => ({ ...way, enough: MANY })),
    // A toy shop may sell a metal detector too.
    ...(main.words.length > 1 ? [{ conditions: [titled(main)], answers: [main], enough: SOME }] : []),
    { conditions: [anyOf(main)], answers: [main], enough: isSubject(main) ? SOME : 1 },
  ]
}

/** What people give who know nothing of what somebody likes. */
function usualWays({ main, isAnyThing, years, audience, isSmall }: Asked): Way[] {
  const oldest = years?.at(-1) ?? 18
  const toPlayOrRead = eitherOf(['toy', 'game-puzzle', 'book', 'baby'].map((id) => has(mark.department(id))))
  const usual =
    isSmall && oldest > 12 ? ['small' as const] : audience ? [audience] : ['him' as const, 'her' as const]
  const ways =
    oldest < 13
      ? [[has(mark.forChildren), toPlayOrRead], [has(mark.forChildren)]]
      : [(oldest < 18 && !isSmall ? ['teen' as const] : usual).map((receiver) => has(mark.usual(receiver)))]
  return [...ways, years ? [] : [`!${has(mark.forChildren)}`]].map((conditions) => ({
    conditions,
    enough: main && !isAnyThing ? 1 : MANY,
    answers: [],
  }))
}

const termsOf = ({ main, others }: Asked) => (main ? [main, ...others] : others)

const subjectsIn = (term: Term) => term.meanings.flatMap(({ subjects = [] }) => subjects)
const isSubject = (term: Term) => subjectsIn(term).length > 0 && !term.meanings.some(({ kind }) => kind)
/** Its kinds, or else the department it names. "Gardening" means more than what the garden department sells. */
function thingsIn(term: Term) {
  const kinds = term.meanings.flatMap(({ kind }) => kind ?? [])
  if (kinds.length > 0) return kinds.map(({ id }) => mark.thing(id))
  return isSubject(term)
    ? []
    : term.meanings.flatMap(({ department }) => (department ? mark.department(department.id) : []))
}

const isForChildren = (term: Term) => subjectsIn(term).some((subject) => CHILDRENS_SUBJECTS.has(subject))
const CHILDRENS_SUBJECTS = new Set(
  `toys building dolls roleplay dressup outdoorplay softtoys kidsbooks sensory baby dinosaurs unicorns mermaids princess
   superheroes pirates sharks vehicles educational science space`.split(/\s+/),
)

const isSpecial = ({ words, meanings }: Term) =>
  meanings.some(({ kind }) => kind && kind.id !== words.join('-'))
const titled = ({ words }: Term) => `(${words.map(hasTyped).join('&')})`

/** What is such a thing, or made for who is into that. */
function whatIs(term: Term) {
  if (isSubject(term)) return isFor(term)
  const things = thingsIn(term)
  return things.length > 0 ? eitherOf(things.map(has)) : anyOf(term)
}

const isFor = (term: Term) => eitherOf(subjectsIn(term).map((id) => has(mark.subject(id))))

/** What has anything to do with it. */
const anyOf = (term: Term) =>
  eitherOf([
    `(${term.words.map((word) => eitherOf([hasTyped(word), has(mark.shelf(word))])).join('&')})`,
    ...thingsIn(term).map(has),
    ...subjectsIn(term).flatMap((id) => [has(mark.subject(id)), has(mark.mention(id))]),
  ])
