import { singularise } from '../words/search-tokens'

/** Where a text names something, counted in words. */
export interface Named<Meaning> {
  start: number
  end: number
  meanings: Meaning[]
}

/** Finds names in words, at each place the longest: "hand cream" is no cream. One word may also be two, as in "back pack". */
export function nameFinder<Meaning>(names: [name: string, meaning: Meaning][]) {
  const known = new Map<string, Meaning[]>()
  let longest = 1
  for (const [name, meaning] of names) {
    const words = wordsOf(name)
    longest = Math.max(longest, words.length)
    for (const key of new Set([words.join(' '), words.length === 2 ? words.join('') : words.join(' ')])) {
      known.set(key, [...new Set([...(known.get(key) ?? []), meaning])])
    }
  }
  return (words: string[]) => {
    const found: Named<Meaning>[] = []
    for (let start = 0; start < words.length; start++) {
      for (let end = Math.min(words.length, start + longest); end > start; end--) {
        const some = words.slice(start, end)
        const meanings = known.get(some.join(' ')) ?? (some.length === 2 && known.get(some.join('')))
        if (!meanings) continue
        found.push({ start, end, meanings })
        start = end - 1
        break
      }
    }
    return found
  }
}

/** The words of a text as they are compared: "Kids’ Hoodies & Hats" is "kid hoody hat". */
export const wordsOf = (text: string) =>
  (
    text
      .normalize('NFD')
      .toLowerCase()
      .replace(/['’]|\p{Mark}/gu, '')
      .match(/[a-z0-9]+/g) ?? []
  )
    .filter((word) => word !== 'and')
    // "Horses" would be a "hors" to this rule, and "cookies" a "cooky".
    .map((word) =>
      singularise(word)
        .replace(/(?<=..)ie$/, 'y')
        .replace(/(?<=.(?:[sxz]|[cs]h))e$/, ''),
    )
