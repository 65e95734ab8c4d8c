import { cutText } from '~/app/core/text/cut-text'
import { retailerNameFromUrl } from '~/app/planning/shops/retailer-name'
import { canonicaliseProductUrl, extractProductUrls } from '~/app/products/links/product-url'
import { parseSharedPrice } from './shared-price'
import { retailerFromLabel, retailerFromPhrase } from './shared-retailer'
import { cleanSharedTitle, pickBestTitleLine } from './shared-title'
import { splitTextLines } from './text-lines'

/** One gift found in a text. */
export interface GiftDraft {
  /** The same link or text always makes the same. */
  id: string
  /** As `canonicaliseProductUrl` writes it. */
  url?: string
  name: string
  /** Pounds as a plain decimal number; empty where the text names no price. */
  price: string
  retailer: string
  /** The whole text, where it says more than the name. */
  notes: string
}

/** The gifts of a text that was pasted, copied or shared: one for each link, or one. */
export function parseSharedTextToGifts(pasted: string, maxLinks = 50): GiftDraft[] {
  const text = pasted.trim()
  if (!text) return []
  const links = extractProductUrls(text, maxLinks)
  if (links.length === 0) return [{ id: buildImportRowId(0, text), ...parseSharedLine(text) }]

  const linesOf = linesAboutLinks(splitTextLines(text))
  return links.map((url, index) => {
    const draft = parseSharedLine(linesOf.get(url)?.join('\n') ?? url)
    const retailer = retailerNameFromUrl(url) || draft.retailer
    return { ...draft, id: buildImportRowId(index, url), url, retailer }
  })
}

/** What a text says of each link: the line that holds it first, and where that names nothing, the lines above. */
export function linesAboutLinks(lines: readonly string[]) {
  const linesOf = new Map<string, string[]>()
  let free = 0
  for (const [place, line] of lines.entries()) {
    const links = extractProductUrls(line, Number.POSITIVE_INFINITY)
    if (links.length === 0) continue
    const above = [0, 1, 2].map((count) => lines.slice(Math.max(free, place - count), place + 1))
    const about = above.find((some) => cleanSharedTitle(some.join('\n'))) ?? [line]
    for (const link of links) if (!linesOf.has(link)) linesOf.set(link, about)
    free = place + 1
  }
  return linesOf
}

/** The gifts of a text that was read from a picture. */
export function parseTextToGiftDrafts(read: string, maxLinks = 10): GiftDraft[] {
  const text = read.trim()
  if (!text) return []
  if (extractProductUrls(text, maxLinks).length > 1) return parseSharedTextToGifts(text, maxLinks)
  return [{ id: buildImportRowId(0, text), ...parseSharedGift(text) }]
}

const parseSharedLine = (text: string) => draftOf(text, cleanSharedTitle, retailerFromPhrase)

/** One gift from a picture of a shop's page, where the name is one line among buttons and ratings. */
export const parseSharedGift = (text: string) =>
  draftOf(
    text,
    (page) => pickBestTitleLine(page) || cleanSharedTitle(page),
    (page) => retailerFromLabel(page) || retailerFromPhrase(page),
  )

type Find = (text: string) => string

function draftOf(shared: string, findName: Find, findRetailer: Find): Omit<GiftDraft, 'id'> {
  const text = shared.trim()
  const [url] = extractProductUrls(text, 1)
  const name = findName(text) || (url ? 'Shared product' : 'Gift idea')
  return {
    ...(url && { url }),
    name,
    price: parseSharedPrice(text),
    retailer: retailerNameFromUrl(url) || findRetailer(text),
    notes: text === name ? '' : cutText(text, 5000),
  }
}

export function buildImportRowId(index: number, text: string) {
  let hash = 0
  for (let at = 0; at < text.length; at++) hash = (Math.imul(hash, 31) + text.charCodeAt(at)) >>> 0
  return `import-${index}-${hash.toString(36)}`
}

/** Equal for two drafts of the same gift. */
export function giftDraftDedupeKey({ url, name, retailer, price, notes }: Omit<GiftDraft, 'id'>) {
  if (url) return canonicaliseProductUrl(url) ?? comparable(url)
  return [name, retailer, price, notes].map(comparable).join('|')
}

const comparable = (text: string) => text.trim().toLowerCase().replace(/\s+/g, ' ')
