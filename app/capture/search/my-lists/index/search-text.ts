import { formatDay } from '~/app/core/calendar/format-date'

export const normaliseSearchText = (text: string) =>
  text.trim().toLocaleLowerCase('en-GB').replace(/\s+/g, ' ')

/** The same with plain letters, so that "zoe" finds Zoë, and a phone's curly apostrophe the straight one. */
export function plainSearchText(text: string) {
  const normal = normaliseSearchText(text)
  return isPlain(normal) ? normal : normal.normalize('NFD').replace(/\p{M}/gu, '').replaceAll('’', "'")
}

// biome-ignore lint/suspicious/noControlCharactersInRegex: these are the characters that need no work
const isPlain = (text: string) => /^[\x00-\x7f·£]*$/.test(text)

const betweenWords = /[\s·&/()—–,.'’:-]+/

export const searchTextTokens = (text: string) =>
  normaliseSearchText(text).split(betweenWords).filter(Boolean)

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
