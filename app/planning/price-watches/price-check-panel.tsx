/*
 * Shows the last checked price of a gift's product and lets people start or stop watching it. Two
 * queries feed the panel: one by product address for the price, one by gift for the watch. The
 * price decides whether anything appears at all, and its freshness limits what may be claimed or
 * started. `WatchBox` appears only once the watch is known and its query hasn't failed.
 */
import { useQuery } from '@tanstack/react-query'
import { ShieldCheck, TrendingDown, TrendingUp } from 'lucide-react'
import { formatMoney } from '~/app/core/money/format-currency'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { Section } from '~/app/ui/page/section'
import type { PriceWatchState, VerifiedPrice } from './price-watch'
import { priceWatchQuery, verifiedPriceQuery } from './price-watch-queries'
import {
  describePriceChange,
  describePriceWatch,
  formatPriceCheckTime,
  formatPriceFreshness,
} from './price-words'
import { usePriceWatchSwitch } from './use-price-watch-switch'
import '../claims/claim-box.css'

interface PriceCheckPanelProps {
  itemId: string
  productUrl: string
}

/** What a gift costs in its shop today, and whether to watch that. Nothing where no shop tells. */
export function PriceCheckPanel({ itemId, productUrl }: PriceCheckPanelProps) {
  const { data: price } = useQuery(verifiedPriceQuery(productUrl))
  const { data: watch, isError } = useQuery(priceWatchQuery(itemId))
  // Also true while the price is loading. It has to stay below both queries, since hooks must run
  // in the same order on every render.
  if (!price) return null
  // Without a fresh price there is no badge for the lowest price, no arrow, and no way to start a
  // watch.
  const isFresh = price.freshness === 'fresh'
  return (
    <Section
      title="Price check"
      controls={
        <>
          {isFresh && price.historyComplete && price.currentIsLowestObserved && (
            <Badge variant="bought">Lowest we've observed</Badge>
          )}
          {!isFresh && <Badge variant="outline">Needs refresh</Badge>}
          {watch?.watched && <Badge variant="secondary">Price Watch on</Badge>}
        </>
      }
    >
      <p className="flex items-center gap-2 font-display text-count">
        {formatMoney(price.currentPrice)}
        <Movement price={price} watch={watch} />
      </p>
      <div className="text-small">
        <p>{formatPriceFreshness(price.freshness)}</p>
        <p>{describePriceChange(price)}</p>
      </div>
      <p className="text-support text-muted-foreground">
        {price.retailer && `${price.retailer} · `}
        {formatPriceCheckTime(price.checkedAt)}.
      </p>
      {watch && !isError && <WatchBox itemId={itemId} watch={watch} canStart={isFresh} />}
    </Section>
  )
}

function Movement({ price, watch }: { price: VerifiedPrice; watch: PriceWatchState | undefined }) {
  // An old price gets no arrow, whatever the watch or the price itself says about its movement.
  if (price.freshness !== 'fresh') return <ShieldCheck />
  // Either source is enough, and a fall is asked for first: with a watch that says 'higher' and a
  // price that says 'down', the arrow points down.
  if (watch?.movement === 'lower' || price.movement === 'down')
    return <TrendingDown className="text-bought" />
  if (watch?.movement === 'higher' || price.movement === 'up') return <TrendingUp />
  // A fresh price that moved neither way, by the price or by the watch if there is one.
  return <ShieldCheck />
}

interface WatchBoxProps {
  itemId: string
  watch: PriceWatchState
  /** A watch begins with a price of today. */
  canStart: boolean
}

/**
 * Starting needs a fresh price, but stopping is possible at any time: the button is disabled only
 * while nothing is watched and `canStart` is false.
 */
function WatchBox({ itemId, watch, canStart }: WatchBoxProps) {
  const { isBusy, set } = usePriceWatchSwitch(itemId)
  // The watch as last read decides the button's words and what a click asks for, which is always
  // the opposite. While the switch is busy it also picks between 'Stopping…' and 'Starting…'.
  const { watched } = watch
  return (
    <div className="claim-box mt-3 grid justify-items-start gap-2">
      <p>
        {watched ? describePriceWatch(watch) : "Turn on Price Watch to track changes from today's price."}
      </p>
      {watched && <p>Prices are checked automatically. Price-drop notifications aren't available.</p>}
      <Button
        variant="outline"
        disabled={!watched && !canStart}
        busy={isBusy && (watched ? 'Stopping…' : 'Starting…')}
        onClick={() => set(!watched)}
      >
        {watched ? 'Stop Price Watch' : 'Price Watch'}
      </Button>
      {!watched && !canStart && <p>Price Watch will be available after we check the current price.</p>}
    </div>
  )
}
