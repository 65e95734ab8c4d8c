/*
 * Puts prices, watches and check times into words. Nothing is compared here: direction, difference
 * and freshness arrive ready-made, and the sentences are right only if those fields agree with
 * each other. Cases where something is unknown are answered first, so the later lines can count on
 * their amounts.
 */
import { formatDateTime } from '~/app/core/calendar/format-date'
import { isValidDate } from '~/app/core/calendar/local-date'
import { formatMoney } from '~/app/core/money/format-currency'
import type { PriceFreshness, PriceWatchState, VerifiedPrice } from './price-watch'

export const formatPriceFreshness = (freshness: PriceFreshness) => freshnessWords[freshness]

const freshnessWords: Record<PriceFreshness, string> = {
  fresh: 'Latest checked price',
  stale: 'Last checked price (may be out of date)',
  unknown: 'Last checked price (time unavailable)',
}

export function formatPriceCheckTime(moment: string | null | undefined) {
  // Text that can't be read as a date gives an invalid Date rather than an error, so one check
  // covers both that and a missing moment.
  const date = moment ? new Date(moment) : null
  if (!isValidDate(date)) return 'Check time unavailable'
  return `Checked ${formatDateTime(date, { day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' })}`
}

/** How a price moved since a shop last changed it. */
export function describePriceChange({ freshness, previousPrice, movement, changeAmount }: VerifiedPrice) {
  // Comes before the other cases, so that an outdated price is never described as the one now.
  if (freshness !== 'fresh') return 'Price changes will appear when an updated price is available.'
  if (previousPrice === null) return "We'll show a price change when one is available."
  const previously = `Previously observed ${formatMoney(previousPrice)}`
  if (movement === 'none') return `${previously}.`
  // The amount has no sign, so the movement supplies the direction: 2 with 'down' reads "now £2
  // lower".
  return `${previously} · now ${formatMoney(changeAmount)} ${movement === 'down' ? 'lower' : 'higher'}.`
}

/** How a price moved since somebody began to watch it. */
export function describePriceWatch({
  watched,
  baselinePrice,
  currentPrice,
  difference,
  movement,
}: PriceWatchState) {
  if (!watched || baselinePrice === null) return ''
  const baseline = formatMoney(baselinePrice)
  if (currentPrice === null) {
    return `You started Price Watch at ${baseline}. A current price is unavailable right now.`
  }
  const since = `Now ${formatMoney(currentPrice)} · ${baseline} when you started watching`
  // The movement is printed as it stands, so renaming 'lower' or 'higher' in the type would change
  // the sentence.
  return movement === 'none' ? `${since}.` : `${since} · ${formatMoney(difference)} ${movement}.`
}
