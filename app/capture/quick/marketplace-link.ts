import { addressIn } from '~/app/core/navigation/web-address'
import { hostOfUrl } from '~/app/planning/shops/host-of'
import { UK_RETAILERS } from '~/app/planning/shops/uk-retailers'

/** A version's link that still tells who led people to the marketplace, where it names the same page. */
export function carryTrackingParamsToVariant(shared: string, variant: string) {
  const [from, to] = [marketplacePage(shared), marketplacePage(variant)]
  if (!from || !to || pageOf(from) !== pageOf(to)) return variant
  const tellsItself = ['awc', 'af_sig'].some((name) => to.searchParams.has(name))
  if (tellsItself || to.searchParams.get('sv1') === 'affiliate') return variant
  const carried = trackingIn(from).filter((name) => !to.searchParams.has(name))
  for (const [name, value] of from.searchParams) {
    if (carried.includes(name)) to.searchParams.append(name, value)
  }
  return carried.length > 0 ? to.href : variant
}

/** Null for any other link than that of a gift in the marketplace. */
function marketplacePage(link: string) {
  const url = addressIn(link.trim())
  const isPlain = url && /^https?:$/.test(url.protocol) && !url.username && !url.password
  return isPlain && marketplaceHosts?.includes(hostOfUrl(url.href)) && productPath.test(url.pathname)
    ? url
    : null
}

const marketplaceHosts = UK_RETAILERS.find(({ id }) => id === 'not-on-the-high-street')?.hosts

const productPath = /^\/[a-z\d][a-z\d-]{1,79}\/product\/[a-z\d][a-z\d-]{1,119}\/?$/i

const pageOf = (url: URL) => hostOfUrl(url.href) + url.pathname.replace(/\/$/, '')

/** The names of the parameters that only tell where somebody came from. */
function trackingIn({ searchParams }: URL) {
  const names = [...new Set(searchParams.keys())]
  const isAffiliateClick =
    searchParams.has('awc') ||
    searchParams.get('pid') === 'affiliatewindow_int' ||
    searchParams.get('c') === 'awin' ||
    names.some((name) => /^af_/i.test(name))
  return names.filter((name) => anyVisit.test(name) || (isAffiliateClick && affiliateClick.test(name)))
}

const anyVisit =
  /^(utm_.*|sv_tax\d*|awc|aw_affid|sv1|sv_campaign_id|clickref2?|gclid|fbclid|msclkid|gad_source)$/i
const affiliateClick = /^(af_.*|cks|pid|c|is_retargeting|referrer)$/i
