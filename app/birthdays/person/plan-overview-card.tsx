/*
 * Shows one plan as a card: the next step with its button, two progress rows, the gifts still to
 * buy and, when a budget summary is given, the money. The counts come in ready made, and the card
 * only adds bought and still to buy into a total. `describePlanMoney` puts the amounts into words,
 * while the components here decide which blocks appear.
 */
import { ArrowRight, ChevronDown } from 'lucide-react'
import { type ReactNode, useId } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import type { BudgetSummary } from '~/app/planning/budgets/budget-summary'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { describePlanMoney } from './plan-money'
import './plan-overview-card.css'

/**
 * What `useNextAction` hands to the card: `message` becomes the headline, and `onSelect` runs from
 * the button that carries `label`.
 */
export interface NextAction {
  message: string
  label: string
  onSelect: () => void
}

interface PlanOverviewCardProps {
  theme: 'birthday'
  title: string
  countdown?: string
  /** Which gifts the money is about. */
  budgetScope?: string
  /**
   * Null and left out are treated alike: the complete message is shown, without a button.
   */
  action?: NextAction | null
  /** Takes the place of an action. */
  completeMessage?: string
  bought?: number
  toBuy?: number
  wrapped?: number
  /**
   * The wrapping row is measured against this and not against `bought`, so a bought gift that is
   * not counted here does not keep the row from filling up.
   */
  wrappingEligible?: number
  /**
   * Leaving it out drops the whole money block. That differs from a summary without a budget,
   * which still shows the spending under "Not set".
   */
  budget?: BudgetSummary
}

/** One plan in short: the next step, how far its gifts have come, and what they cost. */
export function PlanOverviewCard({
  theme,
  title,
  countdown,
  budgetScope,
  action,
  completeMessage = "You're all caught up.",
  bought = 0,
  toBuy = 0,
  wrapped = 0,
  wrappingEligible = 0,
  budget,
}: PlanOverviewCardProps) {
  // With 3 bought and 2 to buy, the first row reads "3 of 5". The wrapping row has two ways of
  // being empty: gifts were bought but none of them needs wrapping, or nothing has been bought
  // yet.
  return (
    <section aria-label={`${title} overview`} data-plan-overview={theme}>
      <header>
        <div>
          <h2 className="font-display text-section">{title}</h2>
          {budgetScope && <p className="text-small text-muted-foreground">{budgetScope}</p>}
        </div>
        {countdown && <Badge variant="secondary">{countdown}</Badge>}
      </header>
      <div className="next-step">
        <h3>One thing at a time</h3>
        <p className="font-display text-tile">{action?.message ?? completeMessage}</p>
        {action && (
          <Button variant="outline" wraps data-person-outline onClick={action.onSelect}>
            {action.label}
            <ArrowRight />
          </Button>
        )}
      </div>
      <div className="progress-rows">
        <ProgressRow label="Gifts bought" value={bought} max={bought + toBuy} />
        <ProgressRow
          label="Bought gifts wrapped"
          value={wrapped}
          max={wrappingEligible}
          empty={bought > 0 ? 'No wrapping needed' : 'Nothing to wrap yet'}
        />
      </div>
      {toBuy > 0 && (
        <p className="still-to-buy">
          <GiftGlyph stage="to-buy" />
          {toBuy} {toBuy === 1 ? 'gift' : 'gifts'} still to buy
        </p>
      )}
      {budget && <PlanMoney summary={budget} />}
    </section>
  )
}

interface ProgressRowProps {
  label: string
  value: number
  max: number
  empty?: ReactNode
}

/**
 * A `max` of 0 shows `empty` in place of a count, since "0 of 0" would tell the reader nothing.
 * The ribbon is drawn all the same and is given that 0, so it has to cope with it.
 */
function ProgressRow({ label, value, max, empty = 'No gifts yet' }: ProgressRowProps) {
  return (
    <div>
      <p>
        {label} <b>{max > 0 ? `${value} of ${max}` : empty}</b>
      </p>
      <Ribbon label={label} value={value} max={max} />
    </div>
  )
}

function PlanMoney({ summary }: { summary: BudgetSummary }) {
  // Names the list of amounts after the heading for screen readers. An id from `useId` stays
  // unique when several cards are on one page.
  const headingId = useId()
  // The rows below use their label as the React key, so no two details may have the same label.
  const money = describePlanMoney(summary)
  return (
    <div className="plan-money">
      <div className="person-figure">
        <h3 id={headingId}>Birthday gift budget</h3>
        <p className="font-display text-tile">
          {summary.hasBudget ? formatMoney(summary.budget) : 'Not set'}
        </p>
      </div>
      <p className="text-small text-muted-foreground">{money.standing}</p>
      {money.missing && <p className="text-small text-muted-foreground">{money.missing}</p>}
      <details className="disclosure">
        <summary>
          <span data-when="closed">See money details</span>
          <span data-when="open">Hide money details</span>
          <ChevronDown />
        </summary>
        <dl aria-labelledby={headingId}>
          {money.details.map(([label, amount]) => (
            <div key={label}>
              <dt>{label}</dt>
              <dd>{amount}</dd>
            </div>
          ))}
        </dl>
      </details>
    </div>
  )
}
