/*
 * Builds event rows from the given details, the kept sign-in and the journey, and hands them to
 * `recordAnalyticsEvent` for sending. `trackEvent` begins a journey if there is none and can hold
 * an event to once in a tab. The two functions at the end serve signed-in people alone, fill fewer
 * columns and don't begin a journey.
 */
import { keptSignIn } from '../../backend/kept-sign-in'
import { cutText } from '../../text/cut-text'
import { hasAnalyticsConsent, inTab } from './consent'
import {
  acquisitionSource,
  analyticsSessionId,
  ensureAnalyticsJourney,
  getJourneyId,
  normaliseAnalyticsSource,
} from './journey'
import { newEvent, recordAnalyticsEvent } from './record-event'

interface EventDetails {
  eventName: string
  householdId?: string | null
  occasion?: string | null
  source?: string
  page?: string
  location?: string
  buttonText?: string
  method?: string
  timeToActivationSeconds?: number
  shareType?: string
  shareRef?: string | null
  context?: string
  /** Events with the same key are stored once in each tab. */
  onceKey?: string
}

/** Records what somebody did, if they allow it. Answers whether it was stored, and never fails. */
export async function trackEvent({ onceKey, ...details }: EventDetails) {
  if (!onceKey) return send(details)
  const flag = `once.${onceKey}`
  // `underWay` stops a second call while the first is still sending; the flag in the tab stops
  // those that come later, also after a reload.
  if (underWay.has(onceKey) || inTab.read(flag) === '1') return false
  underWay.add(onceKey)
  const stored = await send(details)
  // Released after a failure too, so an event that wasn't stored can be sent again with its key.
  // Nothing is awaited before the flag is written, so no other call gets in between.
  underWay.delete(onceKey)
  if (stored) inTab.write(flag, '1')
  return stored
}

const underWay = new Set<string>()

async function send(details: EventDetails) {
  if (!hasAnalyticsConsent()) return false
  const seconds = details.timeToActivationSeconds
  // A source given with the event is also kept for the journey, so later events without one carry
  // it. Seconds are held between 0 and 2,592,000: -5, from a clock that was set back, becomes 0.
  const stored = await recordAnalyticsEvent({
    ...newEvent(details.eventName),
    household_id: details.householdId ?? null,
    user_id: keptSignIn()?.user.id ?? null,
    occasion: details.occasion ?? null,
    journey_id: ensureAnalyticsJourney(details.source),
    session_id: analyticsSessionId(),
    source: normaliseAnalyticsSource(details.source) ?? acquisitionSource(),
    page: cut(details.page ?? document.documentElement.dataset.path, 80),
    location: cut(details.location, 60),
    button_text: cut(details.buttonText, 80),
    method: details.method ?? null,
    time_to_activation_seconds:
      seconds === undefined ? null : Math.min(Math.max(Math.trunc(seconds), 0), 2_592_000),
    share_type: cut(details.shareType, 40),
    share_ref: details.shareRef ?? null,
    context: cut(details.context, 60),
  })
  // Consent may have been withdrawn during the insert; answering false then keeps callers from
  // flagging the event as done.
  return stored && hasAnalyticsConsent()
}

const cut = (text: string | undefined, length: number) => (text === undefined ? null : cutText(text, length))

/** The least that can be said of what a signed-in person did in a household. */
export async function trackHouseholdEvent(about: {
  householdId: string
  eventName: string
  occasion?: string
  affiliate?: boolean
}) {
  const signIn = keptSignIn()
  if (!signIn || !hasAnalyticsConsent()) return false
  // Journey and source are left out, so this row is tied to others by person, household and
  // session.
  return recordAnalyticsEvent({
    ...newEvent(about.eventName),
    household_id: about.householdId,
    user_id: signIn.user.id,
    occasion: about.occasion ?? null,
    affiliate: about.affiliate ?? null,
    session_id: analyticsSessionId(),
  })
}

/** Records a use of the planner such as `calm_view:enabled`. */
export async function recordProductAction(about: {
  action: string
  householdId?: string | null
  occasion?: string | null
}) {
  const signIn = keptSignIn()
  if (!signIn || !hasAnalyticsConsent()) return
  // The journey is attached if one has begun and is null otherwise.
  await recordAnalyticsEvent({
    ...newEvent('product_action'),
    household_id: about.householdId ?? null,
    user_id: signIn.user.id,
    occasion: about.occasion ?? null,
    journey_id: getJourneyId(),
    session_id: analyticsSessionId(),
    context: about.action,
  })
}
