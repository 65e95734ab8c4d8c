/*
 * Puts the figures of a budget summary into finished sentences, with two flags for how they are to
 * be shown.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import type { BudgetSummary } from '~/app/planning/budgets/budget-summary'

/** How a person's budget stands, in the words of their page. */
export function describePersonBudget(summary: BudgetSummary, ofBudget = false) {
  const { budget, planned, spent, refunded, netSpent, remaining, overBudget, missingPriceCount } = summary
  const missing =
    missingPriceCount > 0 && `${missingPriceCount} ${missingPriceCount === 1 ? 'price' : 'prices'} missing`
  // An unknown price can only raise the cost, so what is left becomes an upper bound and what is
  // over a lower one.
  const withMissing = (qualifier: string, standing: string) =>
    missing ? `${qualifier}${standing} · ${missing}` : standing
  // A remaining of null means that there is no budget. Zero is a budget used up exactly: it reads
  // as left, not as over.
  return {
    budget: remaining === null ? 'Not set' : formatMoney(budget),
    figures: `${formatMoney(planned)} planned · ${formatMoney(spent)} spent`,
    refunds: refunded > 0 ? `${formatMoney(refunded)} refunded · ${formatMoney(netSpent)} net spent` : null,
    status:
      remaining === null
        ? withMissing('', 'No budget set')
        : remaining < 0
          ? withMissing('At least ', `${formatMoney(overBudget)} over budget`)
          : withMissing(
              'Up to ',
              `${formatMoney(remaining)} left${ofBudget ? ` of ${formatMoney(budget)}` : ''}`,
            ),
    isOver: remaining !== null && remaining < 0,
    isExact: !missing,
  }
}
