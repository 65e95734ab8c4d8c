/*
 * Gets a bot check token, then asks the backend to mail a link that leads to `/reset-password`; it
 * resolves to undefined once that call has succeeded and otherwise to a refusal made for the
 * reset-link flow.
 */
import { signIns } from '~/app/core/backend/sign-in'
import { authRedirectOrigin } from '~/app/core/navigation/public-origin'
import { BOT_CHECK_ACTIONS } from '../bot-check/actions'
import { getBotCheckToken } from '../bot-check/bot-check'
import { authRefusal } from '../sign-in/auth-refusal'

/** Has the link mailed, or says why not. */
export async function requestResetLink(email: string) {
  let captchaToken: string | undefined
  try {
    captchaToken = await getBotCheckToken(BOT_CHECK_ACTIONS.passwordReset)
  } catch {
    return authRefusal({ code: 'captcha_failed' }, 'reset-link')
  }
  try {
    const redirectTo = new URL('/reset-password', authRedirectOrigin()).href
    // An absent token is left out of the call instead of being sent as undefined.
    await signIns.sendPasswordReset({ email, redirectTo, ...(captchaToken && { captchaToken }) })
  } catch (refusal) {
    return authRefusal(refusal, 'reset-link')
  }
}
