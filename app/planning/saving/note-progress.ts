import { recordGuestProgress } from '~/app/auth/guest-progress/guest-progress'
import { isGuestUser } from '~/app/auth/user-kind'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { trackActivationMilestone } from '~/app/core/telemetry/analytics/activation'
import { recordProductAction } from '~/app/core/telemetry/analytics/track-event'
import type { Saved } from './after-saving'

/** Notes how far somebody has come: for the guest's own save prompt, and for analytics where it is allowed. */
export async function noteProgress(saved: Saved) {
  if (saved.what === 'sorted idea') {
    const { householdId, occasion } = saved
    return recordProductAction({ action: 'gift_inbox:organised', householdId, occasion })
  }
  if (saved.what === 'offer') return
  const user = keptSignIn()?.user
  if (isGuestUser(user)) recordGuestProgress(`${saved.what}_saved`, user?.id)
  await trackActivationMilestone(saved.what, saved.householdId)
}
