/*
 * Checks that a failure is reduced to a type, a label, a masked path and a hash before it is sent,
 * and that this happens once in a tab and for signed-in people alone. `insertRows` is set to
 * reject, so the first test also shows that a failed insert is swallowed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { guest } from '~/tests/examples'
import { insertRows } from '../backend/data'
import { keptSignIn } from '../backend/kept-sign-in'
import {
  errorContextOf,
  errorFingerprint,
  errorTypeOf,
  recordClientErrorEvent,
  sanitiseRoutePath,
} from './client-errors'

vi.mock('../backend/data')
vi.mock('../backend/kept-sign-in')

beforeEach(() => {
  vi.mocked(insertRows).mockReset().mockRejectedValue(new Error('refused'))
  vi.mocked(keptSignIn).mockReturnValue({ key: 'key', user: guest() })
  vi.stubGlobal('document', { documentElement: { dataset: { path: '/people/anna' } } })
  vi.stubGlobal('window', { matchMedia: () => ({ matches: false }) })
  vi.stubGlobal('navigator', {})
  // A new map for each test, so no flag from an earlier one hides a failure.
  const flags = new Map<string, string>()
  vi.stubGlobal('sessionStorage', {
    getItem: (name: string) => flags.get(name),
    setItem: (name: string, value: string) => flags.set(name, value),
  })
})
afterEach(() => vi.unstubAllGlobals())

test('a failure is noted once for each tab, without its message', async () => {
  await recordClientErrorEvent(new TypeError('Gift for Ben'), { boundary: 'gift list!' })
  // Only the message differs from the first report. It isn't part of the fingerprint, so this one
  // is dropped.
  await recordClientErrorEvent(new TypeError('Gift for Eve'), { boundary: 'gift list!' })
  expect(vi.mocked(insertRows).mock.calls.map(([, row]) => row)).toEqual([
    {
      user_id: 'anna',
      error_type: 'TypeError',
      context: 'gift_list_',
      route: '/people/anna',
      fingerprint: expect.stringMatching(/^tov-[0-9a-f]{8}$/),
      platform: 'web',
    },
  ])
})

test('nothing is noted of somebody who is not signed in', async () => {
  vi.mocked(keptSignIn).mockReturnValue(null)
  await recordClientErrorEvent(new Error(), {})
  expect(insertRows).not.toHaveBeenCalled()
})

// A long piece is masked only after the first position; as the first piece it is cut to 40
// characters. The fourth path has 180 characters and ends at 120.
test.each([
  ['/gift/3f2b8c1e-0f5d-4c55-9a37-7d5a0c2b1e9f/', '/gift/:id'],
  [`/plan-invite/${'a1'.repeat(32)}`, '/plan-invite/:token'],
  [`/${'a'.repeat(50)}`, `/${'a'.repeat(40)}`],
  ['/ab'.repeat(60), '/ab'.repeat(40)],
  ['', '/'],
])('the path %s is noted as %s', (path, noted) => expect(sanitiseRoutePath(path)).toBe(noted))

test('failures have a type, a context and a fingerprint', () => {
  expect(errorTypeOf(new Response(null, { status: 404 }))).toBe('Response_404')
  expect(errorTypeOf('lost')).toBe('UnknownError')
  // A boundary that isn't text is passed over in favour of `source`.
  expect(errorContextOf({ boundary: 5, source: 'route:home' })).toBe('route:home')
  expect(errorContextOf({ boundary: '' })).toBe('runtime')
  expect(errorFingerprint('')).toBe('tov-811c9dc5')
})
