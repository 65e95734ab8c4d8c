import { extractProductUrls } from '~/app/products/links/product-url'
import {
  buildImportRowId,
  type GiftDraft,
  linesAboutLinks,
  parseSharedLine,
  parseSharedTextToGifts,
} from '../shared-text/gift-draft'
import { GBP_PRICE_PATTERN, parseSharedPrice } from '../shared-text/shared-price'
import { splitTextLines } from '../shared-text/text-lines'

/** The gifts of a pasted text: one for each link, and one for each entry of a list or an order. */
export function pastedGifts(text: string): GiftDraft[] {
  const lines = splitTextLines(text)
  const linesOf = linesAboutLinks(lines)
  const linked = parseSharedTextToGifts(text, Number.POSITIVE_INFINITY)
  if (linesOf.size === 0) {
    const entries = listEntries(lines)
    return entries.length > 1 ? entries.map(draftOf) : linked
  }
  const told = new Set([...linesOf.values()].flat())
  const others = lines.map((line) => (told.has(line) || extractProductUrls(line, 1).length > 0 ? '' : line))
  // Much is said around links that is no gift.
  const entries = listEntries(others).filter(({ isPriced, isMarked }) => isPriced || isMarked)
  return [...linked, ...entries.map(draftOf)]
}

interface Entry {
  line: string
  price: string
  isPriced: boolean
  isMarked: boolean
}

/** An empty line stands for something else, whose price may follow. */
function listEntries(lines: string[]) {
  const isMail = lines.some((line) => mailPattern.test(line))
  const isMarked = lines.filter((line) => markPattern.test(line)).length > 1
  const entries: Entry[] = []
  let isInSum = false
  for (const line of lines) {
    if (!line) {
      isInSum = true
      continue
    }
    const text = line.replace(markPattern, '').trim()
    const isPriced = GBP_PRICE_PATTERN.test(text)
    if (isAmountAlone(text)) {
      const above = entries.at(-1)
      if (isPriced && above && !above.isPriced && !isInSum)
        Object.assign(above, { isPriced, price: onlyPrice(text) })
      continue
    }
    isInSum = sumPattern.test(text)
    const isBesideList = isMarked && !isPriced && !markPattern.test(line)
    if (isInSum || isBesideList || text.endsWith(':') || chatterPattern.test(text)) continue
    entries.push({ line: text, isPriced, isMarked: markPattern.test(line), price: onlyPrice(text) })
  }
  const isProse = !isMarked && entries.some(({ line }) => line.length > longestEntry)
  if (isProse) return []
  return isMail ? entries.filter((entry) => entry.isPriced) : entries
}

function draftOf({ line, price, isPriced }: Entry, index: number): GiftDraft {
  const named = line.replace(countPattern, '')
  const draft = parseSharedLine(named)
  // What stands between two prices is about them.
  const name =
    isPriced && !price ? named.slice(0, named.search(GBP_PRICE_PATTERN)).replace(leadPattern, '') : ''
  return { ...draft, id: buildImportRowId(index, line), name: name || draft.name, price }
}

/** Two prices, such as a range or an old and a new one, leave open which it is. */
function onlyPrice(text: string) {
  const prices = new Set(text.match(everyPrice)?.map(parseSharedPrice))
  return prices.size === 1 && !rangePattern.test(text) ? parseSharedPrice(text) : ''
}

const isAmountAlone = (text: string) => {
  const words = text.replace(everyPrice, ' ').trim()
  return !/\p{L}{2}/u.test(words) || besideAmountPattern.test(words)
}

const everyPrice = new RegExp(GBP_PRICE_PATTERN.source, 'gi')
const rangePattern = /£\s?\d[\d.,]*\s?(?:-|–|to)\s?£?\d/i
/** What lists put before their entries. */
const markPattern = /^(?:[-*•‣◦–—☐☑✓✔□]|\[[ x]?\]|\d{1,2}[.)](?=\s))\s*/iu
const countPattern = /^(?:qty:?\s*)?\d{1,2}\s?[x×]\s+/i
const leadPattern = /[\s:–—-]*(?:\b(?:was|from|now|about|around|between))?[\s:–—-]*$/i
const longestEntry = 120
const besideAmountPattern = /^(?:each|now|only|price|cost|about|around|ea|qty|quantity)[\s:.\dx]*$/i
const mailPattern =
  /\b(?:order (?:number|confirm\w*|no|summary|total|details)|your order|sub-?total|dispatched|thank(?:s| you) for (?:your order|shopping))\b/i
const sumPattern =
  /^(?:(?:order |grand |basket )?(?:sub-?)?total|(?:standard |free |express |next day )?(?:delivery|postage|shipping)|p&p|vat|discount|you saved?|promo\w*|voucher code|gift wrap(?:ping)?|paid|payment|refund|budget|spent)\b/i
const chatterPattern =
  /^(?:hi|hello|hey|dear|thanks?|order (?:number|no|confirm\w*|placed|date|details|summary)|your order|estimated|arriv(?:es|ing)|dispatched|sold by|size|colou?r|qty|quantity|sent from|kind regards|view (?:your )?order|track|need help|questions|billing|delivering to|items? in|merry christmas|(?:christmas|birthday) (?:list|ideas|gifts|presents)|(?:gift|present|wish) ?(?:list|ideas)$|wishlist$)\b/i
