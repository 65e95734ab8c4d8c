/*
 * Makes and keeps the ids and the source that events carry: journey, start and source on the
 * device, the session id in the tab. A kept value wins over a newly worked out one, except that a
 * source passed in replaces the kept one.
 */
import { newId } from '../../new-id'
import { hasAnalyticsConsent, inTab, onDevice } from './consent'

/** The id that ties a visitor's events together, from the first one on; null without consent. */
export function ensureAnalyticsJourney(source?: string | null) {
  if (!hasAnalyticsConsent()) return null
  const journeyId = keptOrNew(onDevice, 'journey.v1')
  if (!onDevice.read(startedName)) onDevice.write(startedName, `${Date.now()}`)
  const given = normaliseAnalyticsSource(source)
  if (given) onDevice.write(sourceName, given)
  else acquisitionSource()
  return journeyId
}

/** The journey that has begun, if any. */
export const getJourneyId = () => onDevice.read('journey.v1')

/**
 * A missing start becomes 0 and an unreadable one NaN; both end as null.
 */
export const journeyStartedAt = () => Number(onDevice.read(startedName)) || null

export const analyticsSessionId = () => (hasAnalyticsConsent() ? keptOrNew(inTab, 'session.v1') : null)

/** What brought the visitor here, worked out once. */
export function acquisitionSource() {
  const known = onDevice.read(sourceName)
  if (known) return known
  // `?utm_source=Newsletter` gives `newsletter`; without it, a referrer from another origin gives
  // `referral`.
  const source =
    normaliseAnalyticsSource(new URLSearchParams(location.search).get('utm_source')) ??
    (document.referrer && !document.referrer.startsWith(location.origin) ? 'referral' : 'direct')
  onDevice.write(sourceName, source)
  return source
}

export function normaliseAnalyticsSource(value: string | null | undefined) {
  const source = value?.trim().toLowerCase()
  if (!source) return null
  // Free text isn't kept: `spring sale` has a space and becomes `other`.
  return /^[a-z0-9_-]{1,32}$/.test(source) ? source : 'other'
}

const sourceName = 'source.v1'
const startedName = 'journeyStarted.v1'

function keptOrNew(storage: typeof onDevice, name: string) {
  const kept = storage.read(name)
  if (kept) return kept
  const id = newId()
  // If this write fails the id is still returned, and the next call makes another.
  storage.write(name, id)
  return id
}
