/*
 * Turns the outcome of opening a shared link into a sentence for people. Success gives null, so
 * callers can treat any result as a refusal.
 */
import type { SharingOutcome } from './share-access'

/** Why the link to something shared read-only gives no access, or nothing when it does. */
export function whyUnopened(outcome: string, shared: 'wishlist' | 'occasion'): SharingOutcome | null {
  if (outcome === 'ok') return null
  const sentences: Record<string, string> = {
    own: `This invitation is to your own ${shared}. Send its link to the person you want to share it with: it still works.`,
    not_registered: `Opening a shared ${shared} needs a registered Tovera account.`,
    expired: 'This invitation expired before it was redeemed. Ask the sender to create a fresh link.',
    used: 'This one-time invitation has already been redeemed. Ask the sender for a new link.',
    invalid: 'This invitation could not be verified. Check the link or ask the sender to create a new one.',
  }
  // An outcome without a sentence of its own reads as an invalid link, so a new one still gets an
  // answer.
  return { ok: false, error: sentences[outcome] ?? sentences.invalid }
}
