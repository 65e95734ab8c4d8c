import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, onlyPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { isAmountAlone, isSum, isWrittenByShop } from './shop-lines'

/** The products of a text that was copied from a shop's page, a basket or a mail, where prices stand on their own lines. */
export function giftsOfPage(lines: readonly string[]): FoundGift[] {
  const names = lines.map((line) => (isName(line) ? line : ''))
  const prices = [...lines.entries()].filter(
    ([place, line]) => isAmountAlone(line) && !isSum(line) && !isSum(lines[place - 1]),
  )
  const isList = prices.length > 1
  const isBelow = isList && !names.slice(0, prices[0]?.[0]).some(Boolean)
  const gifts: FoundGift[] = []
  let start = 0
  for (const [place, line] of prices) {
    const [above, below = ''] = [names.slice(start, place), names[place + 1]]
    const name = isBelow ? below : longestOf(isList ? lastBlock(above) : [...above, below])
    const last = gifts.at(-1)
    // What stands below the only price may be the name, too.
    if (name && (isBelow || name !== below))
      gifts.push({ name, price: line, line: '', place: lines.indexOf(name, start) })
    // Another price of the same.
    else if (last) last.price += ` ${line}`
    start = place + 1
  }
  return gifts.map((gift) => ({
    ...gift,
    price: onlyPrice(gift.price) || (gifts.length > 1 ? lowest(gift.price) : ''),
  }))
}

/** The lines right above a price: before them, more may be said of the last product. */
const lastBlock = (above: readonly string[]) =>
  above.join('\n').trim().split('\n\n').at(-1)?.split('\n') ?? []

const longestOf = (lines: readonly string[]) =>
  lines.reduce((one, other) => (other.length > one.length ? other : one), '')

/** In a list, higher prices are over, or for several: "£55 £27.50", "£26.00 2 £52.00". But "£8 – £18" is open. */
const lowest = (text: string) =>
  /\d\s?[–-]/.test(text)
    ? ''
    : String(Math.min(...(text.match(everyPrice) ?? []).map((price) => Number(parseSharedPrice(price)))))

const isName = (line: string) =>
  isTitle(line) &&
  ![sentencePattern, aboutProduct, requestPattern].some((pattern) => pattern.test(line)) &&
  !isWrittenByShop(line)

/** "Colour: Moss", "M / UK 12 · Very good", "by Polestar", "38 reviews", a price among words, a number or day, or somebody's own. */
const aboutProduct =
  /^(?:qty|quantity|size|colou?r)\b|^[\p{L} ]{2,20}:|\S\s*[·|>•]\s*\S|\S\s\/\s\S|^(?:[Bb]y|from|or|and|with|per)\s|^\d[\d,.]*\+? \p{L}+$|[£%]|(?:\d\D*){6}|^["“‘[]/u
/** "Choose your size", "Add a gift message" */
const requestPattern =
  /^(?:add|ask|buy|check|choose|collect|continue|edit|make|message|move|notify|pay|remove|see|select|shop|show|view|visit)\s/i
