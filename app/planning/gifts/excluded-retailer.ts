/*
 * Decides from ids, names and links whether a product belongs to the excluded marketplace, and
 * throws a refusal if so. One matching field is enough. Links count by their own host, or by an
 * advertiser id on a known affiliate host.
 */
import { refused } from '~/app/core/backend/refused'
import { publicConfig } from '~/app/core/configuration/public-config'
import { addressIn } from '~/app/core/navigation/web-address'
import { belongsTo } from '~/app/core/navigation/web-host'

interface ExclusionCandidate {
  advertiserId?: string | number | null
  advertiserName?: string | null
  retailer?: string | null
  merchantUrl?: string | null
  trackingUrl?: string | null
}

/** Whether something comes from the one marketplace whose products Tovera neither shows nor keeps. */
export const isExcludedRetailer = (candidate: ExclusionCandidate) =>
  textOf(candidate.advertiserId) === excludedAdvertiserId ||
  [candidate.advertiserName, candidate.retailer].some((name) => excludedName.test(textOf(name))) ||
  [candidate.merchantUrl, candidate.trackingUrl].some((link) => isExcludedLink(textOf(link)))

/** Refuses to save such a thing as the database does: people are told why, and that nothing was saved. */
export function refuseExcluded(candidate: ExclusionCandidate) {
  if (!isExcludedRetailer(candidate)) return
  throw refused('AliExpress products cannot be added to Tovera.')
}

const excludedAdvertiserId = '7035'
/**
 * Accepts spaces, dots, underscores and hyphens between the two halves, in either case.
 */
const excludedName = /\bali[\s._-]*express\b/i
/**
 * Needs the start or a dot before the name, so subdomains match but a longer name with the same
 * ending doesn't.
 */
const excludedHost = /(^|\.)aliexpress(\.[a-z]+)+$/

/**
 * The number 7035 and the text " 7035 " compare alike; null becomes an empty text.
 */
const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : ''

function isExcludedLink(link: string) {
  const address = link.length <= 4096 && addressIn(link)
  if (!address) return false
  const { protocol, hostname, searchParams } = address
  if (!/^https?:$/.test(protocol)) return false
  // These parameter names are common, so the id alone proves nothing: the host must be an
  // affiliate one too.
  const leadsThere = ['m', 'awinmid', 'advertiser_id'].some(
    (name) => searchParams.get(name) === excludedAdvertiserId,
  )
  return (
    excludedHost.test(hostname) || (leadsThere && belongsTo(hostname, publicConfig().affiliateHosts ?? []))
  )
}
