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
    return name && (isBelow || name !== below)
      ? { name, price, line: '', place: lines.indexOf(name, tags[at - 1]?.end) }
      : []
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
  return tags.map((tag) => {
    const text = lines.slice(tag.start, tag.end).join(' ')
    // In a list, the higher ones are over, or for several: "£55 £27.50", "£26.00 2 £52.00".
    const prices =
      tags.length > 1 && !/\d\s?[–-]/.test(text) ? text.match(everyPrice)?.map(parseSharedPrice) : []
    return {
      ...tag,
      price: onlyPrice(text) || (prices?.sort((one, other) => Number(one) - Number(other))[0] ?? ''),
    }
  })
}

const isName = (line: string) =>
  isTitle(line) &&
  // "4.9 (87 reviews)"
  /\p{L}{2}/u.test(line.replace(/\([^)]*\)/g, '')) &&
  ![sentencePattern, aboutProduct, manyDigits].some((pattern) => pattern.test(line)) &&
  !isRequest(line) &&
  !isAboutOrder(line)

/** "Colour: Moss", "M / UK 12 · Very good", "by Polestar", "38 reviews", a price among words, or somebody's own. */
const aboutProduct =
  /^(?:qty|quantity|size|colou?r)\b|^[\p{L} ]{2,20}:|\S\s*[·|>•]\s*\S|\S\s\/\s\S|^(?:[Bb]y|from|or|and|with|per)\s|^\d[\d,.]*\+? \p{L}+$|[£%]|^["“‘[]/u
/** Numbers of orders, and days. */
const manyDigits = /(?:\d\D*){6}/
