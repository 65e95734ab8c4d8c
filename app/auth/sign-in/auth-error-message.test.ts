/*
 * Runs one table of refusals through `authErrorMessage`, each with its flow and a pattern for the
 * sentence expected. The patterns match just a telling part, so the rest of a sentence can be
 * reworded without touching the table.
 */
import { expect, test } from 'vitest'
import { type AuthFlow, authErrorMessage } from './auth-error-message'

const tooMany = /^Too many attempts/
const securityCheck = /security check/
const connection = /^Check your connection/
const existing = /may already have an account/
const weak = /^Choose a stronger password/
const expired = /^Your reset link may have expired/
const generic = /^We couldn't/

// Several rows pin precedence and scope: status 429 wins over `invalid_credentials`, that code
// means nothing special in `sign-up`, and `network` counts in a message but not as a code. The
// last two give no usable text, undefined and the number 42, and get the general sentence of their
// flow.
test.each<[AuthFlow, unknown, RegExp]>([
  ['sign-in', { status: 429, code: 'invalid_credentials' }, tooMany],
  ['sign-up', { code: 'over_email_send_rate_limit' }, tooMany],
  ['reset-link', 'For security purposes, you can only request this after 50 seconds.', tooMany],
  ['sign-in', { message: 'captcha protection: request disallowed' }, securityCheck],
  ['new-password', 'Failed to fetch', connection],
  ['sign-in', { code: 'network', message: 'No luck' }, generic],
  ['sign-in', { message: 'Email not confirmed' }, /^Confirm your email/],
  ['sign-in', { message: 'INVALID login credentials' }, /^Email or password not recognised/],
  ['sign-up', { code: 'invalid_credentials' }, generic],
  ['sign-up', { code: 'user_already_exists' }, existing],
  ['sign-up', 'User already registered', existing],
  ['sign-up', 'Password should contain a number', weak],
  ['new-password', { code: 'WEAK_PASSWORD' }, weak],
  ['reset-link', { code: 'weak_password' }, generic],
  ['reset-link', 'This email address is not valid', /^Check the email address/],
  ['new-password', 'New password should be different from the old password.', /haven't used/],
  ['new-password', { code: 'session_not_found' }, expired],
  ['new-password', 'Invalid or used token', expired],
  ['sign-up', { code: 'otp_expired' }, generic],
  ['sign-in', undefined, generic],
  ['new-password', { message: 42 }, generic],
])('%s: %j', (flow, error, sentence) => {
  expect(authErrorMessage(error, flow)).toMatch(sentence)
})
