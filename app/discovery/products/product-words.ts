import type { Audience } from '../gift-finder/age-groups'
import { singularise } from '../words/search-tokens'
import { synonymsOf } from './relevance'

/**
 * Products are found by the words of their titles, each in the singular, and by marks such as `c=toys`. No word holds
 * an equals sign, so a mark is never found as one.
 */
export const mark = {
  category: (id: string) => `c=${id}`,
  subcategory: (category: string, id: string) => `s=${category}/${id}`,
  platform: (id: string) => `p=${id}`,
  audience: (id: 'him' | 'her') => `for=${id}`,
  age: (age: Audience) => `age=${age}`,
  /** What people call such things where the title doesn't: a scent is a perfume. */
  kind: (word: string) => `k=${singularise(word)}`,
  festive: 'festive=',
  adventCalendar: 'advent=',
  bundle: 'bundle=',
  bestseller: 'best=',
}

/** The condition of a text search: what has the word, or the mark. */
export const has = (word: string) => `'${word.replaceAll("'", "''")}'`

/** The same for what somebody typed, however they write it. */
export const hasTyped = (word: string) =>
  eitherOf([...new Set([word, ...synonymsOf(word)].flatMap(spellings))].map(has))

/** "make-up" is also found as "makeup", and by its parts. */
export const spellings = (word: string) => [...new Set([word, word.replaceAll('-', '')].map(singularise))]

/** What people call by such a word, whatever its title says. */
export const hasKind = (word: string) =>
  eitherOf([word, ...synonymsOf(word)].map((name) => has(mark.kind(name))))

export const eitherOf = (conditions: string[]) => `(${conditions.join('|')})`
