/*
 * Turns whatever a failed auth request threw into one sentence and, where it helps, the field to
 * mark. The checks run from the most certain to the least: a lost connection, then a refusal that
 * brings its own words, then a known code, then a general sentence for the flow. A code whose
 * sentence makes no sense in the current flow is treated like an unknown one.
 */
import { isRefusal } from '~/app/core/backend/refused'
import { failureKind } from '~/app/core/recovery/failure-kind'
import { type Refusal, refuse } from '~/app/ui/fields/form'

export type AuthFlow = 'sign-in' | 'sign-up' | 'reset-link' | 'new-password'

/** What a refused sign-in means for the person in front of it, and the field where they can put it right. */
export function authRefusal(error: unknown, flow: AuthFlow): Refusal {
  if (failureKind(error) === 'no connection') return refuse(null, 'Check your connection and try again.')
  if (isRefusal(error)) return refuse(null, error.message)
  // `Object()` makes the lookup work for anything thrown: `undefined` becomes an empty object, has
  // no code and ends at the fallback.
  const known = sentences[Object(error).code]
  // An entry without `flows` holds everywhere, because the missing list gives `true`.
  // `weak_password` lists sign-up and new-password, so under reset-link it falls through to the
  // general sentence.
  if (!known || !(known.flows?.includes(flow) ?? true)) return refuse(null, otherwise[flow])
  return refuse(known.field ?? null, known.text)
}

/** By the server's code. Some tell something only where people can act on it. */
const sentences: Record<string, { flows?: AuthFlow[]; field?: 'email' | 'password'; text: string }> = {
  over_request_rate_limit: {
    text: 'Too many attempts. Please wait a little while before trying again.',
  },
  captcha_failed: {
    text: "We couldn't complete the security check. Please try again.",
  },
  email_not_confirmed: {
    flows: ['sign-in'],
    text: 'Confirm your email using the link we sent, then sign in.',
  },
  invalid_credentials: {
    flows: ['sign-in'],
    text: 'Email or password not recognised. Check your details or reset your password.',
  },
  user_already_exists: {
    flows: ['sign-up'],
    field: 'email',
    text: 'This email may already have an account. Try signing in or resetting your password.',
  },
  same_password: {
    flows: ['new-password'],
    field: 'password',
    text: "Choose a password you haven't used for this account before.",
  },
  common_password: {
    flows: ['sign-up', 'new-password'],
    field: 'password',
    text: 'That is one of the most common passwords, so others would guess it. Choose one of your own.',
  },
  weak_password: {
    flows: ['sign-up', 'new-password'],
    field: 'password',
    text: 'Choose a stronger password with at least 8 characters.',
  },
  email_address_invalid: {
    flows: ['sign-up', 'reset-link'],
    field: 'email',
    text: 'Check the email address and try again.',
  },
  session_not_found: {
    flows: ['new-password'],
    text: 'Your reset link may have expired. Request a new password reset link and try again.',
  },
}

/**
 * Typed by `AuthFlow`, so a new flow can't be added without its fallback.
 */
const otherwise: Record<AuthFlow, string> = {
  'sign-in': "We couldn't sign you in. Check your details and try again.",
  'sign-up': "We couldn't create your account. Please check your details and try again.",
  'reset-link': "We couldn't request a password reset link. Please try again.",
  'new-password': "We couldn't save your new password. Please try again or request a new reset link.",
}
