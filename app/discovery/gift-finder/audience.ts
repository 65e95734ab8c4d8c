/*
 * Works out from an age or a saved age group which audience a gift is for, and puts that into
 * search words and labels. A usable age decides first, and the saved group is asked only when
 * there is none. Saved text is normalised to a code before it is looked up, so different spellings
 * meet in the same table.
 */
import { cutText } from '~/app/core/text/cut-text'
import { cleanText } from '../words/search-tokens'
import { AGE_GROUP_AUDIENCE, AGE_GROUP_LABELS, type Audience } from './age-groups'
import { MAX_QUERY_LENGTH } from './choices'

/** Whom a gift is for, as far as shops tell people apart. */
interface Ages {
  /** Chosen or typed for this search; it counts before the saved one. */
  age?: unknown
  savedAgeGroup?: string | null
}

/**
 * Empty input has to leave early, since Number('') is 0 and would pass as a newborn. '7.9' becomes
 * 7, while words, negative numbers and anything from 121 up give null.
 */
export function parseAge(value: unknown) {
  if (value === '' || value == null) return null
  const age = Math.floor(Number(value))
  return age >= 0 && age <= 120 ? age : null
}

/**
 * Each limit belongs to the older band: 2 is a toddler, 5 a child, 13 a teen and 18 an adult.
 */
export function ageBandFromAge(value: unknown): Audience | null {
  const age = parseAge(value)
  if (age === null) return null
  if (age < 2) return 'baby'
  if (age < 5) return 'toddler'
  if (age < 13) return 'child'
  return age < 18 ? 'teen' : 'adult'
}

/** "13–17" is 13_17 and "18+" 18_plus, as newer age groups are saved. */
export const normaliseAgeGroupCode = (text: unknown) =>
  cleanText(text, 80)
    .toLowerCase()
    .replaceAll('+', '_plus')
    .replace(/[^a-z0-9]+/g, '_')
    .replace(/^_+|_+$/g, '')

/**
 * Tried from top to bottom, and the first match wins. The child pattern takes 5 to 12 only as a
 * whole part of the code, so 5_8 matches and 15_20 does not.
 */
const SPOKEN_AGE_GROUPS: [RegExp, Audience][] = [
  [/baby|infant|under_2/, 'baby'],
  [/toddler|2_4/, 'toddler'],
  [/teen/, 'teen'],
  [/adult|18_plus/, 'adult'],
  [/child|kid|(?:^|_)0*(?:[5-9]|1[0-2])(?:_|$)/, 'child'],
]

/**
 * An exact code from the table goes before the patterns. '2–4 years' becomes 2_4_years, which the
 * table lacks, so the toddler pattern answers.
 */
export function ageBandFromProfile(savedAgeGroup: unknown): Audience | null {
  const code = normaliseAgeGroupCode(savedAgeGroup)
  const spoken = SPOKEN_AGE_GROUPS.find(([words]) => words.test(code))
  return AGE_GROUP_AUDIENCE.get(code) ?? spoken?.[1] ?? null
}

export const audienceOf = ({ age, savedAgeGroup }: Ages) =>
  ageBandFromAge(age) ?? ageBandFromProfile(savedAgeGroup)

/**
 * Adds the audience only if it is not there yet as a separate word: 'lego' at age 7 becomes 'lego
 * children'. An empty query stays empty, and the result is cut again because the added word may
 * exceed the limit.
 */
export function withAudienceWord(query: string, ages: Ages) {
  const text = cleanText(query, MAX_QUERY_LENGTH)
  const audience = audienceOf(ages)
  const word = audience === 'child' ? 'children' : audience
  if (!text || !word || text.toLowerCase().split(' ').includes(word)) return text
  return cutText(`${text} ${word}`, MAX_QUERY_LENGTH)
}

/**
 * An unknown group is shown in its own words, so over_60 reads 'Over 60'.
 */
export function ageGroupLabel(savedAgeGroup: string | null) {
  const known = AGE_GROUP_LABELS.get(normaliseAgeGroupCode(savedAgeGroup))
  const text = cutText((savedAgeGroup ?? '').trim(), 80).replaceAll('_', ' ')
  return known ?? text.replace(/\b[a-z]/g, (letter) => letter.toUpperCase())
}

/**
 * The Record type demands terms for every audience as well as for 'anyone', which stands in when
 * the audience is null.
 */
const BROAD_SEARCH_TERMS: Record<Audience | 'anyone', string[]> = {
  baby: ['sensory toy', 'baby book', 'soft toy', 'nursery toy'],
  toddler: ['toddler toy', 'picture book', 'puzzle', 'creative toy'],
  child: ['toy', 'lego', 'board game', 'craft kit'],
  teen: ['game', 'headphones', 'book', 'creative kit'],
  adult: ['book', 'home gift', 'experience', 'accessory'],
  anyone: ['book', 'game', 'home gift', 'gift set'],
}

/** What many people of an age like, for somebody of whom nothing else is known. */
export const broadSearchTerms = (audience: Audience | null) => BROAD_SEARCH_TERMS[audience ?? 'anyone']
