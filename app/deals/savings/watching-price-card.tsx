/*
 * Shows one watched price as a card, with badges for what needs attention and a sentence that sets
 * the price against the baseline. The avoided badge and the retailer action both read the same
 * preferences, so a saved change shows in both.
 */
import { Eye, TrendingDown, TrendingUp } from 'lucide-react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftLink } from '~/app/planning/gift-card/gift-link'
import type { PriceWatch } from '~/app/planning/price-watches/price-watch'
import { Badge } from '~/app/ui/badge'
import { RetailerPreferenceAction } from './retailer-preference-action'
import { isRetailerAvoided, watchContextLine } from './saving-now'
import type { Preferences } from './use-shopping-preferences'

interface WatchingPriceCardProps {
  watch: PriceWatch
  preferences: Preferences
}

export function WatchingPriceCard({ watch, preferences }: WatchingPriceCardProps) {
  // The movement picks the icon here and is also a word in the sentence below, as in "lower than".
  const Icon = icons[watch.movement]
  return (
    <article className="watched-price">
      <Icon />
      <div>
        <header>
          <GiftLink item={{ id: watch.itemId, name: watch.itemName }} />
          {isRetailerAvoided(watch.retailerName, preferences.avoidances) && (
            <Badge variant="outline">Avoided retailer</Badge>
          )}
          {watch.currentFreshness === 'stale' && <Badge variant="outline">Needs refresh</Badge>}
          {watch.itemStatus === 'bought' && <Badge variant="bought">Bought</Badge>}
        </header>
        <p className="text-small text-foreground">{describeWatch(watch)}</p>
        <p>{watchContextLine(watch)}</p>
        <RetailerPreferenceAction retailer={watch.retailerName} preferences={preferences} />
      </div>
    </article>
  )
}

const icons = { lower: TrendingDown, higher: TrendingUp, none: Eye }

function describeWatch({ currentPrice, currentFreshness, movement, difference, baselinePrice }: PriceWatch) {
  // Without a price there is nothing to compare, so this comes before movement and difference are
  // used. A stale watch that still has a price gets the usual sentence, and its badge tells the
  // rest.
  if (currentPrice === null) {
    return currentFreshness === 'stale' ? 'Latest checked price is out of date' : 'Latest price unavailable'
  }
  const baseline = `your ${formatMoney(baselinePrice)} baseline`
  // A baseline of 20 and a difference of 5 with movement "lower" reads as 5 lower than your 20
  // baseline, with both amounts formatted as money.
  return movement === 'none'
    ? `Still at ${baseline}`
    : `${formatMoney(difference)} ${movement} than ${baseline}`
}
