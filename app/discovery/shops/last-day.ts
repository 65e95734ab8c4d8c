import { formatDate } from '~/app/core/calendar/format-date'
import type { AffiliateOffer } from './affiliate-offer'

/** The last day of an offer, which at midnight is the one before; null where its end isn't known. */
export function lastDayOf({ endAt }: Pick<AffiliateOffer, 'endAt'>, look: Intl.DateTimeFormatOptions) {
  const end = Date.parse(endAt ?? '')
  return Number.isNaN(end)
    ? null
    : formatDate(end - 1, { timeZone: 'Europe/London', year: 'numeric', ...look })
}
