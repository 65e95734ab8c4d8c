import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, formerPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, shopPattern, sumPattern } from './shop-lines'
import { countPattern } from './typed-list'

/** The products of a copied page, basket or mail. Where none of the lines beside a price stands out, all are in doubt. */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const { prices, gaps } = pricesIn(lines)
  const [first = [], second = []] = gaps
  // Names are below their prices if one follows each, and none is as far above the first price as above the second.
  const areFollowed = gaps.slice(1).every(([name]) => name) && !first.at(-second.length)
  const isBelow = prices.length > 1 && (areFollowed || !first.some(Boolean))
  // Above as much as is between all other prices, the list itself is named.
  const usual = second.filter(Boolean).length
  const isUsual = (gap: readonly string[]) =>
    !isLong(gap) && gap.filter(Boolean).length === usual && gap.some((name) => name.includes(' '))
  const most = prices.length > 2 && gaps.slice(1, -1).every(isUsual) ? usual : 6
  let isDoubtful = false
  return prices.flatMap(({ price, start }, at) => {
    const gap = isBelow ? [] : (gaps[at] ?? [])
    const near = gap.filter(Boolean).slice(-most)
    const below = gaps[at + 1]?.slice(0, 2).find(Boolean)
    // What stands below the only price may be the name, too.
    if (below && (isBelow || prices.length === 1)) near.push(below)
    const name = outstanding(near)
    isDoubtful ||= !name || (name === below && near.length > 1)
    // Another list may begin: "You may also like". On a page with more than products, "Hardback" is a choice.
    isDoubtful ||= at > 0 && (isLong(gap) || (isLong(first) && !name.includes(' ')))
    const about = { price: lowest(price), line: '', isDoubtful }
    return (name && name !== below ? [name] : near).map((line) => ({
      ...about,
      name: line.replace(countPattern, ''),
      place: lines.indexOf(line, start),
    }))
  })
}

const isLong = (gap: readonly string[]) => gap.length > 10 || gap.filter(Boolean).length > 2

/** The prices of a page, and the lines above each and behind the last one. Those that can't be names are left blank. */
function pricesIn(lines: readonly string[]) {
  const labels = labelsOf(lines)
  const prices: { price: string; start: number }[] = []
  const gaps: string[][] = [[]]
  for (const [place, line] of lines.entries()) {
    const [before = '', gap, last] = [lines[place - 1], gaps.at(-1), prices.at(-1)]
    if (!isAmountAlone(line) || sumPattern.test(before))
      gap?.push(line !== before && isName(line) && !labels.has(withoutDigits(line)) ? line : '')
    // Another price of the same.
    else if (last && !gap?.some(Boolean)) last.price += ` ${line}`
    else {
      prices.push({ price: line, start: place - (gap?.length ?? 0) })
      gaps.push([])
    }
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
  isTitle(line) && !sentencePattern.test(line) && !aboutProduct.test(line) && !shopPattern.test(line)

/** "Choose a size", "Colour: Moss", "M / UK 12 · Very good", "38 reviews", a price among words, a number or day, or a mark. */
const aboutProduct =
  /^(?:qty|size|colou?r|by|for|from|or|with|add|choose|collect|make|select|view)\b|^[\p{L} ]{2,20}:|\s[·|>•/]\s|^\d[\d,.]*\+? \p{L}+$|[£%]|\d\D{1,9}20\d\d|^[^\p{L}\d]/iu
