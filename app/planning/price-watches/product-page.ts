import { publicConfig } from '~/app/core/configuration/public-config'
import { safeHttpUrl } from '~/app/core/navigation/safe-http-url'
import { addressIn } from '~/app/core/navigation/web-address'
import { normaliseDuplicateUrl } from '../duplicates/comparable-text'
import type { Item } from '../records'

/** By which a product is known to whatever links to its page; null without a link. */
export function productKeyOf({ retailer_url, source_url }: Pick<Item, 'retailer_url' | 'source_url'>) {
  const link = safeHttpUrl(retailer_url) ?? safeHttpUrl(source_url)
  return link && productKey(link)
}

export const productKey = (link: string) => normaliseDuplicateUrl(pageBehind(link.trim()))

/** A gift saved from the catalogue holds our click link, which names the shop's own page. */
function pageBehind(link: string) {
  const address = addressIn(link)
  const isClickLink = address?.hostname.replace(/^www\./, '') === publicConfig().affiliateHosts?.[0]
  return (isClickLink && address?.searchParams.get('ued')) || link
}
