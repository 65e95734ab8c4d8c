import { heightOf, median, type PictureText, type PictureTiles, type Place } from './picture-text'
import { type SolidArea, solidAreas } from './solid-areas'

/** What is on a picture that is neither text nor the ground it stands on. */
export function photosOn({ width, height, lines, tiles }: PictureText): Place[] {
  if (!tiles) return []
  const read = lines.flat().filter(({ text, confidence }) => confidence >= 60 && /[\p{L}\d]{2}/u.test(text))
  const usual = median(read.map(heightOf))
  // What seems to be larger is a shape in a photo.
  const words = read.filter((word) => heightOf(word) < 4 * usual).slice(0, mostWords)
  // The words tell what the page's ground looks like.
  if (words.length === 0) return []
  const isLarge = ({ left, top, right, bottom }: Place) => Math.min(right - left, bottom - top) > 2.5 * usual
  const page = { left: 0, top: 0, right: width, bottom: height }
  return areasWithoutText(page, words, tiles, isLarge)
    .filter(({ left, top, right, bottom }) => {
      const shape = (right - left) / (bottom - top)
      return shape < 3 && shape > 1 / 3
    })
    .map(({ isCutOut, ...photo }) => (isCutOut ? withGround(photo, page) : photo))
}

/** Somebody may send a picture that is made to take long. */
const mostWords = 1_000
const mostAreas = 40

function withGround({ left, top, right, bottom }: Place, page: Place): Place {
  const margin = 0.1 * Math.max(right - left, bottom - top)
  return {
    left: Math.max(page.left, left - margin),
    top: Math.max(page.top, top - margin),
    right: Math.min(page.right, right + margin),
    bottom: Math.min(page.bottom, bottom + margin),
  }
}

/** Where text stands on an area of its own, such as a card, that area is looked through in turn. */
function areasWithoutText(
  page: Place,
  words: readonly Place[],
  tiles: PictureTiles,
  isLarge: (area: Place) => boolean,
): SolidArea[] {
  const found: SolidArea[] = []
  let open: SolidArea[] = [{ ...page, isCutOut: false }]
  for (let looked = 0; looked < mostAreas; looked++) {
    const [area, ...others] = open
    if (!area) break
    const within = words.filter((word) => isWithin(word, area))
    const inner = otherThanGround(area, within, looked === 0, tiles).filter(
      (one) => isLarge(one) && areaOf(one) < 0.95 * areaOf(area),
    )
    const hasText = (one: Place) => within.some((word) => isWithin(word, one))
    found.push(...inner.filter((one) => !hasText(one)))
    open = [...others, ...inner.filter(hasText)].toSorted((one, other) => areaOf(other) - areaOf(one))
  }
  return found
}

const isWithin = (word: Place, area: Place) => {
  const [x, y] = [(word.left + word.right) / 2, (word.top + word.bottom) / 2]
  return x > area.left && x < area.right && y > area.top && y < area.bottom
}
const areaOf = ({ left, top, right, bottom }: Place) => (right - left) * (bottom - top)

/** What holds something else than text and the colour on which it stands. */
function otherThanGround(area: Place, words: readonly Place[], isPage: boolean, tiles: PictureTiles) {
  const { side, columns, rows, colours } = tiles
  const tileAt = (x: number, y: number) =>
    Math.min(rows - 1, Math.max(0, Math.floor(y / side))) * columns +
    Math.min(columns - 1, Math.max(0, Math.floor(x / side)))
  const corners = (isPage ? words.map(({ left, top }) => [left - side, top - side]) : edgeOf(area)).map(
    ([x = 0, y = 0]) => tileAt(x, y) * 3,
  )
  const [red = 0, green = 0, blue = 0] = mostCommon(corners.map((at) => colours.subarray(at, at + 3)))
  const isOther = (tile: number) =>
    Math.abs((colours[tile * 3] ?? 0) - red) > contrast ||
    Math.abs((colours[tile * 3 + 1] ?? 0) - green) > contrast ||
    Math.abs((colours[tile * 3 + 2] ?? 0) - blue) > contrast
  const marks = new Uint8Array(columns * rows)
  for (let y = area.top; y < area.bottom; y += side)
    for (let tile = tileAt(area.left, y); tile <= tileAt(area.right - side, y); tile++)
      marks[tile] = isOther(tile) ? 1 : 0
  for (const { left, top, right, bottom } of words)
    for (let y = top - side; y <= bottom + side; y += side)
      marks.fill(0, tileAt(left - side, y), tileAt(right + side, y) + 1)
  return solidAreas(marks, tiles)
}

/** Some places just within it. */
const edgeOf = ({ left, top, right, bottom }: Place) =>
  [0.1, 0.3, 0.5, 0.7, 0.9].flatMap((share) => {
    const [x, y] = [left + share * (right - left), top + share * (bottom - top)]
    return [
      [x, top + inset],
      [x, bottom - inset],
      [left + inset, y],
      [right - inset, y],
    ]
  })
const inset = 6

function mostCommon(some: readonly Uint8Array[]) {
  const alike = some.map((one) =>
    some.filter((other) => other.every((value, part) => Math.abs(value - (one[part] ?? 0)) < contrast)),
  )
  return alike.reduce((most, next) => (next.length > most.length ? next : most))[0] ?? []
}

/** Of 255. Many photos stand on a grey that is hardly darker than their page. */
const contrast = 6
