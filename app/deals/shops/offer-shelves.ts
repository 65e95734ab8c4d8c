/*
 * Finds the shelves for an offer. Null means it may not be shown, while an empty list means it may
 * be shown but fits no shelf, so callers have to tell the two apart.
 */
import { onceForEach } from '~/app/core/once-for-each'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { isExcludedRetailer } from '~/app/planning/gifts/excluded-retailer'
import { offerMatchesCategory } from '../offers/rules/offer-category'
import { isOurs } from './shop-directory'

export const OFFER_SHELVES = ['games_tech', 'beauty', 'toys', 'books'] as const

/** Where an offer belongs, or null if it may not be shown. */
export const shelvesOf = onceForEach((offer: AffiliateOffer) =>
  isExcludedRetailer(offer) || !isOurs(offer.trackingUrl)
    ? null
    : OFFER_SHELVES.filter((shelf) => offerMatchesCategory(offer, shelf)),
)
