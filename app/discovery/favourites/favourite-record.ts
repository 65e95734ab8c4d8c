/*
 * Turns catalogue gifts and shop offers into one common record, and decides when two records match
 * and when one has expired. Empty images, prices that are not finite and unreadable dates become
 * null, so later code has one test for a missing value.
 */
import type { CatalogueGift } from '../catalogue/catalogue-gift'
import type { AffiliateOffer } from '../shops/affiliate-offer'
import type { FavouriteRecord } from './saved-favourite'

export const favouriteFromGift = (gift: CatalogueGift): FavouriteRecord => ({
  kind: 'gift',
  source_key: `${gift.advertiserId}:${gift.id}`,
  title: gift.title,
  retailer: gift.retailer,
  affiliate_url: gift.url,
  image_url: gift.image || null,
  price_gbp: Number.isFinite(gift.price) ? gift.price : null,
  voucher_code: null,
  expires_at: null,
})

/**
 * Advertiser 12 with offer 9 gives the source_key 12:9, which favouriteKey turns into
 * voucher:12:9. An end such as 'soon' can't be parsed and becomes null.
 */
export const favouriteFromOffer = (offer: AffiliateOffer): FavouriteRecord => ({
  kind: 'voucher',
  source_key: `${offer.advertiserId}:${offer.id}`,
  title: offer.productTitle || offer.title,
  retailer: offer.retailer,
  affiliate_url: offer.trackingUrl,
  image_url: offer.imageUrl || null,
  price_gbp: null,
  voucher_code: offer.voucherCode,
  expires_at: offer.endAt && Number.isFinite(Date.parse(offer.endAt)) ? offer.endAt : null,
})

/** What makes two favourites the same. */
export const favouriteKey = ({ kind, source_key }: Pick<FavouriteRecord, 'kind' | 'source_key'>) =>
  `${kind}:${source_key}`

/**
 * The end itself already counts as expired, and null means no end at all. Passing now fixes the
 * moment, as the tests do.
 */
export const isFavouriteExpired = ({ expires_at }: Pick<FavouriteRecord, 'expires_at'>, now = Date.now()) =>
  expires_at !== null && Date.parse(expires_at) <= now
