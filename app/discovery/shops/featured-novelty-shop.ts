import { publicConfig } from '~/app/core/configuration/public-config'
import { affiliateLink, isValidAffiliateLink } from './affiliate-link'
import type { Shop } from './shop-popularity'

export const FEATURED_NOVELTY_SHOP = {
  advertiserId: '130319',
  name: 'Mr Farts',
  /** Null until the settings name the shop's address. */
  get trackingUrl() {
    const { noveltyShopUrl } = publicConfig()
    return noveltyShopUrl ? affiliateLink(this.advertiserId, noveltyShopUrl, 'q4 novelty toys push') : null
  },
  endsAt: '2026-12-31T23:59:00Z',
}

/** Whether the shop is still featured, can be reached and is among those that have joined. */
export function isFeaturedNoveltyShopActive(shops: Shop[], now = Date.now()) {
  const { advertiserId, name, trackingUrl, endsAt } = FEATURED_NOVELTY_SHOP
  return (
    Number.isFinite(now) &&
    now < Date.parse(endsAt) &&
    isValidAffiliateLink(trackingUrl, publicConfig().affiliatePublisherId) &&
    shops.some((shop) => shop.id === advertiserId && nameKey(shop.name) === nameKey(name))
  )
}

const nameKey = (name: string) => name.trim().toLocaleLowerCase('en-GB')
