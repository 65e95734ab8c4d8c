import { recordGuestProgress } from '~/app/auth/guest-progress/guest-progress'
import { isGuestUser } from '~/app/auth/user-kind'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { trackActivationMilestone } from '~/app/core/telemetry/analytics/activation'
import { recordProductAction } from '~/app/core/telemetry/analytics/track-event'

type Saved =
  | { what: 'person' | 'gift'; householdId: string }
  /** A captured idea found its person. */
  | { what: 'sorted idea'; householdId: string; occasion: 'christmas' | 'birthday' | null }

/**
 * Notes how far somebody has come: for the guest's own save prompt, and for analytics where it is allowed. Nobody waits
 * for it, and its failure stays its own.
 */
export const noteProgress = (saved: Saved) =>
  void note(saved).catch((error) => console.warn(`Nobody noted a saved ${saved.what}`, error))

async function note(saved: Saved) {
  if (saved.what === 'sorted idea') {
    const { householdId, occasion } = saved
    return recordProductAction({ action: 'gift_inbox:organised', householdId, occasion })
  }
  const user = keptSignIn()?.user
  if (isGuestUser(user)) recordGuestProgress(`${saved.what}_saved`, user?.id)
  await trackActivationMilestone(saved.what, saved.householdId)
}
