import { publicConfig } from '~/app/core/configuration/public-config'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { canonicalAffiliateDestination, destinationKey } from './shop-destination'

interface Suppression {
  advertiserId: string
  holds: (offer: AffiliateOffer, now: number) => boolean
}

/** Promotions that their shops still announce although they don't hold, each with when that is so. */
const SUPPRESSED_PROMOTIONS: Record<string, Suppression> = {
  '4150641': {
    advertiserId: '46005',
    holds: (_offer, now) =>
      now >= Date.parse('2026-11-27T00:00:00Z') && now < Date.parse('2026-12-01T00:00:00Z'),
  },
  '3946029': {
    advertiserId: '61233',
    holds: ({ title, merchantUrl }) =>
      title.toLowerCase().includes('wave pro') &&
      (merchantUrl ?? '').toLowerCase().includes('/earfun-tune-pro'),
  },
  '3945643': {
    advertiserId: '61233',
    holds: ({ advertiserId, merchantUrl, trackingUrl }) =>
      destinationKey(merchantUrl || canonicalAffiliateDestination(trackingUrl)) ===
      `${shopHost(advertiserId)}/eu/headphones/earfun-air-2-nc-hi-res-true-wireless-earbuds-white`,
  },
  '4047549': {
    advertiserId: '6617',
    holds: ({ advertiserId, title, merchantUrl }) =>
      /\b2\s+for\s+£\s*15\b/i.test(title) &&
      merchantUrl === `https://${shopHost(advertiserId)}/collections/2-for-15`,
  },
}

export function isSuppressed(offer: AffiliateOffer, now: number) {
  const rule = SUPPRESSED_PROMOTIONS[offer.id]
  return rule?.advertiserId === offer.advertiserId && rule.holds(offer, now)
}

export const shopHost = (advertiserId: string) => publicConfig().shopHosts?.[advertiserId]
