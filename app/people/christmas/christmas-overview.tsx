/*
 * Sums up one Christmas: how many gifts are at each stage, how the budget stands and what was paid
 * in total. The gifts are narrowed to those for listed people before they are counted, while the
 * budget is worked out from the people and their gifts. Extra expenses are summarised apart and
 * join only in the total paid, so they change neither the counts nor the budget. It is all derived
 * from the props on rendering, and nothing is stored.
 */
import { Link } from '@tanstack/react-router'
import { memo } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import {
  type BudgetSummary,
  summariseHouseholdBudget,
  summariseRecipientBudget,
} from '~/app/planning/budgets/budget-summary'
import type { Item, Room } from '~/app/planning/records'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { countGifts } from '../gift-list/gift-counts'
import { GIFT_GLYPHS } from '../gift-list/gift-glyphs'
import { describeTotalPaid } from './total-paid'

interface ChristmasOverviewProps {
  year: number
  people: Room[]
  gifts: Item[]
  /**
   * Keyed by the person's id. A key with an empty list still counts as a listed person when gifts
   * are narrowed down.
   */
  giftsByRoom: Record<string, Item[]>
  expenses: Item[]
}

/**
 * `memo` compares the props by identity, so a list changed in place would leave the old figures
 * standing; a change needs a new array or record.
 */
export const ChristmasOverview = memo(function Overview(props: ChristmasOverviewProps) {
  const { year, people, gifts, giftsByRoom, expenses } = props
  // Starting from the flat list counts a shared gift once. One with the `room_ids` a and b stays
  // as a single gift even if only b is in `giftsByRoom`; with neither there, it drops out.
  const forSomebody = gifts.filter((gift) => gift.room_ids.some((id) => giftsByRoom[id]))
  const counts = countGifts(forSomebody)
  const summary = summariseHouseholdBudget(people, giftsByRoom)
  const totalPaid = describeTotalPaid(summary, summariseRecipientBudget(expenses, null))
  return (
    <section aria-label={`Christmas ${year} gift progress and budget`} className="grid gap-5">
      <dl className="figures">
        {stages.map(({ status, of, label }) => {
          // Also decides whether "To buy" is a link: at 0 it stays plain text.
          const count = counts[of]
          return (
            <div key={status}>
              <dt>
                <GiftGlyph {...GIFT_GLYPHS[status]} />
                {status === 'need_to_get' && count > 0 ? (
                  <Link to="/affordable-shopping" search={{ scope: 'christmas' }} className="text-link -my-3">
                    {label}
                  </Link>
                ) : (
                  label
                )}
              </dt>
              <dd className="font-display text-count">{count}</dd>
            </div>
          )
        })}
      </dl>
      <ChristmasBudget summary={summary} />
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for controls */}
      <p role="group" aria-label="Total spent" className="-mt-2 text-small text-muted-foreground">
        Total paid including{' '}
        <Link to="/extra-expenses" className="text-link">
          extra Christmas expenses
        </Link>
        : <strong className="font-bold text-foreground">{totalPaid.headline}</strong>{' '}
        <span className="block">{totalPaid.detail}</span>
      </p>
    </section>
  )
})

/**
 * The order here is the order on screen. A gift's status and the name of its count differ, as in
 * 'need_to_get' and 'toBuy', so each stage carries both: one picks the glyph, the other the
 * number.
 */
const stages = [
  { status: 'inspiration', of: 'ideas', label: 'Gift ideas' },
  { status: 'need_to_get', of: 'toBuy', label: 'To buy' },
  { status: 'bought', of: 'bought', label: 'Bought' },
] as const

/**
 * Without a budget the amount reads "Not set". A `remaining` of null brings the hint to set
 * budgets, and one below zero the overspent amount; exactly 0 still reads as remaining.
 */
function ChristmasBudget({ summary }: { summary: BudgetSummary }) {
  const { budget, hasBudget, netSpent, planned, remaining, overBudget } = summary
  // With a budget of 200, 50 spent gives 25, and 250 gives 125, as nothing is capped here. Without
  // a budget it answers 0 and so doesn't divide by it.
  const percent = (amount: number) => (hasBudget ? (amount / budget) * 100 : 0)
  return (
    <section aria-label="Christmas gift budget">
      <div className="flex flex-wrap items-baseline justify-between gap-x-4">
        <h2 className="text-gift font-bold">Christmas budget</h2>
        <p className="font-display text-section">
          {formatMoney(netSpent)}{' '}
          <span className="text-tile text-muted-foreground">
            / {hasBudget ? formatMoney(budget) : 'Not set'}
          </span>
        </p>
      </div>
      <Ribbon
        className="my-2"
        label="Christmas gift budget committed"
        value={percent(netSpent)}
        planned={percent(planned)}
      />
      <div className="flex flex-wrap justify-between gap-x-4 text-small">
        <p data-caption className="text-muted-foreground">
          Recorded gift spending
          {planned > 0 && ` · ${formatMoney(planned)} still planned`}
        </p>
        {remaining === null ? (
          <p className="text-muted-foreground">Set budgets per person</p>
        ) : (
          <p className={remaining < 0 ? 'font-bold text-destructive' : 'font-bold'}>
            {remaining < 0 ? `${formatMoney(overBudget)} over budget` : `${formatMoney(remaining)} remaining`}
          </p>
        )}
      </div>
      {noticesAbout(summary).map((notice) => (
        <p key={notice} className="mt-1 text-small text-muted-foreground">
          {notice}
        </p>
      ))}
    </section>
  )
}

function noticesAbout({
  missingSpentPriceCount: unpriced,
  missingPlannedPriceCount,
  refunded,
}: BudgetSummary) {
  // Each entry is a sentence, or false when its number is 0, and the filter drops the false ones.
  // With `unpriced` at 1 the first begins "1 bought gift has", with 2 "2 bought gifts have". The
  // sentences serve as React keys, so they have to differ from one another.
  return [
    unpriced > 0 &&
      `${unpriced} bought ${unpriced === 1 ? 'gift has' : 'gifts have'} no recorded price. Your spending may be higher.`,
    missingPlannedPriceCount > 0 &&
      'Some planned gifts have no estimated price. Your remaining budget may be lower.',
    refunded > 0 && `Spending reflects ${formatMoney(refunded)} in recorded refunds.`,
  ].filter((notice) => notice !== false)
}
