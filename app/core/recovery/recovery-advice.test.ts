import { expect, test } from 'vitest'
import { BackendError } from '../backend/backend-error'
import { DataIntegrityConflictError } from '../data-integrity/data-integrity'
import { describeRecoveryAction } from './recovery-advice'

test.each([
  [
    'a lost connection',
    new TypeError('Failed to fetch'),
    /^Check your connection and/,
    /^Check your connection, then refresh/,
  ],
  [
    'a sign-in that ended',
    'network session ended',
    /^Sign in again, then retry/,
    /^Sign in again, then refresh/,
  ],
  ['a right that is gone', new Error('permission denied'), /^Your access/, /^Your access/],
  ['a stale answer', 'HTTP 409', /^This changed somewhere else/, /^This changed somewhere else/],
  [
    'a lost race, which says so itself',
    new DataIntegrityConflictError('gift'),
    /^Nothing lost\.$/,
    /^Nothing lost\.$/,
  ],
  [
    'a refusal',
    new BackendError('This occasion is over.', { code: 'P0001' }),
    /^This occasion is over\.$/,
    /^This occasion is over\.$/,
  ],
  ['something that is no error', { message: 'network' }, /^Nothing lost\.$/, /^Nothing lost\.$/],
])('%s comes with advice', (_failure, error, advice, adviceWhenMaybeSaved) => {
  expect(describeRecoveryAction(error, 'Nothing lost.')).toMatch(advice)
  expect(describeRecoveryAction(error, 'Nothing lost.', { mayHaveSaved: true })).toMatch(adviceWhenMaybeSaved)
})
