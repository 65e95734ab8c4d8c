import { nameOf, type Word, wordOf } from './gift-words'

const part = /(?:mrs?|ms|dr|st)\.(?=\s)|(?:[^\s.,;:()!?…•=]|(?<=\d)[.,:](?=\d)|\.(?=\p{L}))+|\S/giu

/** The sentences of a text in words and marks, with an empty one for each empty line. Names that are known stay whole. */
export function sentencesOf(text: string, names: ReadonlySet<string>) {
  // "1) Lego 2) Kite"
  const isNumbered = /^\s?1[.)]\s/m.test(text)
  const lines = (isNumbered ? text.replace(/(?:^|\s)\d\d?[.)]\s/g, '\n- ') : text)
    .replaceAll('\t', ' - ')
    .split('\n')
  return lines.flatMap((line) => {
    const sentences: Word[][] = [[]]
    for (const typed of wholeNames(line, names)) {
      const word = wordOf(typed)
      // Other marks are left out, and what stands before each line of a list.
      const isRead = sentences.at(-1)?.length ? /[\p{L}\d£&+,:()?/-]/u : /[\p{L}\d£(]/u
      if (isRead.test(word.text)) sentences.at(-1)?.push(word)
      if (/^[.!?…;•|]+$/.test(typed)) sentences.push([])
    }
    return sentences.filter(({ length }) => length > 0 || sentences.length === 1)
  })
}

/** The words and marks of a line. However many names are known, only what is written is looked up among them. */
function wholeNames(line: string, names: ReadonlySet<string>) {
  const parts = [...line.matchAll(part)]
  const found: string[] = []
  for (let at = 0; at < parts.length; at++) {
    const texts = parts
      .slice(at, at + longestName)
      .map((last) => line.slice(parts[at]?.index, last.index + last[0].length))
    const name = Math.max(
      0,
      texts.findLastIndex((text) => names.has(nameOf(text))),
    )
    found.push(texts[name] ?? '')
    at += name
  }
  return found
}

/** In words and marks: "Dr. K. Fry" has four. */
const longestName = 6
