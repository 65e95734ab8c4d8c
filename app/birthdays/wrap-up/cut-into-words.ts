import { type Word, wordOf } from './gift-words'

/** The sentences of a text in words and marks, with an empty one for each empty line. Names that are known stay whole. */
export function sentencesOf(text: string, names: readonly string[]) {
  const known = names
    .filter((name) => name.includes(' '))
    .sort((a, b) => b.length - a.length)
    .map((name) => `${name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}(?![\\p{L}\\d])`)
  const word = String.raw`(?:mrs?|ms|dr|st)\.(?=\s)|(?:[^\s.,;:()!?…•]|(?<=\d)[.,:](?=\d)|\.(?=\p{L}))+|\S`
  const part = new RegExp([...known, word].join('|'), 'giu')
  // "1) Lego 2) Kite"
  const isNumbered = /^\s?1[.)]\s/m.test(text)
  const lines = (isNumbered ? text.replace(/(?:^|\s)\d\d?[.)]\s/g, '\n- ') : text).split('\n')
  return lines.flatMap((line) => {
    const sentences: Word[][] = [[]]
    for (const typed of line.match(part) ?? []) {
      const word = wordOf(typed)
      // Smileys are left out, and what stands before each line of a list.
      const isRead = sentences.at(-1)?.length ? /[\p{L}\d£&+,:()?-]/u : /[\p{L}\d£(]/u
      if (isRead.test(word.text)) sentences.at(-1)?.push(word)
      if (/^[.!?…;•/|]+$/.test(typed)) sentences.push([])
    }
    return sentences.filter(({ length }) => length > 0 || sentences.length === 1)
  })
}
