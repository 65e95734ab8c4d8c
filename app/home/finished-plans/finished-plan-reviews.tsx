import { useQuery } from '@tanstack/react-query'
import { History } from 'lucide-react'
import { formatDay } from '~/app/core/calendar/format-date'
import { formatMoney } from '~/app/core/money/format-currency'
import { countOf } from '~/app/core/text/count-of'
import { Figures } from '~/app/ui/page/figures'
import { LinkRow } from '~/app/ui/page/link-row'
import type { ArchiveSummary } from './finished-plans'
import { archiveSummariesQuery } from './finished-plans-queries'
import { RowSheet } from './row-sheet'
import './finished-plan-reviews.css'

/** What became of the plans that are over. */
export function FinishedPlanReviews({ householdId }: { householdId: string }) {
  const { data: summaries } = useQuery(archiveSummariesQuery(householdId))
  if (!summaries?.length) return null
  return (
    <RowSheet
      row={
        <LinkRow icon={<History />} eyebrow="History" title="Finished plan reviews">
          Review gifts, spending, refunds and tracked Price Watch savings from finished plans.
        </LinkRow>
      }
      title="Finished plan reviews"
      description="Plans with saved dates can finish automatically when their cycle ends. Bought gifts stay with the finished plan; unfinished gifts go to Needs sorting so you choose what happens next. These summaries stay with the occasion they belong to and do not become a calendar-year spending profile."
    >
      {summaries.map((summary) => (
        <li key={summary.id} className="py-4">
          <PlanReview {...summary} />
        </li>
      ))}
    </RowSheet>
  )
}

function PlanReview(plan: ArchiveSummary) {
  const finished = formatDay(plan.dateLabel)
  return (
    <>
      <h3 className="font-display text-tile">{plan.title}</h3>
      {finished && <p className="text-support text-muted-foreground">Finished {finished}</p>}
      <div className="my-3">
        <Figures
          label={`Gifts of ${plan.title}`}
          figures={{ Gifts: plan.giftCount, Bought: plan.boughtCount }}
        />
      </div>
      <h4 className="text-small font-bold">Money summary</h4>
      <dl className="plan-review-money">
        {Object.entries({
          Spent: plan.purchased,
          Refunded: plan.refunded,
          'Net spent': plan.netSpent,
          'Tracked savings': plan.trackedSaving,
        }).map(([words, amount]) => (
          <div key={words}>
            <dt>{words}</dt>
            <dd>{formatMoney(amount)}</dd>
          </div>
        ))}
      </dl>
      {plan.unpricedBoughtCount > 0 && (
        <p className="text-support text-muted-foreground">
          Excludes {countOf(plan.unpricedBoughtCount, 'bought gift')} without a confirmed purchase price.
        </p>
      )}
      {plan.notBoughtCount > 0 && <NotBought {...plan} />}
    </>
  )
}

function NotBought({ notBoughtCount, needsSortingCount }: ArchiveSummary) {
  const isWaiting = needsSortingCount > 0
  return (
    <p className={`mt-1 text-small ${isWaiting ? 'font-medium text-to-buy' : 'text-muted-foreground'}`}>
      {notBoughtCount === 1 ? '1 gift was not bought.' : `${notBoughtCount} gifts were not bought.`}{' '}
      {isWaiting ? `${needsSortingCount} still need sorting.` : 'They have been reviewed.'}
    </p>
  )
}
