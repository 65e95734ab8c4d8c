import { signIns, type UserChange } from '~/app/core/backend/sign-in'
import { sanitisePostAuthRedirect } from '~/app/core/navigation/post-auth-redirect'
import { authRedirectOrigin } from '~/app/core/navigation/public-origin'

/** Makes a guest's account permanent once the mailed link is opened, with a password chosen now. */
export function convertGuestToPasswordAccount(
  email: string,
  password: string,
  redirect: string,
  newsletter = false,
) {
  return convert({
    email,
    password,
    ...(newsletter && { metadata: newsletterChoice(true) }),
    redirectTo: authCallbackAddress(redirect),
  })
}

/** Makes a guest's account permanent once the mailed link is opened; the password is chosen there. */
export function startEmailFirstSignUp(email: string, redirect?: string, newsletter = false) {
  return convert({
    email: email.trim().toLowerCase(),
    metadata: { tov_email_first_password_pending: true, ...newsletterChoice(newsletter) },
    redirectTo: authCallbackAddress(redirect, { setup_password: '1' }),
  })
}

/** What waits in this tab for an account goes with the mail, which may be opened elsewhere. */
export const carryInMails = (read: () => Record<string, string>) => void carried.add(read)

const carried = new Set<() => Record<string, string>>()

/** Where mailed links lead: to the callback, and from there to the place asked for. */
export function authCallbackAddress(redirect?: string, parameters: Record<string, string> = {}) {
  const address = new URL('/auth/callback', authRedirectOrigin())
  const { href } = sanitisePostAuthRedirect(redirect)
  if (href !== '/christmas') parameters = { ...parameters, redirect: href }
  for (const read of carried) parameters = { ...parameters, ...read() }
  address.search = new URLSearchParams(parameters).toString()
  return address.href
}

/** What the newsletter box says, as it is kept with the account until the address is verified. */
export const newsletterChoice = (ticked: boolean) => ({
  tov_registration_newsletter_opt_in: ticked,
  tov_registration_newsletter_consent_at: ticked ? new Date().toISOString() : null,
})

async function convert(change: UserChange) {
  try {
    await signIns.update(change)
    return { error: null, needsEmailConfirmation: true }
  } catch (error) {
    return { error, needsEmailConfirmation: false }
  }
}
