import { singularise } from '../words/search-tokens'

/** Where a text names something, counted in words. */
interface Named<Meaning> {
  start: number
  end: number
  meanings: Meaning[]
}

/** Finds names in words, at each place the longest: "hand cream" is no cream. One word may also be two, as in "back pack". */
export function nameFinder<Meaning>(names: [name: string, meaning: Meaning][]) {
  const known = new Map<string, Meaning[]>()
  /** How long the longest name is that begins with a word. */
  const longest = new Map<string, number>()
  for (const [name, meaning] of names) {
    const words = wordsOf(name)
    const [first = ''] = words
    longest.set(first, Math.max(words.length, longest.get(first) ?? 0))
    for (const key of words.length === 2 ? [words.join(' '), words.join('')] : [words.join(' ')]) {
      const meanings = known.get(key) ?? []
      if (!meanings.includes(meaning)) known.set(key, [...meanings, meaning])
    }
  }

  function nameAt(words: string[], start: number): Named<Meaning> | undefined {
    const word = words[start] ?? ''
    for (let length = Math.min(longest.get(word) ?? 1, words.length - start); length > 0; length--) {
      const meanings = known.get(words.slice(start, start + length).join(' '))
      if (meanings) return { start, end: start + length, meanings }
    }
    const joined = known.get(word + words[start + 1])
    return joined && { start, end: start + 2, meanings: joined }
  }

  return (words: string[]) => {
    const found: Named<Meaning>[] = []
    for (let start = 0; start < words.length; ) {
      const named = nameAt(words, start)
      if (named) found.push(named)
      start = named?.end ?? start + 1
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
    .map(stemOf)

/** "Horses" would be a "hors" to the common rule, and "cookies" a "cooky": so are "horse" and "cookie" here. */
const stemOf = (word: string) =>
  singularise(word)
    .replace(/(?<=..)ie$/, 'y')
    .replace(/(?<=.(?:[sxz]|[cs]h))e$/, '')
