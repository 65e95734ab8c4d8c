import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, onlyPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, isSum, isSumAlone, isWrittenByShop } from './shop-lines'

/** A line of a page. Its text is kept where it may name a product, and `isName` says that it isn't said of each. */
type Line = { name: string; place: number; isName: boolean }

/**
 * The products of a text that was copied from a shop's page, a basket or a mail, where prices stand on their own lines.
 * A name stands out, or right beside its price as most do. Where neither is so, all that may be it come in doubt.
 */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const { parts, prices } = partsOf(lines)
  const isList = prices.length > 1
  const [top = [], second = [], last = []] = [parts[0], parts[1], parts.at(-1)]
  // Names may also stand below their prices. Then the last one is followed by as much as the others.
  const isWhole = isList && isAlike(last, second)
  const isBelow = isWhole && !isAlike(top.toReversed(), second.toReversed())
  // What stands above the first price may be a heading as well as its name.
  const isOpen = isWhole && !isBelow && `${last[0]?.name}`.length > `${top.at(-1)?.name}`.length
  // What stands below the only price may be the name, too.
  const below = isList ? [] : second.slice(0, 1)
  const products = prices.map((price, at) => {
    const near = isBelow ? parts[at + 1]?.slice(0, second.length) : parts[at]?.toReversed()
    const names = (near ?? []).filter(({ isName }) => isName)
    return { price, names, own: outstanding([...names, ...below]) }
  })
  const later = products.slice(1)
  // Where more stands than between the others, another list may begin: "Customers also viewed".
  const least = later.length > 1 ? Math.min(...later.map(({ names }) => names.length)) : 1
  const length = later.findIndex(({ names }) => names.length > least) + 1 || products.length
  const isNear =
    length > 1 && later.filter(({ names, own }) => own && own === names[0]).length >= later.length / 2
  let isSure = !isOpen
  return products.flatMap(({ price, names, own }, at) => {
    const found = isNear ? names[0] : own
    // "Stalls" and "Adult" stand below the name of a show.
    const name = at > 0 || names.length < 2 || found?.name.includes(' ') ? found : undefined
    // "£8 – £18" is open, and may be one to filter by.
    const isRange = /\d\s?[–-]/.test(price)
    isSure &&= !!name && at < length && !isRange
    const amount = isOpen || isRange ? '' : onlyPrice(price) || (isList ? lowest(price) : '')
    const about = { price: amount, line: '', isDoubtful: !isSure }
    return (name ? [name] : names.slice(0, 6)).map((one) => ({ ...one, ...about }))
  })
}

const isAlike = (part: readonly Line[], other: readonly Line[]) =>
  other.every(({ name }, at) => !name === !part[at]?.name)

/** What stands between the prices, and the prices. Those with nothing between them are of the same product. */
function partsOf(lines: readonly string[]) {
  const labels = labelsOf(lines)
  const parts: Line[][] = [[]]
  const prices: string[] = []
  for (const [place, line] of lines.entries()) {
    const part = parts.at(-1) ?? []
    // An empty basket costs £0.00.
    if (isAmountAlone(line) && /[1-9]/.test(line) && !isSum(line) && !isSum(lines[place - 1])) {
      const isSame = prices.length > 0 && !part.some(({ isName }) => isName)
      if (isSame) part.length = 0
      else parts.push([])
      prices.push(isSame ? `${prices.pop()} ${line}` : line)
    } else if (line) {
      const isName = isText(line) && !labels.has(withoutDigits(line))
      part.push({ name: isText(line) ? line : '', place, isName })
    }
  }
  return { parts, prices }
}

/** Names are longer than what else stands there. Short ones may be an author or a place, unless they stand alone. */
function outstanding(lines: readonly Line[]) {
  const [longest, other] = lines
    // "BESTSELLER"
    .filter(({ name, isName }) => isName && !/^\p{Lu}+$/u.test(name))
    .sort((one, other) => other.name.length - one.name.length)
  const { name = '' } = longest ?? {}
  return !other || (/ .* /.test(name) && other.name.length <= name.length / 2) ? longest : undefined
}

/** What stands above different prices, such as "Remove" or "Code 118-204", names no product. */
function labelsOf(lines: readonly string[]) {
  const prices = new Map<string, string>()
  let price = ''
  return new Set(
    lines.toReversed().flatMap((line) => {
      if (isAmountAlone(line)) price = line
      const known = prices.get(withoutDigits(line)) ?? price
      prices.set(withoutDigits(line), known)
      return known === price ? [] : withoutDigits(line)
    }),
  )
}

const withoutDigits = (line: string) => line.replace(/\d+/g, '')

/** In a list, higher prices are over, or for several: "£55 £27.50", "£26.00 2 £52.00". */
const lowest = (text: string) =>
  String(Math.min(...(text.match(everyPrice) ?? []).map((price) => Number(parseSharedPrice(price)))))

const isText = (line: string) =>
  isTitle(line) &&
  // "Sale price" and "Postage"
  !isAmountAlone(`£1 ${line}`) &&
  !isSumAlone(line) &&
  ![sentencePattern, aboutProduct, requestPattern].some((pattern) => pattern.test(line)) &&
  !isWrittenByShop(line)

/** "Colour: Moss", "M / UK 12 · Very good", "by Polestar", "38 reviews", a price among words, a number or day, or a mark. */
const aboutProduct =
  /^(?:qty|quantity|size|colou?r)\b|^[\p{L} ]{2,20}:|\S\s*[·|>•]\s*\S|\S\s\/\s\S|^(?:[Bb]y|from|or|and|with|per)\s|^\d[\d,.]*\+? \p{L}+$|[£%]|(?:\d\D*){6}|^[^\p{L}\d]/u
/** "Choose your size", "Add a gift message" */
const requestPattern =
  /^(?:add|ask|buy|check|choose|collect|continue|edit|make|message|move|notify|pay|remove|see|select|shop|show|view|visit)\s/i
