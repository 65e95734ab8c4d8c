import { MS_PER_DAY } from '~/app/core/calendar/local-date'

/** An account at least this old belongs to a guest who came back. */
export const GUEST_RETURNING_AFTER_MS = 300_000
export const GUEST_REMINDER_SNOOZE_MS = 7 * MS_PER_DAY

export interface GuestSituation {
  isGuest: boolean
  /** How often the guest has saved something. */
  progressCount: number
  dismissedThisSession: boolean
  /** What the count was at the last "Not now", or 0. */
  dismissedAtCount: number
  hasValueToSave: boolean
  suppressed: boolean
  returningGuest: boolean
  /** When the last "Not now" was, or 0. */
  reminderDismissedAtMs: number
  nowMs: number
}

/** Whether to ask a guest now to make their account permanent. */
export function shouldShowGuestSavePrompt(guest: GuestSituation) {
  if (!guest.isGuest || guest.suppressed || guest.dismissedThisSession) return false
  const rested = guest.nowMs - guest.reminderDismissedAtMs >= GUEST_REMINDER_SNOOZE_MS
  if (guest.returningGuest && (guest.reminderDismissedAtMs === 0 || rested)) return true
  if (guest.progressCount < 2) return false
  if (guest.dismissedAtCount === 0 && !guest.hasValueToSave) return false
  return guest.progressCount > guest.dismissedAtCount
}
