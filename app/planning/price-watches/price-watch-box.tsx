/*
 * Shows what watching a gift's price came to, or nothing when there is no watch or no baseline.
 * The saving compares the baseline with the price being paid. The latest checked price plays no
 * part in it and is shown only while it is fresh.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import { wholePence } from '~/app/core/money/whole-pence'
import type { PriceWatchState } from './price-watch'
import '../claims/claim-box.css'

interface PriceWatchBoxProps {
  watch: PriceWatchState | undefined
  /** What is being paid; null while that isn't known. */
  paid: number | null
}

/** What came of watching the price of a gift, while it is marked bought. */
export function PriceWatchBox({ watch, paid }: PriceWatchBoxProps) {
  if (!watch?.watched || watch.baselinePrice === null) return null
  const { baselinePrice, currentPrice, currentFreshness } = watch
  const saving = paid === null ? null : trackedSaving(baselinePrice, paid)
  return (
    <div className="claim-box">
      <p className="font-bold">Price Watch</p>
      <p>
        {formatMoney(baselinePrice)} when you started watching
        {currentFreshness === 'fresh' &&
          currentPrice !== null &&
          ` · latest checked price ${formatMoney(currentPrice)}`}
      </p>
      {saving !== null && (
        <p>
          {saving > 0
            ? `${formatMoney(saving)} tracked saving at this purchase price`
            : 'No tracked saving at this purchase price'}
        </p>
      )}
    </div>
  )
}

/**
 * Held at zero, so paying more than the baseline counts as no saving: a baseline of 20 gives 2
 * when 18 is paid and 0 when 22 is.
 */
const trackedSaving = (baseline: number, paid: number) => Math.max(0, wholePence(baseline - paid))
