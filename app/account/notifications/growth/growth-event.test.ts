/*
 * Checks which events count as news, how a kept event id is read back, and how an activity time is
 * worded.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { fakeStorage } from '~/tests/fake-storage'
import { formatActivityTime, growthSince, readLastGrowthEventId } from './growth-event'

// Takes the stubbed localStorage away again, so one case's kept id can't reach the next.
afterEach(() => void vi.unstubAllGlobals())

const events = [9, 8, 7, 6, 5, 4, 3].map((id) => ({ id, type: 'guest_created' as const, at: '' }))

// After event 3 six are new, 4 to 9, so 4 and 5 are counted but not told. Event 12 is beyond the
// list and leaves nothing new.
test.each([
  [3, [6, 7, 8, 9], 6],
  [7, [8, 9], 2],
  [9, [], 0],
  [12, [], 0],
])('after event %i, the newest four are told, the oldest of them first', (seen, told, count) => {
  const { announced, ...news } = growthSince(seen, events)
  expect([announced.map(({ id }) => id), news]).toEqual([told, { count }])
})

test.each([
  ['12', 12],
  ['0', null],
  ['-3', null],
  ['2.5', null],
  ['soon', null],
  ['', null],
])('a last event kept as “%s” reads as %s', (kept, read) => {
  vi.stubGlobal('localStorage', fakeStorage({ 'tov-owner-growth-last-event-v1': kept }))
  expect(readLastGrowthEventId()).toBe(read)
})

test('an event without a sound time has just happened', () => {
  expect([formatActivityTime('2026-12-02T09:05:00'), formatActivityTime('?')]).toEqual([
    '2 Dec, 09:05',
    'Just now',
  ])
})
