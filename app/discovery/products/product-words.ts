import { wordsOf } from '../kinds-of-gift/names'
import type { Trade } from '../kinds-of-gift/thing-of'
import type { Receiver } from '../kinds-of-gift/usual-presents'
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
  /** It says so itself. */
  onlyFor: (id: 'him' | 'her') => `only=${id}`,
  /** Whom it mostly suits: each year of childhood, and 18 for all adults. */
  age: (years: number) => `age=${years}`,
  /** Who may not have it. */
  never: (years: number) => `never=${years}`,
  forChildren: 'kids=',
  /** What it is, and in which department. */
  thing: (id: string) => `is=${id}`,
  department: (id: string) => `in=${id}`,
  /** What those are into who like such things, and what else its title speaks of. */
  subject: (id: string) => (id === 'christmas' ? 'festive=' : `on=${id}`),
  mention: (id: string) => `about=${id}`,
  /** What the shop's own shelf is called. */
  shelf: (word: string) => `k=${word}`,
  usual: (receiver: Receiver) => `usual=${receiver}`,
  /** Bought when it is needed. */
  everyday: 'everyday=',
  /** Only for who asks for it. */
  rude: 'rude=',
  /** What it may hold that some can't have. */
  holds: (need: string) => `holds=${need}`,
  /** What it says of its shop. */
  trade: (id: Trade) => `trade=${id}`,
  festive: 'festive=',
  adventCalendar: 'advent=',
  bundle: 'bundle=',
  bestseller: 'best=',
}

export const AUDIENCES = ['him', 'her'] as const

/** The condition of a text search: what has the word, or the mark. */
export const has = (word: string) => `'${word.replace(/['\\]/g, '$&$&')}'`

/** The same for a word that somebody typed, however others write it. */
export const hasTyped = (word: string) =>
  eitherOf([...new Set([word, ...wordsOf(synonymsOf(word).join(' '))])].map(has))

/** What such marks say in words: "is=hand-cream" and "on=skincare". */
export const spokenMarks = (marks: string[]) =>
  marks.flatMap((mark) => /^(?:is|on|about)=(.+)/.exec(mark)?.[1]?.split('-') ?? [])

export const eitherOf = (conditions: string[]) => `(${conditions.join('|')})`
