import type { GamingPlatform } from '../categories/gaming-platforms'
import type { GiftFamily } from '../categories/gift-family'
import type { ShoppingCategory } from '../categories/subcategories'
import type { Animal } from '../people/animals'
import type { Shop } from '../shops/shop-popularity'

/** A product of the catalogue as people browse it; money in pounds. */
export interface CatalogueGift {
  id: string
  /** The shop's number in the affiliate network. */
  advertiserId: string
  /** Where a press leads: the shop's click link. */
  url: string
  title: string
  /** An address, or nothing. */
  image: string
  retailer: string
  /** The label of its category. */
  category: string
  price: number
  family: GiftFamily
  rankReason:
    | 'Verified price drop'
    | 'Book chart pick'
    | 'Retailer bestseller'
    | 'Saved by shoppers'
    | 'Gift idea'
  /** With "Verified price drop" only. */
  verifiedPriceDropPercent?: number
  /** What the shop calls it. */
  productId?: string
}

/** A shop whose gifts are in the catalogue, with how many they are and of which families. */
export interface CatalogueShopOption extends Shop {
  gifts: number
  families: GiftFamily[]
}

export interface CataloguePage {
  gifts: CatalogueGift[]
  /** Where the next page begins; null after the last one. */
  nextCursor: number | null
  /** More may match than could be looked at. */
  coverageLimited?: boolean
}

export interface CatalogueGiftFeed {
  gifts: CatalogueGift[]
}

export const PRICE_BANDS = ['all', 'under-10', '10-25', '25-50', '50-100', 'over-100'] as const
export type PriceBand = (typeof PRICE_BANDS)[number]

/** The last two are offered but can't be chosen. */
export const GIFT_SORTS = ['recommended', 'price-low', 'price-high', 'saved', 'discount', 'popular'] as const
export type GiftSort = (typeof GIFT_SORTS)[number]

/** Whom gifts are looked for, where somebody said. */
export interface Receiver {
  /** In years, of a child or teenager. */
  childAge?: number | null
  /** Such as a nephew of whom nobody knows how old he is. */
  mayBeChild?: boolean
  /** What kind of pet it is. */
  animal?: Animal | null
}

export interface CatalogueBrowseRequest extends Receiver {
  search: string
  filter: 'all' | ShoppingCategory | 'him' | 'her'
  subcategory: string
  platform: 'all' | GamingPlatform
  /** The label of a category. */
  category: string
  priceBand: PriceBand
  giftSort: GiftSort
  /** "0" for a shop that nobody knows. */
  shopId: string
  /** Only gift sets and bundles. */
  bundlesOnly: boolean
  occasion: 'christmas' | 'birthday'
  cursor: number
}
