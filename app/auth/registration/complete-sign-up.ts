import type { User } from '~/app/core/backend/user'
import { type SignupMethod, trackSignupCompleted } from '~/app/core/telemetry/analytics/sign-ups'
import { clearGuestProgress } from '../guest-progress/guest-progress'
import { tellVerified } from './after-verification'

/** What follows once an account is permanent. None of it may hold its owner up for long. */
export async function completeSignUp(user: User, method: SignupMethod | null) {
  clearGuestProgress(user.id)
  const followUps = [tellVerified(), method && trackSignupCompleted(method)]
  await Promise.race([Promise.allSettled(followUps), new Promise((resolve) => setTimeout(resolve, 4000))])
}
