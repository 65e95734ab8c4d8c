import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, onlyPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { markPattern } from './list-marks'
import { isAboutOrder, isAmountAlone, isRequest, isSum } from './shop-lines'

/**
 * The products of a text that was copied from a shop's page, a basket or a mail, where prices stand on lines of their
 * own. Null where none does, and none where it is open which line names what. Paragraphs have an empty line between them.
 */
export function giftsOfPage(lines: readonly string[]): FoundGift[] | null {
  const tags = priceTags(lines)
  if (tags.length === 0) return null
  const may = lines.map((line) => (isName(line) ? line : ''))
  const about = tags.length > 1 ? lines : []
  const [isAboutAll, isRepeated] = [repeatedIn(about, withoutNumbers), repeatedIn(about, String)]
  const names = may.map((line) => (isAboutAll(line) ? '' : line))
  const ways = [
    names,
    // Badges such as "NEW" stand among names in small letters.
    names.map((line) => (line === line.toUpperCase() ? '' : line)),
    // "Jigsaw, 500 pieces" and "Jigsaw, 1000 pieces"
    may.map((line) => (isRepeated(line) ? '' : line)),
  ]
  const clear = ways.map((way) => namesOf(tags, way)).find(({ length }) => length > 0) ?? []
  return clear.map((name, at) => {
    const place = lines.indexOf(name, tags[at - 1]?.end ?? 0)
    return { name, line: '', place, price: tags[at]?.price ?? '' }
  })
}

/** What each price is for; none where it is open. */
function namesOf(all: readonly Tag[], lines: readonly string[]) {
  // A price with nothing to be for is the sum of the others.
  let count = all.length
  while (count > 2 && !lines.slice(all[count - 2]?.end, (all[count - 1]?.end ?? 0) + 1).some(Boolean)) count--
  const tags = all.slice(0, count)
  const names = lines.slice(0, all[count]?.start)
  const above = tags.map(({ start }, place) => names.slice(tags[place - 1]?.end ?? 0, start))
  const below = tags.map(({ end }) => names[end] ?? '')
  const found =
    tags.length > 1
      ? namesInList(above, below)
      : [longestOf([...(above[0] ?? []), ...below.filter((line) => !markPattern.test(line))])]
  const isClear = found.length > 0 && found.every(Boolean) && (tags.length > 1 || found[0] !== below[0])
  return isClear ? found : []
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
    const last = tags.at(-1)
    const isAnother = last?.end === place && !isSum(line) && otherPrice.test(line)
    if ((!isAmountAlone(line) && !isAnother) || isSum(lines[place - 1])) continue
    // How many may stand between the price of one and that of all.
    if (last && lines.slice(last.end, place).every((between) => /^\d+$/.test(between))) last.end = place + 1
    else tags.push({ start: place, end: place + 1, price: '' })
  }
  const texts = tags.map(({ start, end }) => lines.slice(start, end).join(' '))
  const areReduced = texts.length > 1 && texts.every((text) => reducedFrom(text))
  return tags.map((tag, place) => {
    const text = texts[place] ?? ''
    return { ...tag, price: onlyPrice(text) || (areReduced ? reducedFrom(text) : '') || priceOfOne(text) }
  })
}

/** "Sale £95" below a price, or what members pay. */
const otherPrice = /^\p{L}+(?: \p{L}+)?:? £[\d.,]+$/u

/** "£55 £27.50": where all products have two prices, the first one is over. */
function reducedFrom(text: string) {
  const [before = '', now = '', ...more] = text.match(everyPrice)?.map(parseSharedPrice) ?? []
  return more.length === 0 && Number(now) < Number(before) ? now : ''
}

/** "£26.00 2 £52.00" */
function priceOfOne(text: string) {
  const [, one = '', count = '', all = ''] = /^(\S+)\s(\d+)\s(\S+)$/.exec(text) ?? []
  const price = parseSharedPrice(one)
  return Math.round(Number(price) * Number(count) * 100) === Math.round(Number(parseSharedPrice(all)) * 100)
    ? price
    : ''
}

const isName = (line: string) =>
  isTitle(line) &&
  // "4.9 (87 reviews)"
  /\p{L}{2}/u.test(line.replace(/\([^)]*\)/g, '')) &&
  !sentencePattern.test(line) &&
  !aboutProduct.test(line) &&
  !isRequest(line) &&
  !isAboutOrder(line) &&
  !dayPattern.test(line) &&
  !/\d ?(?:out of|\/) ?5\b/.test(line) &&
  // Numbers of orders, and days.
  (line.match(/\d/g)?.length ?? 0) < 6

const dayPattern = /\b(?:mon|tue|wed|thu|fri|sat|sun)\p{Ll}{0,6},? \d{1,2}\b/iu

/** "Colour: Moss", "M / UK 12 · Very good", "by Polestar", "38 reviews", a price among words, or somebody's own. */
const aboutProduct =
  /^(?:qty|quantity|size|colou?r)\b|^[\p{L} ]{2,20}:|\S\s*[·|>•]\s*\S|\S\s\/\s\S|^(?:[Bb]y|from|or|and|with|per)\s|^\d[\d,.]*\+? \p{L}+$|[£%]|^["“‘[]/u

/** What stands below each product of a list names none of them. */
function repeatedIn(lines: readonly string[], shapeOf: (line: string) => string) {
  const times = new Map<string, number>()
  for (const shape of lines.map(shapeOf)) times.set(shape, (times.get(shape) ?? 0) + 1)
  return (line: string) => (times.get(shapeOf(line)) ?? 0) > 1
}
const withoutNumbers = (line: string) => line.toLowerCase().replace(/\d+/g, '0')
