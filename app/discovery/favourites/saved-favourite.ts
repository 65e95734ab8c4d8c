/** A product or a voucher that somebody keeps for later. */
export interface SavedFavourite extends FavouriteRecord {
  id: string
  user_id: string
  saved_at: string
}

export interface FavouriteRecord {
  kind: 'gift' | 'voucher'
  /** The shop's number, a colon, and the product's or the offer's. */
  source_key: string
  title: string
  retailer: string
  affiliate_url: string
  image_url: string | null
  price_gbp: number | null
  voucher_code: string | null
  expires_at: string | null
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    saved_favourites: SavedFavourite
  }
}
