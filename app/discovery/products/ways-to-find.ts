import { formsOf } from '../kinds-of-gift/named-in'
import { wordsOf } from '../kinds-of-gift/names'
import { isOccasion } from '../kinds-of-gift/usual-presents'
import { namesOfOthers } from '../people/animals'
import { needsOf } from '../people/dislikes'
import { idsOfNeed } from '../people/needs'
import { type Asked, isAbout, isForAdults, isQuality, type Term } from './asked-for'
import { AUDIENCES, eitherOf, has, hasTyped, mark } from './product-words'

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
 * The ways to find something, the best first. What was asked for is loosened word by word, and each time how well a gift
 * suits somebody before that. Who may not have it never gets it.
 */
export function waysToFind(asked: Asked, { isThere = true } = {}): Way[] {
  const { main } = asked
  const never = whatNeverComes(asked)
  const suiting = whomItSuits(asked)
  const inTurn = (ways: Way[], guesses: string[][]) =>
    ways.flatMap((way) =>
      guesses.map((guess) => ({ ...way, conditions: [...way.conditions, ...guess, ...never] })),
    )
  return [
    ...inTurn(main && isThere ? answersTo(main, asked) : [], [...suiting, whomItMaySuit(asked)]),
    ...inTurn(main ? insteadOf(main) : [], suiting),
    ...inTurn(usualPresents(asked), suiting),
    ...(asked.animal ? [forAnyPet(asked.animal)] : []),
  ]
}

/** All that has anything to do with what was asked for, and that somebody may have. */
export const whatIsThere = (asked: Asked) => [
  ...(asked.main ? [eitherOf((asked.isEither ? termsOf(asked) : [asked.main]).map(hasToDoWith))] : []),
  ...whatNeverComes(asked),
]

/** What somebody may not have, and what nobody gets who didn't ask for it. */
function whatNeverComes(asked: Asked) {
  const { main, platforms, isForBirthday } = asked
  return [
    ...mayHave(asked),
    ...platforms.map((platform) => has(mark.platform(platform))),
    ...notRude(asked),
    ...notOnlyForOthers(asked),
    ...notForPets(asked),
    ...(isForBirthday ? [`!${has(mark.festive)}`] : []),
    ...(main?.meanings.some(({ kind }) => kind?.isEveryday) ? [] : [`!${has(mark.everyday)}`]),
  ]
}

const isAsked = (asked: Asked, ...subjects: string[]) =>
  termsOf(asked).some((term) => subjects.some((subject) => isAbout(term, subject)))

/** Goods for adults appear only when an adult searches for them. */
const notRude = (asked: Asked) =>
  isAsked(asked, 'rude') && !asked.isUnasked && !isChild(asked) ? [] : [`!${has(mark.rude)}`]

/** Pets' things are for pets, and for adults who name some. A child who likes dogs is none. */
const notForPets = (asked: Asked) =>
  asked.animal || isAsked(asked, 'pets', ...(isChild(asked) ? [] : ['dogs', 'cats', 'rabbits', 'horses']))
    ? []
    : [`!${has(mark.department('pet'))}`]

const isChild = ({ years }: Asked) => years?.every((year) => year < 18)

const termsOf = ({ main, others }: Asked) => (main ? [main, ...others] : others)

/** A pet gets what is for such animals. Of several years that somebody may be old, one is enough. */
function mayHave(asked: Asked) {
  const { animal, years, mayBeChild } = asked
  if (animal) return [has(mark.department('pet')), isOf(animal), ...notForOwners]
  if (years) return [`!(${years.map((year) => has(mark.never(year))).join('&')})`]
  // Who may be a child gets what children may have, unless somebody names a thing for adults.
  const isNamed = termsOf(asked).some(isForAdults)
  return mayBeChild && !isNamed ? [`!${has(mark.never(17))}`] : []
}

/** The "Dog Mum" glass stands among things for dogs. */
const notForOwners = ['lover', 'owner', 'mum', 'dad'].map(
  (word) => `!(${has(word)}|${has(mark.shelf(word))})`,
)

/** A "rope toy" for pets doesn't say for which. Most such things are for dogs. */
const forAnyPet = (animal: string[]): Way => ({
  conditions: [
    has(mark.department('pet')),
    `!${isOf(namesOfOthers(animal))}`,
    `!${has(mark.everyday)}`,
    ...notForOwners,
  ],
  enough: animal.includes('dog') ? SOME : 1,
  answers: [],
})

const isNamed = (animals: string[]) => eitherOf(animals.map(has))

/** By its name, or as dogs and cats have things of their own. */
const isOf = (animal: string[]) =>
  eitherOf(
    animal.flatMap((name) => [
      has(name),
      has(mark.shelf(name)),
      ...(name === 'dog' || name === 'cat'
        ? [`(${has(mark.subject(`${name}s`))}&!${isNamed(namesOfOthers(animal))})`]
        : []),
    ]),
  )

/** Guesses, the closest first: what is made for their age, then all that suits it. */
function whomItSuits({ years, audience, main }: Asked) {
  const suited = [...(years ? [eitherOf(years.map((year) => has(mark.age(year))))] : []), ...notFor(audience)]
  // What suits a three-year-old and nobody of eight is made for them. Of all gifts, much is for older children anyway.
  const oldest = years?.at(-1) ?? 18
  return oldest < (main ? 13 : 4) ? [[...suited, `!${has(mark.age(oldest + 5))}`], suited] : [suited]
}

/** Many love what is made for somewhat younger ones, or for somewhat older ones. */
function whomItMaySuit({ years, audience, isAudienceSaid }: Asked) {
  const oldest = years?.at(-1) ?? 18
  const alike = Array.from({ length: 9 }, (_, more) => oldest - 5 + more).filter(
    (year) => year >= 0 && year <= 18,
  )
  return [
    ...(oldest < 18 ? [eitherOf(alike.map((year) => has(mark.age(year))))] : []),
    ...(isAudienceSaid ? notFor(audience) : []),
  ]
}

const notFor = (audience: Asked['audience']) =>
  audience ? [`!${has(mark.audience(audience === 'him' ? 'her' : 'him'))}`] : []

/**
 * "Ladies' socks" and the "Best Nan Ever" mug are for no uncle, and no guess for a friend of whom nobody says more. Girls
 * love boys' dinosaurs.
 */
function notOnlyForOthers({ audience, years, isUnasked, isAnyThing, isSmall }: Asked) {
  if ((years?.at(-1) ?? 18) < 13) return []
  const isGuess = isUnasked || isAnyThing || isSmall
  const others = AUDIENCES.filter((whom) => (audience ? whom !== audience : isGuess))
  return others.map((whom) => `!${has(mark.onlyFor(whom))}`)
}

/** Conditions for what somebody can't have, which is noted with each product. */
export const without = (avoids: string) =>
  needsOf(avoids)
    .flatMap(idsOfNeed)
    .map((need) => `!${has(mark.holds(need))}`)

/** What somebody may browse. */
export const suitedTo = (asked: Asked) => [
  ...(whomItSuits(asked).at(-1) ?? []),
  ...mayHave(asked),
  ...notRude(asked),
]

/**
 * The thing itself before others of its kind, then those with less of what else was named, then whatever has to do with it.
 */
function answersTo(main: Term, { others, audience, years, isEither }: Asked): Way[] {
  const [it, named, around] = [whatIs(main), titled(main), hasToDoWith(main)]
  const rest = others.map(hasToDoWith)
  const all = [main, ...others]
  // "Magnetic tiles" are building sets, but not just any, and what is for cooks is no barbecue.
  const alike = isNamedAlike(main) ? [main] : []
  // Who says only what somebody is into means an adult, and is glad of what is made for him or her.
  const madeForThem = [
    ...(audience ? [has(mark.audience(audience))] : []),
    ...(years || isForChildren(main) ? [] : [`!${has(mark.forChildren)}`]),
  ]
  const dropped = [...new Set([1, 2, 3, rest.length])].filter((some) => some > 0 && some <= rest.length)
  const way = (conditions: string[], answers: Term[], enough = MANY) => ({ conditions, answers, enough })
  const where = (isSo: boolean, ...ways: Way[]) => (isSo ? ways : [])
  return [
    // A teacher gets what says so first. Of what is new, too much says so.
    ...where(subjectsIn(main).some(isOccasion) && !main.words.includes('new'), way([named], [main])),
    ...where(alike.length === 0, way([it, named, ...rest], all)),
    ...where(
      isSubject(main) && madeForThem.length > 0,
      way([it, ...rest, ...madeForThem], [...alike, ...others]),
    ),
    way([it, ...rest], [...alike, ...others]),
    ...where(rest.length > 0, way([around, ...rest], all)),
    ...dropped.map((some) => way([it, ...rest.slice(some)], [...alike, ...others.slice(some)])),
    // After whisky, its glasses. After a board game, other games, which are none.
    ...where(
      !isSubject(main) && subjectsIn(main).length > 0,
      way([isFor(main)], isItsOwnName(main) ? [main] : []),
    ),
    // A toy shop may sell a metal detector too.
    ...where(main.words.length > 1, way([named], [main], SOME)),
    // Soft drinks are also drinks, though they stand among food.
    ...subjectsNamed(main).map((id) => way([has(mark.subject(id))], [main], SOME)),
    // What only speaks of books is none.
    way([around], alike, isDepartment(main) ? 1 : SOME),
    // Who likes "farm animals and drawing" likes either.
    ...where(
      isEither,
      ...others.filter((other) => !isQuality(other)).map((other) => way([hasToDoWith(other)], [other], SOME)),
    ),
  ]
}

/** For who asks for what nobody has, or what they may not have: other things for the same people. */
const insteadOf = (main: Term): Way[] =>
  kindsIn(main).flatMap(({ subjects, department }) =>
    (subjects.includes('drinks') ? ['drinks'] : subjects.slice(0, 1)).map((subject) => ({
      conditions: [has(mark.subject(subject))],
      answers: [],
      // Who looks for a craft kit or a party game is glad of others.
      enough: department.shelf === 'toys' ? SOME : 1,
    })),
  )

/** What people give who know nothing of what somebody likes. */
function usualPresents({ main, namesThing, isAnyThing, years, audience, isSmall, animal }: Asked): Way[] {
  // Of what is said about somebody, not all is known here. Who asks for something funny may like something else too.
  const isUnknown = main?.meanings.length === 0 && !namesThing
  if (main && !isAnyThing && !isUnknown && !animal) return []
  const oldest = years?.at(-1) ?? 18
  const toPlayOrRead = eitherOf(['toy', 'game-puzzle', 'book', 'baby'].map((id) => has(mark.department(id))))
  const usual =
    isSmall && oldest > 12 ? ['small' as const] : audience ? [audience] : ['him' as const, 'her' as const]
  const ways = animal
    ? []
    : oldest < 13
      ? [
          ...(isSmall ? [[has(mark.usual('small'))]] : []),
          [has(mark.forChildren), toPlayOrRead],
          [has(mark.forChildren)],
        ]
      : [(oldest < 18 && !isSmall ? ['teen' as const] : usual).map((receiver) => has(mark.usual(receiver)))]
  return [...ways, years || animal ? [] : [`!${has(mark.forChildren)}`]].map((conditions) => ({
    conditions,
    enough: animal ? SOME : main && !isAnyThing ? 1 : MANY,
    answers: [],
  }))
}

const kindsIn = (term: Term) => term.meanings.flatMap(({ kind }) => kind ?? [])
const subjectsIn = (term: Term) => term.meanings.flatMap(({ subjects = [] }) => subjects)
const isSubject = (term: Term) => subjectsIn(term).length > 0 && !term.meanings.some(({ kind }) => kind)
/** Its kinds, or else the department it names. "Gardening" means more than what the garden department sells. */
function thingsIn(term: Term) {
  const kinds = kindsIn(term)
  if (kinds.length > 0) return kinds.flatMap(({ id }) => [id, ...(FOR_ALL[id] ?? [])]).map(mark.thing)
  return isSubject(term)
    ? []
    : term.meanings.flatMap(({ department }) => (department ? mark.department(department.id) : []))
}

/** Card and party games may be for adults. Those for the whole family are kinds of their own. */
const FOR_ALL: Record<string, string[]> = { 'card-game': ['uno'], 'dice-game': ['uno', 'board-game'] }

/** Those of a department that go by its name. */
const subjectsNamed = ({ meanings, words }: Term) =>
  meanings
    .flatMap(({ department }) => department?.subjects ?? [])
    .filter((id) => wordsOf(id).join() === words.join())

/** One that is about something of its own. Tools are in many. */
const isDepartment = (term: Term) =>
  !isSubject(term) && term.meanings.some(({ department, kind }) => department?.subjects.length && !kind)

const isForChildren = (term: Term) => subjectsIn(term).some((subject) => CHILDRENS_SUBJECTS.has(subject))
const CHILDRENS_SUBJECTS = new Set(
  `toys building dolls roleplay dressup outdoorplay softtoys kidsbooks sensory baby dinosaurs unicorns mermaids princess
   superheroes pirates sharks vehicles educational science space`.split(/\s+/),
)

/** Whether all that is found by its meaning is what the word says. */
const isNamedAlike = (term: Term) =>
  isSubject(term)
    ? isItsOwnName(term)
    : !term.meanings.some(({ kind }) => kind && kind.id !== term.words.join('-'))

const isItsOwnName = (term: Term) => subjectsIn(term).some((id) => wordsOf(id).join() === term.words.join())

const titled = ({ words }: Term) => `(${words.map(hasTyped).join('&')})`

/** What is such a thing, or made for who is into that. */
function whatIs(term: Term) {
  if (isSubject(term)) return isFor(term)
  const things = thingsIn(term)
  return things.length > 0 ? eitherOf(things.map(has)) : hasToDoWith(term)
}

const isFor = (term: Term) => eitherOf(subjectsIn(term).map((id) => has(mark.subject(id))))

/** Who is into skateboarding wants a skateboard. */
const spellings = ({ meanings }: Term, word: string) =>
  meanings.length > 0 ? [word] : [word, ...formsOf(word).flatMap(wordsOf)]

const hasToDoWith = (term: Term) =>
  eitherOf([
    `(${term.words.map((word) => eitherOf(spellings(term, word).flatMap((said) => [hasTyped(said), has(mark.shelf(said))]))).join('&')})`,
    ...thingsIn(term).map(has),
    ...subjectsIn(term).flatMap((id) => [has(mark.subject(id)), has(mark.mention(id))]),
  ])
