import { BackendError } from '../../backend/backend-error'
import { insertRows } from '../../backend/data'
import { isAndroidNative } from '../../native/app-shell'
import { newId } from '../../new-id'
import { clientPlatform } from '../client-platform'
import { hasAnalyticsConsent } from './consent'

/** One thing somebody did, as the server keeps it. */
interface AnalyticsEvent {
  household_id: string | null
  user_id: string | null
  event_name: string
  platform: string
  device: 'mobile' | 'tablet' | 'desktop' | 'unknown'
  occasion: string | null
  affiliate: boolean | null
  /** Lets a repeated attempt count once. */
  client_event_id: string
  journey_id: string | null
  session_id: string | null
  source: string | null
  page: string | null
  location: string | null
  button_text: string | null
  method: string | null
  time_to_activation_seconds: number | null
  share_type: string | null
  share_ref: string | null
  context: string | null
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    analytics_events: AnalyticsEvent
  }
}

/** A new event of this name, with what is known about the device. */
export const newEvent = (name: string) => ({
  event_name: name,
  platform: isAndroidNative() ? 'android' : clientPlatform(),
  device: deviceClass(Math.max(document.documentElement.clientWidth, window.innerWidth)),
  client_event_id: newId(),
})

function deviceClass(width: number): AnalyticsEvent['device'] {
  if (width <= 0) return 'unknown'
  if (width <= 767) return 'mobile'
  return width <= 1100 ? 'tablet' : 'desktop'
}

/** Whether the event is stored. A lost connection gets a second attempt. */
export async function recordAnalyticsEvent(event: Partial<AnalyticsEvent>) {
  return (await attempt(event)) ?? (await pause(350).then(() => attempt(event))) ?? false
}

/** Nothing back means that another attempt may help. */
async function attempt(event: Partial<AnalyticsEvent>) {
  if (!hasAnalyticsConsent()) return false
  try {
    await insertRows('analytics_events', event, { returning: [] })
    return true
  } catch (error) {
    const code = error instanceof BackendError ? error.code : undefined
    // The earlier attempt arrived after all.
    if (code === '23505') return true
    const reason = error instanceof Error ? error.message : 'unknown'
    console.warn('Analytics event was not recorded', event.event_name, reason)
    return code && !/^(08|PGRST000$)/.test(code) ? false : undefined
  }
}

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))
