import { everyPrice } from '../shared-text/shared-price'

/** What a text says of a gift: that it is bought, or something which may mean that. */
export type PurchaseInText = 'bought' | 'unclear' | undefined

/** In a column of a table: "yes", "✔", "ordered 3/12", "need to get" */
export function purchaseInCell(cell = ''): PurchaseInText {
  if (!/[\p{L}\d✓✔☑✅]/u.test(cell) || stillOpen.test(cell)) return undefined
  return isBought.test(cell) && !isDoubted.test(cell) ? 'bought' : 'unclear'
}

const stillOpen =
  /^(?:n|no|nope|false|0)\b|\b(?:not|to (?:be|buy|get|order)|be|if|nothing|need\w*|want\w*|ideas?|inspiration|maybe)\b|\b(?:has|have|had|is|are|was)n['’]?t\b/i
const isBought =
  /^(?:y|yes|yep|true|x|1)\b|^\d{1,2}[/.-]\d|[✓✔☑✅]|\b(?:bought|purchased|ordered|paid|got|done|sorted|collected|hidden|wrapped|delivered|arrived)\b/i

/** Takes "bought ✔", "(got it from the market)" or "- hidden in the loft" from a gift, and leaves its price. */
export function withoutPurchase(line: string): { text: string; purchase?: PurchaseInText } {
  let [isSaid, isSure] = [false, true]
  const text = line.replace(remarks, (remark, ...[at]) => {
    if (!isSaid) isSure = !isDoubted.test(line.slice(at))
    isSaid = true
    // "Scarf - bought, gloves"
    isSure &&= !/^,\s*\p{L}/u.test(line.slice(at + remark.length, at + remark.length + 9))
    const prices = remark.match(everyPrice) ?? []
    return [...prices.map((price) => ` ${price}`), /\s$/.test(remark) ? ' ' : ''].join('')
  })
  if (isSaid && /\p{L}/u.test(text)) {
    return isSure ? { text: text.trim(), purchase: 'bought' } : { text: line, purchase: 'unclear' }
  }
  // "bought one in York for £9"
  const isOpen = !/(?<!-)\b(?:bought|purchased|ordered)\b|^got\s(?!to\b)/i.test(line) || stillOpen.test(line)
  return isOpen ? { text: line } : { text: line, purchase: 'unclear' }
}

/** Of a list with boxes, what is ticked is bought. Without empty ones, "✓" may stand before every gift. */
export function purchaseInBoxes(lines: readonly string[]) {
  const areBoxes = lines.some((line) => /^\W{0,4}(?:\[\s?\]|[☐□⬜❌])/u.test(line))
  return (line: string): PurchaseInText =>
    areBoxes && /^\W{0,4}(?:\[x\]|[✓✔☑✅])/iu.test(line) ? 'bought' : undefined
}

const { raw } = String
const them = raw`(?:it|them|this|these|both)`
const end = raw`(?=\W*(?:$|[£,;.()[\]!?✓✔☑✅–—-]))`
/** "Collected Poems", "wrapped in paper" and "got to get" go on otherwise. */
const goesOn = raw`(?:${end}|\s(?=\d|(?:${them}|already|and|but|for|from|at|on|online|off|today|yesterday|last)\b))`
/** What somebody says who has a gift. "She's got one" and "not ordered" begin otherwise. */
export const have = raw`(?:(?:i|we|(?:i|we)['’]?ve|it['’]?s|have|is|are|been|just|already|now|all|both|x?\d+)\s)*(?:${[
  raw`(?:bought|purchased|(?:pre-?)?ordered|picked\s(?:${them}\s)?up|got\sin)\b`,
  raw`(?:got|paid|sorted|done|wrapped|collected|arrived|came)${goesOn}`,
  raw`(?:(?:hidden|hiding|stashed)\s)?(?:in|under|behind)\s(?:(?:the|my|our)\s)?(?:loft|attic|wardrobe|cupboard|garage|shed|spare room|bed|stairs)${end}`,
].join('|')})`

/** "Scarf already got", but not "ask if Dad's got". */
const lastWords = [
  raw`(?<=^(?:[^\s,;:.([£–—]|\s(?!-\s)){1,99})`,
  raw`(?<!\b(?:not|be|been|never|yet|to|get|if|when|once|till|until|half|he|she|they|has|have|had|\p{L}+['’](?:s|t|ve)))`,
  raw`\s(?:already\s)?(?:bought|purchased|ordered|paid|got(?:\s${them})?)(?:\salready)?[\s!.]{0,9}(?=[£✓✔☑✅]|$)`,
].join('')

/** Everything that says so: in brackets, behind a mark or a price, or last. A gift may follow behind a comma. */
const remarks = new RegExp(
  [
    raw`\s?[([]${have}[^()[\]]*[)\]]?`,
    raw`(?:\s?[,;:./=]\s|\s[-–—]\s|\s?[✓✔☑✅]\ufe0f?\s?|(?<=£[\d.,]{1,9})\s)${have}[^,;£()]*(?:,\s(?:in|needs|not|coming|picking)\b[^,;£()]*)?`,
    lastWords,
    raw`\s?[✓✔☑✅]\ufe0f?`,
  ].join('|'),
  'giu',
)
/** It may be somebody else's, from another year, sent back, or no more than chosen. */
const isDoubted =
  /\?|\b(?:by|cancel\w*|refund\w*|returned|wrong|last year|half|deposit|another|more|ideas?|mind|list|basket|trolley|cart)\b/i

/** Below "Bought:" others may follow that are not, so each is for somebody to decide, until "To buy:". */
export function purchaseBelow(line: string, before: PurchaseInText): PurchaseInText {
  if (
    /^(?:already\s)?(?:bought|purchased|ordered|got|done|sorted|wrapped)(?:\s(?:already|so far))?\P{L}*$/iu.test(
      line,
    )
  )
    return 'unclear'
  return /^(?:still\s)?(?:to (?:buy|get|order)|need(?:ed)?)\P{L}*$/iu.test(line) ? undefined : before
}
