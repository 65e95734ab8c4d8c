import { formatDay } from '~/app/core/calendar/format-date'

/** In small, plain letters, so that "zoe" finds Zoë, and a phone's curly apostrophe the straight one. */
export function plainSearchText(text: string) {
  const small = text.trim().toLowerCase()
  const normal = hasWideGaps(small) ? small.replace(/\s+/g, ' ') : small
  return isPlain(normal) ? normal : normal.normalize('NFD').replace(/\p{M}/gu, '').replaceAll('’', "'")
}

const hasWideGaps = (text: string) => /\s\s|[^\S ]/.test(text)

// biome-ignore lint/suspicious/noControlCharactersInRegex: these are the characters that need no work
const isPlain = (text: string) => /^[\x00-\x7f·£]*$/.test(text)

const betweenWords = /[\s·&/()—–,.'’:-]+/

/** The words of a text that is plain already. */
export const searchTextTokens = (plain: string) => plain.split(betweenWords).filter(Boolean)

/** Whether the text holds what ends a word elsewhere. */
export const isSeveralWords = (word: string) => betweenWords.test(word)

export const joinContextParts = (parts: readonly (string | null | undefined)[]) =>
  parts
    .map((part) => part?.trim())
    .filter(Boolean)
    .join(' · ')

/** One text of all that is known: of a list its entries, of a record its values. */
export const flattenSearchText = (values: readonly unknown[]) =>
  values
    .flatMap((value) => (typeof value === 'object' && value ? Object.values(value) : value))
    .filter((value) => value != null)
    .join(' ')

export const formatSearchDate = (date: string | null | undefined) =>
  date ? (formatDay(date) ?? date) : 'No date yet'
