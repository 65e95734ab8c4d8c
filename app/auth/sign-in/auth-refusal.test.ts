/*
 * Checks which sentence a person reads for a given refusal and flow. The table feeds server codes
 * through a real `BackendError`, and the later tests cover refusals that carry their own words and
 * failures that are no refusal. The same code appears under two flows where the answer has to
 * differ.
 */
import { expect, test } from 'vitest'
import { BackendError, noConnection } from '~/app/core/backend/backend-error'
import { refused } from '~/app/core/backend/refused'
import { answers } from '~/server/http/refusal'
import { type AuthFlow, authRefusal } from './auth-refusal'

/**
 * Matches the opening shared by the fallback sentences, so a row that expects it proves that the
 * code was held back for that flow.
 */
const generic = /^We couldn't/

test.each<[AuthFlow, keyof typeof answers, RegExp]>([
  ['sign-in', 'over_request_rate_limit', /^Too many attempts/],
  ['sign-in', 'captcha_failed', /security check/],
  ['sign-in', 'email_not_confirmed', /^Confirm your email/],
  ['sign-in', 'invalid_credentials', /^Email or password not recognised/],
  ['sign-up', 'invalid_credentials', generic],
  ['sign-up', 'user_already_exists', /may already have an account/],
  ['sign-up', 'common_password', /most common passwords/],
  ['new-password', 'weak_password', /^Choose a stronger password/],
  ['reset-link', 'weak_password', generic],
  ['reset-link', 'email_address_invalid', /^Check the email address/],
  ['new-password', 'same_password', /haven't used/],
  ['new-password', 'session_not_found', /^Your reset link may have expired/],
])('%s, refused because of %s', (flow, code, sentence) => {
  // Status and text come from the server's own table, so a code missing there fails to compile.
  const [status, text] = answers[code]
  expect(authRefusal(new BackendError(text, { code, status }), flow).message).toMatch(sentence)
})

test('what a rule of the database refuses is told in its own words', () => {
  expect(authRefusal(refused('Your account has no room.'), 'sign-in').message).toBe(
    'Your account has no room.',
  )
})

test('what is no refusal promises nothing', () => {
  expect(authRefusal(noConnection(), 'sign-in').message).toMatch(/^Check your connection/)
  expect(authRefusal(undefined, 'sign-in').message).toMatch(generic)
  // A message that isn't text must not reach the page.
  expect(authRefusal({ message: 42 }, 'new-password').message).toMatch(generic)
})
