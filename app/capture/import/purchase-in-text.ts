/** What a text says of a gift: that it is bought, or something which may mean that. */
export type PurchaseInText = 'bought' | 'unclear' | undefined

/** In a column of a table: "yes", "✔", "ordered 3/12", "need to get" */
export function purchaseInCell(cell = ''): PurchaseInText {
  if (!/[\p{L}\d✓✔☑✅]/u.test(cell) || stillOpen.test(cell)) return undefined
  return isBought.test(cell) ? 'bought' : 'unclear'
}

const stillOpen =
  /^(?:n|no|nope|false|0)\b|\b(?:not|to (?:be|buy|get|order)|need\w*|want\w*|ideas?|inspiration|maybe)\b/i
const isBought =
  /^(?:y|yes|yep|true|x|1)\b|^\d{1,2}[/.-]\d|[✓✔☑✅]|\b(?:bought|purchased|ordered|paid|got|done|wrapped|delivered|arrived)\b/i

/** Takes "bought ✔", "(ordered)" or "- got it" from behind a gift, or before its price. */
export function withoutPurchase(line: string): { text: string; purchase?: PurchaseInText } {
  const text = line.replace(boughtBehind, ' ').trim()
  if (text && text !== line) return { text, purchase: 'bought' }
  // "bought one in York for £9"
  const isOpen = !/(?<!-)\b(?:bought|purchased|ordered)\b/i.test(line) || stillOpen.test(line)
  return isOpen ? { text: line } : { text: line, purchase: 'unclear' }
}

const boughtBehind = new RegExp(
  `(?:${[
    '(?<!\\b(?:not|be|been|never|yet))(?:,?\\s|\\s?\\(|\\s[-–—]\\s)(?:already\\s)?(?:bought|purchased|ordered)',
    '(?:,\\s|\\s?\\(|\\s[-–—]\\s)(?:already\\s)?(?:got(?: it| them)?|done|wrapped)',
    '\\s?[✓✔☑✅]',
  ].join('|')})(?:[\\s✓✔☑✅!.)]|\\ufe0f){0,9}(?=£|$)`,
  'iu',
)

/** Below "Bought:" others may follow that are not, so each is for somebody to decide, until "To buy:". */
export function purchaseBelow(line: string, before: PurchaseInText): PurchaseInText {
  if (/^(?:already\s)?(?:bought|purchased|ordered|got|done)\P{L}*$/iu.test(line)) return 'unclear'
  return /^(?:still\s)?(?:to (?:buy|get|order)|need(?:ed)?)\P{L}*$/iu.test(line) ? undefined : before
}
