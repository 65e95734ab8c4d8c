import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, onlyPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAboutOrder, isAmountAlone, isRequest, isSum } from './shop-lines'

/**
 * The products of a text that was copied from a shop's page, a basket or a mail, where prices stand on lines of their
 * own. None where it is open which line names what.
 */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const tags = priceTags(lines)
  const times = new Map<string, number>()
  for (const line of lines) times.set(line, (times.get(line) ?? 0) + 1)
  // What stands beside each product of a list names none of them.
  const names = lines.map((line) => (isName(line) && times.get(line) === 1 ? line : ''))
  const isBelow = tags.length > 1 && !names.slice(0, tags[0]?.start).some(Boolean)
  const gifts = tags.flatMap(({ start, end, price }, at) => {
    const above = names.slice(tags[at - 1]?.end ?? 0, start)
    const below = names[end] ?? ''
    // What stands below the only price may be the name, too.
    const near = tags.length > 1 ? lastBlock(above) : [...above, below]
    const name = isBelow ? below : longestOf(near)
    return name && (isBelow || name !== below) ? { name, price, line: '', place: lines.indexOf(name) } : []
  })
  // The last price may be the sum of the others.
  return gifts.length >= tags.length - (tags.length > 2 ? 1 : 0) ? gifts : []
}

/** The lines right above a price: before them, more may be said of the last product. */
function lastBlock(above: readonly string[]) {
  const end = above.findLastIndex(Boolean) + 1
  return above.slice(above.slice(0, end).lastIndexOf('') + 1, end)
}

const longestOf = (lines: readonly string[]) =>
  lines.reduce((one, other) => (other.length > one.length ? other : one), '')

interface Tag {
  start: number
  end: number
  price: string
}

/** Prices that follow each other, also with a quantity between them, are about one thing. */
function priceTags(lines: readonly string[]) {
  const tags: Tag[] = []
  for (const [place, line] of lines.entries()) {
    const last = tags.at(-1)
    if (!isAmountAlone(line) || isSum(line) || isSum(lines[place - 1])) continue
    if (last && lines.slice(last.end, place).every((between) => /^\d+$/.test(between))) last.end = place + 1
    else tags.push({ start: place, end: place + 1, price: '' })
  }
  const texts = tags.map(({ start, end }) => lines.slice(start, end).join(' '))
  const areReduced = texts.length > 1 && texts.every(reducedFrom)
  return tags.map((tag, at) => {
    const text = texts[at] ?? ''
    return { ...tag, price: onlyPrice(text) || (areReduced && reducedFrom(text)) || priceOfOne(text) }
  })
}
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
