/*
 * Chooses between two ways to an account with a password. A guest's account is converted; for
 * others a bot check token is fetched and a new account is signed up. Both ways may end in a
 * refusal or in a notice to confirm the address, while only the second can yield a member straight
 * away.
 */
import { signIns } from '~/app/core/backend/sign-in'
import type { User } from '~/app/core/backend/user'
import { trackSignupStarted } from '~/app/core/telemetry/analytics/sign-ups'
import { type Refusal, refuse } from '~/app/ui/fields/form'
import { BOT_CHECK_ACTIONS } from '../bot-check/actions'
import { getBotCheckToken } from '../bot-check/bot-check'
import { authCallbackAddress, convertGuestToPasswordAccount, newsletterChoice } from '../guest-conversion'
import { authRefusal } from '../sign-in/auth-refusal'
import { isGuestUser, isPermanentUser } from '../user-kind'

interface NewAccountEntry {
  email: string
  password: string
  newsletter: boolean
  redirect: string
}

type SignUpResult = Refusal | { notice: string } | { member: User }

/** Makes an account with a password. A guest keeps the account they have, with everything in it. */
export async function signUpWithPassword(entry: NewAccountEntry): Promise<SignUpResult> {
  try {
    // Returned without await, so the catch below speaks for the session lookup alone and not for a
    // failed conversion.
    if (isGuestUser(await signIns.currentUser())) return convertGuest(entry)
  } catch {
    // Stops here because a guest may be signed in without our knowing, and a fresh account would
    // leave their list behind.
    return refuse(null, "We couldn't verify your current session. Please try again.")
  }
  let captchaToken: string | undefined
  try {
    captchaToken = await getBotCheckToken(BOT_CHECK_ACTIONS.signup)
  } catch {
    return authRefusal({ code: 'captcha_failed' }, 'sign-up')
  }
  void trackSignupStarted('email')
  try {
    // Newsletter metadata and token are added only when there is something to send: spreading
    // false or undefined adds no key.
    const session = await signIns.signUp({
      email: entry.email,
      password: entry.password,
      redirectTo: authCallbackAddress(entry.redirect),
      ...(entry.newsletter && { metadata: newsletterChoice(true) }),
      ...(captchaToken && { captchaToken }),
    })
    // Without a session of a permanent user the address still has to be confirmed, which the
    // notice below asks for.
    if (session && isPermanentUser(session.user)) return { member: session.user }
  } catch (error) {
    return authRefusal(error, 'sign-up')
  }
  const newsletter = ' Your newsletter choice will activate after you verify your account email.'
  return {
    notice: `Check your inbox to confirm your email address, then sign in.${entry.newsletter ? newsletter : ''}`,
  }
}

async function convertGuest({
  email,
  password,
  redirect,
  newsletter,
}: NewAccountEntry): Promise<SignUpResult> {
  void trackSignupStarted('email')
  const { error } = await convertGuestToPasswordAccount(email, password, redirect, newsletter)
  if (error) return authRefusal(error, 'sign-up')
  const almost =
    'Almost there! Check your inbox to confirm your email. Your existing list stays attached to this account.'
  const choice = ' Your newsletter choice will activate when you verify your email; no second link is needed.'
  return { notice: newsletter ? almost + choice : almost }
}
