/*
 * Checks the record of visits against a history in memory. A plain object takes the place of the
 * tab's storage and a bare event target that of the window, and both outlast a single `openTab`,
 * so a later call reads what an earlier `pagehide` wrote.
 */
import { createMemoryHistory } from '@tanstack/react-router'
import { afterEach, expect, test, vi } from 'vitest'
import { pageBefore, rememberWay } from './way-here'

const kept: Record<string, string> = {}
const tab = {
  readJson: (name: string): unknown => JSON.parse(kept[name] ?? 'null'),
  write: (name: string, text: string) => {
    kept[name] = text
  },
}
const window = new EventTarget()

function openTab(...initialEntries: string[]) {
  vi.stubGlobal('window', window)
  const history = createMemoryHistory({ initialEntries })
  rememberWay(history, tab)
  return history
}

afterEach(() => vi.unstubAllGlobals())

test('Back leads past the parts of a page to whichever was before it, also after a reload', () => {
  const history = openTab('/settings')
  const way = ['/settings', '/privacy', '/privacy#your-rights', '/terms'].map((page, place) => {
    if (place > 0) history.push(page)
    return pageBefore(history)
  })
  const toTerms = { page: '/privacy', steps: 1 }
  // The third page differs from the second only in its hash, so the search passes it and needs 2
  // steps to reach '/settings'.
  expect(way).toEqual([undefined, { page: '/settings', steps: 1 }, { page: '/settings', steps: 2 }, toTerms])

  window.dispatchEvent(new Event('pagehide'))
  rememberWay(history, tab)
  expect(pageBefore(history)).toEqual(toTerms)

  // An address typed into the same tab begins a way of its own.
  const another = openTab('/christmas')
  expect(pageBefore(another)).toBeUndefined()
  // Only place 0 was overwritten: places 2 and 3 still match by their entries.
  expect(pageBefore(history)).toEqual(toTerms)
  another.push('/person/anna')
  expect(pageBefore(another)).toEqual({ page: '/christmas', steps: 1 })
})
