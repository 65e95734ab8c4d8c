import type { SearchEntry } from './search-entry'
import type { ReadEntry, SearchIndex } from './search-index'
import { isSeveralWords, plainSearchText } from './search-text'

/** The entries that hold every word of the query, give or take a typing error, the best first. */
export function rankSearchEntries(index: SearchIndex, query: string, limit = 60): SearchEntry[] {
  const whole = plainSearchText(query)
  if (!whole) return []
  const most = Math.max(1, limit)
  const words = whole.split(' ').map((word) => matchWord(index, word))
  // The index is in the order of equal matches, so each class of matches fills up in its order. Once one is full,
  // worse matches aren't even looked for.
  const classes = Array.from({ length: ranks.length * (words.length + 1) }, (): SearchEntry[] => [])
  let wanted = classes.length
  for (let place = 0; place < index.entries.length; place++) {
    const misspelt = countMisspelt(words, place)
    const read = index.entries[place]
    if (misspelt === null || !read) continue
    let at = misspelt
    for (const isMatch of ranks) {
      if (at >= wanted || isMatch(read, whole)) break
      at += words.length + 1
    }
    if (at >= wanted) continue
    if (classes[at]?.push(read.entry) === most) wanted = at
  }
  return classes.flat().slice(0, most)
}

/** Where the whole query may stand, the best place first. */
const ranks: ((read: ReadEntry, query: string) => boolean)[] = [
  ({ title }, query) => title === query,
  ({ title }, query) => title.startsWith(query),
  ({ title }, query) => title.includes(query),
  ({ context }, query) => context.includes(query),
  ({ text }, query) => text.includes(query),
  () => true,
]

const [unmatched, misspelled, matched] = [0, 1, 2]

/** For each entry, whether it holds the word: as typed, within one edit, or not at all. */
function matchWord(index: SearchIndex, word: string) {
  // The words before the one that is being typed stay the same.
  const known = index.asked.get(word)
  if (known) return known
  const matches = new Uint8Array(index.entries.length)
  for (const { word: other, places } of index.words) {
    const match = matchOf(other, word)
    if (match) for (const place of places) if ((matches[place] ?? 0) < match) matches[place] = match
  }
  // "o'neil" is two words of the index, and one of the query.
  if (isSeveralWords(word)) {
    for (const [place, { text }] of index.entries.entries()) if (text.includes(word)) matches[place] = matched
  }
  if (index.asked.size > 20) index.asked.clear()
  index.asked.set(word, matches)
  return matches
}

function matchOf(known: string, word: string) {
  if (known.includes(word)) return matched
  return word.length >= 4 && isWithinOneEdit(known, word) ? misspelled : unmatched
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
