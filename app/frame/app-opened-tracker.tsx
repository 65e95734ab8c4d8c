/*
 * Records app_opened for the current household, at most once per interval while mounted. It tries
 * on mounting and whenever consent changes, the network returns or the page's visibility changes;
 * a ref shared by those attempts holds the earliest next time.
 */
import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef } from 'react'
import { ANALYTICS_CONSENT_EVENT, hasAnalyticsConsent } from '~/app/core/telemetry/analytics/consent'
import { trackHouseholdEvent } from '~/app/core/telemetry/analytics/track-event'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'

/**
 * Thirty minutes.
 */
const APP_OPENED_MIN_INTERVAL_MS = 1_800_000

/** Notes that somebody came to the planner, or came back to it after a while. */
export function AppOpenedTracker() {
  const { data: householdId } = useQuery({ ...planningSpaceQuery, select: ({ household }) => household.id })
  // A ref keeps the time across renders without causing one, and 0 lets the first attempt through.
  const nextAt = useRef(0)

  useEffect(() => {
    if (!householdId) return
    const attempt = async () => {
      if (document.hidden || !hasAnalyticsConsent() || Date.now() < nextAt.current) return
      // Becoming visible and going online often come together.
      nextAt.current = Number.POSITIVE_INFINITY
      const stored = await trackHouseholdEvent({ householdId, eventName: 'app_opened' })
      // An event that was not stored opens the gate at once, so the next trigger tries again.
      nextAt.current = stored ? Date.now() + APP_OPENED_MIN_INTERVAL_MS : 0
    }
    void attempt()
    window.addEventListener(ANALYTICS_CONSENT_EVENT, attempt)
    window.addEventListener('online', attempt)
    document.addEventListener('visibilitychange', attempt)
    return () => {
      window.removeEventListener(ANALYTICS_CONSENT_EVENT, attempt)
      window.removeEventListener('online', attempt)
      document.removeEventListener('visibilitychange', attempt)
    }
  }, [householdId])
  return null
}
