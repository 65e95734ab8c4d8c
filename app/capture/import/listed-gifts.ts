import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { cutText } from '~/app/core/text/cut-text'
import { sentencePattern } from '~/app/core/text/sentence'
import type { Room } from '~/app/planning/records'
import { retailerNameFromUrl } from '~/app/planning/shops/retailer-name'
import { extractProductUrls, HTTP_URL_PATTERN } from '~/app/products/links/product-url'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { withoutShop } from '~/app/products/names/without-shop'
import { buildImportRowId, type GiftDraft } from '../shared-text/gift-draft'
import { retailerFromPhrase } from '../shared-text/shared-retailer'
import { cleanSharedTitle } from '../shared-text/shared-title'
import { readAtOnce } from '../shared-text/text-lines'
import { giftsOfPage } from './copied-page'
import { ForWhom, personNamed } from './for-whom'
import type { FoundGift } from './found-gift'
import { giftsOfTable } from './pasted-table'
import { isAmountAlone, isFromShop, isSum, untilTotal } from './shop-lines'
import { giftsOfList } from './typed-list'

export interface PastedGift extends GiftDraft, Pick<FoundGift, 'place' | 'head' | 'isDoubtful'> {
  roomId: string | null
}

type Person = Pick<Room, 'id' | 'name'>

/** The gifts of a pasted text: one for each row of a table, each entry of a list, a basket or an order, and each link. */
export function pastedGifts(pasted: string, people: readonly Person[] = []): PastedGift[] {
  const text = readAtOnce(pasted)
  const written = text.split('\n').map((line) => collapseWhitespace(line, line.length))
  const unlinked = written.map((line) => collapseWhitespace(line.replace(HTTP_URL_PATTERN, ' '), line.length))
  // A line that only held a link parts nothing.
  const places = [...written.keys()].filter((place) => unlinked[place] || !written[place])
  const lines = withoutMailHead(withPounds(places.map((place) => unlinked[place]).join('\n')).split('\n'))
  const whom = new ForWhom(lines, people)
  const placed = ({ place, head = -1, ...gift }: FoundGift) => ({
    ...gift,
    place: places[place] ?? 0,
    head: places[head],
  })
  const found =
    giftsOfTable(text, whom.isPerson) ??
    withLinks(giftsInLines(lines, whom).map(placed), linksIn(written), isFromShop(lines))
  if (found.length > 0) return found.map((gift, index) => draftOf(gift, index, people))
  return text.trim() ? [asWritten(text.trim())] : []
}

function giftsInLines(all: readonly string[], whom: ForWhom) {
  const lines = untilTotal(all)
  const isPage = isFromShop(all) || lines.filter(isAmountAlone).length > lines.filter(isNameWithPrice).length
  const found = isPage ? giftsOfPage(lines) : []
  return found.length > 0 ? found : giftsOfList(lines, whom)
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
  // Where a text begins with a link, each may stand above its gift.
  const areAbove = links.length === gifts.length && (links[0]?.place ?? 0) < (gifts[0]?.place ?? 0)
  if (areAbove) return gifts.map((gift, at) => ({ ...gift, url: links[at]?.url, isDoubtful: false }))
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

function draftOf(gift: FoundGift, index: number, people: readonly Person[]): PastedGift {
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
    roomId: (person && personNamed(person, people)?.id) || null,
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
function asWritten(text: string): PastedGift {
  const name = collapseWhitespace(text, 240)
  const notes = text === name ? '' : cutText(text, 5000)
  const isDoubtful = text.includes('\n')
  return {
    id: buildImportRowId(0, text),
    name,
    price: '',
    retailer: '',
    notes,
    place: 0,
    roomId: null,
    isDoubtful,
  }
}

/** In a list of prices, the last number of a line is one without its sign, too. */
function withPounds(text: string) {
  const amount = /(?<=\s)(?<![£€$]\s?)(\d{1,4}\.\d\d)$/gm
  const isList = (text.match(amount)?.length ?? 0) + (text.match(/£/g)?.length ?? 0) > 1
  return isList ? text.replace(amount, '£$1') : text
}
