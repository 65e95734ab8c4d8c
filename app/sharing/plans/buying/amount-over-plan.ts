import type { SharedPlanGift } from '../shared-plan'

type Planned = Pick<SharedPlanGift, 'canSeeFinancials' | 'plannedPrice' | 'quantity'>

/** By how much all of them together cost more than planned, at this price for one. */
export const amountOverPlan = (
  price: number | null,
  { canSeeFinancials, plannedPrice, quantity }: Planned,
) =>
  canSeeFinancials && plannedPrice !== null && price !== null && price > plannedPrice
    ? (price - plannedPrice) * Math.max(1, quantity)
    : 0
