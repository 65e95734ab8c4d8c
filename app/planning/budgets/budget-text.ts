/*
 * Puts budget sums into words. Both the status and the spending text take sums already worked out
 * by summariseRecipientBudget or its household counterpart, and only choose the wording and format
 * the money.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import { type BudgetGift, type BudgetSummary, summariseRecipientBudget } from './budget-summary'

interface BudgetStatusText {
  /** Stands before the headline while a price is missing. */
  qualifier: 'At least' | 'Up to' | null
  headline: string
  detail: string
  over: boolean
}

export function describeBudgetStatus({
  budget,
  remaining,
  overBudget,
  exact,
}: BudgetSummary): BudgetStatusText {
  if (remaining === null) return { qualifier: null, headline: '—', detail: 'Budget not set', over: false }
  // A missing price can only add to the cost, so an overspend is "At least" that much and what is
  // left is "Up to" that much.
  if (remaining < 0) {
    const headline = `${formatMoney(overBudget)} over`
    return {
      qualifier: exact ? null : 'At least',
      headline,
      detail: `${formatMoney(budget)} budget`,
      over: true,
    }
  }
  const headline = `${formatMoney(remaining)} left`
  return {
    qualifier: exact ? null : 'Up to',
    headline,
    detail: `of ${formatMoney(budget)} budget`,
    over: false,
  }
}

export type Spend = Pick<BudgetSummary, 'spent' | 'refunded' | 'netSpent'>

export function summariseSpend(gifts: readonly BudgetGift[], personId: string | null = null): Spend {
  // No budget is passed, as spending doesn't depend on one.
  const { spent, refunded, netSpent } = summariseRecipientBudget(gifts, null, personId)
  return { spent, refunded, netSpent }
}

export const describeSpend = ({ spent, refunded, netSpent }: Spend) =>
  refunded > 0
    ? `${formatMoney(netSpent)} net spent · ${formatMoney(refunded)} refunded`
    : `${formatMoney(spent)} spent`
