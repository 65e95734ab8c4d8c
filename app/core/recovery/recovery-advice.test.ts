import { expect, test } from 'vitest'
import { BackendError, noConnection } from '../backend/backend-error'
import { refused } from '../backend/refused'
import { DataIntegrityConflictError } from '../data-integrity/data-integrity'
import { describeRecoveryAction } from './recovery-advice'

test.each([
  ['a lost connection', noConnection(), /^Check your connection and/, /^Check your connection, then refresh/],
  [
    'a sign-in that ended',
    new BackendError('Who?', { status: 401 }),
    /^Sign in again, then retry/,
    /^Sign in again, then refresh/,
  ],
  [
    'a right that is gone',
    new BackendError('No.', { code: '42501', status: 403 }),
    /^Your access/,
    /^Your access/,
  ],
  [
    'a lost race',
    new DataIntegrityConflictError('gift'),
    /^This changed somewhere else first/,
    /^This changed somewhere else first/,
  ],
  [
    'a price of a hundred digits',
    new BackendError('No.', { code: '23514', status: 400 }),
    /^Something here is too long or too large/,
    /^Something here is too long or too large/,
  ],
  ['a refusal', refused('This occasion is over.'), /^This occasion is over\.$/, /^This occasion is over\.$/],
  [
    'a fault whose words sound like something else',
    new Error('The network session has no access.'),
    /^Nothing lost\.$/,
    /^Nothing lost\.$/,
  ],
])('%s comes with advice', (_failure, error, advice, adviceWhenMaybeSaved) => {
  expect(describeRecoveryAction(error, 'Nothing lost.')).toMatch(advice)
  expect(describeRecoveryAction(error, 'Nothing lost.', { mayHaveSaved: true })).toMatch(adviceWhenMaybeSaved)
})
