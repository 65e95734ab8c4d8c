import { expect, test } from 'vitest'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { answers, refusal } from './refusal'

test('the words of a refusal steer to advice only where that helps', () => {
  const advised = Object.keys(answers).map((code) => [code, describeRecoveryAction(refusal(code), '')])
  expect(Object.fromEntries(advised.filter(([, advice]) => advice))).toEqual({
    session_not_found: expect.stringContaining('Sign in again'),
    '08': expect.stringContaining('Check your connection'),
    '42501': expect.stringContaining('Your access or assignment has changed'),
  })
})
