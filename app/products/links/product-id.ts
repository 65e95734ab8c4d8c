/*
 * Reads a shop's own product number out of a link, for three shops in turn. `pageOf` gives an
 * address only when the host belongs to the shop asked for, so a link from elsewhere ends as null.
 */
import { addressIn } from '~/app/core/navigation/web-address'
import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { hostOfUrl, isHostWithin } from '~/app/planning/shops/host-of'

/** What the shop itself calls the product, for the shops whose links say it. */
export const productIdOf = (link: string) =>
  extractAmazonAsin(link) ?? extractArgosProductId(link) ?? extractEbayItemId(link)

function extractAmazonAsin(link: string) {
  const url = pageOf(link, 'amazon.co.uk')
  // The slash or end after the ten characters matters: an eleven-character id is refused, not cut
  // short.
  const inPath = url?.pathname.match(
    /\/(?:dp|gp\/product|gp\/aw\/d|product-reviews|exec\/obidos\/asin)\/([a-z0-9]{10})(?:\/|$)/i,
  )?.[1]
  const asked = ['asin', 'ASIN'].map((name) => collapseWhitespace(url?.searchParams.get(name), 20))
  // The path wins over the query, where the whole value has to fit.
  const id = inPath ?? asked.find((value) => /^[a-z0-9]{10}$/i.test(value))
  return id?.toUpperCase() ?? null
}

function extractArgosProductId(link: string) {
  const path = pageOf(link, 'argos.co.uk')?.pathname ?? ''
  const [, id] =
    path.match(/^\/product\/(\d{6,10})\/?$/i) ??
    path.match(/^\/static\/product\/partnumber\/(\d{6,10})(?:\.htm)?\/?$/i) ??
    []
  return id ?? null
}

const extractEbayItemId = (link: string) =>
  pageOf(link, 'ebay.co.uk')?.pathname.match(/\/itm\/(?:[^/]+\/)?(\d{9,15})(?:\/|$)/i)?.[1] ?? null

const pageOf = (link: string, shop: string) => (isHostWithin(hostOfUrl(link), shop) ? addressIn(link) : null)
