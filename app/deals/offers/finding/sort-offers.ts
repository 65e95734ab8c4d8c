/*
 * Puts offers in the order that a shopper picks. Best offers are ranked by their own rules and
 * vouchers are only filtered, while the other sorts turn each offer into a list of numbers,
 * compared from the first, with the smallest in front.
 */
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { shopPopularityWeight } from '~/app/discovery/shops/shop-popularity'
import { rankBestOffers } from '../rules/best-offers'

/** In the order in which people choose from them. */
export const OFFER_SORTS = {
  best: 'Best offers',
  savings: 'Biggest savings',
  newest: 'Newest offers',
  ending: 'Ending soon',
  vouchers: 'Discount codes only',
}

export type OfferSort = keyof typeof OFFER_SORTS

export function sortOffers(offers: AffiliateOffer[], sort: OfferSort) {
  switch (sort) {
    case 'best':
      return rankBestOffers(offers)
    case 'savings':
      // Larger savings are negated to come first. 30% gives -2 and "up to 50%" gives -1, so a
      // certain saving precedes a larger possible one.
      return sortedBy(offers, ({ discountPercent, upTo, advertiserId }) => [
        discountPercent === null ? 0 : upTo ? -1 : -2,
        -(discountPercent ?? 0),
        -shopPopularityWeight(advertiserId),
      ])
    case 'newest':
      // An unreadable date counts as 0 and comes last. NaN would break the comparison, as it
      // differs even from itself.
      return sortedBy(offers, ({ addedAt }) => [-(Date.parse(addedAt) || 0)])
    case 'ending':
      return sortedBy(offers, ({ endAt }) => [Date.parse(endAt ?? '') || Number.MAX_VALUE])
    case 'vouchers':
      return offers.filter(({ voucherCode }) => voucherCode)
    default:
      return offers
  }
}

/** By the first number that differs; where none does, as they were. */
const sortedBy = (offers: AffiliateOffer[], numbersOf: (offer: AffiliateOffer) => number[]) =>
  offers
    .map((offer) => ({ offer, numbers: numbersOf(offer) }))
    .sort((a, b) => {
      // Equal lists give -1, and the stable sort then leaves both offers in place.
      const at = a.numbers.findIndex((number, place) => number !== b.numbers[place])
      return at < 0 ? 0 : (a.numbers[at] ?? 0) - (b.numbers[at] ?? 0)
    })
    .map(({ offer }) => offer)
