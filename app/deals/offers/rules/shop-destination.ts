import { publicConfig } from '~/app/core/configuration/public-config'
import { addressIn } from '~/app/core/navigation/web-address'

/** The page a secure link leads to, without its scheme, so that two ways to write it are the same. */
export function destinationKey(link: string | null) {
  const address = secureAddress(link)
  return address && hostOf(address) + pathOf(address) + address.search
}

/** The shop's page behind a click link, without what advertising hangs on it. */
export function canonicalAffiliateDestination(clickLink: string) {
  const click = addressIn(clickLink)
  if (!click || hostOf(click) !== publicConfig().affiliateHosts?.[0]) return null
  const address = secureAddress(click.searchParams.get('ued'))
  if (!address || address.username || address.password || !hostOf(address).includes('.')) return null
  const own = [...address.searchParams].filter(([name, value]) => !isTracking(name.toLowerCase(), value))
  own.sort(([a, first], [b, second]) => a.localeCompare(b) || first.localeCompare(second))
  const query = new URLSearchParams(own).toString()
  return `https://${hostOf(address)}${pathOf(address)}${query && `?${query}`}`
}

const secureAddress = (link: string | null) => {
  const address = link ? addressIn(link) : null
  return address?.protocol === 'https:' ? address : null
}

const hostOf = ({ host }: URL) => host.toLowerCase().replace(/^www\./, '')
const pathOf = ({ pathname }: URL) => (pathname.length > 1 ? pathname.replace(/\/$/, '') : pathname)

const isTracking = (name: string, value: string) =>
  name.startsWith('utm_') || trackingNames.has(name) || (name === 'source' && value.toLowerCase() === 'aw')

const trackingNames = new Set([
  'gclid',
  'gad_source',
  'fbclid',
  'msclkid',
  'awc',
  'aw_affid',
  'sv1',
  'sv_campaign_id',
  'clickref',
  'clickref2',
])
