import { isLevel, type PictureWord, type Piece, pieceOf } from './picture-text'

/** Prices that stand together and so are about one product. */
export interface PriceTag extends Piece {
  price: number | null
  originalPrice: number | null
  /** What stands before them in the same breath. */
  before: Piece | null
}

/** All prices but those of delivery, totals and the like. */
export function priceTags(pieces: readonly Piece[]): PriceTag[] {
  const found = pieces.flatMap((piece) => pricesIn(piece, pieces))
  const hasPence = found.some(({ value }) => value !== null && !Number.isInteger(value))
  const tags: FoundPrice[][] = []
  for (const price of found) {
    const together = tags.find((tag) => tag.some((other) => belongsTo(price, other)))
    if (together) together.push(price)
    else tags.push([price])
  }
  return tags.map((prices) => tagOf(prices, hasPence))
}

interface FoundPrice {
  word: PictureWord
  /** Null where it can't be read for sure. */
  value: number | null
  isEarlier: boolean
  before: Piece | null
  /** "Was", "Now" and the like. */
  label: PictureWord[]
}

/**
 * A guess would be a made-up price: "£72.25" can read "£7225". Whole pounds need more certainty, as small raised pence
 * get lost or become digits of their own.
 */
function poundsOf({ text, confidence }: PictureWord) {
  const isSure = /^£\d{1,3}(,\d{3})*\.\d\d$/.test(text)
    ? confidence >= 75
    : /^£\d{1,3}$/.test(text) && confidence >= 90
  return isSure ? Number(text.replace(/[£,]/g, '')) : null
}

function pricesIn(piece: Piece, pieces: readonly Piece[]): FoundPrice[] {
  const { words } = piece
  let start = 0
  return words.flatMap((word, place) => {
    if (!/^\W*£/.test(word.text)) return []
    const before = words.slice(start, place)
    const end = words.findIndex(({ text }, at) => at > place && text.includes('£'))
    const after = words
      .slice(place + 1, end < 0 ? undefined : end)
      .map(({ text }) => text)
      .join(' ')
    start = place + 1
    const label = before.length > 0 ? pieceOf(before) : place === 0 ? leftOf(piece, pieces) : null
    const next = words[place + 1]
    const hasMore = next && next.left - word.right < 0.3 * (word.bottom - word.top)
    const isInPhrase = (after.match(/\p{L}{3,}/gu)?.length ?? 0) > 1
    if (
      notOfProduct(label?.text ?? '') ||
      isInPhrase ||
      /^(off|delivery|postage|p&p|voucher|credit|per|saved|a month)\b/i.test(after)
    )
      return []
    const isLabel = /^(?:was|now|rrp|only|price|from|\P{L})*$/iu.test(label?.text ?? '')
    return {
      word,
      value: hasMore ? null : poundsOf(word),
      isEarlier: /\b(was|rrp|before|originally|were)\W*$/i.test(label?.text ?? ''),
      before: before.length > 0 && !isLabel ? pieceOf(before) : null,
      label: isLabel ? before : [],
    }
  })
}

/** "Post and packing" and "Next day", but no "Post office play set" and no "Carriage clock". */
export const isAboutSending = (text: string) =>
  /^(?:(?:free|uk|standard|express|tracked)\b\W*)*(?:(?:post(?:age)?|p) ?(?:and|&) ?p(?:acking|ackaging)?\b|sent by\b|next[- ]day\b|royal mail\b|(?:(?:post|carriage|courier|(?:click (?:and|&) )?collect|standard|express|tracked)(?: for)?(?:\W*$|\s*\()))/i.test(
    text,
  )

const notOfProduct = (label: string) =>
  isAboutSending(label) ||
  /^(order |grand |basket |estimated )?(sub-?\s?total|total|delivery|postage|shipping|p&p|vat|tax|discounts?|savings?|you saved?|promotions?|balance|pay in|amount|change|cash|visa|mastercard|debit|card|paid|gift ?card|gift ?wrap|credit|refund|items?( \(\d+\))?)\b/i.test(
    label,
  ) ||
  /\b(over|save|spend|under|up to|or|extra|total|of|costs?|is)\W*$/i.test(label)

const leftOf = (piece: Piece, pieces: readonly Piece[]) =>
  pieces
    .filter((other) => other.right <= piece.left && isLevel(other, piece))
    .reduce<Piece | null>(
      (nearest, other) => (nearest && nearest.right > other.right ? nearest : other),
      null,
    )

function belongsTo({ word }: FoundPrice, { word: other }: FoundPrice) {
  const size = other.bottom - other.top
  if (isLevel(word, other)) return Math.max(word.left - other.right, other.left - word.right) < 5 * size
  const isBelow = word.top > other.top && word.top - other.bottom < size
  return isBelow && Math.min(Math.abs(word.left - other.left), Math.abs(word.right - other.right)) < size
}

function tagOf(prices: FoundPrice[], hasPence: boolean): PriceTag {
  const valuesOf = (some: FoundPrice[]) =>
    some.map(({ word, value }) => (hasPence && lostPoint(word) ? null : value))
  const now = valuesOf(prices.filter(({ isEarlier, word }) => !isEarlier && !word.isStruck))
  return {
    ...pieceOf(prices.flatMap(({ label, word }) => [...label, word])),
    // One that can't be read may be the lower one, which counts.
    price: now.includes(null) ? null : lowest(now),
    originalPrice: lowest(valuesOf(prices.filter(({ isEarlier }) => isEarlier))),
    before: prices[0]?.before ?? null,
  }
}

/** Where others have pence, three digits alone have lost their point. */
const lostPoint = ({ text }: PictureWord) => /^£\d{3}$/.test(text)

function lowest(values: (number | null)[]) {
  const read = values.filter((value) => value !== null)
  return read.length > 0 ? Math.min(...read) : null
}
