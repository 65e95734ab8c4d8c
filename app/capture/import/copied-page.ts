import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, formerPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, isSumAlone, shopPattern, sumPattern } from './shop-lines'
import { countPattern } from './typed-list'

/** The products of a copied page, basket or mail. Where it is open which name belongs to a price, all are in doubt. */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const { prices, gaps } = pricesIn(lines)
  // Behind many lines, another list may begin: "You may also like".
  const end = [...prices, { isFar: true }].findIndex(({ isFar }) => isFar)
  const [first = [], last = []] = [gaps[0], gaps[end]]
  const sizes = gaps.slice(1, end).map((gap) => (gap.join().includes(' ') ? namesAbove(gap).length : 0))
  const usual = Math.max(0, ...sizes)
  // Names stand next to their prices, and buttons between products. Else the longer end of the list is no menu.
  const above = gaps.slice(0, end).filter((gap) => gap.at(-1)).length
  const below = gaps.slice(1, end + 1).filter(([name]) => name).length
  const isLonger = usual > 0 && (last.find(Boolean) ?? '').length > (first.findLast(Boolean) ?? '').length
  // "Paperback" may stand below a name, and "Quick view" above a price: then only the ends can tell.
  const isBetween =
    first.at(-1) === '' &&
    below > above &&
    !(isLonger && last.includes('') && last.indexOf('') === gaps[1]?.indexOf(''))
  const isBelow =
    !first.some(Boolean) ||
    (end > 1 && last.some(Boolean) && (isBetween ? isLonger : below + Number(isLonger) / 2 > above))
  let isDoubtful =
    end > 1 &&
    first.some(Boolean) &&
    last.some(Boolean) &&
    (above === below || Math.min(above, below) > 1 || isBetween)
  // "Currently unavailable" stands where others have a price.
  const unpriced = gaps
    .slice(1, end > 1 && !isBelow ? end + 1 : 0)
    .flatMap((gap) => gap.filter((line, at) => line && gap[at - 1] === '' && gap.lastIndexOf('') > at))
    .map((name) => ({ name, price: '', line: '', place: lines.indexOf(name), isDoubtful: true }))
  const priced = prices.flatMap(({ price }, at) => {
    const next = gaps[at + 1]?.find(Boolean) ?? ''
    // What stands below the only price may be the name, too.
    const other = end === 1 && at === 0 && !isBelow ? next : ''
    const names = (isBelow ? [next] : [...namesAbove(gaps[at]).slice(-(usual || 6)), other]).filter(Boolean)
    const name = outstanding(names)
    // On a page with more than products, "Hardback" is a choice.
    isDoubtful ||= at >= end || !name || name === other || (at > 0 && !usual && first.length > 2)
    return (name && name !== other ? [name] : names).map((line) => ({
      name: line.replace(countPattern, ''),
      price: lowest(price),
      line: '',
      place: lines.indexOf(line, prices[at - 1]?.place),
      isDoubtful,
    }))
  })
  return [...priced, ...unpriced]
}

/** The names above a price, up to the next button. */
const namesAbove = (gap: readonly string[] = []) =>
  gap.slice(gap.lastIndexOf('', gap.findLastIndex(Boolean)) + 1).filter(Boolean)

/** The prices of a page, and the names above each and behind the last one, with a blank for each button, cost or "SOLD OUT". */
function pricesIn(lines: readonly string[]) {
  const labels = labelsOf(lines)
  const prices: { price: string; place: number; isFar: boolean }[] = []
  const gaps: string[][] = [[]]
  for (const [place, line] of lines.entries()) {
    const [before = '', gap = [], last] = [lines[place - 1], gaps.at(-1), prices.at(-1)]
    const names = gap.filter(Boolean).length
    const isBreak = shopPattern.test(line) || sumPattern.test(line) || /^[A-Z ]+$/.test(line)
    if (isAmountAlone(line) && !isSumAlone(before)) {
      // "30ml" or "CD" may be one of several.
      const isChoice = /^(?:\d+ ?)?\p{L}{1,2}$/u.test(before)
      if (!last || names > 0) {
        const isListed = lines
          .slice(last?.place, place - 1)
          .some((line) => /\p{L}{3}/u.test(line) && labels.has(textOf(line)))
        prices.push({
          price: isChoice ? '' : line,
          place,
          isFar: !!last && !isListed && place - last.place > 5,
        })
        gaps.push([])
      } else if (!isChoice) last.price += ` ${line}`
    } else if (labels.has(textOf(line)) || isBreak) {
      if (!/^[^£]*\d|^\p{L}+:/u.test(line)) gap.push('')
    } else if (isTitle(line) && !sentencePattern.test(line) && !aboutProduct.test(line)) gap.push(line)
  }
  return { prices, gaps }
}

/** Names are longer than an author or a place. Shorter ones are plain where they stand alone, or below "BESTSELLER". */
function outstanding(lines: readonly string[]) {
  const [name = '', other = ''] = lines.toSorted((one, other) => other.length - one.length)
  return !other || (name.split(' ').length > 2 && other.length <= name.length / 2) ? name : ''
}

/** What stands above different prices, such as "Remove" or "Code 118-204", names no product. */
function labelsOf(lines: readonly string[]) {
  const prices = new Map<string, string>()
  const labels = new Set<string>()
  let price = ''
  for (const line of lines.toReversed()) {
    const text = textOf(line)
    if (isAmountAlone(line)) price = line
    else if ((prices.get(text) ?? price) !== price) labels.add(text)
    else prices.set(text, price)
  }
  return labels
}

/** "Colour: Moss" and "Colour: Tan" are the same. */
const textOf = (line: string) => line.replace(/\d+|(?<=^\p{L}+:).*/gu, '')

/** Higher prices are over, or for several: "£55 £27.50", "£26.00 2 £52.00". But "£8 – £18" is open. */
function lowest(text: string) {
  const prices = text.replace(formerPrice, ' ').match(everyPrice)?.map(parseSharedPrice).map(Number)
  const isOpen = /\d\s?[–-]|\(\d+ ?\p{L}+\).*£/u.test(text)
  return prices && !isOpen ? String(Math.min(...prices)) : ''
}

/** "Choose a size", "Colour: Moss", "M / UK 12 · Very good", "38 reviews", a price among words, a number or day, or a mark. */
const aboutProduct =
  /^(?:[Bb]y|[Ff]rom|For|Qty|Add|Choose|Select|View)\b|^\p{L}+(?: \p{Ll}+)*:(?! (?:The|A) \S+ )|\s[·|>•/]\s|\bprice$|^\d[\d,.–+ (-]*\p{L}+\)?$|[£%]|\d\D{1,9}20\d\d|^[^\p{L}\d]/u
