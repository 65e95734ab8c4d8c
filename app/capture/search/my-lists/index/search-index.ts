import type { SearchEntry } from './search-entry'
import { plainSearchText, searchTextTokens } from './search-text'
import { type Steps, sortInSteps } from './steps'

/** All that can be found, in the order in which equally good matches are shown. */
export interface SearchIndex {
  entries: ReadEntry[]
  /** Every word there is, with the places of the entries that hold it. */
  words: { word: string; places: number[] }[]
  /** What was found for the words that were asked for last. */
  asked: Map<string, Uint8Array>
}

export interface ReadEntry {
  entry: SearchEntry
  title: string
  context: string
  /** Title, context and search text. */
  text: string
}

/** Reads everything once, so that each key press has little left to do. */
export function* indexSearchEntries(entries: Iterable<SearchEntry>): Steps<SearchIndex> {
  const read: ReadEntry[] = []
  for (const entry of entries) {
    read.push(readEntry(entry))
    yield
  }
  const sorted = yield* sortInSteps(read, (one, other) => compareEntries(one.entry, other.entry))
  const words = new Map<string, number[]>()
  for (const [place, { text }] of sorted.entries()) {
    for (const word of new Set(searchTextTokens(text))) {
      const places = words.get(word)
      if (places) places.push(place)
      else words.set(word, [place])
    }
    yield
  }
  return {
    entries: sorted,
    words: [...words].map(([word, places]) => ({ word, places })),
    asked: new Map(),
  }
}

function readEntry(entry: SearchEntry): ReadEntry {
  const title = plainSearchText(entry.title)
  const context = plainSearchText(entry.context)
  const text = [title, context, plainSearchText(entry.searchText)].filter(Boolean).join(' ')
  return { entry, title, context, text }
}

const titles = new Intl.Collator('en-GB', { sensitivity: 'base' })

const compareEntries = (one: SearchEntry, other: SearchEntry) =>
  Number(one.historical) - Number(other.historical) ||
  titles.compare(one.title, other.title) ||
  (one.id < other.id ? -1 : 1)
