/*
 * Presents totals worked out by the caller: a headline, three figures and a meter of how much of
 * the committed amount is spent. It holds no state and does no sums beyond keeping the meter in
 * range.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import type { sumAllItemTotals } from '~/app/planning/budgets/budget-summary'
import { Figures } from '~/app/ui/page/figures'
import { Ribbon } from '~/app/ui/shapes/ribbon'

interface ExpensesOverviewProps {
  year: number
  totals: ReturnType<typeof sumAllItemTotals>
}

export function ExpensesOverview({ year, totals }: ExpensesOverviewProps) {
  const { committed, spent, planned } = totals
  // The meter's value is capped at its maximum, and the maximum is at least 1, so an empty plan
  // gives 0 of 1 rather than a range of no width. With 120 spent of 100 committed the meter would
  // stand at 100, while the text still says 120.
  return (
    <section aria-label="Extra Christmas expenses overview">
      <h1 className="text-eyebrow text-muted-foreground uppercase">Extra Christmas expenses {year}</h1>
      <p className="font-display text-page">{formatMoney(committed)}</p>
      <p className="text-small text-muted-foreground">
        {formatMoney(spent)} spent · {formatMoney(planned)} still planned
      </p>
      <h2 className="mt-section mb-heading font-display text-section">At a glance</h2>
      <Figures
        amounts
        label="Extra Christmas expenses summary"
        figures={{
          Committed: formatMoney(committed),
          Spent: formatMoney(spent),
          Planned: formatMoney(planned),
        }}
      />
      <Ribbon
        role="meter"
        className="mt-3"
        label="Extra Christmas expenses spent"
        value={Math.min(spent, committed)}
        max={Math.max(committed, 1)}
      />
      <p className="mt-2 text-small text-muted-foreground">
        {formatMoney(spent)} of {formatMoney(committed)} spent
      </p>
    </section>
  )
}
