import { onceForEach } from '~/app/core/once-for-each'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { shopPopularityWeight } from '~/app/discovery/shops/shop-popularity'
import { savedPercent, verifiedOfferSaving } from './offer-prices'

/** What everybody gets comes before what some may get, then how much it is and how sure. */
export const rankBestOffers = (offers: AffiliateOffer[]) =>
  offers
    .map((offer) => ({ offer, rank: bestOfferRank(offer) }))
    .sort(
      ({ offer: a, rank: first }, { offer: b, rank: second }) =>
        second.tier - first.tier ||
        second.percent - first.percent ||
        second.verified - first.verified ||
        second.weight - first.weight ||
        second.addedAt - first.addedAt ||
        // Numbers as texts: this is their order in every language.
        (a.id < b.id ? -1 : 1),
    )
    .map(({ offer }) => offer)

export const bestOfferRank = onceForEach((offer: AffiliateOffer) => {
  const confirmed = offer.upTo ? null : confirmedPercent(offer)
  const isVerified = confirmed !== null && (offer.discountPercent ?? confirmed) === confirmed
  const percent = isVerified ? confirmed : offer.discountPercent
  return {
    tier: percent !== null ? (offer.upTo ? 2 : 3) : offer.voucherCode ? 1 : 0,
    percent: percent ?? 0,
    verified: Number(isVerified),
    weight: shopPopularityWeight(offer.advertiserId),
    addedAt: Date.parse(offer.addedAt),
  }
})

/** The percentage that a shop's own prices come to. */
export function confirmedPercent(offer: AffiliateOffer) {
  const isKnownSource = offer.priceSource === 'merchant-feed' || offer.priceSource === 'retailer-confirmed'
  const prices = isKnownSource && verifiedOfferSaving(offer)
  return prices ? savedPercent(prices) : null
}
