import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { cutText } from '~/app/core/text/cut-text'
import { sentencePattern } from '~/app/core/text/sentence'
import { retailerNameFromUrl } from '~/app/planning/shops/retailer-name'
import { extractProductUrls, HTTP_URL_PATTERN } from '~/app/products/links/product-url'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { withoutShop } from '~/app/products/names/without-shop'
import { buildImportRowId } from '../shared-text/gift-draft'
import { retailerFromPhrase } from '../shared-text/shared-retailer'
import { cleanSharedTitle } from '../shared-text/shared-title'
import { readAtOnce } from '../shared-text/text-lines'
import { giftsOfPage, giftsOfProduct } from './copied-page'
import { ForWhom, findPersonIn } from './for-whom'
import type { FoundGift } from './found-gift'
import type { FoundDraft } from './import-queue'
import { linesOfPage, type Page } from './page-lines'
import { giftsOfTable } from './pasted-table'
import { isFromShop } from './shop-lines'
import { countPattern, giftsOfList, headingPattern } from './typed-list'

type Person = { id: string; name: string }

/** The gifts of a pasted text: one for each row of a table, each entry of a list, a basket or an order, and each link. */
export function pastedGifts(pasted: string, people: readonly Person[] = []): FoundDraft[] {
  const text = readAtOnce(pasted)
  const areUnsigned = !text.includes('£') && /\d\.\d\d\s*$/m.test(text)
  // A line that only held a link parts nothing: it keeps a blank.
  const written = (areUnsigned ? text.replace(wholePrice, '£$&') : text)
    .replace(linkPattern, '\t')
    // "£6", ".48"
    .replace(/£(\s*)(\d+)(\s?)(?:\.(\s?)|(?<=\n)(?=9[59]))(\d\d)$/gm, '$1$3$4£$2.$5')
    .replace(/^(?:item|product): /gim, '')
    .replace(unsignedPrice, '£$1')
    .replace(/\b(\d\d)p\b/g, '£0.$1')
  const lines = written
    .split('\n')
    .map((line) => collapseWhitespace(line, line.length) || (line.includes('\t') ? ' ' : ''))
  const whom = new ForWhom(lines, people)
  const table = giftsOfTable(text, whom.isPerson)
  // A page may have its details in a table, too, but a link only around it, and no list's title.
  const isList =
    table?.some(({ isDoubtful }) => !isDoubtful) ||
    lines.slice(1, -1).includes(' ') ||
    headingPattern.test(lines[0] ?? '')
  const page = linesOfPage(table && isList ? '' : written)
  const product = isList ? [] : giftsOfProduct(page)
  const isShop = product.length > 0 || isFromShop(lines, whom.isPerson)
  const listed = () => (isShop ? giftsOfShop(lines, whom, page, product) : giftsOfList(lines, whom))
  const found = table && product.length === 0 ? table : withLinks(listed(), text, lines, isShop)
  const name = collapseWhitespace(text, 240)
  // For somebody to sort out.
  if (name && found.length === 0)
    found.push({ name, price: '', line: text.trim(), place: 0, isDoubtful: true })
  const findPerson = findPersonIn(people)
  return withoutSums(found).map((gift, index) => draftOf(gift, index, findPerson(gift.person ?? '')))
}

/** "Scarf: https://…" */
const linkPattern = new RegExp(`:? ?${HTTP_URL_PATTERN.source}`, 'gi')
/** "bird feeder 12.99", "scooter 55£", "castle, 35 quid" */
const unsignedPrice =
  /(?<=\s)(?<![£€$]\s?)(\d{1,4}(?:\.\d\d)?)(?:(?<=\.\d\d)(?=$| \()|\s?(?:£(?!\d)|(?:quid|pounds|gbp)\b))/gim

/** "candle 18" beside "yoga mat 14.50", but no "shoes size 9" */
const wholePrice = /(?<=\p{L}\)? )(?<!\b(?:age|no|size|uk) )\d{1,3}\s*$/gimu

/** Products have prices on their own lines. Where none is plain, or few details stand around them, nothing is left out. */
function giftsOfShop(lines: readonly string[], whom: ForWhom, page: Page, product: readonly FoundGift[]) {
  const products = product.length > 0 ? product : giftsOfPage(page)
  const details = page.gaps.flat().filter(({ isDetail }) => isDetail).length
  const isPlain = product.length > 0 || products.some((gift) => !gift.isDoubtful)
  // Menus would fill the queue.
  if (isPlain && details > 1 && details >= page.offers.filter(({ price }) => price).length) return products
  const places = new Set(products.map(({ place }) => place))
  const others = giftsOfList(lines, whom).filter(({ place }) => !places.has(place))
  // "2 x mug £8"
  const isOrdered = ({ price, place }: FoundGift) => price && countPattern.test(lines[place] ?? '')
  return [...products, ...others.map((gift) => ({ ...gift, isDoubtful: !isOrdered(gift) }))]
}

/** What costs as much as all above it is most likely their sum, whatever it is called. */
function withoutSums(gifts: readonly FoundGift[]) {
  let [sum, count] = [0, 0]
  return gifts.map((gift) => {
    const isSum = count > 1 && Math.abs(sum - Number(gift.price)) < 0.005
    if (gift.price && !gift.isDoubtful) [sum, count] = [sum + Number(gift.price), count + 1]
    return isSum ? { ...gift, isDoubtful: true } : gift
  })
}

/** Each link goes to the gift on its line or else above it. What has none is a gift of its own, but not in an order. */
function withLinks(gifts: readonly FoundGift[], text: string, lines: readonly string[], isShop: boolean) {
  const links = new Set(extractProductUrls(text, Number.POSITIVE_INFINITY))
  // Where a text begins with a link, each may stand above its gift.
  if (lines[0] === ' ' && links.size === gifts.length)
    return gifts.map((gift, at) => ({ ...gift, url: [...links][at], isDoubtful: false }))
  const onLine = new Map(gifts.map((gift) => [gift.place, gift]))
  const alone: FoundGift[] = []
  let open: FoundGift | undefined
  for (const [place, line] of text.split('\n').entries()) {
    open = onLine.get(place) ?? open
    for (const url of extractProductUrls(line, Number.POSITIVE_INFINITY)) {
      if (!links.delete(url) || noProduct.test(url)) continue
      if (open && (open.place === place || lines[place] === ' '))
        Object.assign(open, { url, isDoubtful: false })
      else if (!isShop || gifts.length === 0) alone.push({ name: '', price: '', line: url, place, url })
      open = undefined
    }
  }
  return [...gifts, ...alone].sort((one, other) => one.place - other.place)
}

/** What mails link to besides their products. */
const noProduct =
  /\/(?:account|basket|cart|checkout|contact|help|orders?|preferences|privacy|returns?|track|unsubscribe)(?=[/?]|$)/i

function draftOf({ name, line, shop, url, ...found }: FoundGift, index: number, room?: Person): FoundDraft {
  const retailer = shop || retailerNameFromUrl(url) || retailerFromPhrase(line)
  return {
    ...found,
    id: buildImportRowId(index, url ?? (line || name)),
    ...(url && { url }),
    name: cutText(url ? nameWithLink(name, url, retailer) : name, 240),
    retailer,
    notes: line === name ? '' : cutText(line, 5000),
    roomId: room?.id ?? null,
  }
}

function nameWithLink(name: string, url: string, retailer: string) {
  // "This one for Dad?" says less than the link.
  const title = cleanSharedTitle(name)
  const isNamed = title && !sentencePattern.test(title) && !/^for\s/i.test(title)
  return (isNamed ? withoutShop(title, retailer) : guessProductNameFromUrl(url)) || 'Shared product'
}
