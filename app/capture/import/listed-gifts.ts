import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { cutText } from '~/app/core/text/cut-text'
import { sentencePattern } from '~/app/core/text/sentence'
import { retailerNameFromUrl } from '~/app/planning/shops/retailer-name'
import { extractProductUrls, HTTP_URL_PATTERN } from '~/app/products/links/product-url'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { withoutShop } from '~/app/products/names/without-shop'
import { buildImportRowId, type GiftDraft } from '../shared-text/gift-draft'
import { retailerFromPhrase } from '../shared-text/shared-retailer'
import { cleanSharedTitle } from '../shared-text/shared-title'
import { giftsOfPage } from './copied-page'
import { ForWhom } from './for-whom'
import type { FoundGift } from './found-gift'
import { giftsOfTable } from './pasted-table'
import { isAmountAlone, isFromShop, isSum, untilTotal } from './shop-lines'
import { giftsOfList } from './typed-list'

export interface PastedGift extends GiftDraft, Pick<FoundGift, 'place' | 'head' | 'person' | 'isDoubtful'> {}

/** The gifts of a pasted text: one for each row of a table, each entry of a list, a basket or an order, and each link. */
export function pastedGifts(pasted: string, people: readonly string[] = []): PastedGift[] {
  const whole = pasted.split(/\r?\n/).map((line) => collapseWhitespace(line, line.length))
  const links = linksIn(whole)
  const text = withPounds(whole.map((line) => line.replace(HTTP_URL_PATTERN, ' ')).join('\n')).split('\n')
  // A line that only held a link parts nothing.
  const places = [...text.keys()].filter((place) => text[place]?.trim() || !whole[place])
  const lines = withoutMailHead(places.map((place) => (text[place] ?? '').replace(/ +/g, ' ').trim()))
  const whom = new ForWhom(lines, people)
  const rows = giftsOfTable(pasted, whom.isPerson)
  const found =
    rows ??
    withLinks(
      giftsInLines(lines, whom).map((gift) => ({
        ...gift,
        place: places[gift.place] ?? 0,
        head: places[gift.head ?? -1],
      })),
      links,
      isFromShop(lines),
    )
  if (found.length > 0) return found.map(draftOf)
  return pasted.trim()
    ? [{ ...asWritten(pasted.trim()), place: 0, isDoubtful: lines.filter(Boolean).length > 1 }]
    : []
}

function giftsInLines(lines: readonly string[], whom: ForWhom) {
  const isTyped =
    !isFromShop(lines) && lines.filter(isNameWithPrice).length >= lines.filter(isAmountAlone).length
  return (isTyped ? null : giftsOfPage(untilTotal(lines))) ?? giftsOfList(lines, whom)
}

/** "From: …", "Subject: …" and the like. */
const withoutMailHead = (lines: string[]) =>
  lines.filter((line) => mailHeadPattern.test(line)).length > 2
    ? lines.map((line) => (mailHeadPattern.test(line) ? '' : line))
    : lines
const mailHeadPattern = /^(?:-+ ?forwarded\b|(?:from|to|cc|date|sent|subject):\s)/i

const isNameWithPrice = (line: string) =>
  !isSum(line) && /\p{L}{3}/u.test(line.slice(0, line.lastIndexOf('£') + 1)) && !isAmountAlone(line)

interface Link {
  url: string
  place: number
  isAlone: boolean
}

const linksIn = (lines: readonly string[]) =>
  lines.flatMap((line, place) => {
    const isAlone = !/\p{L}/u.test(line.replace(HTTP_URL_PATTERN, ''))
    return extractProductUrls(line, Number.POSITIVE_INFINITY).map((url): Link => ({ url, place, isAlone }))
  })

/** Each link goes to the gift on its line or else above it. What has none is a gift of its own, but not in an order. */
function withLinks(found: readonly FoundGift[], links: readonly Link[], isOrder: boolean) {
  const gifts = found.map((gift) => ({ ...gift }))
  const others: FoundGift[] = []
  const seen = new Set<string>()
  let next = 0
  let before = -1
  for (const { url, place, isAlone } of links) {
    while ((gifts[next]?.place ?? Number.POSITIVE_INFINITY) <= place) next++
    const gift = gifts[next - 1]
    if (seen.has(url) || noProduct.test(url)) continue
    seen.add(url)
    if (gift && !gift.url && (gift.place === place || (isAlone && gift.place > before)))
      Object.assign(gift, { url, isDoubtful: false })
    else if (!isOrder || gifts.length === 0) others.push({ name: '', price: '', line: url, place, url })
    before = place
  }
  return [...gifts, ...others].sort((one, other) => one.place - other.place)
}

/** What mails link to besides their products. */
const noProduct =
  /\/(?:account|basket|cart|checkout|contact|help|orders?|preferences|privacy|returns?|track|unsubscribe)(?=[/?]|$)/i

function draftOf(gift: FoundGift, index: number): PastedGift {
  const { name, price, line, shop, url, place, head, person, isDoubtful } = gift
  const retailer = shop || retailerNameFromUrl(url) || retailerFromPhrase(line)
  return {
    id: buildImportRowId(index, url ?? (line || name)),
    ...(url && { url }),
    name: cutText(url ? nameWithLink(name, url, retailer) : name, 240),
    price,
    retailer,
    notes: line === name ? '' : cutText(line, 5000),
    place,
    head,
    person,
    isDoubtful,
  }
}

function nameWithLink(name: string, url: string, retailer: string) {
  const [, quoted] = /["“]([^"“”][^"“”\s]*\s[^"“”]+)["”]/.exec(name) ?? []
  if (quoted) return quoted
  // "This one for Dad?" says less than the link.
  const title = cleanSharedTitle(name)
  const isNamed = title && !sentencePattern.test(title)
  return (!isNamed && guessProductNameFromUrl(url)) || withoutShop(title, retailer) || 'Shared product'
}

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
