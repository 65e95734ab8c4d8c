import type { SearchEntry } from './search-entry'
import type { SearchIndex } from './search-index'
import { isSeveralWords, plainSearchText } from './search-text'

/** The entries that hold every word of the query, give or take a typing error, the best first. */
export function rankSearchEntries(index: SearchIndex, query: string, limit = 60): SearchEntry[] {
  const whole = plainSearchText(query)
  if (!whole) return []
  const most = Math.max(1, limit)
  const words = whole.split(' ').map((word) => matchWord(index, word))
  // The index is in the order of equal matches, so each class of matches fills up in its order.
  const classes = Array.from(
    { length: worstRank * (words.length + 1) + words.length + 1 },
    (): SearchEntry[] => [],
  )
  for (const [place, read] of index.entries.entries()) {
    const misspelt = countMisspelt(words, place)
    if (misspelt === null) continue
    const rank = searchMatchRank(read, whole) * (words.length + 1) + misspelt
    const equals = classes[rank]
    if (equals && equals.length < most) equals.push(read.entry)
  }
  return classes.flat().slice(0, most)
}

const [unmatched, misspelled, matched] = [0, 1, 2]

/** For each entry, whether it holds the word: as typed, within one edit, or not at all. */
function matchWord({ entries, words }: SearchIndex, word: string) {
  const matches = new Uint8Array(entries.length)
  const mark = (places: readonly number[], match: number) => {
    for (const place of places) if ((matches[place] ?? 0) < match) matches[place] = match
  }
  for (const [known, places] of words) {
    if (known.includes(word)) mark(places, matched)
    else if (word.length >= 4 && isWithinOneEdit(known, word)) mark(places, misspelled)
  }
  // "o'neil" is two words of the index, and one of the query.
  if (isSeveralWords(word)) {
    for (const [place, { text }] of entries.entries()) if (text.includes(word)) matches[place] = matched
  }
  return matches
}

/** How many words were matched only by allowing for an error; null where one wasn't matched at all. */
function countMisspelt(words: readonly Uint8Array[], place: number) {
  let misspelt = 0
  for (const matches of words) {
    if (matches[place] === unmatched) return null
    if (matches[place] === misspelled) misspelt++
  }
  return misspelt
}

const worstRank = 5

/** Where the whole query stands: the lower, the better. */
function searchMatchRank({ title, context, text }: SearchIndex['entries'][number], query: string) {
  if (title === query) return 0
  if (title.startsWith(query)) return 1
  if (title.includes(query)) return 2
  if (context.includes(query)) return 3
  return text.includes(query) ? 4 : worstRank
}

/** Whether one letter more, less or other, or two neighbours swapped, make one word the other. */
export function isWithinOneEdit(one: string, other: string) {
  if (Math.abs(one.length - other.length) > 1) return false
  let start = 0
  while (start < one.length && one[start] === other[start]) start++
  const rest = (word: string, from: number) => word.slice(start + from)
  if (one.length !== other.length) {
    return one.length > other.length ? rest(one, 1) === rest(other, 0) : rest(one, 0) === rest(other, 1)
  }
  const isSwapped = one[start] === other[start + 1] && one[start + 1] === other[start]
  return rest(one, 1) === rest(other, 1) || (isSwapped && rest(one, 2) === rest(other, 2))
}
