import { publicConfig } from '~/app/core/configuration/public-config'
import type { AffiliateOffer } from '../affiliate-offer'
import { canonicalAffiliateDestination, destinationKey } from './shop-destination'

/** Promotions that their shops still announce although they don't hold, each with when that is so. */
const SUPPRESSED_PROMOTIONS: Record<string, (offer: AffiliateOffer, now: number) => boolean> = {
  '46005:4150641': (_offer, now) =>
    now >= Date.parse('2026-11-27T00:00:00Z') && now < Date.parse('2026-12-01T00:00:00Z'),
  '61233:3946029': ({ title, merchantUrl }) =>
    title.toLowerCase().includes('wave pro') &&
    (merchantUrl ?? '').toLowerCase().includes('/earfun-tune-pro'),
  '61233:3945643': ({ advertiserId, merchantUrl, trackingUrl }) =>
    destinationKey(merchantUrl || canonicalAffiliateDestination(trackingUrl)) ===
    `${shopHost(advertiserId)}/eu/headphones/earfun-air-2-nc-hi-res-true-wireless-earbuds-white`,
  '6617:4047549': ({ advertiserId, title, merchantUrl }) =>
    /\b2\s+for\s+£\s*15\b/i.test(title) &&
    merchantUrl === `https://${shopHost(advertiserId)}/collections/2-for-15`,
}

export const isSuppressed = (offer: AffiliateOffer, now: number) =>
  SUPPRESSED_PROMOTIONS[`${offer.advertiserId}:${offer.id}`]?.(offer, now) ?? false

export const shopHost = (advertiserId: string) => publicConfig().shopHosts?.[advertiserId]
