import { cutText } from '~/app/core/text/cut-text'
import { dislikeFinder } from '../people/dislikes'
import { splitPreferenceList } from '../words/preference-list'
import { cleanText } from '../words/search-tokens'
import { audienceOf, broadSearchTerms, parseAge, withAudienceWord } from './audience'
import { type Budget, positiveAmount } from './budget'
import { MAX_QUERY_LENGTH } from './choices'
import { parseGiftQuery } from './parse-gift-query'
import type { SearchContext } from './search-context'

interface Profile {
  age_group: string | null
  gift_hints: string | null
  interests: string | null
  likes: string | null
  favourite_brands: string | null
  dislikes: string | null
}

interface ConceptTermsWish {
  age: string | null
  /** What was added for this search only. It comes first. */
  temporaryTerms: string[]
  /** Looks for what people of this age like, whatever is known of this one. */
  broadOnly: boolean
}

/** Up to four things to look for unasked. */
export function profileConceptTerms(person: Profile, { age, temporaryTerms, broadOnly }: ConceptTermsWish) {
  const ages = { age, savedAgeGroup: person.age_group }
  const known = [person.gift_hints, person.interests, person.likes, person.favourite_brands]
  const candidates = broadOnly
    ? broadSearchTerms(audienceOf(ages))
    : [...temporaryTerms, ...known.flatMap(splitPreferenceList)]
  const isDisliked = dislikeFinder(person.dislikes, { isLike: true })
  const terms = new Map<string, string>()
  for (const candidate of candidates) {
    const term = withAudienceWord(candidate, ages)
    const name = term.toLowerCase()
    if (term && !terms.has(name) && !isDisliked(term)) terms.set(name, term)
  }
  return [...terms.values()].slice(0, 4)
}

type Choices = Pick<SearchContext, 'age' | 'ageGroup' | 'ageWords' | 'interests' | 'kindWords'>

/** What to look for unasked: each interest by itself, so that none rules out another. */
export function recommendationQueries(person: Profile, choices: Choices, broadOnly: boolean) {
  const { age, ageGroup, ageWords, interests, kindWords } = choices
  const termsWith = (temporaryTerms: string[]) =>
    profileConceptTerms({ ...person, age_group: ageGroup }, { age, temporaryTerms, broadOnly })
  const terms = termsWith(interests)
  const wanted = terms.length > 0 ? terms : termsWith(kindWords)
  return wanted.map((term) => appendSearchTerms(term, [...kindWords, ...ageWords]))
}

interface ProductSearchWish {
  query: string
  age: string | null
  savedAgeGroup: string | null
  /** The budget chosen for this search. It counts before one that is typed, and that before the saved one. */
  chosenBudget: Budget | null
  savedBudget: unknown
  additionalTerms: string[]
}

interface ProductSearchRequest {
  query: string
  /** Chosen or typed. */
  age: number | null
  budget: Budget
  error: string | null
  /** What was read out of the typed text. */
  interpretation: string[]
}

/** "Lego under £20", for somebody of whom some things are known already. */
export function buildProductSearchRequest(wish: ProductSearchWish): ProductSearchRequest {
  const parsed = parseGiftQuery(wish.query)
  const chosenAge = parseAge(wish.age)
  const typed = { min: parsed.budgetMin, max: parsed.budgetMax }
  const isTyped = !wish.chosenBudget && (typed.min !== null || typed.max !== null)
  const saved = { min: null, max: positiveAmount(wish.savedBudget) }
  const budget = wish.chosenBudget ?? (isTyped ? typed : saved)
  const error = budgetError(budget)
  const age = chosenAge ?? parsed.age
  return {
    query: withAudienceWord(appendSearchTerms(parsed.query, wish.additionalTerms), {
      age,
      savedAgeGroup: wish.savedAgeGroup,
    }),
    age,
    budget,
    error,
    interpretation: error
      ? []
      : interpretationChips(chosenAge === null ? parsed.age : null, isTyped ? budget : null),
  }
}

const budgetError = ({ min, max }: Budget) =>
  min !== null && max !== null && min > max ? 'Minimum budget cannot be above maximum budget.' : null

/** The text with those terms that it doesn't hold yet. */
function appendSearchTerms(query: string, terms: readonly string[]) {
  const text = cleanText(query, MAX_QUERY_LENGTH)
  const missing = terms
    .map((term) => cleanText(term, 100))
    .filter((term) => term && !text.toLowerCase().includes(term.toLowerCase()))
  return cutText([text, ...missing].join(' ').trim(), MAX_QUERY_LENGTH)
}

export function interpretationChips(age: number | null, budget: Budget | null) {
  const chips = age === null ? [] : [`age ${age}`]
  const min = budget?.min && formatPounds(budget.min)
  const max = budget?.max && formatPounds(budget.max)
  if (min && max) chips.push(`${min}–${max}`)
  else if (min) chips.push(`${min}+`)
  else if (max) chips.push(`up to ${max}`)
  return chips
}

/** As people say it: £10, £12.5. */
const formatPounds = (amount: number) => `£${Number(amount.toFixed(2))}`
