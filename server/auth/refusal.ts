/*
 * Maps each refusal code to an HTTP status and a text, and builds the error that carries all
 * three. The codes are the keys of one table, so a misspelt code fails type checking.
 */
import { BackendError } from '~/app/core/backend/backend-error'

/** Why somebody doesn't get in. Pages choose their own words by the code, and some by a word of the text. */
const answers = {
  over_request_rate_limit: [429, 'Too many requests. Please wait a little while before trying again.'],
  captcha_failed: [400, 'The captcha could not be verified.'],
  invalid_credentials: [400, 'Invalid login credentials'],
  email_not_confirmed: [400, 'Email not confirmed'],
  user_already_exists: [409, 'This email is already registered.'],
  email_address_invalid: [400, 'This is an invalid email address.'],
  weak_password: [400, 'A password should have at least 8 characters.'],
  same_password: [400, 'The new password must be different from the old one.'],
  session_not_found: [401, 'Sign in again, then retry.'],
  return_address_refused: [400, 'This return address is not among the trusted origins.'],
  provider_unavailable: [503, 'Signing in with this provider is not set up here.'],
  provider_email_unproven: [
    400,
    'Your provider has not confirmed your email address. Create your account by email instead.',
  ],
  link_used: [410, 'This link has been used already. Each link works once.'],
  link_expired: [410, 'This link has expired.'],
  link_unknown: [404, 'This link is not complete. Copy all of it from the email.'],
} as const

/**
 * Returns the error without throwing it, so the caller has to write throw, which also lets
 * TypeScript see that the code after it is not reached. For link_used the result has status 410
 * and the text about links working once.
 */
export function refusal(code: keyof typeof answers) {
  const [status, text] = answers[code]
  return new BackendError(text, { code, status })
}
