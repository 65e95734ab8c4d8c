/*
 * Checks what is kept for somebody between visits: the last page in each area, the state of the
 * lists and that of a person's planner. Each test starts with an empty record behind a stubbed
 * `localStorage`, saves through the modules' own functions or plants raw text in the record, and
 * then reads back. Values that no longer fit are expected to come back as null, not to throw.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fakeStorage } from '~/tests/fake-storage'
import { readListUi, saveBirthdaysListUi, saveChristmasListUi } from './list-ui'
import { readPersonPlannerUi, savePersonBirthdayView, savePersonChristmasSort } from './person-planner-ui'
import { readResumeContext, rememberResumePath } from './resume-context'

/**
 * This object backs the fake storage, so tests can both plant stored text in it and see what was
 * written.
 */
let kept: Record<string, string>
beforeEach(() => {
  kept = {}
  vi.stubGlobal('window', {})
  vi.stubGlobal('localStorage', fakeStorage(kept))
})
// Also takes away the `ToveraAppShell` stub of the phone test, which would otherwise still stand
// for the tests after it.
afterEach(() => vi.unstubAllGlobals())

const nothing = { home: null, spending: null, search: null, account: null }

test.each([
  ['/christmas/', false],
  ['/person/anna', true],
  ['/person/anna/gifts', false],
  ['/person/', false],
  ['//christmas', false],
  ['/gift/a?from=mail', false],
  [' /all-plans ', true],
])('coming back to %j is possible: %s', (path, possible) => {
  // A path is trimmed before it is checked, so ' /all-plans ' is kept as '/all-plans'. A refused
  // one leaves the context as it was, here all null.
  expect(rememberResumePath('anna', 'home', path)).toEqual({
    ...nothing,
    home: possible ? path.trim() : null,
  })
  expect(readResumeContext('anna').home).toBe(possible ? path.trim() : null)
  // Each user has an entry of their own, so nothing of Anna's shows up for Ben.
  expect(readResumeContext('ben')).toEqual(nothing)
})

test('places that are no longer allowed, and other versions, are forgotten', () => {
  const paths = { home: '/gift/scarf', account: '/faq' }
  kept['tovera:resume-context:v1:anna'] = JSON.stringify({ version: 1, paths })
  // '/faq' is no path of the account area, so that area alone falls back to null.
  expect(readResumeContext('anna')).toEqual({ ...nothing, home: '/gift/scarf' })
  kept['tovera:resume-context:v1:anna'] = JSON.stringify({ version: 2, paths })
  expect(readResumeContext('anna')).toEqual(nothing)
})

test('a phone app remembers the place for as long as it is open', () => {
  rememberResumePath('anna', 'home', '/christmas')
  // From here on the places live in memory. The first use of that memory removes the stored
  // entries, which is why '/christmas' is gone and `kept` ends up empty.
  vi.stubGlobal('ToveraAppShell', { platform: 'android', native: true })
  expect(readResumeContext('anna')).toEqual(nothing)
  rememberResumePath('anna', 'home', '/birthdays')
  expect(readResumeContext('anna').home).toBe('/birthdays')
  expect(kept).toEqual({})
})

test('lists are found as they were left, each by itself', () => {
  saveBirthdaysListUi('anna', { filter: 'todo', showAll: false })
  saveChristmasListUi('anna', { peopleSort: 'name' })
  expect(readListUi('anna')).toEqual({
    birthdays: { filter: 'todo', showAll: false },
    christmas: { peopleSort: 'name' },
  })
  expect(readListUi('').birthdays).toEqual({ filter: null, showAll: null })
})

test("a person's planner forgets only what no longer makes sense", () => {
  savePersonChristmasSort('a/b', 'anna', 'price-low')
  savePersonBirthdayView('a/b', 'anna', { view: 'party', tab: 'bought' })
  const [name = ''] = Object.keys(kept)
  // Ids are encoded in the name, so the slash in 'a/b' becomes %2F.
  expect(name).toBe('tovera:person-planner-ui:v1:a%2Fb:anna')
  // 'price' is no known sort order, so `christmasSort` is lost while the birthday choices survive.
  kept[name] = (kept[name] ?? '').replace('price-low', 'price')
  expect(readPersonPlannerUi('a/b', 'anna')).toEqual({
    christmasTab: null,
    christmasSort: null,
    birthdayView: 'party',
    birthdayTab: 'bought',
    birthdaySort: null,
  })
})
