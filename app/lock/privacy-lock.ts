/*
 * Passes PIN and biometric requests on to the native security plugin and turns its answers into
 * plain results. Each request fetches the plugin anew and rejects where there is none. The three
 * that change the lock end in `changed`, which fires a window event on success, so that listeners
 * can read the status again.
 */
import { appSecurity } from '~/app/core/native/app-security'

export interface PrivacyLockChangeResult {
  ok: boolean
  /** How long no PIN is accepted; 0 when one may be tried at once. */
  retryAfterMs: number
}

/** Fired after the PIN or biometric unlock was changed. */
export const NATIVE_SECURITY_CHANGED_EVENT = 'tovera-native-security-changed'

export const getPrivacyLockStatus = async () => plugin().getStatus()

export async function setPrivacyPin(pin: string, currentPin?: string) {
  const answer = await plugin().setPin(currentPin === undefined ? { pin } : { pin, currentPin })
  return changed(answer.saved === true, answer.retryAfterMs)
}

export async function verifyPrivacyPin(pin: string) {
  const { verified, retryAfterMs } = await plugin().verifyPin({ pin })
  return { verified: verified === true, retryAfterMs: wholeMs(retryAfterMs) }
}

export async function setBiometricUnlock(enabled: boolean, pin?: string) {
  const answer = await plugin().setBiometricEnabled(pin === undefined ? { enabled } : { enabled, pin })
  // Succeeds when the plugin reports the state that was asked for, so switching off succeeds with
  // `enabled: false`.
  return changed(answer.enabled === enabled, answer.retryAfterMs)
}

export const authenticateWithBiometric = async () => plugin().authenticateBiometric()

export async function clearPrivacyLock(pin?: string) {
  const answer = await (pin === undefined ? plugin().clearLock() : plugin().clearLock({ pin }))
  return changed(answer.cleared === true, answer.retryAfterMs)
}

export function formatPinRetryMessage(ms: number) {
  // Rounds up so that nobody is told to come back too early: 1200 ms gives 2 seconds, and 1 ms
  // gives 1.
  const seconds = Math.max(1, Math.ceil(ms / 1000))
  return `Too many PIN attempts. Try again in ${seconds} ${seconds === 1 ? 'second' : 'seconds'}.`
}

function plugin() {
  const security = appSecurity()
  if (!security) throw new Error('Android privacy lock is not available in this environment.')
  return security
}

function changed(ok: boolean, retryAfterMs: unknown): PrivacyLockChangeResult {
  if (ok) window.dispatchEvent(new Event(NATIVE_SECURITY_CHANGED_EVENT))
  return { ok, retryAfterMs: wholeMs(retryAfterMs) }
}

function wholeMs(value: unknown) {
  // A wait that is missing or no number becomes NaN and then 0; 0.2 becomes 1, and a negative or
  // infinite one 0.
  const ms = Math.ceil(Number(value))
  return Number.isFinite(ms) && ms > 0 ? ms : 0
}
