/*
 * Sums up the gifts of an occasion: its date, how many gifts are in each stage, a ribbon of
 * progress and what they cost. All of it is worked out from the list of gifts on each render, so
 * it follows that list without state of its own. An occasion that is archived is marked as
 * finished before its date.
 */
import { formatWholeDay } from '~/app/core/calendar/format-date'
import { formatMoney } from '~/app/core/money/format-currency'
import { countGifts } from '~/app/people/gift-list/gift-counts'
import { summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import type { Item } from '~/app/planning/records'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { Ribbon } from '~/app/ui/shapes/ribbon'

interface OccasionSummaryProps {
  occasion: UpcomingOccasion
  /** Not there while they load. */
  gifts: Item[] | undefined
}

/**
 * The empty list stands in while the gifts load, so the figures start from a list of none and the
 * line 'of … bought' is left out.
 */
export function OccasionSummary({ occasion, gifts = [] }: OccasionSummaryProps) {
  const counts = countGifts(gifts)
  // The planned and spent sums are shown even when they are zero; a refund is mentioned only above
  // zero.
  const { planned, netSpent, refunded, committed } = summariseRecipientBudget(gifts, null)
  // The ribbon is measured against all gifts, ideas included. With five gifts, two bought and one
  // to buy, it gets 2 and 1 out of 5, and the line below reads '2 of 5 bought'.
  return (
    <section aria-label="Occasion gift summary" className="occasion-summary">
      <h2 className="font-display text-section">
        {occasion.archived_at && 'Finished occasion · '}
        {formatWholeDay(occasion.occasion_date) ?? 'No date yet'}
      </h2>
      <dl className="figures">
        <div>
          <dt>Total gifts</dt>
          <dd className="font-display text-count">{gifts.length}</dd>
        </div>
        {stages.map(({ of, label, ...glyph }) => (
          <div key={of}>
            <dt>
              <GiftGlyph {...glyph} />
              {label}
            </dt>
            <dd className="font-display text-count">{counts[of]}</dd>
          </div>
        ))}
      </dl>
      <div>
        <Ribbon
          label="Gifts bought or to buy"
          value={counts.bought}
          planned={counts.toBuy}
          max={gifts.length}
        />
        {gifts.length > 0 && (
          <p className="mt-2 text-support text-muted-foreground">
            {counts.bought} of {gifts.length} bought
          </p>
        )}
      </div>
      <div>
        <div className="flex flex-wrap items-baseline justify-between gap-x-4">
          <h3 className="text-gift font-bold">Known gift cost</h3>
          <p className="font-display text-section">{formatMoney(committed)}</p>
        </div>
        <p className="text-support text-muted-foreground">
          {formatMoney(planned)} planned · {formatMoney(netSpent)} spent
          {refunded > 0 && ` · ${formatMoney(refunded)} refunded`}
        </p>
        <p data-caption className="text-support text-muted-foreground">
          Only gifts with recorded prices are counted. Ideas aren't.
        </p>
      </div>
    </section>
  )
}

/**
 * Each 'of' is a key of the counts, and 'as const' keeps it a literal so that it can index them.
 * Apart from the label, the rest goes to the glyph. The list may stand below the component because
 * it is read only when that renders.
 */
const stages = [
  { of: 'ideas', label: 'Ideas', stage: 'idea', className: 'text-idea' },
  { of: 'toBuy', label: 'To buy', stage: 'to-buy', className: 'text-to-buy' },
  { of: 'bought', label: 'Bought', stage: 'bought', className: 'text-bought' },
] as const
