/** An offer as the public page shows it. */
export interface PublicGiftDeal {
  id: string
  retailer: string
  title: string
  discountPercent: number | null
  /** The percentage is the highest on offer. */
  upTo: boolean
  summary: string | null
  voucherCode: string | null
  trackingUrl: string
}

export interface PublicGiftDealsResult {
  /** In the order to show. */
  deals: PublicGiftDeal[]
  checkedAt: string | null
}
