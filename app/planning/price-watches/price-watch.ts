import type { ItemStatus } from '../records'

/** The latest checked price of each gift, in pounds, by the gift's id. */
export type VerifiedGiftPriceMap = Readonly<Record<string, number | null | undefined>>

/** Checked within two days, longer ago, or nobody knows when. */
export type PriceFreshness = 'fresh' | 'stale' | 'unknown'

/** What a shop's feeds tell of a product's price, in pounds. */
export interface VerifiedPrice {
  freshness: PriceFreshness
  currentPrice: number
  /** The one before it. */
  previousPrice: number | null
  movement: 'down' | 'up' | 'none'
  /** How far it moved, whichever way. */
  changeAmount: number | null
  retailer: string
  checkedAt: string | null
  /** Whether prices are known for long enough to speak of the lowest. */
  historyComplete: boolean
  currentIsLowestObserved: boolean
}

interface WatchedPrice {
  /** The latest checked price. */
  currentPrice: number | null
  currentFreshness: PriceFreshness
  /** How far it is from the price at the start, whichever way. */
  difference: number | null
  movement: 'lower' | 'higher' | 'none'
}

/** Whether the caller watches the price of a gift, and what became of it. */
export interface PriceWatchState extends WatchedPrice {
  watched: boolean
  baselinePrice: number | null
}

/** One of the caller's price watches. Those of bought gifts stay listed. */
export interface PriceWatch extends WatchedPrice {
  itemId: string
  itemName: string
  itemStatus: ItemStatus
  baselinePrice: number
  retailerName: string | null
  createdAt: string
  occasion: 'christmas' | 'birthday' | 'custom'
  occasionName: string | null
  occasionYear: number | null
  recipientNames: string[]
}

export interface PriceWatchChangeResult {
  ok: boolean
  /** For whoever pressed. */
  error?: string
}
