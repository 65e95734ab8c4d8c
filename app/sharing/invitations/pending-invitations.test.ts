/*
 * Checks how pending invitation tokens are stored, read, moved and taken, with the browser's two
 * storages replaced by fakes over plain objects, so that a test can seed them or compare their
 * whole contents.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fakeStorage } from '~/tests/fake-storage'
import { pendingInvitations, storePendingPlanInvite, storePendingWishlistInvite } from './pending-invitations'

/**
 * Two hex digits repeated 32 times make the 64 that a token must have.
 */
const token = 'a1'.repeat(32)
let device: Record<string, string>
let tab: Record<string, string>

beforeEach(() => {
  device = {}
  tab = {}
  vi.stubGlobal('localStorage', fakeStorage(device))
  vi.stubGlobal('sessionStorage', fakeStorage(tab))
})
afterEach(() => vi.unstubAllGlobals())

test('a token waits in the tab and is taken once', () => {
  storePendingPlanInvite(` ${token.toUpperCase()}`)
  expect(tab).toEqual({ 'tov:pending-plan-collaboration-invite': token })
  expect(pendingInvitations.plan.path(pendingInvitations.plan.read())).toBe(`/plan-invite/${token}`)
  expect([pendingInvitations.plan.take(), pendingInvitations.plan.take()]).toEqual([token, null])
})

// The cases are 63 digits, 65 digits, 64 characters ending in a "g" that is no hex digit, and
// empty text.
test.each([token.slice(1), `${token}a`, `${token.slice(1)}g`, ''])('"%s" is no token', (text) => {
  storePendingPlanInvite(text)
  expect(tab).toEqual({})
})

// The occasion kind does not look at the device, so its copy stays there and reads as null.
test('a copy that an earlier version left on the device moves into the tab', () => {
  device['tov:pending-wishlist-invite'] = token
  device['tov:pending-upcoming-occasion-invite'] = token
  expect([pendingInvitations.wishlist.read(), pendingInvitations.occasion.read()]).toEqual([token, null])
  expect(tab).toEqual({ 'tov:pending-wishlist-invite': token })
  expect(device).toEqual({ 'tov:pending-upcoming-occasion-invite': token })
  storePendingWishlistInvite('b2'.repeat(32))
  expect(pendingInvitations.wishlist.read()).toBe('b2'.repeat(32))
})
