/*
 * Checks the two halves of the guest reminder: the rule for when to ask, as a table of situations,
 * and the record on the device that the rule draws on. Each row overrides a few fields of a base
 * situation that does lead to the prompt. The record is tested on fake storages, so nothing
 * outside the test is touched.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fakeStorage } from '~/tests/fake-storage'
import {
  clearGuestProgress,
  dismissGuestSavePrompt,
  guestProgress,
  recordGuestProgress,
} from './guest-progress'
import { GUEST_REMINDER_SNOOZE_MS, type GuestSituation, shouldShowGuestSavePrompt } from './time-to-ask'

/**
 * A fixed time lets two rows sit at the edge of the snooze: put off one millisecond less than
 * GUEST_REMINDER_SNOOZE_MS ago, the guest is left alone, and exactly that long ago, they are
 * asked.
 */
const now = Date.parse('2026-11-01T10:00:00Z')

test.each<[string, Partial<GuestSituation>, boolean]>([
  ['a person and a gift are worth keeping', {}, true],
  ['one save is too few', { progressCount: 1 }, false],
  ['people without a gift are not enough', { hasValueToSave: false }, false],
  ['members are never asked', { isGuest: false }, false],
  ['nobody is asked while something else is open', { suppressed: true }, false],
  ['"Not now" holds for the tab', { dismissedThisSession: true, returningGuest: true }, false],
  ['"Not now" holds until more is saved', { dismissedAtCount: 2 }, false],
  ['more was saved since "Not now"', { dismissedAtCount: 1, hasValueToSave: false }, true],
  ['somebody who comes back is asked at once', { returningGuest: true, progressCount: 0 }, true],
  [
    'somebody who comes back is left in peace for a week',
    { returningGuest: true, progressCount: 0, reminderDismissedAtMs: now - GUEST_REMINDER_SNOOZE_MS + 1 },
    false,
  ],
  [
    'after a week somebody who comes back is asked again',
    { returningGuest: true, progressCount: 0, reminderDismissedAtMs: now - GUEST_REMINDER_SNOOZE_MS },
    true,
  ],
])('%s', (_name, about, expected) => {
  const situation: GuestSituation = {
    isGuest: true,
    progressCount: 2,
    dismissedThisSession: false,
    dismissedAtCount: 0,
    hasValueToSave: true,
    suppressed: false,
    returningGuest: false,
    reminderDismissedAtMs: 0,
    nowMs: now,
  }
  expect(shouldShowGuestSavePrompt({ ...situation, ...about })).toBe(expected)
})

/**
 * Backs the fake localStorage, so the test can read the names of the entries that remain.
 */
const device: Record<string, string> = {}
beforeEach(() => {
  vi.stubGlobal('localStorage', fakeStorage(device))
  vi.stubGlobal('sessionStorage', fakeStorage())
  vi.stubGlobal('window', { dispatchEvent: vi.fn() })
})
afterEach(() => vi.unstubAllGlobals())

test('each guest has a record of their own, which ends with their account', () => {
  // Without a user the answer is 0 and no record is written.
  expect(recordGuestProgress('shared_gift_claimed')).toBe(0)
  recordGuestProgress('person_saved', 'anna')
  // The same save again raises the count but not the list of kinds, so anna ends with three saves
  // of two kinds.
  recordGuestProgress('person_saved', 'anna')
  expect(recordGuestProgress('gift_saved', 'anna')).toBe(3)
  recordGuestProgress('gift_saved', 'ben')
  dismissGuestSavePrompt('anna', now)
  expect(guestProgress('anna')).toEqual({
    progressCount: 3,
    saved: ['person_saved', 'gift_saved'],
    dismissedAtCount: 3,
    reminderDismissedAtMs: now,
    dismissedThisSession: true,
  })
  clearGuestProgress('anna')
  // Clearing takes anna's entries and those without any user, so only names ending in .ben may be
  // left.
  expect(Object.keys(device).every((name) => name.endsWith('.ben'))).toBe(true)
  expect(guestProgress('ben').progressCount).toBe(1)
})
