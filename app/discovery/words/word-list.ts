/**
 * Word lists read as one would write them down. Terms stand apart by commas or new lines and count as whole
 * words, in capitals or not:
 *
 *     gift(s)              a part that may be missing; (red |blue ) offers several
 *     [toy|play] kitchen   one of these
 *     video·game           with or without space between
 *     joy-con              with a hyphen, a space or neither; t(-)shirt with a hyphen or none
 *     wi~fi                any run of spaces and hyphens
 *     #                    a number
 *     laptop {45} rtx      the second within 45 characters of the first
 */
export const wordList = (list: string) => new RegExp(`\\b(?:${eitherOf(list)})(?!\\w)`, 'i')

/** The same, only where the text begins with one of the terms. */
export const openingWords = (list: string) => new RegExp(`^(?:${eitherOf(list)})(?!\\w)`, 'i')

/** Where the last match begins, or -1. */
export function lastMatchIndex(text: string, words: RegExp) {
  let last = -1
  for (const match of text.matchAll(new RegExp(words, 'gi'))) last = match.index
  return last
}

/** The terms as the source of a regular expression, for rules that need more than whole words. */
export const eitherOf = (list: string) =>
  list
    .split(/[,\n]/)
    .map((term) => term.trim())
    .filter(Boolean)
    .map((term) => term.replace(/\(-\)| ?\{(\d+)\} ?|\W/g, sourceOf))
    .join('|')

const signs: Record<string, string> = {
  '(-)': '-?',
  '(': '(?:',
  ')': ')?',
  '[': '(?:',
  ']': ')',
  '|': '|',
  ' ': '\\s+',
  '·': '\\s*',
  '-': '[\\s-]?',
  '~': '[\\s-]*',
  '#': '\\d+',
}

const sourceOf = (sign: string, distance?: string) =>
  distance ? `(?!\\w)[^]{0,${distance}}\\b` : (signs[sign] ?? `\\${sign}`)
