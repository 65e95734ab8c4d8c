import { sentencePattern } from '~/app/core/text/sentence'
import { onlyPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAboutOrder, isAmountAlone, isSum } from './shop-lines'

/**
 * The products of a text that was copied from a shop's page, a basket or a mail, where prices stand on lines of their
 * own. Null where none does, and none where it is open which line names what. Paragraphs have an empty line between them.
 */
export function giftsOfPage(lines: readonly string[]): FoundGift[] | null {
  const tags = priceTags(lines)
  if (tags.length === 0) return null
  const isAboutAll = repeatedIn(tags.length > 1 ? lines : [])
  const names = lines.map((line) => (isName(line) && !isAboutAll(line) ? line : ''))
  const above = tags.map(({ start }, place) => names.slice(tags[place - 1]?.end ?? 0, start))
  const below = tags.map(({ end }) => names[end] ?? '')
  const found = tags.length > 1 ? namesInList(above, below) : [longestOf([...(above[0] ?? []), ...below])]
  const isClear = found.length > 0 && found.every(Boolean) && (tags.length > 1 || found[0] !== below[0])
  return isClear ? tags.map(({ price }, place) => ({ name: found[place] ?? '', line: '', price })) : []
}

/** What is said of the product before ends where the next name stands, with its own details below it. */
function namesInList(above: string[][], below: string[]) {
  // Either could be meant.
  if (below.every(Boolean)) return above[0]?.some(Boolean) ? [] : below
  const runs = above.map((lines) => {
    const end = lines.findLastIndex(Boolean) + 1
    return lines.slice(lines.slice(0, end).lastIndexOf('') + 1, end)
  })
  // The first one may have a heading.
  const most = Math.max(...runs.slice(1).map(({ length }) => length))
  return runs.map((run) => longestOf(run.slice(-most)))
}

/** The longest line, where none comes near it. */
function longestOf(lines: readonly string[]) {
  const [name = '', next = ''] = lines.toSorted((one, other) => other.length - one.length)
  return name.length > 1.2 * next.length ? name : ''
}

interface Tag {
  start: number
  end: number
  price: string
}

/** Prices that follow each other are about one thing. */
function priceTags(lines: readonly string[]) {
  const tags: Tag[] = []
  for (const [place, line] of lines.entries()) {
    if (!isAmountAlone(line) || isSum(lines[place - 1])) continue
    const last = tags.at(-1)
    // How many may stand between the price of one and that of all.
    if (last && lines.slice(last.end, place).every((between) => /^\d+$/.test(between))) last.end = place + 1
    else tags.push({ start: place, end: place + 1, price: '' })
  }
  return tags.map((tag) => ({ ...tag, price: onlyPrice(lines.slice(tag.start, tag.end).join(' ')) }))
}

const isName = (line: string) =>
  isTitle(line) &&
  !sentencePattern.test(line) &&
  !aboutProduct.test(line) &&
  !buttonPattern.test(line) &&
  !isAboutOrder(line) &&
  // Numbers of orders, and days.
  (line.match(/\d/g)?.length ?? 0) < 6

/** "Colour: Moss", "M / UK 12 · Very good", "by Polestar", "38 reviews", a price among words, or somebody's own. */
const aboutProduct =
  /^[\p{L} ]{2,20}:|\S\s*[·|>•]\s*\S|\S\s\/\s\S|^(?:by|from|or|and|with|per)\s|^\d[\d,.]*\+? \p{L}+$|[£%]|^["“‘[]/u
const buttonPattern =
  /^(?:add|ask|buy|check|choose|collect|continue|edit|make|message|move|notify|pay|remove|see|select|shop|show|view|visit)\b/i

/** What stands below each product of a list names none of them. */
function repeatedIn(lines: readonly string[]) {
  const shapeOf = (line: string) => line.toLowerCase().replace(/\d+/g, '0')
  const shapes = lines.map(shapeOf)
  const repeated = new Set(shapes.filter((shape, place) => shapes.indexOf(shape) < place))
  return (line: string) => repeated.has(shapeOf(line))
}
