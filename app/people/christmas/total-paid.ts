/*
 * Adds up gifts and expenses field by field and words the sum as a headline with a line of detail.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import type { BudgetSummary } from '~/app/planning/budgets/budget-summary'

type Paid = Pick<BudgetSummary, 'spent' | 'refunded' | 'netSpent' | 'missingSpentPriceCount'>

/** What Christmas has cost so far, gifts and everything around them. */
export function describeTotalPaid(gifts: Paid, expenses: Paid) {
  const total = (field: keyof Paid) => gifts[field] + expenses[field]
  // Purchases without a price make the sum a minimum, hence "From" in the headline.
  const unpriced = total('missingSpentPriceCount')
  const paid = formatMoney(total('spent'))
  const details = [
    unpriced > 0 && `${unpriced} ${unpriced === 1 ? 'purchase has' : 'purchases have'} no recorded price`,
    total('refunded') > 0 &&
      `${formatMoney(total('refunded'))} refunded · ${formatMoney(total('netSpent'))} net spent`,
  ].filter((detail) => detail !== false)
  // The headline is what was spent before refunds: 100 spent and 20 refunded gives £100, with £80
  // net in the detail.
  return {
    headline: unpriced > 0 ? `From ${paid}` : paid,
    detail: details.join(' · ') || "Gifts and Christmas expenses you've paid for",
  }
}
