/*
 * Checks the edges of the sign-in window and what is cleared from a device's storage once an
 * account is deleted.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { fakeStorage } from '~/tests/fake-storage'
import { isFreshSignIn } from './account-deletion'
import { clearDeletedAccountLocalData } from './leave-for-good'

afterEach(() => vi.unstubAllGlobals())

// Measured against 10:10:00, the first row is exactly 600,000 ms old and still fresh, and the
// second is one millisecond over. The empty date parses to NaN, and every comparison with NaN is
// false.
test.each([
  ['ten minutes ago', '2026-12-01T10:00:00Z', true],
  ['a moment longer ago', '2026-12-01T09:59:59.999Z', false],
  ['nobody knows when', '', false],
])('a sign-in of %s is fresh or not', (_when, last_sign_in_at, isFresh) =>
  expect(isFreshSignIn({ last_sign_in_at }, Date.parse('2026-12-01T10:10:00Z'))).toBe(isFresh),
)

test('with an account go its drafts on this device, and nobody else’s', async () => {
  // 'annabel' begins with 'anna', so her draft survives only because the cleared prefix ends in
  // the colon after the id.
  const kept = {
    'tovera:draft-recovery:v1:anna:new-person': '{}',
    'tovera:draft-recovery:v1:anna:import-gifts': '{}',
    'tovera:draft-conflict:v1:anna:new-person': '{}',
    'tovera:draft-recovery:v1:annabel:new-person': '{}',
  }
  // The resume intent carries no user id and goes whoever's it was, while a key of another kind
  // stays.
  const keptByTab = {
    'tovera:draft-home-dismissed:v1:anna:x': '1',
    'tovera:draft-resume-intent:v1': '{}',
    more: '',
  }
  vi.stubGlobal('localStorage', fakeStorage(kept))
  vi.stubGlobal('sessionStorage', fakeStorage(keptByTab))
  await clearDeletedAccountLocalData('anna')
  expect(Object.keys(kept)).toEqual(['tovera:draft-recovery:v1:annabel:new-person'])
  expect(Object.keys(keptByTab)).toEqual(['more'])
})
