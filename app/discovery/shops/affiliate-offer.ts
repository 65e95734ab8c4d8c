/** A voucher or a promotion of a partnered shop; money in pounds. */
export interface AffiliateOffer {
  id: string
  /** The shop's number in the affiliate network. */
  advertiserId: string
  retailer: string
  title: string
  description: string
  terms: string | null
  type: 'voucher' | 'promotion'
  voucherCode: string | null
  discountPercent: number | null
  /** The percentage is the highest on offer. */
  upTo: boolean
  endAt: string | null
  addedAt: string
  /** Where a press leads: the shop's click link. */
  trackingUrl: string
  merchantUrl: string | null
  imageUrl: string | null
  /** Set when the offer is for one product. */
  productTitle: string | null
  listedPrice: number | null
  /** Shown only as "merchant-feed". */
  listedPriceSource: string | null
  listedPriceCheckedAt: string | null
  /** Where the two prices at the end come from, such as "merchant-feed" or "retailer-confirmed". */
  priceSource: string | null
  /** What the first of them is: "rrp", "previous_price" or something else. */
  referencePriceKind: string | null
  originalPrice: number | null
  salePrice: number | null
}

export interface OffersAnswer {
  offers: AffiliateOffer[]
}
