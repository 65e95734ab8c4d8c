/*
 * Merges a person's saved profile with what was added for one search into a single object of ages,
 * budget, terms, evidence and concepts. Where only one value can hold, such as the budget, the
 * refinement wins; where both count, such as interests, the added ones go first. With no person
 * the saved side is empty and there are no concepts. The smaller functions work out ages and saved
 * terms for searchContext, and searchSignature turns person, occasion and refinements into text
 * that can be compared.
 */
import { nextBirthday } from '~/app/planning/people/birthday'
import type { Item, Room } from '~/app/planning/records'
import { animalIn } from '../people/animals'
import { mustNotHave } from '../people/dislikes'
import { himOrHer, mayBeChild, withoutOwners } from '../people/him-or-her'
import { profileSearchConcepts } from '../people/profile-search-concepts'
import { splitPreferenceList, uniqueIgnoringCase } from '../words/preference-list'
import { plainWords } from '../words/search-tokens'
import type { Audience } from './age-groups'
import { ageBandFromAge, ageBandFromProfile, ageGroupLabel, parseAge } from './audience'
import { type Budget, positiveAmount } from './budget'
import { AGE_BANDS, BUDGET_BANDS, GIFT_KIND_QUERY_WORDS, type GiftKind } from './choices'
import type { GiftEvidence } from './why'

/** What somebody adds for one search. The person's profile stays as it is. */
export interface Refinements {
  /**
   * Must equal a value in AGE_BANDS; anything else counts as no choice. The budget band works the
   * same way with its own list.
   */
  ageBand: string | null
  budgetBand: string | null
  interests: string[]
  giftKinds: GiftKind[]
}

/**
 * One shared object, so replace it with a new one to add something. Pushing into its arrays would
 * change the empty state for everybody who uses it.
 */
export const noRefinements: Refinements = { ageBand: null, budgetBand: null, interests: [], giftKinds: [] }

export type SearchContext = ReturnType<typeof searchContext>

/** All that a search can go by: what is saved about a person, and what was added to it. */
export function searchContext(
  person: Room | null,
  refinements: Refinements,
  gifts: readonly Item[],
  now = new Date(),
) {
  const { interests, giftKinds } = refinements
  const ageBand = AGE_BANDS.find(({ value }) => value === refinements.ageBand)
  const budgetBand = BUDGET_BANDS.find(({ value }) => value === refinements.budgetBand)
  // Set only by a chosen band. The person's own age is kept apart, in ageNow.
  const age = ageBand?.representativeAge ?? null
  // Few people have an age group today, but most a birthday.
  const animal = animalIn(person?.relationship)
  // A saved age group wins over the birth year, so an exact age is worked out only where there is
  // no group. For an animal neither is used, as the bands are meant for people.
  const ageNow = animal || person?.age_group ? null : person && ageOf(person, now)
  const ageGroup = animal ? null : person?.age_group || ageBandFromAge(ageNow)
  const chosenBudget: Budget | null = budgetBand
    ? { min: positiveAmount(budgetBand.min), max: positiveAmount(budgetBand.max) }
    : null
  // A chosen band replaces the saved budget as a whole. The saved one is only an upper limit, so
  // its min is null.
  const budget = chosenBudget ?? { min: null, max: positiveAmount(person?.budget) }
  const kinds = giftKinds.map((kind) => ({ label: kind, query: GIFT_KIND_QUERY_WORDS[kind] }))
  const savedTerms = savedPreferences(person)
  // Joins added and saved terms into one list, the added first: "Baking" and "Tea, Jazz" give
  // "Baking, Tea, Jazz". An empty side is dropped, so no stray comma is left.
  const added = (terms: string[], saved: string | null | undefined) =>
    [terms.join(', '), saved].filter(Boolean).join(', ')

  const avoids = person ? mustNotHave(person) : ''
  const spokenOf = plainWords(
    withoutOwners(`${person?.relationship ?? ''} ${person?.pronouns ?? ''} ${person?.name ?? ''}`),
  )

  // The ageLabel takes the chosen band first, then the exact age, then the label of the age group.
  // The concepts are also told of up to 18 gifts that already name this person.
  return {
    age,
    animal,
    avoids,
    mayBeChild: !age && !ageGroup && mayBeChild(spokenOf),
    ages: ageNow === null ? yearsOf(ageGroup) : [ageNow],
    ageGroup,
    childAge: childAge(age ?? ageNow, ageGroup),
    chosenBudget,
    budget,
    ageLabel: ageBand?.label ?? (ageNow === null ? ageGroupLabel(ageGroup) || null : String(ageNow)),
    savedTerms,
    recipient: himOrHer(spokenOf),
    interests,
    kindWords: kinds.map(({ query }) => query),
    temporaryTerms: uniqueIgnoringCase([...interests, ...kinds.map(({ query }) => query)]),
    ageWords: ageBand ? [`age ${ageBand.label}`] : [],
    allowExperiences: giftKinds.includes('An experience'),
    evidence: [
      ...interests.map((label): GiftEvidence => ({ source: 'temporary', label })),
      ...kinds.map((kind): GiftEvidence => ({ source: 'temporary', ...kind })),
      ...savedTerms.map((label): GiftEvidence => ({ source: 'saved', label })),
    ],
    concepts: person
      ? profileSearchConcepts({
          ageGroup: ageBandFromAge(age) ?? ageGroup,
          likes: person.likes,
          dislikes: avoids,
          favouriteBrands: person.favourite_brands,
          interests: added(interests, person.interests),
          giftHints: added(
            kinds.map(({ query }) => query),
            person.gift_hints,
          ),
          budget: budget.max,
          previousGifts: gifts
            .filter(({ name, room_ids }) => name && room_ids.includes(person.id))
            .map(({ name }) => name)
            .slice(0, 18),
        })
      : [],
  }
}

/** "7–10" are four years. Nothing for adults is for "14–18". */
function yearsOf(ageGroup: string | null) {
  // Only labels of two numbers joined by an en dash match, so any other label ends in null.
  const [, first, last] = /^(\d+)–(\d+)$/.exec(ageGroupLabel(ageGroup)) ?? []
  const years = Array.from({ length: 18 }, (_, year) => year)
  // The years run from 0 to 17, so "7–10" gives slice(7, 11), which is 7, 8, 9 and 10, while
  // "14–18" stops at 17. The first number is still text here, so "0" counts as found.
  return first ? years.slice(Number(first), Number(last) + 1) : null
}

/** How old a child or teenager is, about; null for adults, and where nobody said. */
function childAge(age: unknown, ageGroup: string | null) {
  const known = parseAge(age)
  // A known age goes first, and otherwise the group stands for one age, such as 8 for a child.
  // With neither, the person counts as an adult, whose 18 becomes null in the next line.
  const years = known ?? YEARS_OF[ageBandFromProfile(ageGroup) ?? 'adult']
  return years < 18 ? years : null
}
/**
 * The adult value must not fall below 18, or childAge would treat adults as children.
 */
const YEARS_OF: Record<Audience, number> = { baby: 1, toddler: 3, child: 8, teen: 14, adult: 18 }

/** How old somebody is, or may still be where only the year is known. */
function ageOf(person: Room, now: Date) {
  if (!person.birth_year) return null
  const { year, days } = nextBirthday(person, now) ?? { year: now.getFullYear(), days: null }
  // The year of the next birthday less the birth year is the age reached then, so one is taken off
  // unless it is today. Born in 2015 with the next birthday in 2026, somebody is 10 until the day
  // and 11 on it. With only the year known, days is null and the lower age is taken; max keeps a
  // baby born this year at 0 instead of -1.
  return Math.max(0, year - person.birth_year - (days === 0 ? 0 : 1))
}

/**
 * The order decides what survives the limit of twelve: many interests can crowd out the favourite
 * brands. Repeated terms are dropped after the cut, so fewer than twelve may remain.
 */
const savedPreferences = (person: Room | null) =>
  uniqueIgnoringCase(
    [person?.interests, person?.likes, person?.gift_hints, person?.favourite_brands]
      .flatMap(splitPreferenceList)
      .slice(0, 12),
  )

/** Changes whenever other gifts would be recommended. */
export const searchSignature = (person: Room | null, occasion: string, refinements: Refinements) =>
  JSON.stringify([
    occasion,
    refinements,
    person && [
      person.id,
      person.relationship,
      person.age_group,
      person.birth_year,
      person.gift_hints,
      person.interests,
      person.likes,
      mustNotHave(person),
      person.favourite_brands,
      person.budget,
    ],
  ])
