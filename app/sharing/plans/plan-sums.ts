/*
 * Adds up a shared plan by bringing its gifts into the budget's form and leaving the sums to
 * `summariseRecipientBudget`, so there is no arithmetic here to keep in step.
 */
import { type BudgetGift, summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import type { SharedPlanArchiveGift } from './plan-archives'

/**
 * `boughtByOther` is optional, so archived gifts, which lack it, fit too.
 */
export type PricedGift = Pick<
  SharedPlanArchiveGift,
  'status' | 'plannedPrice' | 'actualPrice' | 'quantity' | 'returnResolved'
> & { boughtByOther?: boolean }

/** What a shared plan's gifts cost: the sums that its owner reads. */
export function sumsOfPlan(gifts: readonly PricedGift[]) {
  const { planned, netSpent } = summariseRecipientBudget(gifts.map(asBudgetGift), null)
  return { plannedTotal: planned, actualTotal: netSpent }
}

const asBudgetGift = (gift: PricedGift): BudgetGift => ({
  status: gift.status,
  price: gift.plannedPrice,
  actual_price: gift.actualPrice,
  quantity: gift.quantity,
  purchased_by_other: gift.boughtByOther,
  return_resolved: gift.returnResolved,
})
