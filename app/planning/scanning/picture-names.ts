import { cutText } from '~/app/core/text/cut-text'
import { sentencePattern } from '~/app/core/text/sentence'
import { isAboutSending, type PriceTag } from './picture-prices'
import { isLevel, type Piece, type Place, pieceOf } from './picture-text'

export interface NamedPrice {
  tag: PriceTag
  name: string
  /** Where the name stands. */
  place: Place
  /** How large it is. */
  print: number
}

interface Page {
  tags: readonly PriceTag[]
  pieces: readonly Piece[]
  photos: readonly Place[]
}

/**
 * Which words name the product of which price. A page keeps to one way of placing them, so the one that fits most of its
 * prices counts for all. Those without a name that stands out are left out.
 */
export function namedPrices({ tags, pieces, photos }: Page): NamedPrice[] {
  const texts = pieces.map(({ text }) => text)
  // What stands beside each price, such as its buttons, names none.
  const own = pieces.filter(
    ({ text }) => tags.length === 1 || texts.indexOf(text) === texts.lastIndexOf(text),
  )
  const page = { tags, pieces: own, photos }
  const found = [beside, above, below, aboveItsPhoto].map((way) => namedIn(page, way))
  return found.reduce((best, next) => {
    const isMore = next.length - best.length || clarityOf(next, photos) - clarityOf(best, photos)
    return isMore > 0 ? next : best
  })
}

function namedIn(page: Page, way: typeof above) {
  const taken = new Set<Piece>()
  return page.tags.flatMap((tag): NamedPrice[] => {
    // Of a price in the middle of a sentence, only what stands right above it can be the name.
    const isSaid = !!tag.before && !isName(tag.before)
    const block = way(tag, page).filter(
      ({ bottom }) => !isSaid || (way === above && tag.top - bottom < 4 * tag.size),
    )
    const lines = nameAmong(way === beside ? block : withoutRests(block, page), page)
    if (!lines?.length || lines.some((line) => taken.has(line))) return []
    for (const line of lines) taken.add(line)
    return [
      {
        tag,
        name: tidyName(lines.map(({ text }) => text).join(' ')),
        place: around(lines),
        print: lines[0]?.print ?? 0,
      },
    ]
  })
}

/** Long names in large print near their prices. A photo between them doesn't part them. */
function clarityOf(named: readonly NamedPrice[], photos: readonly Place[]) {
  return named.reduce((sum, { tag, name, place, print }) => {
    const gap = Math.max(0, tag.top - place.bottom, place.top - tag.bottom)
    const [photo] = photos.filter(({ top, bottom }) => top > place.top && bottom < tag.bottom)
    return (
      sum + (Math.min(name.length, 40) * print) / (tag.size + gap - (photo ? photo.bottom - photo.top : 0))
    )
  }, 0)
}

/** In a table, or with the price at the other end of the line. */
const beside = (tag: PriceTag, page: Page) => {
  const { tags, pieces, photos } = page
  const row = pieces.filter((piece) => isLevel(piece, tag))
  const cell = pieces.filter((piece) => {
    const between = { left: piece.right, right: tag.left, top: piece.top, bottom: piece.bottom }
    const isOfOther = tags.some((other) => other !== tag && distance(piece, other) < distance(piece, tag))
    return (
      piece.right <= tag.left &&
      distance(piece, tag) < 2.5 * tag.size &&
      !isOfOther &&
      row.some(({ left, size }) => Math.abs(piece.left - left) < size / 2) &&
      ![...tags, ...photos].some((other) => other !== tag && overlap(other, between))
    )
  })
  const level = paragraphs(cell.filter(isName), page).filter((lines) =>
    lines.some((line) => row.includes(line)),
  )
  return level.length > 0 ? level.flat() : cell
}

const distance = (one: Place, other: Place) => Math.abs(one.top + one.bottom - other.top - other.bottom) / 2

const above = (tag: PriceTag, page: Page) => {
  const [block = []] = blocksAbove(tag, page)
  return block
}

/** Some pages show the photo between a name and its price. */
const aboveItsPhoto = (tag: PriceTag, page: Page) => {
  const [, block = []] = blocksAbove(tag, page)
  return block
}

function blocksAbove(tag: PriceTag, { tags, pieces, photos }: Page) {
  const isAbove = (place: Place) => place.bottom <= tag.top + tag.size / 2 && isAligned(place, tag)
  // What stands above another price belongs to that, and what is higher than the photo beside it to something else.
  const others = [
    ...tags.filter((other) => other !== tag),
    ...pieces.filter(({ text }) => text.includes('£')),
  ]
  const [photoBeside] = photos
    .filter((photo) => photo.top < tag.top && photo.bottom > tag.bottom && !isAligned(photo, tag))
    .toSorted((one, other) => gapTo(one, tag) - gapTo(other, tag))
  const end = Math.max(
    0,
    ...others.filter(isAbove).map(({ top }) => top),
    photoBeside ? photoBeside.top - tag.size : 0,
  )
  const column = pieces.filter((piece) => isAbove(piece) && piece.top > end)
  const photo = photos
    .filter((photo) => isAbove(photo) && photo.bottom > end)
    .toSorted((one, other) => other.bottom - one.bottom)[0]
  const near = column.filter(({ top }) => !photo || top > photo.bottom - tag.size)
  const far = column.filter(({ bottom }) => photo && bottom < photo.top + tag.size)
  return [near, far].map(lowestBlock)
}

/** Up to the first gap above a name: beyond it are headings. */
function lowestBlock(lines: readonly Piece[]) {
  const block: Piece[] = []
  for (const line of lines.toSorted((one, other) => other.top - one.top)) {
    const next = block.at(-1)
    if (next && next.top - line.bottom > 1.8 * next.print && block.some(isName)) break
    block.push(line)
  }
  return block
}

/** Where the price comes first. */
const below = (tag: PriceTag, { tags, pieces, photos }: Page) => {
  const end = Math.min(
    ...[...tags, ...photos]
      .filter((other) => other.top > tag.top && other !== tag && isAligned(other, tag))
      .map(({ top }) => top),
  )
  return pieces.filter(
    (piece) =>
      piece.top > tag.bottom - tag.size / 2 &&
      piece.bottom < end &&
      piece.top < tag.bottom + 4 * tag.size &&
      isAligned(piece, tag),
  )
}

const gapTo = (one: Place, other: Place) => Math.max(one.left - other.right, other.left - one.right)

const isAligned = (one: Place, other: Place) =>
  Math.abs(one.left - other.left) < 1.5 * (other.bottom - other.top) ||
  (one.left < other.right && one.right > other.left)

const overlap = (one: Place, other: Place) =>
  one.left < other.right && one.right > other.left && one.top < other.bottom && one.bottom > other.top

const around = (places: readonly Place[]): Place => ({
  left: Math.min(...places.map(({ left }) => left)),
  top: Math.min(...places.map(({ top }) => top)),
  right: Math.max(...places.map(({ right }) => right)),
  bottom: Math.max(...places.map(({ bottom }) => bottom)),
})

/** Of what stands together, the name is the largest, and longer than what else is as large. */
function nameAmong(block: readonly Piece[], page: Page) {
  const texts = paragraphs(block, page).filter((lines) =>
    isName(pieceOf(lines.flatMap(({ words }) => words))),
  )
  const largest = Math.max(...texts.map(([line]) => line?.print ?? 0))
  const [name, next] = texts
    .filter(([line]) => (line?.print ?? 0) > 0.9 * largest)
    .toSorted((one, other) => lengthOf(other) - lengthOf(one))
  return name && lengthOf(name) > 1.2 * (next ? lengthOf(next) : 0) ? name : null
}

/** Leaves out where a sentence goes on, but no "iPad". */
const withoutRests = (block: readonly Piece[], page: Page) =>
  paragraphs(block, page)
    .filter(([line]) => !/^\p{Ll}(?!\p{Lu})/u.test(line?.text ?? ''))
    .flat()

const lengthOf = (lines: readonly Piece[]) => lines.reduce((sum, { text }) => sum + text.length, 0)

/** A long name goes on in the next line. */
function paragraphs(lines: readonly Piece[], { pieces, photos }: Page) {
  const found: Piece[][] = []
  for (const line of lines.toSorted((one, other) => one.top - other.top)) {
    const isInColumn = ({ left }: Place) => Math.abs(left - line.left) < line.size / 2
    const edge = Math.max(...[...pieces, ...photos].filter(isInColumn).map(({ right }) => right))
    const before = found.find((some) => goesOnIn(some.at(-1), line, edge))
    if (before) before.push(line)
    else found.push([line])
  }
  return found
}

/** Only where the next word had no room: else the line below is about something else. */
function goesOnIn(line: Piece | undefined, next: Piece, edge: number) {
  const word = next.words[0]
  if (!line || !word || isDetail(next.text) || isAboutSending(next.text)) return false
  const gap = next.top - line.bottom
  const isAlike =
    Math.abs(next.print - line.print) < 0.12 * line.print && Math.abs(next.left - line.left) < line.size / 2
  const isFull = line.right + line.size / 3 + word.right - word.left > edge
  return gap > -line.size / 4 && gap < 1.1 * line.size && isAlike && isFull
}

export const isName = ({ text, confidence }: Piece) =>
  confidence >= 50 &&
  /\p{L}{3}/u.test(text) &&
  !text.includes('£') &&
  !wordsOfPages.test(text) &&
  !aboutProducts.test(text) &&
  !isDetail(text) &&
  !isAboutSending(text) &&
  !sentencePattern.test(text) &&
  !isAddress(text) &&
  !/\d (reviews?|ratings?|stars?)\b/i.test(text)

const isAddress = (text: string) => !/\s/.test(text) && /.\.../.test(text)

/** What stands alone on buttons and above columns. */
const wordsOfPages =
  /^(search|account|my account|basket|bag|cart|checkout|menu|filters?|sort|home|back|share|wish ?list|price|items?|products?|description|quantity|qty|total|remove|edit|delete|save|details|inbox|sign (in|out)|log (in|out)|help|stores?|sale|new|close|continue|unit price|amount|each)[\s(\d)]*$/i

const aboutProducts =
  /^(x{0,3}[sl][ /]|m[ /]|qt?y\b|quantity\b|colou?r:|size:|style:|sold (and|by)\b|(dis|des)patch|deliver(y|ed|s)\b|free (uk )?(delivery|returns|shipping|postage)|in stock|out of stock|only \d+ left|add(ed)? to\b|save for later|buy (now|it)|ordered\b|order (number|no|date|placed|summary|total|confirm|details|#)|your\b|thank(s| you)\b|(sub)? ?total\b|vat\b|rated\b|reviews?\b|sponsored|arriv(es|ing)|estimated|track\b|view\b|returns?\b|gift (wrap|receipt|options|message)|was\b|rrp\b|now\b|\d([.,]\d)? ?(out of|stars?|\/)|\d+%|visa\b|mastercard\b|debit\b|product code|item (no|number|code)|sku\b|ref\b|shop(ping)? (with|at)\b|you (save|may|might)\b|customers\b|why not\b|recommended|from £)/i

/** How many there are, how old one must be, or how it comes: "Box of 12", but no "Box of 12 crackers". */
const isDetail = (text: string) =>
  howItComes.test(text) ||
  (/\d|^(?:two|three|four|six)\b/i.test(text) &&
    !/\p{L}/u.test(text.replace(/\d+/g, ' ').replace(amounts, '')))

const amounts =
  /\b(?:two|three|four|six|twelve|a|of|in|x|total|set|pack|box|bag|jar|tin|bottle|pairs?|pieces?|pcs|k?g|m?l|cm|for|from|ages?|aged|children|kids|over|under|to|and|up|above|older|old|years?|yrs?|months?)\b/gi

const howItComes =
  /^(?:(?:comes|boxed|wrapped|presented|packaged|packed|supplied|sold) (?:as|in|with|flat)|gift[- ](?:boxed|wrapped)(?: (?:in|with)|$)|contains|includes|batteries|(?:not )?(?:suitable|recommended) (?:for|from))\b/i

/** Tills write in capitals only. */
export function tidyName(text: string) {
  const name = text.replace(/^(?:o (?=\p{L})|[^\p{L}\d('"‘“])+|[\s,;:|–—-]+$/gu, '')
  return cutText(/\p{Ll}/u.test(name) ? name : inLowerCase(name), 240)
}

const inLowerCase = (name: string) =>
  name
    .toLowerCase()
    .replace(/(?<![\p{L}\d'’])\p{L}/gu, (letter) => letter.toUpperCase())
    .replace(/(?<= )(And|Of|In|For|With|The|To|A)(?= )/g, (word) => word.toLowerCase())
