import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { cutText } from '~/app/core/text/cut-text'
import { sentencePattern } from '~/app/core/text/sentence'
import { extractProductUrls } from '~/app/products/links/product-url'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { withoutShop } from '~/app/products/names/without-shop'
import {
  buildImportRowId,
  type GiftDraft,
  linesAboutLinks,
  parseSharedTextToGifts,
} from '../shared-text/gift-draft'
import { retailerFromPhrase } from '../shared-text/shared-retailer'
import { splitTextLines } from '../shared-text/text-lines'
import { giftsOfPage } from './copied-page'
import type { FoundGift } from './found-gift'
import { headsOfList } from './list-heads'
import { rowsOfTable } from './pasted-table'
import { isAmountAlone, isFromShop, isSum, untilTotal } from './shop-lines'
import { entriesOf, giftsOfList } from './typed-list'

interface PastedGift extends GiftDraft {
  isDoubtful?: boolean | undefined
}

/** The gifts of a pasted text: one for each link, and one for each entry of a list, a basket or an order. */
export function pastedGifts(pasted: string): PastedGift[] {
  const text = withPounds(pasted.trim())
  const lines = splitTextLines(text)
  if (lines.length === 0) return []
  const linesOf = linesAboutLinks(lines)
  if (linesOf.size === 0) {
    const rows = rowsOfTable(text)
    const page = untilTotal(text.split(/\r?\n/).map((line) => collapseWhitespace(line, line.length)))
    const isTyped =
      !isFromShop(lines) && lines.filter(isNameWithPrice).length >= lines.filter(isAmountAlone).length
    const found = rows ?? (isTyped ? null : giftsOfPage(page)) ?? giftsOfList(lines, headsOfList(text))
    return found.length > 0 ? found.map(draftOf) : [{ ...asWritten(pasted), isDoubtful: lines.length > 1 }]
  }
  const told = new Set([...linesOf.values()].flat())
  const others = lines.map((line) => (told.has(line) || extractProductUrls(line, 1).length > 0 ? '' : line))
  // Much is said around links that is no gift.
  const isList = !others.some((line) => sentencePattern.test(line))
  const entries = entriesOf(others)
    .filter(({ isPriced, isMarked, line }) => isMarked || isList || (isPriced && !sentencePattern.test(line)))
    .map((entry) => ({ ...entry, isDoubtful: entry.isDoubtful || !(entry.isMarked || entry.isPriced) }))
  return [...parseSharedTextToGifts(text, Number.POSITIVE_INFINITY).map(namedByLink), ...entries.map(draftOf)]
}

const isNameWithPrice = (line: string) =>
  !isSum(line) && /\p{L}{3}/u.test(line.slice(0, line.lastIndexOf('£') + 1)) && !isAmountAlone(line)

function namedByLink(draft: GiftDraft) {
  const { url = '', name, retailer } = draft
  const [, quoted] = /["“]([^"“”][^"“”\s]*\s[^"“”]+)["”]/.exec(name) ?? []
  if (quoted) return { ...draft, name: quoted }
  // "This one for Dad?" says less than the link.
  const isNamed = name !== 'Shared product' && !sentencePattern.test(name)
  return { ...draft, name: (!isNamed && guessProductNameFromUrl(url)) || withoutShop(name, retailer) }
}

const draftOf = ({ name, price, line, isDoubtful }: FoundGift, index: number): PastedGift => ({
  id: buildImportRowId(index, line || name),
  name: cutText(name, 240),
  price,
  retailer: retailerFromPhrase(line),
  notes: line === name ? '' : cutText(line, 5000),
  isDoubtful,
})

/** For somebody to sort out: one row that says what the text says. */
function asWritten(text: string): GiftDraft {
  const name = collapseWhitespace(text, 240)
  return {
    id: buildImportRowId(0, text),
    name,
    price: '',
    retailer: '',
    notes: text === name ? '' : cutText(text, 5000),
  }
}

/** In a list of prices, the last number of a line is one without its sign, too. */
function withPounds(text: string) {
  const amount = /(?<=\s)(?<![£€$]\s?)(\d{1,4}\.\d\d)$/gm
  const isList = (text.match(amount)?.length ?? 0) + (text.match(/£/g)?.length ?? 0) > 1
  return isList ? text.replace(amount, '£$1') : text
}
