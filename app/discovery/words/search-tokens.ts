import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'

const SEARCH_STOP_WORDS = new Set(
  'and the for with from that this gift gifts present presents christmas birthday'.split(' '),
)

/** What somebody typed, in one line and no longer than asked. */
export const cleanText = (value: unknown, maxLength = 240) => collapseWhitespace(value, maxLength)

/** The words that count in a search, each once; "t-shirt", "£20" and "m&s" stay whole. */
export const searchTokens = (text: unknown) =>
  firstThirty(
    cleanText(text, 1000)
      .toLowerCase()
      .replace(/[^a-z0-9£&+\s-]+/g, ' ')
      .split(/\s+/)
      .filter((token) => token.length > 1 && !SEARCH_STOP_WORDS.has(token)),
  )

export const firstThirty = (tokens: string[]) => [...new Set(tokens)].slice(0, 30)

export const plainWords = (text: string) => text.toLowerCase().match(/[a-z0-9]+/g) ?? []

export function singularise(token: string) {
  if (token.length > 4 && token.endsWith('ies')) return `${token.slice(0, -3)}y`
  if (token.length > 4 && /(?:ch|sh|x|z|s)es$/.test(token)) return token.slice(0, -2)
  if (token.length > 3 && /[^sui]s$/.test(token)) return token.slice(0, -1)
  return token
}
