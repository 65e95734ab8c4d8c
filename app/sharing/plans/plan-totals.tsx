/*
 * Shows the planned and the spent sum of a shared plan, or nothing.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import { FigureList } from '~/app/ui/page/figures'

interface PlanTotalsProps {
  label: string
  planned: number | null
  spent: number | null
  spentLabel: string
}

/** What a shared plan costs, where its reader may know that. */
export function PlanTotals({ label, planned, spent, spentLabel }: PlanTotalsProps) {
  // Only two nulls hide the figures. With 50 planned and null spent, it shows 50 and 0.
  if (planned === null && spent === null) return null
  return (
    <section aria-label={label}>
      <FigureList
        amounts
        figures={{ Planned: formatMoney(planned ?? 0), [spentLabel]: formatMoney(spent ?? 0) }}
      />
    </section>
  )
}
