import { useEffect } from 'react'
import { analyticsExclusion } from '~/app/core/telemetry/visiting-hosts'

const LIVE_USAGE_HEARTBEAT_INTERVAL_MS = 60_000

/** Lets the service know that somebody has it open, while they look at it. */
export function LiveUsageHeartbeat() {
  useEffect(() => {
    if (analyticsExclusion().excluded) return
    // The next one tries again.
    const beat = () => document.hidden || void sendHeartbeat().catch(() => {})
    beat()
    const timer = setInterval(beat, LIVE_USAGE_HEARTBEAT_INTERVAL_MS)
    document.addEventListener('visibilitychange', beat)
    return () => {
      clearInterval(timer)
      document.removeEventListener('visibilitychange', beat)
    }
  }, [])
  return null
}

async function sendHeartbeat() {
  const { sendLiveUsageHeartbeat } = await import('./live-usage.functions')
  return sendLiveUsageHeartbeat()
}
