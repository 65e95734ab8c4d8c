/** An advent calendar as a shop sells it; the price in pounds. */
export interface AdventCalendarProduct {
  id: string
  retailer: string
  title: string
  price: number
  image: string
  /** Where a press leads: the shop's click link. */
  url: string
  advertiserId: string
}

export interface AdventCalendars {
  /** Featured ones first. */
  products: AdventCalendarProduct[]
  /** There are more than these. */
  coverageLimited: boolean
}
