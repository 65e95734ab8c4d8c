import { publicConfig } from '~/app/core/configuration/public-config'
import { addressIn } from '~/app/core/navigation/web-address'
import { belongsTo } from '~/app/core/navigation/web-host'

const merchantParameters: Record<string, string> = {
  '/cread.php': 'awinmid',
  '/pclick.php': 'm',
  '/awclick.php': 'mid',
}

/** Whether a link to a shop is one of our own click links; no other is ever shown. */
export function isValidAffiliateLink(url: unknown, publisherId: unknown) {
  const publisher = String(publisherId ?? '').trim()
  const link = typeof url === 'string' ? url.trim() : ''
  const address = addressIn(link)
  if (!/^\d+$/.test(publisher) || !address) return false
  const { protocol, username, password, host, pathname, searchParams } = address
  const path = pathname.toLowerCase()
  const merchantParameter = Object.hasOwn(merchantParameters, path) && merchantParameters[path]
  const isOurs = protocol === 'https:' && !username && !password && host.replace(/^www\./, '') === clickHost()
  if (!isOurs || !merchantParameter) return false

  const publisherParameters = ['a', 'awinaffid', 'affid', 'publisherId']
  if (path === '/awclick.php') publisherParameters.push('id')
  const publishers = publisherParameters.flatMap((name) => searchParams.getAll(name))
  const merchants = searchParams.getAll(merchantParameter)
  return (
    publishers.length > 0 &&
    publishers.every((value) => value === publisher) &&
    merchants.length === 1 &&
    /^[1-9]\d*$/.test(merchants[0] ?? '')
  )
}

/**
 * The click link to a shop's page. There is none where the settings name no network or publisher, nor to a page that is
 * itself a click link: it could be somebody else's.
 */
export function affiliateLink(advertiserId: string, page: string, campaign?: string) {
  const { affiliatePublisherId } = publicConfig()
  const address = /^https?:/i.test(page) && addressIn(page)
  if (!address || belongsTo(address.hostname, publicConfig().affiliateHosts ?? [])) return null
  const parameters = new URLSearchParams({ awinmid: advertiserId, awinaffid: affiliatePublisherId ?? '' })
  if (campaign) parameters.set('campaign', campaign)
  parameters.set('ued', page)
  const link = `https://${clickHost()}/cread.php?${parameters}`
  return isValidAffiliateLink(link, affiliatePublisherId) ? link : null
}

const clickHost = () => publicConfig().affiliateHosts?.[0]
