import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, formerPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, isSumAlone, shopPattern, sumPattern } from './shop-lines'
import { countPattern } from './typed-list'

/** The products of a copied page, basket or mail. Where it is open which name belongs to a price, all are in doubt. */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const { prices, gaps } = pricesIn(lines)
  let { isBelow, isDoubtful } = sideOf(gaps)
  const sizes = gaps.slice(1, -1).map((gap) => (gap.join().includes(' ') ? gap.filter(Boolean).length : 0))
  const usual = Math.max(0, ...sizes)
  return prices.flatMap(({ price }, at) => {
    const [above = [], below = []] = gaps.slice(at, at + 2).map((gap) => gap.filter(Boolean))
    // What stands below the only price may be the name, too.
    const next = isBelow || prices.length === 1 ? below.slice(0, 1) : []
    const all = [...(isBelow ? [] : above.slice(-(usual || 6))), ...next]
    const likely = prices.length > 1 ? outstanding(all) : all
    isDoubtful ||= likely.length !== 1
    return likely.map((line) => ({
      name: line.replace(countPattern, ''),
      price: lowest(price),
      line: '',
      place: lines.indexOf(line, prices[at - 1]?.place),
      isDoubtful: isDoubtful || !price,
    }))
  })
}

/** Whether names stand below their prices. Mostly they are next to them, with buttons between products. */
function sideOf(gaps: readonly string[][]) {
  const [first = [], last = []] = [gaps[0], gaps.at(-1)]
  const [top = '', bottom = ''] = [first.findLast(Boolean), last.find(Boolean)]
  if (!top || !bottom || gaps.length < 3) return { isBelow: !top, isDoubtful: false }
  const above = gaps.slice(0, -1).filter((gap) => gap.at(-1)).length
  const below = gaps.slice(1).filter(([name]) => name).length
  // Else the longer end of the list is no menu. "Paperback" may stand below a name, and "Quick view" above a price.
  const isLonger = bottom.length > top.length
  const isEven = below > 1 && (above === below || (first.at(-1) === '' && !(isLonger && last.includes(''))))
  const isBelow = isEven ? isLonger : below > Math.max(above, 1)
  return { isBelow, isDoubtful: isEven || (isBelow && above > 1) }
}

/** The prices of a page, and the names above each and behind the last one, with a blank for each button, cost or "SOLD OUT". */
function pricesIn(lines: readonly string[]) {
  const labels = labelsOf(lines)
  const prices: { price: string; place: number }[] = []
  const gaps: string[][] = [[]]
  for (const [place, line] of lines.entries()) {
    const [before = '', gap = [], last] = [lines[place - 1], gaps.at(-1), prices.at(-1)]
    const isUnpriced = /^(?:Sold out|(?:Currently )?[Uu]navailable)/.test(line)
    const isBreak =
      labels.has(textOf(line)) || [shopPattern, sumPattern, /^[A-Z ]+$/].some((pattern) => pattern.test(line))
    if (isUnpriced || (isAmountAlone(line) && !isSumAlone(before))) {
      const price = isUnpriced ? '' : line
      const between = lines.slice(Math.max(last?.place ?? place, place - 20), place).map(textOf)
      if (!last || gap.some(Boolean)) {
        prices.push({ price, place })
        gaps.push([])
      } else if (between.every((text) => text.split(' ').length < 6)) last.price += ` ${price}`
    } else if (isBreak && !/^[^£]*\d|^\p{L}+:/u.test(line)) gap.push('')
    else if (!isBreak && isTitle(line) && !sentencePattern.test(line) && !detail.test(line)) gap.push(line)
  }
  return { prices, gaps }
}

/** Names are longer than an author or a place. Shorter ones are plain where they stand alone, or below "BESTSELLER". */
function outstanding(names: readonly string[]) {
  const [name = '', other = ''] = names.toSorted((one, other) => other.length - one.length)
  return name.split(' ').length > 2 && other.length <= name.length * 0.6 ? [name] : names
}

/** What stands beside several prices, such as "Remove" or "Code 118-204", names no product. */
function labelsOf(lines: readonly string[]) {
  const parts = lines.map((line) => (isAmountAlone(line) ? '\0' : textOf(line))).join('\n')
  const texts = parts.split('\0').flatMap((part) => [...new Set(part.split('\n'))])
  const last = new Map(texts.map((text, at) => [text, at]))
  return new Set(texts.filter((text, at) => last.get(text) !== at))
}

/** "Colour: Moss" and "Colour: Tan" are the same. */
const textOf = (line: string) => line.replace(/\d+|(?<=^\p{L}+:).*/gu, '')

/** Higher prices are over, or for several: "£55 £27.50", "£26.00 2 £52.00". But "£8 – £18" is open. */
export function lowest(text: string) {
  const prices = text.replace(formerPrice, ' ').match(everyPrice)?.map(parseSharedPrice).map(Number) ?? []
  return prices.length > 0 && !/£[\d.]+\s?[–-]/.test(text) ? String(Math.min(...prices)) : ''
}

/** "Choose a size", "Colour: Moss", "M / UK 12 · Very good", "38 reviews", a price among words, a number or day, or a mark. */
const detail =
  /^(?:[Bb]y|[Ff]rom|For|Qty|Add|Choose|Select|View)\b|^\p{L}+(?: \p{Ll}+)*:(?! (?:The|A) \S+ )|\s[·|>•/]\s|\bprice$|^\d[\d,.–+ (-]*\p{L}+\)?$|[£%]|\d\D{1,9}20\d\d|^[^\p{L}\d]/u
