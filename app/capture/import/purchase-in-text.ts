import { everyPrice } from '../shared-text/shared-price'
import { isAboutPurchase, isDoubted, isOpen, isPurchase, mayTell } from './purchase-words'

/** What a text says of a gift: that it is bought, or something which may mean that. */
export type PurchaseInText = 'bought' | 'unclear' | undefined

/** In a column of a table: "yes", "✔", "ordered 3/12", "need to get", "got it, not wrapped" */
export function purchaseInCell(cell = ''): PurchaseInText {
  const [answer = ''] = cell.split(/\s[-–—]\s|(?<=\p{L})(?:[,;]|\s\()/u)
  if (!/[\p{L}\d✓✔☑✅]/u.test(cell) || /^(?:n|false|0)\b/i.test(cell) || isOpen.test(answer)) return undefined
  return isBought.test(cell) && !isDoubted.test(cell) ? 'bought' : 'unclear'
}

const isBought =
  /^(?:y|yes|yep|true|x|1)\b|^\d{1,2}[/.-]\d|[✓✔☑✅]|\b(?:bought|purchased|ordered|paid|got|done|sorted|collected|hidden|wrapped|delivered|arrived)\b/i

/** Takes "bought ✔", "(got it from the market)" or "- hidden in the loft" from a gift, and leaves its price. */
export function withoutPurchase(line: string): { text: string; purchase?: PurchaseInText } {
  const ticked = line.replace(/\s?[✓✔☑✅]\ufe0f?\s?/g, ' - done - ')
  // Every second part is a mark.
  const parts = (isOpen.test(line) ? ticked : ticked.replace(boughtLast, '$1- ')).split(marks)
  const at = parts.findIndex((part, at) => at > 1 && isPurchase(part))
  if (at < 0) {
    const isTold = parts.some((part) => mayTell.test(part) && !isOpen.test(part))
    return isTold ? { text: line, purchase: 'unclear' } : { text: line }
  }
  const [gift, remark] = [parts.slice(0, at - 1).join(''), parts.slice(at - 1)]
  const said = remark.join('')
  const isSure = isText(gift) && !isOpen.test(gift) && !mayTell.test(gift) && !isDoubted.test(said)
  // "Scarf - bought, mittens"
  if (!isSure || !remark.filter(isText).every(isAboutPurchase)) return { text: line, purchase: 'unclear' }
  return { text: [gift, ...(said.match(everyPrice) ?? [])].join(' ').trim(), purchase: 'bought' }
}

const isText = (part: string) => /\p{L}/u.test(part)
/** "Scarf bought", but no long tale of what somebody bought */
const boughtLast = /^((?:[\p{L}\d'’]+ ){1,4}?)(?=(?:already )?(?:bought|purchased|ordered)(?:[,.!]| £|$))/iu
/** Prices, brackets, pictures, and what ends a word */
const marks =
  /(\s?(?:£\d[\d.,]*|[()[\]]|\p{Extended_Pictographic}\ufe0f?|[-–—,;:.!?=/]{1,9}(?=[\s)\]]|$))\s?)/u

/** Below "Bought:" others may follow that are not, so each is for somebody to decide, until "To buy:". */
export function purchaseBelow(line: string, before: PurchaseInText): PurchaseInText {
  if (boughtHeading.test(line)) return 'unclear'
  return toBuyHeading.test(line) ? undefined : before
}

const boughtHeading =
  /^(?:already\s)?(?:bought|purchased|ordered|got|done|sorted|wrapped)(?: already| so far)?\P{L}*$/iu
const toBuyHeading = /^(?:still\s)?(?:to (?:buy|get|order)|need(?:ed)?)\P{L}*$/iu
