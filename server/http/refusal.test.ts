import { expect, test } from 'vitest'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { DatabaseUnavailable } from '../database/database'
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
  ['a database that is gone', new DatabaseUnavailable('It does not answer.', '08006'), 503, '08006'],
  ['a full disk', new DatabaseUnavailable('It had to stop.', '53100'), 503, '53100'],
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
