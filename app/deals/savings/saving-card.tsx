/*
 * Shows one price drop: how much lower the price is, what it is now and where it started, followed
 * by whom the gift is for and a button to avoid its shop.
 */
import { TrendingDown } from 'lucide-react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftLink } from '~/app/planning/gift-card/gift-link'
import type { PriceWatch } from '~/app/planning/price-watches/price-watch'
import { Badge } from '~/app/ui/badge'
import { RetailerPreferenceAction } from './retailer-preference-action'
import { watchContextLine } from './saving-now'
import type { Preferences } from './use-shopping-preferences'

interface SavingCardProps {
  watch: PriceWatch
  preferences: Preferences
}

/** A watched gift that costs less than when its watch began. */
export function SavingCard({ watch, preferences }: SavingCardProps) {
  return (
    <article className="saving">
      <header>
        <GiftLink item={{ id: watch.itemId, name: watch.itemName }} />
        <Badge variant="bought">
          <TrendingDown />
          Verified lower price
        </Badge>
      </header>
      <p className="font-display text-section">
        <strong>{formatMoney(watch.difference)} lower</strong> · now {formatMoney(watch.currentPrice)}
      </p>
      <p>Your starting price was {formatMoney(watch.baselinePrice)}.</p>
      <p>{watchContextLine(watch)}</p>
      <RetailerPreferenceAction retailer={watch.retailerName} preferences={preferences} />
    </article>
  )
}
