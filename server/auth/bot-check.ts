import { refusal } from '../http/refusal'
import type { Settings } from '../settings'

/** Asks the vendor whether the token is real and was made for this action. Without a secret, nothing is asked. */
export async function insistOnBotCheck(token: string | undefined, action: string, settings: Settings) {
  if (!settings.TURNSTILE_SECRET) return
  if (token && (await vouchedFor(token, action, settings.TURNSTILE_SECRET, settings.TURNSTILE_VERIFY_URL)))
    return
  throw refusal('captcha_failed')
}

async function vouchedFor(token: string, action: string, secret: string, verifyUrl: string) {
  try {
    const response = await fetch(verifyUrl, {
      method: 'POST',
      body: new URLSearchParams({ secret, response: token }),
      signal: AbortSignal.timeout(8_000),
    })
    const verdict = await response.json()
    return verdict.success === true && verdict.action === action
  } catch (error) {
    console.error('The bot check could not be verified:', error)
    return false
  }
}
