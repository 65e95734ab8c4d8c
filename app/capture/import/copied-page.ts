import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, parseSharedPrice, unitPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, isSum, isWrittenByShop } from './shop-lines'
import { countPattern } from './typed-list'

/**
 * The products of a text that was copied from a shop's page, a basket or a mail, where prices stand on their own lines.
 * Where one line stands out beside a price, it is the name. Where none does, all that may be it come in doubt.
 */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const { prices, gaps } = partsOf(lines)
  const second = gaps[1]?.length ?? 0
  const names = gaps.map((gap) => gap.filter((name) => name !== undefined))
  // Names are below their prices if one follows each, and none is as far above the first price as above the second.
  const isBelow = prices.length > 1 && gaps.slice(1).every(([name]) => name) && !gaps[0]?.at(-second)
  // Behind more than a line or two, another list may begin: "You may also like".
  const isNew = (at: number) => at > 0 && ((names[at]?.length ?? 0) > 2 || (gaps[at]?.length ?? 0) > 10)
  // As much as between all other prices belongs to the first one. Above that, the list itself is named.
  const usual = names[1]?.length ?? 0
  const isEven = prices.length > 2 && prices.every((_, at) => !at || (!isNew(at) && names[at]?.length === usual))
  let isOver = false
  return prices.flatMap((price, at) => {
    const above = isBelow ? [] : (names[at] ?? []).slice(isEven ? -usual : -MOST)
    // What stands below the only price may be the name, too.
    const below = isBelow || prices.length === 1 ? gaps[at + 1]?.slice(0, 2).find(Boolean) : undefined
    const near = below ? [...above, below] : above
    const name = outstanding(near)
    const isPlain = name && (name !== below || near.length === 1)
    isOver ||= !isPlain || isNew(at)
    const isDoubtful = isOver
    return (isPlain ? [name] : near).map((one) => ({ ...one, price: lowest(price), line: '', isDoubtful }))
  })
}

/** So many lines beside a price may be the name. */
const MOST = 6

/** The prices of a page, and what may be a name above each and behind the last one. */
function partsOf(lines: readonly string[]) {
  const labels = labelsOf(lines)
  const prices: string[] = []
  const gaps: ({ name: string; place: number } | undefined)[][] = [[]]
  for (const [place, line] of lines.entries()) {
    const before = lines[place - 1]
    // An empty basket costs £0.00.
    const isPrice = isAmountAlone(line) && /^[^-–−]*[1-9]/.test(line) && !isSum(line) && !isSum(before)
    const isOther = !isPrice && isName(line) && line !== before && !labels.has(withoutDigits(line))
    if (!isPrice)
      gaps.at(-1)?.push(isOther ? { name: line.replace(countPattern, ''), place } : undefined)
    else if (prices.length === 0 || gaps.at(-1)?.some(Boolean)) {
      prices.push(line)
      gaps.push([])
    }
    // Another price of the same.
    else prices.push(`${prices.pop()} ${line}`)
  }
  return { prices, gaps }
}

/** Names are longer than what else stands there. Short ones may be an author or a place, unless they stand alone. */
function outstanding<Line extends { name: string }>(lines: readonly Line[]) {
  const [one, other] = lines
    // "BESTSELLER"
    .filter(({ name }) => !/^\p{Lu}+$/u.test(name))
    .sort((one, other) => other.name.length - one.name.length)
  const isLongest = one && other && one.name.split(' ').length > 2 && other.name.length <= one.name.length / 2
  return !other || isLongest ? one : undefined
}

/** What stands above different prices, such as "Remove" or "Code 118-204", names no product. */
function labelsOf(lines: readonly string[]) {
  const prices = new Map<string, string>()
  const labels = new Set<string>()
  let price = ''
  for (const line of [...lines].reverse()) {
    const text = withoutDigits(line)
    if (isAmountAlone(line)) price = line
    else if ((prices.get(text) ?? price) !== price) labels.add(text)
    else prices.set(text, price)
  }
  return labels
}

const withoutDigits = (line: string) => line.replace(/\d+/g, '')

/** Higher prices are over, or for several: "£55 £27.50", "£26.00 2 £52.00". But "£8 – £18" is open. */
function lowest(text: string) {
  const prices = text.replace(unitPrice, ' ').match(everyPrice) ?? []
  return /\d\s?[–-]/.test(text)
    ? ''
    : String(Math.min(...prices.map((price) => Number(parseSharedPrice(price)))))
}

const isName = (line: string) =>
  isTitle(line) && !sentencePattern.test(line) && !aboutProduct.test(line) && !isWrittenByShop(line)

/** "Choose a size", "Colour: Moss", "M / UK 12 · Very good", "38 reviews", a price among words, a number or day, or a mark. */
const aboutProduct =
  /^(?:qty|quantity|size|colou?r|by|for|from|or|and|with|per|add|ask|buy|check|choose|collect|continue|edit|make|message|move|notify|pay|remove|see|select|shop|show|view|visit)\b|^[\p{L} ]{2,20}:|\S\s*[·|>•]\s*\S|\s\/\s|^\d[\d,.]*\+? \p{L}+$|[£%]|(?:\d\D*){6}|\d \p{L}{3,9} 20\d\d|^[^\p{L}\d]/iu
