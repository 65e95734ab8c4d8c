/*
 * Pins down how a person's profile, the choices for one search and typed text become search
 * queries, budgets and age limits. The early tests check the age words by themselves, the middle
 * ones the queries and requests built with them, and the last ones the context derived from a
 * person. Most cases start from an empty profile or request and set only what they are about.
 * Where an age depends on the day, the date is passed in, so that results don't shift with the
 * calendar.
 */
import { expect, test } from 'vitest'
import type { Room } from '~/app/planning/records'
import { ageBandFromAge, ageBandFromProfile, ageGroupLabel, withAudienceWord } from './audience'
import { noRefinements, type Refinements, searchContext } from './search-context'
import {
  buildProductSearchRequest,
  interpretationChips,
  profileConceptTerms,
  recommendationQueries,
} from './search-request'

// Saved groups come as keys, as labels and as bare ranges, and all must be understood. A mixed
// group gives no audience, just like none at all.
test.each([
  ['0_2', 'toddler'],
  ['Baby (under 1)', 'baby'],
  ['year_5_6', 'child'],
  ['13–17', 'teen'],
  ['18+', 'adult'],
  ['Mixed', null],
  [null, null],
])('the saved age group %s means %s', (saved, audience) => expect(ageBandFromProfile(saved)).toBe(audience))

test('an age tells whom shops mean', () => {
  // Picked around the borders: text that is no number, and ages below 0 or above 120, give null.
  // 1.9 is still a baby while 2 is a toddler, and numbers may arrive as text.
  const ages = ['', 'x', -1, 121, 0, 1.9, 2, 5, '12', 13, 18]
  expect(ages.map(ageBandFromAge)).toEqual([
    ...[null, null, null, null],
    ...['baby', 'baby', 'toddler', 'child', 'child', 'teen', 'adult'],
  ])
  // An older key is shown under the group that covers it now, and an unknown key is made readable
  // instead of being dropped.
  expect(['13_15', 'year_five', ''].map(ageGroupLabel)).toEqual(['14–18', 'Year Five', ''])
})

// The audience word is left out when the text already has one, an exact age outweighs the saved
// group, and empty text stays empty, since "children" alone would be a search for nothing in
// particular.
test('a search says for whom, once', () => {
  expect(withAudienceWord(' lego ', { age: 7 })).toBe('lego children')
  expect(withAudienceWord('kids lego Children', { age: 7 })).toBe('kids lego Children')
  expect(withAudienceWord('lego', { age: 14, savedAgeGroup: 'adult' })).toBe('lego teen')
  expect(withAudienceWord('', { age: 7 })).toBe('')
})

const nobody = {
  age_group: null,
  gift_hints: null,
  interests: null,
  likes: null,
  favourite_brands: null,
  dislikes: null,
}

test('what is known of a person says what to look for', () => {
  const terms = (person: Partial<typeof nobody> | object, age: string | null, broadOnly = false) =>
    profileConceptTerms({ ...nobody, ...person }, { age, temporaryTerms: [], broadOnly })
  expect(terms({ likes: 'Lego, Football' }, '7')).toEqual(['Lego children', 'Football children'])
  // The dislike counts although it is phrased as "no football", and it takes out only the matching
  // term.
  expect(terms({ likes: 'Lego, Football', dislikes: 'no football' }, '7')).toEqual(['Lego children'])
  // With `broadOnly` the known like isn't used at all: Lego is missing from the result.
  expect(terms({ likes: 'Lego' }, '14', true)).toEqual([
    'game teen',
    'headphones teen',
    'book teen',
    'creative kit teen',
  ])
  expect(terms({}, '7')).toEqual([])
})

test('however long the likes are, the dislikes are looked through once', () => {
  let looks = 0
  // 500 different likes, so none falls away as a duplicate and each one has to be checked. The
  // getter counts how often the dislikes are read: building the finder inside the loop would make
  // that 500 instead of 1.
  const person = {
    ...nobody,
    likes: Array.from({ length: 500 }, (_, number) => `spider ${number}`).join('\n'),
    get dislikes() {
      looks++
      return 'spiders'
    },
  }
  expect(profileConceptTerms(person, { age: null, temporaryTerms: [], broadOnly: false })).toEqual([])
  expect(looks).toBe(1)
})

test('each interest is looked for by itself, those chosen for this search first', () => {
  // Born on 20 May 2018: still 7 on 19 May 2026, 8 a day later, and 18 by 21 May 2036, when
  // "children" turns into "adult".
  const born = { birth_year: 2018, birthday_day: 20, birthday_month: 5 }
  const leo = { ...nobody, ...born, name: 'Leo', relationship: 'Nephew', likes: 'Lego, Drums' } as Room
  const chosen: Refinements = { ...noRefinements, interests: ['Books'], giftKinds: ['Something fun'] }
  const queries = (day: string, refinements = chosen) =>
    recommendationQueries(leo, searchContext(leo, refinements, [], new Date(day)), false)
  expect(queries('2026-05-19')).toEqual([
    'Books children fun gift',
    'Lego children fun gift',
    'Drums children fun gift',
  ])
  expect(queries('2036-05-21', noRefinements)).toEqual(['Lego adult', 'Drums adult'])
  expect(searchContext(leo, noRefinements, [], new Date('2026-05-19'))).toMatchObject({
    ages: [7],
    recipient: 'him',
  })
  expect(searchContext(leo, noRefinements, [], new Date('2026-05-20')).ages).toEqual([8])
})

/**
 * A request about which nothing is known, so each test names only what matters to it.
 */
const request = (query: string, changes: object = {}) =>
  buildProductSearchRequest({
    query,
    age: null,
    savedAgeGroup: null,
    chosenBudget: null,
    savedBudget: null,
    additionalTerms: [],
    ...changes,
  })

test('a chosen budget counts before a typed one, and that before the saved one', () => {
  // Age and price leave the query and come back as values. The age then returns as the word
  // "children", and the saved 40 gives way to the typed 30.
  const typed = request('Lego for a 7 year old under £30', { savedBudget: 40 })
  expect(typed).toMatchObject({
    query: 'Lego children',
    budget: { min: null, max: 30 },
    interpretation: ['age 7', 'up to £30'],
  })
  // Nothing is said back here: age and budget were both chosen, so none of it was read from the
  // text.
  const chosen = request('books under £20', { chosenBudget: { min: 10, max: 20 }, age: '14' })
  expect(chosen).toMatchObject({ query: 'books teen', budget: { min: 10, max: 20 }, interpretation: [] })
  expect(request('books', { savedBudget: '40' }).budget).toEqual({ min: null, max: 40 })
  // A chosen band without limits is still a choice. It lifts the saved 40, because only a null
  // band falls through to the next budget.
  expect(request('books', { savedBudget: 40, chosenBudget: { min: null, max: null } }).budget.max).toBeNull()
})

test('a budget that nothing fits is refused', () =>
  expect(request('books between £50 and £20')).toMatchObject({
    error: 'Minimum budget cannot be above maximum budget.',
    interpretation: [],
  }))

// "fun gift" is already part of the query and the empty term is nothing, so only the age words are
// added.
test('choices for this search are added to it', () =>
  expect(request('fun gift set', { additionalTerms: ['fun gift', 'age 6–8', ''] }).query).toBe(
    'fun gift set age 6–8',
  ))

test('what was read is said back in few words', () => {
  expect(interpretationChips(7, { min: 10, max: 25.5 })).toEqual(['age 7', '£10–£25.5'])
  expect(interpretationChips(null, { min: 12.05, max: null })).toEqual(['£12.05+'])
})

// In "Mum's partner" the word "mum" is about somebody else and must not make the person a "her".
test.each([
  [{ relationship: "Mum's partner", name: 'Steve' }, null],
  [{ relationship: "Sister's boyfriend", name: 'Alex' }, 'him'],
  [{ relationship: 'Mum', name: 'Jo' }, 'her'],
])('%o is for %s', (known, recipient) =>
  expect(searchContext(known as Room, noRefinements, []).recipient).toBe(recipient),
)

test('a pet has no age, and a nephew of whom nobody said one may be a child', () => {
  const about = (known: object) => searchContext({ name: 'Robin', ...known } as Room, noRefinements, [])
  // The birth year is known, yet it must not lead to an age, or a dog would be given things for
  // children.
  expect(about({ relationship: 'Dog', birth_year: 2019 })).toMatchObject({
    animal: 'dog',
    ages: null,
    childAge: null,
  })
  expect(about({ relationship: 'Nephew' }).mayBeChild).toBe(true)
  expect(about({ relationship: 'Nephew', age_group: 'adult' }).mayBeChild).toBe(false)
})

test('an age group is all its years, and never a grown-up', () => {
  const agesOf = (age_group: string) =>
    searchContext({ name: 'Jo', age_group } as Room, noRefinements, []).ages
  // The last year of 14_18 is left out, because 18 is grown-up already.
  expect(['7_10', '14_18', 'adult'].map(agesOf)).toEqual([[7, 8, 9, 10], [14, 15, 16, 17], null])
})

test.each([
  [{ birth_year: 2016 }, {}, 10],
  [{ birth_year: 1980 }, {}, null],
  [{ age_group: '14_18' }, {}, 14],
  [{ age_group: 'adult' }, {}, null],
  [{}, { ageBand: '16-18' }, 17],
  [{}, {}, null],
])('somebody with %o and %o is shown what suits a child of %s', (known, chosen, age) => {
  const person = { name: 'Robin', birthday_month: 1, birthday_day: 1, ...known } as Room
  // Month 11 is December, so a birthday on 1 January has passed: 2016 gives 10, and 1980 gives 46,
  // which is no child. A saved group counts with its youngest year, 14 for 14_18.
  expect(searchContext(person, { ...noRefinements, ...chosen }, [], new Date(2026, 11, 1)).childAge).toBe(age)
})
