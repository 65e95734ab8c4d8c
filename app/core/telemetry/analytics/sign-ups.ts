import { onDevice } from './consent'
import { ensureAnalyticsJourney } from './journey'
import { trackEvent } from './track-event'

export type SignupMethod = 'email' | 'google' | 'microsoft'

export async function trackSignupStarted(method: SignupMethod) {
  const journeyId = ensureAnalyticsJourney()
  if (!journeyId) return
  onDevice.write(pendingName, method)
  await trackEvent({
    eventName: 'signup_started',
    method,
    onceKey: `signup-started-${journeyId}-${method}`,
  })
}

/** The way of signing up that somebody chose and hasn't finished yet. */
export function readPendingSignupMethod() {
  const pending = onDevice.read(pendingName)
  return methods.find((method) => method === pending) ?? null
}

const methods: SignupMethod[] = ['email', 'google', 'microsoft']

/** Notes a new account, and whether a shared list brought it. What isn't stored is tried again next time. */
export async function trackSignupCompleted(given?: SignupMethod) {
  const journeyId = ensureAnalyticsJourney()
  if (!journeyId) return
  const method = given ?? readPendingSignupMethod() ?? 'email'
  const onceInJourney = async (flag: string, event: Omit<Parameters<typeof trackEvent>[0], 'method'>) => {
    if (onDevice.read(flag) === journeyId) return true
    return (await trackEvent({ ...event, method })) && onDevice.write(flag, journeyId)
  }
  if (!(await onceInJourney('signupCompletedJourney.v1', { eventName: 'signup_completed' }))) return
  const shareRef = onDevice.read(shareName)
  const fromShare = { eventName: 'share_signup_completed', source: 'share', shareRef }
  if (shareRef && !(await onceInJourney('shareSignupCompletedJourney.v1', fromShare))) return
  onDevice.remove(pendingName)
}

/** Remembers that a shared list brought this visitor, by a reference that doesn't open it. */
export async function rememberShareReferral(token: string) {
  if (!ensureAnalyticsJourney('share')) return null
  const shareRef = await hashShareToken(token)
  if (shareRef) onDevice.write(shareName, shareRef)
  return shareRef
}

/** Null where the browser can't compute it, as on a page without encryption. */
export async function hashShareToken(token: string) {
  try {
    const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(token))
    const start = [...new Uint8Array(digest, 0, 16)]
    return start.map((byte) => byte.toString(16).padStart(2, '0')).join('')
  } catch {
    return null
  }
}

const pendingName = 'pendingSignupMethod.v1'
const shareName = 'shareRef.v1'
