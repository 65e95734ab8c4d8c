import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, onlyPrice, parseSharedPrice, unitPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, isSum, isWrittenByShop } from './shop-lines'

/**
 * The products of a text that was copied from a shop's page, a basket or a mail, where prices stand on their own lines.
 * Where one line stands out above a price, it is the name. Where none does, all that may be it come in doubt.
 */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const labels = labelsOf(lines)
  const names = lines.map((line, place) =>
    isName(line) && line !== lines[place - 1] && !labels.has(withoutDigits(line)) ? line : '',
  )
  // An empty basket costs £0.00.
  const prices = [...lines.entries()].filter(
    ([place, line]) =>
      isAmountAlone(line) && /^[^-–−]*[1-9]/.test(line) && !isSum(line) && !isSum(lines[place - 1]),
  )
  const places = prices.map(([place]) => place)
  const isList = prices.length > 1
  const isBelow = isList && areBelow(names, places)
  const most = linesOfFirst(names, places)
  const products: { names: string[]; price: string; start: number; isDoubtful: boolean }[] = []
  let start = 0
  let isOver = false
  for (const [place, price] of prices) {
    const above = names.slice(start, place).filter(Boolean)
    // What stands below the only price may be the name, too.
    const below = isBelow || !isList ? (names[place + 1] ?? '') : ''
    const last = products.at(-1)
    const near = [...(isBelow ? [] : above.slice(last ? -MOST : -most)), below].filter(Boolean)
    // Behind more than a line or two, or what is in doubt, another list may begin: "You may also like".
    isOver ||= !!last && (last.isDoubtful || above.length > 2)
    const name = outstanding(near)
    if (near[0]) products.push({ names: name ? [name] : near, price, start, isDoubtful: isOver || !name })
    // Another price of the same.
    else if (last) last.price += ` ${price}`
    start = place + 1
  }
  const unpriced = isList ? goneBelow(start, lines, names) : []
  if (unpriced[0]) products.push({ names: unpriced, price: '', start, isDoubtful: true })
  return products.flatMap(({ names, price, start, isDoubtful }) =>
    names.map((name) => ({
      name,
      price: onlyPrice(price) || (price && products.length > 1 ? lowest(price) : ''),
      line: '',
      place: lines.indexOf(name, start),
      isDoubtful,
    })),
  )
}

/** Whether products have their prices above them. Only the first price may have a heading right above it. */
const areBelow = (names: readonly string[], places: readonly number[]) =>
  !names.slice(0, places[0]).some(Boolean) ||
  (places.length > 2 && places.every((place, at) => names[place + 1] && !!names[place - 1] === (at === 0)))

/** As much as between the other prices belongs to the first one. Above that, the list itself is named. */
function linesOfFirst(names: readonly string[], places: readonly number[]) {
  const [usual = MOST, ...others] = places
    .slice(1)
    .map((place, at) => names.slice(places[at], place).filter(Boolean).length)
    .filter(Boolean)
  return others.length > 0 && others.every((count) => count === usual) ? usual : MOST
}

/** So many lines beside a price may be the name. */
const MOST = 6

/** What stands last may have no price now. */
function goneBelow(start: number, lines: readonly string[], names: readonly string[]) {
  const end = lines.findLastIndex((line) => /\b(?:unavailable|out of stock|sold out)\b/i.test(line))
  return names.slice(start, Math.max(start, end)).filter(Boolean).slice(0, MOST)
}

/** Names are longer than what else stands there. Short ones may be an author or a place, unless they stand alone. */
function outstanding(lines: readonly string[]) {
  const [name = '', other = ''] = lines
    // "BESTSELLER"
    .filter((line) => !/^\p{Lu}+$/u.test(line))
    .sort((one, other) => other.length - one.length)
  return !other || (name.split(' ').length > 2 && other.length <= name.length / 2) ? name : ''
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

/** In a list, higher prices are over, or for several: "£55 £27.50", "£26.00 2 £52.00". But "£8 – £18" is open. */
function lowest(text: string) {
  const prices = text.replace(unitPrice, ' ').match(everyPrice) ?? []
  return /\d\s?[–-]/.test(text)
    ? ''
    : String(Math.min(...prices.map((price) => Number(parseSharedPrice(price)))))
}

const isName = (line: string) =>
  isTitle(line) &&
  ![sentencePattern, aboutProduct, requestPattern].some((pattern) => pattern.test(line)) &&
  !isWrittenByShop(line)

/** "Colour: Moss", "M / UK 12 · Very good", "by Polestar", "38 reviews", a price among words, a number or day, or a mark. */
const aboutProduct =
  /^(?:qty|quantity|size|colou?r)\b|^[\p{L} ]{2,20}:|\S\s*[·|>•]\s*\S|\S\s\/\s\S|^(?:[Bb]y|from|or|and|with|per)\s|^\d[\d,.]*\+? \p{L}+$|[£%]|(?:\d\D*){6}|\d \p{L}{3,9} 20\d\d|^[^\p{L}\d]/u
/** "Choose your size", "Add a gift message" */
const requestPattern =
  /^(?:add|ask|buy|check|choose|collect|continue|edit|make|message|move|notify|pay|remove|see|select|shop|show|view|visit)\s/i
