/** A product that a shop really sells, as gift discovery shows it; money in pounds. */
export interface RecommendationProduct {
  title: string
  brand: string | null
  retailer: string
  price: number
  currency: string
  image: string
  /** Where a press leads: the shop's click link. */
  url: string
  /** The product's own page, by which it is known in every list. */
  destinationUrl: string
  isAffiliate: boolean
  advertiserId: string
  advertiserName: string
  approvalRate: number | null
  epc: number | null
  source: string
  productId: string | null
  /** What it is, is about, and was found for. */
  searchTokens: string[]
  /** What else was typed, which it has nothing to do with. */
  missed?: string[]
  score: number
  historicalSaving?: {
    percentBelowPrevious: number
    previousObservedPrice: number
    savedComparedWithPrevious: number
  }
}
