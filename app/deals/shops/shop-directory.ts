/*
 * Builds the list of shops from catalogue gifts and sorted offers, and says how each is counted,
 * described and searched. Shops are gathered in a map by advertiser id, first from gifts, then
 * topped up from the joined shops, then from offers. That order matters, because the later steps
 * look at what the earlier ones found. Whatever is excluded, ended or not linked through us is
 * left out before it can create a shop.
 */
import { publicConfig } from '~/app/core/configuration/public-config'
import { countOf } from '~/app/core/text/count-of'
import type { CatalogueGift, CatalogueShopOption } from '~/app/discovery/catalogue/catalogue-gift'
import type { GiftFamily } from '~/app/discovery/categories/gift-family'
import { isValidAffiliateLink } from '~/app/discovery/shops/affiliate-link'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { isExcludedRetailer } from '~/app/planning/gifts/excluded-retailer'
import { hasEnded } from '../offers/rules/current-offers'
import type { OFFER_SHELVES, shelvesOf } from './offer-shelves'

export type ShopCategory = (typeof OFFER_SHELVES)[number] | 'gifts_more'

/** A shop with what it has to show now. */
export interface ShopSummary {
  id: string
  name: string
  /** Null until its gifts or vouchers are known. */
  gifts: number | null
  vouchers: number | null
  categories: ShopCategory[]
}

/** "3 gifts · 5 vouchers", as far as it is known. */
export const stockOf = ({ gifts, vouchers }: ShopSummary, kind: string) =>
  [gifts !== null && countOf(gifts, kind), vouchers !== null && countOf(vouchers, 'voucher')]
    .filter(Boolean)
    .join(' · ')

/**
 * Families not named here fall under gifts_more.
 */
const FEED_FAMILY_CATEGORIES: Partial<Record<GiftFamily, ShopCategory>> = {
  gaming: 'games_tech',
  technology: 'games_tech',
  beauty: 'beauty',
  toys: 'toys',
  book: 'books',
}
const categoryOf = (family: GiftFamily) => FEED_FAMILY_CATEGORIES[family] ?? 'gifts_more'

/**
 * Used while counting, with plain numbers. The nulls for what isn't known are put in at the end.
 */
interface Shop extends Pick<ShopSummary, 'id' | 'name'> {
  gifts: number
  vouchers: number
  shelves: Set<ShopCategory>
}

/** The offers, and what knows where each belongs. */
export interface SortedOffers {
  offers: AffiliateOffer[]
  shelvesOf: typeof shelvesOf
}

/**
 * All shops with gifts or current offers, by name. The feed holds only the best gifts of each: how many there are in
 * all, and of which families, the joined shops tell.
 */
export function buildShopDirectory(
  gifts: Pick<CatalogueGift, 'advertiserId' | 'retailer' | 'url' | 'family'>[] | undefined,
  sorted: SortedOffers | undefined,
  now: number,
  joined: CatalogueShopOption[] = [],
) {
  const shops = new Map<string, Shop>()
  // Finds the shop or starts it, and hands back the object in the map so that callers can count on
  // it directly. An id must be a whole number above zero without leading zeros, and the name must
  // not be blank, or else there is no shop. The first name seen for an id stays.
  const shopOf = (id: string, retailer: string) => {
    const name = retailer.trim()
    if (!/^[1-9]\d*$/.test(id) || !name) return null
    const shop = shops.get(id) ?? { id, name, gifts: 0, vouchers: 0, shelves: new Set() }
    shops.set(id, shop)
    return shop
  }
  for (const { advertiserId, retailer, url, family } of gifts ?? []) {
    if (isExcludedRetailer({ advertiserId, retailer, trackingUrl: url }) || !isOurs(url)) continue
    const shop = shopOf(advertiserId, retailer)
    if (!shop) continue
    shop.gifts++
    shop.shelves.add(categoryOf(family))
  }
  // Only shops that already have a gift from the feed are topped up, so this can't add a shop. The
  // larger count wins: 3 in the feed and 40 here give 40.
  for (const { id, gifts, families } of joined) {
    const shop = shops.get(id)
    if (!shop) continue
    shop.gifts = Math.max(shop.gifts, gifts)
    for (const family of families) shop.shelves.add(categoryOf(family))
  }
  for (const offer of sorted?.offers ?? []) {
    const shelves = hasEnded(offer, now) ? null : sorted?.shelvesOf(offer)
    // An empty list of shelves is truthy and goes on to be counted. Only null stops here, for an
    // offer that has ended or may not be shown.
    const shop = shelves && shopOf(offer.advertiserId, offer.retailer)
    if (!shop) continue
    shop.vouchers++
    for (const shelf of shelves) shop.shelves.add(shelf)
    // A shop with gifts already has a category from them. One without would otherwise be found
    // only under "all".
    if (shelves.length === 0 && shop.gifts === 0) shop.shelves.add('gifts_more')
  }
  return [...shops.values()]
    .map(
      ({ id, name, shelves, ...count }): ShopSummary => ({
        id,
        name,
        gifts: gifts ? count.gifts : null,
        vouchers: sorted ? count.vouchers : null,
        categories: [...shelves],
      }),
    )
    .sort((a, b) => a.name.localeCompare(b.name, 'en-GB'))
}

export const isOurs = (link: string) => isValidAffiliateLink(link, publicConfig().affiliatePublisherId)

/**
 * An empty search matches every name, so the chip alone decides then.
 */
export function shopMatchesFilter(shop: ShopSummary, search: string, chip: ShopCategory | 'all') {
  const words = search.trim().toLocaleLowerCase('en-GB')
  return (
    (chip === 'all' || shop.categories.includes(chip)) && shop.name.toLocaleLowerCase('en-GB').includes(words)
  )
}
