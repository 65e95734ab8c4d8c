/*
 * Pins down what is derived from a path alone: its section, its colours, the name its way back is
 * kept under, and whether it needs people and gifts.
 */
import { expect, test } from 'vitest'
import { needsPlanning, plannerThemeForPath, resumeAreaForPath, sectionForPath } from './sections'

// '/all-plans/finished' belongs to plans but '/all-plans-of-mine' doesn't: a match ends at a
// slash, not in the middle of a word.
test.each([
  ['/all-plans', 'plans'],
  ['/all-plans/finished', 'plans'],
  ['/all-plans-of-mine', 'overview'],
  ['/offers', 'offers'],
  ['/shops', 'shops'],
  ['/shopping-trip', 'account'],
  ['/settings-export-my-data', 'account'],
  ['/gift-inbox', 'account'],
  ['/search', 'search'],
  ['/christmas', 'overview'],
])('%s belongs to %s', (path, section) => expect(sectionForPath(path)).toBe(section))

// A planner's own page overrides the mode planned last; '/all-plans' has no planner and takes the
// mode.
test.each([
  ['/birthdays/history', 'christmas', 'birthday'],
  ['/person/anna', 'birthday', 'christmas'],
  ['/all-plans', 'birthday', 'birthday'],
] as const)('%s, after planning %s, wears the colours of %s', (path, mode, theme) =>
  expect(plannerThemeForPath(path, mode)).toBe(theme),
)

test('the way back is kept for planners, search and account', () => {
  const paths = ['/person/anna', '/wishlist', '/search', '/settings', '/all-plans', '/gift/scarf']
  expect(paths.map(resumeAreaForPath)).toEqual(['home', 'home', 'search', 'account', null, null])
})

test('pages without people and gifts open when those could not be read', () => {
  expect(['/christmas', '/person/anna', '/settings', '/all-plans'].map(needsPlanning)).toEqual([
    true,
    true,
    false,
    false,
  ])
})
