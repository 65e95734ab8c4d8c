/*
 * Shows each finished plan as a list entry with its gift counts, its money summary and a line
 * about gifts nobody bought. The figures are printed as the server sent them, with no sums done
 * here. Notes that apply to some plans only, such as bought gifts without a price, depend on their
 * count being above zero.
 */
import { formatDay } from '~/app/core/calendar/format-date'
import { formatMoney } from '~/app/core/money/format-currency'
import { countOf } from '~/app/core/text/count-of'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { Figures } from '~/app/ui/page/figures'
import type { ArchiveSummary } from './finished-plans'
import { RowSheet } from './row-sheet'
import './plan-reviews-sheet.css'

/**
 * What remains after `plans` is taken out is the open state, which goes to `RowSheet` unchanged.
 */
export const PlanReviewsSheet = ({ plans, ...state }: OpenState & { plans: ArchiveSummary[] }) => (
  <RowSheet
    {...state}
    title="Finished plan reviews"
    description="Plans with saved dates can finish automatically when their cycle ends. Bought gifts stay with the finished plan; unfinished gifts go to Needs sorting so you choose what happens next. These summaries stay with the occasion they belong to and do not become a calendar-year spending profile."
  >
    {plans.map((plan) => (
      <li key={plan.id} className="py-4">
        <PlanReview {...plan} />
      </li>
    ))}
  </RowSheet>
)

/**
 * The money rows appear in the order they are written, because `Object.entries` keeps insertion
 * order for such keys; each key serves as both the label and the React key, so the labels must
 * differ.
 */
function PlanReview(plan: ArchiveSummary) {
  // An empty result leaves out the whole line, so "Finished" never stands there without a day.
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

/**
 * Rendered only when `notBoughtCount` is above zero. With 3 not bought and 2 waiting it reads "3
 * gifts were not bought. 2 still need sorting." in the stronger colour; with none waiting, the
 * second sentence becomes "They have been reviewed." and the text is muted.
 */
function NotBought({ notBoughtCount, needsSortingCount }: ArchiveSummary) {
  const isWaiting = needsSortingCount > 0
  return (
    <p className={`mt-1 text-small ${isWaiting ? 'font-medium text-to-buy' : 'text-muted-foreground'}`}>
      {notBoughtCount === 1 ? '1 gift was not bought.' : `${notBoughtCount} gifts were not bought.`}{' '}
      {isWaiting ? `${needsSortingCount} still need sorting.` : 'They have been reviewed.'}
    </p>
  )
}
