/*
 * Checks the rule that decides whether the newsletter invitation may appear, one changed condition
 * at a time. Each row overrides part of a base moment in which the answer is yes, so a failing row
 * points at a single condition.
 */
import { expect, test } from 'vitest'
import { shouldShowNewsletterInvitation } from './newsletter-invitation'

const now = 1_000_000
const welcome = {
  authLoading: false,
  subscriptionStatus: 'none',
  shownThisSession: false,
  snoozedUntil: null,
  now,
} as const

// The rows with now and now + 1 pin the boundary: a snooze until 1,000,000 is over at 1,000,000,
// one until 1,000,001 is not.
test.each([
  ['nobody decided yet', {}, true],
  ['a snooze that ends now', { snoozedUntil: now }, true],
  ['a snooze that nobody can read', { snoozedUntil: Number.NaN }, true],
  ['a snooze', { snoozedUntil: now + 1 }, false],
  ['an earlier invitation in this tab', { shownThisSession: true }, false],
  ['an address that waits to be confirmed', { subscriptionStatus: 'pending' }, false],
  ['somebody who left', { subscriptionStatus: 'unsubscribed' }, false],
  ['a sign-in that is still unknown', { authLoading: true }, false],
] as const)('with %s', (_what, moment, expected) => {
  expect(shouldShowNewsletterInvitation({ ...welcome, ...moment })).toBe(expected)
})
