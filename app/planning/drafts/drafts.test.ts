/*
 * Runs the draft functions against a fake `localStorage` whose contents lie open in `kept`. Tests
 * put entries in through `saveDraft` or straight into that object, call the clean-up, and check
 * what remains. The backend modules are mocked, and the sign-in is a guest's, so the synced drafts
 * stay out of play.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readRows } from '~/app/core/backend/data'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { guest } from '~/tests/examples'
import { fakeStorage } from '~/tests/fake-storage'
import { cleanupDraftsForOccasion, cleanupDraftsForPerson } from './clean-up-drafts'
import { listDrafts, parseDraftEnvelope, removeDraft, saveDraft } from './device-drafts'
import { purgeSpecialCategoryDrafts } from './special-category-data'

vi.mock('~/app/core/backend/data')
vi.mock('~/app/core/backend/kept-sign-in')

let kept: Record<string, string>

// A new object for each test, shared with the fake storage, so nothing carries over and writes on
// either side are seen on the other.
beforeEach(() => {
  kept = {}
  vi.stubGlobal('localStorage', fakeStorage(kept))
  vi.mocked(keptSignIn).mockReturnValue({ key: 'key', user: guest() })
})
afterEach(() => vi.unstubAllGlobals())

/**
 * Spells the stored name out instead of calling the code's own function, so a change to the name
 * format, which would orphan stored drafts, fails here.
 */
const name = (scope: string) => `tovera:draft-recovery:v1:anna:${encodeURIComponent(scope)}`
const described = (scope: string, payload: object = {}, edited = '') => ({
  version: 2,
  payload,
  metadata: {
    scope,
    draftType: '',
    resumePath: '',
    displayLabel: '',
    lastMeaningfulEditAt: edited,
    updatedAt: '',
  },
})
/**
 * Needed for version 2 drafts, because `saveDraft` writes only version 1.
 */
const keep = (scope: string, payload?: object, edited?: string) => {
  kept[name(scope)] = JSON.stringify(described(scope, payload, edited))
}

test('a draft lasts while it holds something', () => {
  saveDraft('anna', 'import-gifts', { links: ['a'] }, true)
  expect(parseDraftEnvelope(JSON.parse(kept[name('import-gifts')] ?? ''))).toEqual({
    version: 1,
    payload: { links: ['a'] },
  })
  // A conflict copy is planted to show that saving an empty form removes both entries.
  kept['tovera:draft-conflict:v1:anna:import-gifts'] = '{}'
  saveDraft('anna', 'import-gifts', {}, false)
  expect(kept).toEqual({})
})

test('drafts are listed with the last edited first, broken ones left out', () => {
  keep('old', {}, '2026-12-01')
  keep('new', {}, '2026-12-02')
  // Four kinds must stay off the list: unreadable JSON, an unfamiliar version, a version 1 draft
  // and another user's draft.
  kept[name('broken')] = '{'
  kept[name('later')] = JSON.stringify({ ...described('later'), version: 3 })
  saveDraft('anna', 'import-gifts', {}, true)
  saveDraft('ben', 'import-gifts', {}, true)
  expect(listDrafts('anna').map((draft) => draft.metadata.scope)).toEqual(['new', 'old'])
  removeDraft('anna', 'old')
  expect(listDrafts('anna')).toHaveLength(1)
})

test('with a person or an occasion go the drafts about them', async () => {
  keep('edit-item:eve:1')
  keep('new-item', { gifts: [{ roomIds: ['ben', 'eve'] }] })
  keep('upcoming-occasion:edit:party:1')
  keep('new-gift', { occasionChoice: 'custom:party' })
  keep('new-person', { name: 'eve' })
  await cleanupDraftsForPerson('eve')
  // Of five drafts two go: one names 'eve' in its scope, the other deep in its `roomIds`. The new
  // person who is merely called 'eve' stays, since a name is not an id.
  expect(listDrafts('anna')).toHaveLength(3)
  await cleanupDraftsForOccasion('party')
  expect(listDrafts('anna').map((draft) => draft.metadata.scope)).toEqual(['new-person'])
  // A guest has no synced drafts, so the table must not even be asked.
  expect(readRows).not.toHaveBeenCalled()
})

test('health data leaves the drafts about people', () => {
  saveDraft('anna', 'new-person', { name: 'Eve', allergies: 'nuts' }, true)
  saveDraft('anna', 'edit-person:eve:1', { name: ' ', allergies: 'nuts' }, true)
  saveDraft('anna', 'import-gifts', { allergies: 'nuts' }, true)
  // Two drafts had the field: the one with a name is rewritten without it, and the one whose name
  // is blank is removed. The import draft doesn't count, as its scope is not about a person.
  expect(purgeSpecialCategoryDrafts()).toBe(2)
  expect(Object.keys(kept)).toEqual([name('new-person'), name('import-gifts')])
  expect(kept[name('new-person')]).not.toContain('nuts')
})
