/*
 * Turns a budget summary into the texts of the money block: one line on how things stand, a notice
 * about missing prices, and rows of label and amount.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import type { BudgetSummary } from '~/app/planning/budgets/budget-summary'

/** What a plan's gifts cost, in words that say where a price is missing. */
export function describePlanMoney(summary: BudgetSummary) {
  const { exact, remaining, overBudget, missingPriceCount, missingSpentPriceCount, refunded } = summary
  const spent = `${missingSpentPriceCount > 0 ? 'From ' : ''}${formatMoney(summary.spent)}`
  // Unknown prices can only add to the cost, so an inexact overspend reads "At least" and inexact
  // money left reads "Up to". A `remaining` of 20 with a price missing becomes "Up to" 20 left.
  // Exactly 0 counts as left, not as over, and null leaves this half of the line out.
  const left =
    remaining === null
      ? null
      : remaining < 0
        ? `${exact ? '' : 'At least '}${formatMoney(overBudget)} over budget`
        : `${exact ? '' : 'Up to '}${formatMoney(remaining)} left`
  const details: [label: string, amount: string][] = [
    ['Planned to buy', formatMoney(summary.planned)],
    ['Bought', spent],
  ]
  // Without refunds the net amount would only repeat what was spent, so both rows appear together
  // or not at all.
  if (refunded > 0) {
    details.push(['Refunded', formatMoney(refunded)], ['Net spent', formatMoney(summary.netSpent)])
  }
  // `missing` is false when no price is missing, so it has to be tested before it is shown.
  return {
    standing: left ? `${spent} spent · ${left} after planned gifts` : `${spent} spent`,
    missing:
      missingPriceCount > 0 &&
      `${missingPriceCount} ${missingPriceCount === 1 ? 'price is' : 'prices are'} missing; known amounts only.`,
    details: [...details, ['Committed including planned gifts', formatMoney(summary.committed)] as const],
  }
}
