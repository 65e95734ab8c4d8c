import { publicConfig } from '~/app/core/configuration/public-config'
import { addressIn } from '~/app/core/navigation/web-address'
import { cutText } from '~/app/core/text/cut-text'
import { hostOfUrl, isHostWithin } from '~/app/planning/shops/host-of'

/** The product's name as many shops write it at the end of its link, or before a number; empty where there is none. */
export function guessProductNameFromUrl(link: string) {
  const address = addressIn(link)
  if (!address) return ''
  const { protocol, username, password, pathname } = address
  if (!/^https?:$/.test(protocol) || username || password || isAffiliateLink(link)) return ''
  const name = decoded(
    pathname.match(/\/(?:products?|items?|listing|pdp|p)\/([^/]+?)(?:\.html?)?(?:\/\d+)?\/?$/i)?.[1] ?? '',
  )
  if (name.length > 160 || !/^[a-z\d]+([-_][a-z\d]+)+$/i.test(name)) return ''
  const words = name.split(/[-_]/).map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
  return cutText(words.join(' '), 120)
}

function decoded(segment: string) {
  try {
    return decodeURIComponent(segment)
  } catch {
    return ''
  }
}

/** Such links name the network's page, not the shop's. */
const isAffiliateLink = (link: string) =>
  publicConfig().affiliateHosts?.some((host) => isHostWithin(hostOfUrl(link), host)) ?? false
