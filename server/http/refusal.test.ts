import { expect, test } from 'vitest'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { answers, refusalFor } from './refusal'

test('the words of a refusal steer to advice only where that helps', () => {
  const advised = Object.entries(answers).map(([code, [, text]]) => [code, describeRecoveryAction(text, '')])
  expect(Object.fromEntries(advised.filter(([, advice]) => advice))).toEqual({
    sign_in_needed: expect.stringContaining('Sign in again'),
    session_not_found: expect.stringContaining('Sign in again'),
    '08': expect.stringContaining('Check your connection'),
    '42501': expect.stringContaining('Your access or assignment has changed'),
  })
})

test.each([
  ['no server there', Object.assign(new AggregateError([]), { code: 'ECONNREFUSED' }), 503, '08006'],
  ['a connection that broke', new Error('Connection terminated unexpectedly'), 503, '08006'],
  [
    'a server that stops',
    { code: '57P01', message: 'terminating connection due to administrator command' },
    503,
    '08006',
  ],
  [
    "somebody else's words",
    { code: '22P02', message: 'invalid input syntax for type uuid: "connect"' },
    400,
    '22P02',
  ],
  ['a mistake of ours', new TypeError('x is not a function'), 500, 'unexpected'],
])('tells %s from the rest', (_name, error, status, code) => {
  expect(refusalFor(error)).toMatchObject({ status, code })
})
