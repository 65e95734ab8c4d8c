import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { trackSignupStarted } from '~/app/core/telemetry/analytics/sign-ups'
import { type Refusal, refuse } from '~/app/ui/fields/form'
import { startEmailFirstSignUp } from '../guest-conversion'
import { ensureGuestSession } from '../guest-session'
import { authRefusal } from '../sign-in/auth-refusal'
import { isGuestUser } from '../user-kind'
import { emailFirstRequest } from './email-first-request'

type SetupLinkRequest = 'sent' | 'signed in' | Refusal

/** Has a link mailed that makes the guest's account permanent; a visitor becomes a guest first. */
export async function requestSetupLink(
  email: string,
  newsletter: boolean,
  postAuthRedirect?: string,
): Promise<SetupLinkRequest> {
  // The empty list of a guest would take the place of theirs.
  if (endedSignIn.read()?.email === email.trim().toLowerCase()) {
    return authRefusal({ code: 'user_already_exists' }, 'sign-up')
  }
  const { user: kept } = await ensureGuestSession()
  // The link may have been opened on another device a moment ago.
  const user = kept && (await signIns.currentUser().catch(() => kept))
  if (!user) {
    return refuse(null, "We couldn't request your setup email. Please try again; your saved gifts are safe.")
  }
  if (!isGuestUser(user)) return 'signed in'
  void trackSignupStarted('email')
  const { error } = await startEmailFirstSignUp(email, postAuthRedirect, newsletter)
  if (error) return authRefusal(error, 'sign-up')
  emailFirstRequest.remember(user.id)
  return 'sent'
}
