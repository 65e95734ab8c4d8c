/** A word as it was read on a picture. Places are pixels. */
export interface PictureWord {
  text: string
  /** Up to 100. */
  confidence: number
  /** Only prices are: a line runs through what a thing no longer costs. */
  isStruck?: boolean
  left: number
  top: number
  right: number
  bottom: number
}

export interface PictureText {
  width: number
  height: number
  lines: PictureWord[][]
  tiles?: PictureTiles
}

/** The mean colours of small squares, row by row, with three numbers each. */
export interface PictureTiles {
  /** In pixels. */
  side: number
  columns: number
  rows: number
  colours: Uint8Array
}

/** Words that belong together: what is level with them further along stands for itself. */
export interface Piece extends PictureWord {
  words: PictureWord[]
  /** How tall its letters are. */
  size: number
  /** The same for all words of one print, whichever letters they have. */
  print: number
}

/** A line that was read across the page falls apart where its words stand wide apart. */
export function piecesOf({ lines }: PictureText): Piece[] {
  return lines.flatMap((line) => {
    const words = line.filter(({ text }) => /[\p{L}\d£&]/u.test(text))
    const gap = 1.6 * median(words.map(heightOf))
    const starts = words.flatMap((word, place) => {
      const before = words[place - 1]
      return !before || word.left - before.right > gap ? [place] : []
    })
    return starts.map((start, place) => pieceOf(words.slice(start, starts[place + 1])))
  })
}

/** With what stands before a price apart from it. */
export const splitAtPrices = (pieces: readonly Piece[]) =>
  pieces.flatMap((piece) => {
    const price = piece.words.findIndex(({ text }) => text.includes('£'))
    return price > 0 ? [pieceOf(piece.words.slice(0, price)), pieceOf(piece.words.slice(price))] : [piece]
  })

/** One word may reach into a picture beside it, so the middle ones say where the piece is. */
export function pieceOf(words: PictureWord[]): Piece {
  const top = median(words.map(({ top }) => top))
  const bottom = median(words.map(({ bottom }) => bottom))
  return {
    words,
    text: words.map(({ text }) => text).join(' '),
    confidence: words.reduce((sum, { confidence }) => sum + confidence, 0) / words.length,
    left: words[0]?.left ?? 0,
    right: words.at(-1)?.right ?? 0,
    top,
    bottom,
    size: bottom - top,
    print: median(words.map(printOf)),
  }
}

/** "Acorn" is as large as "Gypsy", though less tall. */
function printOf(word: PictureWord) {
  const rises = /[\p{Lu}\dbdfhklt£]/u.test(word.text)
  const hangs = /[gjpqyQ,;]/.test(word.text)
  return heightOf(word) / (0.52 + (rises ? 0.2 : 0) + (hangs ? 0.2 : 0))
}

export type Place = Pick<Piece, 'left' | 'top' | 'right' | 'bottom'>

export const isLevel = (one: Place, other: Place) =>
  Math.abs(one.top + one.bottom - other.top - other.bottom) < 1.2 * Math.max(heightOf(one), heightOf(other))

export const heightOf = ({ top, bottom }: Place) => bottom - top

export function median(numbers: readonly number[]) {
  return numbers.toSorted((one, other) => one - other)[Math.floor(numbers.length / 2)] ?? 0
}
