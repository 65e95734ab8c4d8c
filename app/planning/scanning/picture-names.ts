import { cutText } from '~/app/core/text/cut-text'
import type { PriceTag } from './picture-prices'
import { isLevel, type Piece } from './picture-text'

/** Which words name the product of which price. Those without a name are left out. */
export function namedPrices(tags: readonly PriceTag[], pieces: readonly Piece[]) {
  const names = pieces.filter(isName)
  const pairs = tags
    .flatMap((tag) =>
      [...(tag.before && isName(tag.before) ? [tag.before] : []), ...names].map((name) => ({ tag, name })),
    )
    .map((pair) => ({ ...pair, distance: distanceOf(pair.name, pair.tag, tags) }))
    .filter(({ distance }) => distance < 30)
    .sort((one, other) => one.distance - other.distance)

  const nameOf = new Map<PriceTag, Piece>()
  const taken = new Set<Piece>()
  for (const { tag, name } of pairs) {
    if (nameOf.has(tag) || taken.has(name)) continue
    nameOf.set(tag, name)
    taken.add(name)
  }
  return tags.flatMap((tag) => {
    const name = nameOf.get(tag)
    return name ? [{ tag, name: tidyName(wholeName(name, tag, pieces, taken)) }] : []
  })
}

/** In letter heights, and more where the eye wouldn't look first. */
function distanceOf(name: Piece, tag: PriceTag, tags: readonly PriceTag[]) {
  if (name === tag.before) return 0
  const isBetween = (place: (other: PriceTag) => boolean) =>
    tags.some((other) => other !== tag && place(other))
  if (isLevel(name, tag)) {
    if (
      name.right > tag.left ||
      isBetween((other) => isLevel(other, tag) && other.left > name.left && other.right < tag.left)
    )
      return Number.POSITIVE_INFINITY
    return 3 + (tag.left - name.right) / (40 * tag.size)
  }
  const isAbove = name.bottom <= tag.top + tag.size / 2
  const isAligned =
    Math.abs(name.left - tag.left) < 1.5 * tag.size || (name.left < tag.right && name.right > tag.left)
  const hasOther = isBetween(
    (other) =>
      other.top > name.top && other.bottom < tag.top && other.left < name.right && other.right > name.left,
  )
  if (!isAbove || !isAligned || hasOther) return Number.POSITIVE_INFINITY
  // The name of a product is larger than what is said about it.
  return (tag.top - name.bottom) / tag.size - 2 * Math.min(1, name.size / tag.size - 1)
}

/** A long name goes on in the next line. */
function wholeName(name: Piece, tag: PriceTag, pieces: readonly Piece[], taken: Set<Piece>) {
  const isInColumn = ({ left }: Piece) => Math.abs(left - name.left) < name.size / 2
  const column = pieces.filter((piece) => isInColumn(piece) && isName(piece))
  const edge = Math.max(name.right, ...column.map(({ right }) => right))
  const lines = [name]
  for (const line of column.toSorted((one, other) => other.top - one.top)) {
    const first = lines[0] ?? name
    if (!taken.has(line) && goesOnIn(line, first, edge)) lines.unshift(line)
  }
  for (const line of isLevel(name, tag) ? column : []) {
    const last = lines.at(-1) ?? name
    if (!taken.has(line) && goesOnIn(last, line, edge)) lines.push(line)
  }
  for (const line of lines) taken.add(line)
  return lines.map(({ text }) => text).join(' ')
}

/** Only where the next word had no room: else the line below is about something else. */
function goesOnIn(line: Piece, next: Piece, edge: number) {
  const gap = next.top - line.bottom
  const isAlike = Math.abs(next.size - line.size) < 0.3 * line.size
  const word = next.words[0]
  const isFull = !!word && line.right + line.size / 3 + word.right - word.left > edge
  return gap > -line.size / 4 && gap < 1.1 * line.size && isAlike && isFull
}

export const isName = ({ text, confidence }: Piece) =>
  confidence >= 50 &&
  /\p{L}{3}/u.test(text) &&
  !text.includes('£') &&
  !wordsOfPages.test(text) &&
  !aboutProducts.test(text) &&
  !/\d (reviews?|ratings?|stars?)\b/i.test(text)

/** What stands alone on buttons and above columns. */
const wordsOfPages =
  /^(search|account|my account|basket|bag|cart|checkout|menu|filters?|sort|home|back|share|wish ?list|price|items?|products?|description|quantity|qty|total|remove|edit|delete|save|details|inbox|sign (in|out)|log (in|out)|help|stores?|sale|new|close|continue|unit price|amount|each)[\s(\d)]*$/i

const aboutProducts =
  /^(qt?y\b|quantity\b|colou?r:|size:|style:|sold (and|by)\b|(dis|des)patch|deliver(y|ed|s)\b|free (uk )?(delivery|returns|shipping|postage)|in stock|out of stock|only \d+ left|add(ed)? to\b|save for later|buy (now|it)|ordered\b|order (number|no|date|placed|summary|total|confirm|details|#)|your\b|thank(s| you)\b|(sub)? ?total\b|vat\b|rated\b|reviews?\b|sponsored|arriv(es|ing)|estimated|track\b|view\b|returns?\b|gift (wrap|receipt|options|message)|was\b|rrp\b|now\b|\d([.,]\d)? ?(out of|stars?|\/)|\d+%|visa\b|mastercard\b|debit\b|product code|item (no|number|code)|sku\b|ref\b|shop(ping)? (with|at)\b|you (save|may|might)\b|customers\b|why not\b|recommended|from £)/i

/** Tills write in capitals only. */
export function tidyName(text: string) {
  const name = text.replace(/^[^\p{L}\d('"‘“]+|[\s,;:|–—-]+$/gu, '')
  return cutText(/\p{Ll}/u.test(name) ? name : inLowerCase(name), 240)
}

const inLowerCase = (name: string) =>
  name
    .toLowerCase()
    .replace(/(?<![\p{L}\d'’])\p{L}/gu, (letter) => letter.toUpperCase())
    .replace(/(?<= )(And|Of|In|For|With|The|To|A)(?= )/g, (word) => word.toLowerCase())
