import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, formerPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, shopPattern, sumPattern } from './shop-lines'
import { countPattern } from './typed-list'

/** The products of a copied page, basket or mail. Where it is open which name belongs to a price, all are in doubt. */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const { prices, gaps } = pricesIn(lines)
  // Behind many lines, another list may begin: "You may also like".
  const end = [...prices.keys(), prices.length].findIndex((at) => at > 0 && !(prices[at]?.isNear))
  const areAbove = gaps.slice(0, end).filter((gap) => gap.at(-1)).length
  const areBelow = gaps.slice(1, end + 1).filter(([name]) => name).length
  const isBelow = areBelow > areAbove
  // "Paperback" may stand below a name, and "Quick view" above a price.
  const isBetween = gaps[0]?.some(Boolean) && gaps[0].at(-1) === '' && !gaps[end]?.includes('')
  const isOpen = end > 1 && (areAbove === areBelow || (isBelow && isBetween))
  const usual = Math.max(...gaps.slice(1, end).map(namesAbove).filter((names) => names.some((name) => name.includes(' '))).map(({length})=>length))
  return prices.flatMap(({ price, start }, at) => {
    const [above = [], below = []] = gaps.slice(at)
    const isFollowed = isBelow && (at < end || end > 1)
    const near = isFollowed ? namesBelow(below) : namesAbove(above).slice(-(usual > 0 ? usual : 6))
    const [next] = end === 1 && !isBelow ? namesBelow(below) : []
    // What stands below the only price may be the name, too.
    if (at === 0 && next) near.push(next)
    const name = outstanding(near) || (isFollowed && near[0]) || ''
    const isDoubtful = isOpen || at >= end || !name || name === next
    const about = { price: lowest(price), line: '', isDoubtful }
    return (name && name !== next ? [name] : near).map((line) => ({
      ...about,
      name: line.replace(countPattern, ''),
      place: lines.indexOf(line, start),
    }))
  })
}

/** What stands between a button and the price below it, or else between them and the button above. */
const namesAbove = (gap: readonly string[]) => partsOf(gap).at(-1) ?? []
const namesBelow = (gap: readonly string[]) => partsOf(gap)[0] ?? []
const partsOf = (gap: readonly string[]) =>
  gap
    .join('\n')
    .split(/\n{2,}/)
    .map((part) => part.split('\n').filter(Boolean))
    .filter(({ length }) => length > 0)

/** The prices of a page, and the names above each and behind the last one, with a blank for each button. */
function pricesIn(lines: readonly string[]) {
  const labels = labelsOf(lines)
  const prices: { price: string; start: number; isNear: boolean }[] = []
  const gaps: string[][] = [[]]
  let start = 0
  for (const [place, line] of lines.entries()) {
    const [before = '', gap, last] = [lines[place - 1], gaps.at(-1), prices.at(-1)]
    if (!isAmountAlone(line) || sumPattern.test(before)) {
      if (line === before) continue
      const isLabel = labels.has(withoutDigits(line))
      if (isLabel ? !/\d/.test(line) : shopPattern.test(line)) gap?.push('')
      else if (!isLabel && isName(line)) gap?.push(line)
      continue
    }
    // One of several sizes.
    const price = /^\d+ ?\p{L}+$/u.test(before) ? '' : line
    // Another price of the same.
    if (last && !gap?.some(Boolean)) last.price += ` ${price}`
    else {
      prices.push({ price, start, isNear: place - start < 12 && (gap?.filter(Boolean).length??0) < 3 })
      gaps.push([])
    }
    start = place
  }
  return { prices, gaps }
}

/** Names are longer than an author or a place. Shorter ones are plain where they stand alone, or below "BESTSELLER". */
function outstanding(lines: readonly string[]) {
  const [name = '', other = ''] = lines
    .filter((line) => !/^\p{Lu}+$/u.test(line))
    .sort((one, other) => other.length - one.length)
  return !other || (name.split(' ').length > 2 && other.length <= name.length / 2) ? name : ''
}

/** What stands above different prices, such as "Remove" or "Code 118-204", names no product. */
function labelsOf(lines: readonly string[]) {
  const prices = new Map<string, string>()
  const labels = new Set<string>()
  let price = ''
  for (const line of lines.toReversed()) {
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
  const prices = text.replace(formerPrice, ' ').match(everyPrice)?.map(parseSharedPrice) ?? []
  const [price = ''] = prices.sort((one, other) => Number(one) - Number(other))
  return /\d\s?[–-]/.test(text) ? '' : price
}

const isName = (line: string) =>
  isTitle(line) && !fieldPattern.test(line) && !sentencePattern.test(line) && !aboutProduct.test(line) && !shopPattern.test(line)

/** "Choose a size", "Colour: Moss", "M / UK 12 · Very good", "38 reviews", a price among words, a number or day, or a mark. */
const aboutProduct =
  /^(?:qty|size|colou?r|by|for|from|or|with|add|choose|collect|make|select|view)\b|\s[·|>•/]\s|^\d[\d,.]*\+? \p{L}+$|[£%]|\d\D{1,9}20\d\d|^[^\p{L}\d]/iu
const fieldPattern = /^\p{L}+(?: \p{Ll}+)*:/u
