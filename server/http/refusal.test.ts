/*
 * Checks how errors become answers: by their code, or its first two characters, and never by their
 * words. The last test follows the log instead, which depends on a time that the module keeps
 * between calls, so it moves the clock itself.
 */
import { expect, test, vi } from 'vitest'
import { BackendError } from '~/app/core/backend/backend-error'
import { failureKind } from '~/app/core/recovery/failure-kind'
import { DatabaseUnavailable } from '../database/database'
import { answers, refusalFor, refusalToTell } from './refusal'

test('a refusal leads to advice only where that helps', () => {
  const kinds = Object.entries(answers).map(([code, [status, text]]) => [
    code,
    failureKind(new BackendError(text, { code, status })),
  ])
  // The list is complete: an answer added later whose kind isn't 'fault' fails here until it is
  // named.
  expect(Object.fromEntries(kinds.filter(([, kind]) => kind !== 'fault'))).toEqual({
    over_request_rate_limit: 'refused',
    request_too_large: 'too much',
    sign_in_needed: 'signed out',
    session_not_found: 'signed out',
    '42501': 'no rights',
    P0001: 'refused',
  })
})

// Neither 08006 nor 53100 has an answer of its own, so '08' and '53' supply the status, while the
// full code is kept.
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

test('the log says why the database is gone once until it was back for a minute, however many ask', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  // Another test may have met an outage just now.
  let now = performance.now() + 60_001
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => now)
  const reason = new Error('connect ECONNREFUSED')
  const fail = () => refusalToTell(new DatabaseUnavailable('It does not answer.', '08006', reason))
  const line = ['It does not answer.', 'connect ECONNREFUSED']
  // The failures come at 0, 40 and 80 seconds. Each restarts the minute, so the third stays silent
  // although 80 seconds have passed since the line was logged.
  for (let times = 0; times < 3; times++, now += 40_000) fail()
  expect(log.mock.calls).toEqual([line])
  // This makes 70 seconds since the last failure.
  now += 30_000
  fail()
  expect(log.mock.calls).toEqual([line, line])
  clock.mockRestore()
  log.mockRestore()
})
