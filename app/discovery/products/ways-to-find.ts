import { isOccasion } from '../kinds-of-gift/usual-presents'
import { type Asked, isAbout, isForAdults, type Term } from './asked-for'
import { eitherOf, has, hasTyped, mark } from './product-words'

interface Way {
  /** They all hold. */
  conditions: string[]
  /** Not needed where as many were found before. */
  enough: number
}

/** A page, and what is seen of it at first. */
const MANY = 20
const SOME = 8

/** The ways to find it, those that fit best first. Each gives up one more thing that was asked for, the age last. */
export function waysToFind(asked: Asked): Way[] {
  const { main, others } = asked
  const ways = main ? waysTo(main, others, asked) : []
  // Who asks for something funny may like something else too.
  if (!main || asked.isAnyThing) ways.push(...usualWays(asked))
  // Of what is said about somebody, not all is known here.
  else if (main.meanings.length === 0 && (asked.audience || asked.years))
    ways.push(...usualWays(asked).map((way) => ({ ...way, enough: 1 })))
  const fitting = [
    ...whomFor(asked),
    ...asked.platforms.map((platform) => has(mark.platform(platform))),
    ...(asked.isLittle || (asked.mayBeChild && !termsOf(asked).some(isForAdults))
      ? [`!${has(mark.forAdults)}`]
      : []),
    ...(termsOf(asked).some((term) => isAbout(term, 'rude')) ? [] : [`!${has(mark.rude)}`]),
    ...(asked.isForBirthday ? [`!${has(mark.festive)}`] : []),
    ...(main?.meanings.some(({ kind }) => kind?.isEveryday) ? [] : [`!${has(mark.everyday)}`]),
  ]
  // What suits a three-year-old and nobody of eight is made for them. Of all gifts, much is for older children anyway.
  const oldest = asked.years?.at(-1) ?? 18
  const closest = oldest < (main ? 13 : 4) ? [[`!${has(mark.age(oldest + 5))}`], []] : [[]]
  return ways.flatMap(({ conditions, enough }) =>
    closest.map((more) => ({ conditions: [...conditions, ...more, ...fitting], enough })),
  )
}

function waysTo(main: Term, others: Term[], { audience, years }: Asked): Way[] {
  const wanted = others.map(anyOf)
  const ways = [[whatIs(main), ...wanted]]
  // "Magnetic tiles" are building sets, but not just any.
  if (isSpecial(main)) ways.unshift([whatIs(main), titled(main), ...wanted])
  if (isSubject(main)) {
    // Who says only what somebody is into means an adult, and is glad of what is made for him or her.
    const best = [
      ...(audience ? [has(mark.audience(audience))] : []),
      ...(years || isForChildren(main) ? [] : [`!${has(mark.forChildren)}`]),
    ]
    if (best.length > 0) ways.unshift([whatIs(main), ...wanted, ...best])
  }
  if (wanted.length > 0) ways.push([anyOf(main), ...wanted])
  for (let left = 1; left <= Math.min(wanted.length, 4); left++) {
    ways.push([whatIs(main), ...(left < 4 ? wanted.slice(left) : [])])
  }
  // After whisky, its glasses.
  if (!isSubject(main) && subjectsIn(main).length > 0) ways.push([isFor(main)])
  // A teacher gets what says so first. Of what is new, too much says so.
  if (subjectsIn(main).some(isOccasion) && !main.words.includes('new'))
    ways.unshift([whatIs(main), titled(main)])
  // Earrings for somebody too young for them may be a bracelet.
  const departments = main.meanings.flatMap(({ kind }) =>
    years && kind && !kind.isEveryday ? has(mark.department(kind.department.id)) : [],
  )
  return [
    ...ways.map((conditions) => ({ conditions, enough: MANY })),
    { conditions: [anyOf(main)], enough: isSubject(main) ? SOME : 1 },
    ...(departments.length > 0 ? [{ conditions: [eitherOf(departments)], enough: 1 }] : []),
  ]
}

/** What people give who know nothing of what somebody likes. */
function usualWays({ years, audience, isSmall }: Asked): Way[] {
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
    enough: MANY,
  }))
}

/** Whom it is for. This is never given up. */
export const whomFor = ({ years, audience }: Pick<Asked, 'years' | 'audience'>) => [
  ...(years ? [eitherOf(years.map((year) => has(mark.age(year))))] : []),
  ...(audience ? [`!${has(mark.audience(audience === 'him' ? 'her' : 'him'))}`] : []),
]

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
