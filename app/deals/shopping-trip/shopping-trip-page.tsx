/*
 * Shows what is still to buy in the chosen plan, grouped by shop, on screen and on paper. The
 * buying hook supplies the gifts, the number hidden because others handle them, the steps for the
 * buy buttons and a sheet. The gifts are grouped into one trip, from which the figures, the
 * summary and the checklist are all drawn, so their numbers agree. The checklist draws its gifts
 * bit by bit. Nothing is listed until both the planning data and the household's claims have been
 * read.
 */
import { Link } from '@tanstack/react-router'
import { MapPin, Printer } from 'lucide-react'
import { memo, useMemo, useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { countOf } from '~/app/core/text/count-of'
import { otherPlan, PlanSwitch } from '~/app/planning/plans/plan-switch'
import { getPlanHeading, getPlanName, getPlanPath } from '~/app/planning/plans/plan-timing'
import { getPlanningMode, type PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { toast } from '~/app/ui/notices/toast'
import { ChangingPart } from '~/app/ui/page/changing-part'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { useGrowingCount } from '~/app/ui/page/use-growing-count'
import { BuyingContext } from '../buying/buy-button'
import { PlanHeader } from '../buying/plan-header'
import { useBuying, useLeftToBuy } from '../buying/use-buying'
import { groupShoppingTrip } from './group-shopping-trip'
import { ShopOnTrip } from './shop-on-trip'
import './shopping-trip-page.css'

/** What is still to buy, shop by shop: to hold in the hand, or to print. */
export function ShoppingTripPage() {
  // The function itself is handed over, so React calls it for the first render only. After that
  // the switch decides.
  const [plan, setPlan] = useState(getPlanningMode)
  const planning = usePlanning()
  const buying = useBuying(planning, plan, {
    onBought: ({ name }) =>
      toast.success('Marked as bought', { description: `${name} is off your shopping list.` }),
  })
  // hiddenCount tells two kinds of empty list apart: with none hidden everything is bought or
  // gone, with some hidden others have the rest in hand.
  const { claims, gifts, hiddenCount } = buying
  // Counted with the same claims as this plan, so that both numbers on the switch follow one rule.
  const elsewhere = useLeftToBuy(planning, otherPlan(plan), claims).gifts.length
  // The trip stays the same object until the gifts change. The memo on the checklist relies on
  // that, for a new object on each render would draw the whole list again.
  const trip = useMemo(() => groupShoppingTrip(gifts), [gifts])
  // All hooks stand above these early returns, because React needs the same hooks in the same
  // order on each render.
  if (planning.isLoading || claims.isLoading) return <Loading label="Loading the shopping trip" />
  if (planning.error) return <FieldError>{describeRecoveryAction(planning.error)}</FieldError>
  // A failed read of the claims hides the list altogether. Without them it could offer a gift that
  // somebody else is already buying.
  if (claims.error) {
    return (
      <FieldError>We couldn't check household buying status. Refresh before using Shopping Mode.</FieldError>
    )
  }

  // Used above the title and again in the sentence for an empty list.
  const heading = getPlanHeading(plan, planning.activeYear)
  return (
    <div className="page shopping-trip">
      <section aria-label="Shopping trip overview">
        <PlanHeader
          plan={plan}
          eyebrow={heading}
          title="Shopping trip"
          action={
            gifts.length > 0 && (
              <Button variant="outline" onClick={() => window.print()}>
                <Printer />
                Print
              </Button>
            )
          }
        />
        <PlanSwitch
          className="mt-4 print:hidden"
          plan={plan}
          here={gifts.length}
          elsewhere={elsewhere}
          onChange={setPlan}
        />
        <AtAGlance trip={trip} />
        <Summary trip={trip} plan={plan} />
      </section>
      {hiddenCount > 0 && (
        <p className="text-small text-muted-foreground print:hidden">
          {hiddenCount === 1
            ? '1 gift is being handled by someone else in your household, so it is hidden from this shopping list.'
            : `${hiddenCount} gifts are being handled by someone else in your household, so they are hidden from this shopping list.`}
        </p>
      )}
      {/* Whoever turns to the other plan, or is led there, stays above its list and can turn back. */}
      <ChangingPart key={plan} shows={gifts.length > 0 ? 'list' : 'nothing'}>
        {gifts.length > 0 ? (
          <BuyingContext value={buying.steps}>
            <Checklist trip={trip} people={planning.activeRooms} plan={plan} />
          </BuyingContext>
        ) : (
          <EmptyState missing="gifts" title={hiddenCount > 0 ? 'Shopping covered' : 'Shopping list cleared'}>
            <p>
              {hiddenCount > 0
                ? 'Everything left to buy is currently being handled by another household member.'
                : `There are no To Buy gifts left for ${heading}.`}
            </p>
            <Button asChild variant="outline">
              <Link to={getPlanPath(plan)}>Back to {getPlanName(plan)}</Link>
            </Button>
          </EmptyState>
        )}
      </ChangingPart>
      {buying.sheet}
    </div>
  )
}

interface ChecklistProps {
  trip: Trip
  people: readonly Room[]
  plan: PlanningMode
}

/**
 * Draws only as many gifts as the count allows, across all shops. With shops of 3, 1 and 1 gifts
 * and a count of 4, the first gets 4 and shows all 3, the second gets 4 - 3 = 1, and the third,
 * with 4 before it, is left out. An empty block of 84 pixels for each gift not yet drawn keeps the
 * page about as long as it will be.
 */
const Checklist = memo(function Checklist({ trip, people, plan }: ChecklistProps) {
  // The page keys the part around this list by plan, so turning to the other plan mounts it afresh
  // and starts a new count.
  const shown = useGrowingCount(trip.lines.length)
  return (
    <section aria-labelledby="shop-by-shop">
      <h2 id="shop-by-shop" className="font-display text-section">
        Shop-by-shop checklist
      </h2>
      <p className="text-small text-muted-foreground">
        Tick off each gift as you buy it. Other household members' claims are respected.
      </p>
      {trip.groups
        .filter((shop) => shop.linesBefore < shown)
        .map((shop) => (
          <ShopOnTrip
            key={shop.retailer}
            shop={shop}
            shown={shown - shop.linesBefore}
            people={people}
            plan={plan}
          />
        ))}
      {/* Whoever comes back finds the place where they were. */}
      <div style={{ height: `${(trip.lines.length - shown) * 84}px` }} />
      <p className="trip-note">
        <MapPin />
        Retailer names come from each saved gift. Gifts without one stay under “Other / in-store”.
      </p>
    </section>
  )
})

/**
 * Taken from what the grouping returns, so a change there reaches every part of this page through
 * the type checker.
 */
type Trip = ReturnType<typeof groupShoppingTrip>

/**
 * For the screen only, as the summary below it is printed too. A dash stands in when no price is
 * known, since a subtotal of 0 would read as free. One gift priced at 0 is enough to show a sum.
 */
const AtAGlance = ({ trip: { lines, groups, knownPriceCount, knownTotal } }: { trip: Trip }) => (
  <div className="trip-figures print:hidden">
    <h2 className="sr-only">At a glance</h2>
    <Figures
      label="Shopping trip summary"
      figures={{
        'Gifts left': lines.length,
        Shops: groups.length,
        'Known subtotal': knownPriceCount > 0 ? formatMoney(knownTotal) : '—',
      }}
    />
  </div>
)

interface SummaryProps {
  trip: Trip
  plan: PlanningMode
}

/**
 * Stays on the printed page, except for its link. The total covers known prices only, so the
 * number of gifts without one stands under it.
 */
const Summary = ({ trip: { lines, knownPriceCount, unknownPriceCount, knownTotal }, plan }: SummaryProps) => (
  <div className="trip-summary">
    <div>
      <h2>{countOf(lines.length, 'gift')} still to buy</h2>
      <p>Grouped by retailer so you can finish one shop at a time.</p>
      {lines.length > 0 && (
        <Link to="/affordable-shopping" search={{ scope: plan }} className="text-link print:hidden">
          See the cheapest first
        </Link>
      )}
    </div>
    <div>
      <p>Known total</p>
      <p className="font-display text-section">
        {knownPriceCount > 0 ? formatMoney(knownTotal) : 'Not available'}
      </p>
      {unknownPriceCount > 0 && <p>{countOf(unknownPriceCount, 'price')} not added</p>}
    </div>
  </div>
)
