/*
 * Reads the avoided shops from profile text and tells whether a product comes from one of them, by
 * its seller or by the host of its address. Names and hosts are brought into the same comparable
 * form first, so a dash in an address can match a space in a name.
 */
import { addressIn } from '~/app/core/navigation/web-address'
import { listEntries } from '~/app/core/text/list-entries'
import type { RecommendationProduct } from '../products/recommendation-product'
import { cleanText } from '../words/search-tokens'
import { comparableText } from './similar-products'

/** The shops that somebody wants nothing from, as written in their profile. */
export function parseShopsToAvoid(text: unknown) {
  // Keyed by the comparable form, so the first spelling of a shop is kept and repeats take none of
  // the 30 places.
  const shops = new Map<string, string>()
  for (const entry of listEntries(text)) {
    const shop = cleanText(entry, 120)
    const name = comparableText(shop)
    if (name && !shops.has(name)) shops.set(name, shop)
  }
  return [...shops.values()].slice(0, 30)
}

export function matchesShopsToAvoid(
  { retailer, destinationUrl }: Pick<RecommendationProduct, 'retailer' | 'destinationUrl'>,
  shops: readonly string[],
) {
  const seller = comparableText(retailer)
  const host = comparableText(linkHostName(destinationUrl))
  return shops.map(comparableText).some((shop) => {
    if (!shop) return false
    // Each string includes the empty one, so without the check on `seller` a product without a
    // retailer would match all shops.
    const isSeller = seller && (seller.includes(shop) || shop.includes(seller))
    // The added spaces keep to whole words: "toy barn co uk" begins with "toy barn ", "toybarn co
    // uk" doesn't.
    return isSeller || host === shop || host.startsWith(`${shop} `) || host.includes(` ${shop} `)
  })
}

function linkHostName(link: unknown) {
  return addressIn(cleanText(link, 2000))?.hostname.replace(/^www\./, '') ?? ''
}
