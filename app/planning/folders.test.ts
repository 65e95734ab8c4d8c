/*
 * Reads the sources in planning's folders as text, notes which folder imports from which and fails
 * when they form a circle.
 */
import { expect, test } from 'vitest'

const sources = import.meta.glob<string>(['./*/**/*.{ts,tsx}', '!./**/*.test.*'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

test('the folders of planning build on each other, and never in a circle', () => {
  const needs = new Map<string, Set<string>>()
  for (const [path, source] of Object.entries(sources)) {
    const [, folder = ''] = path.split('/')
    const others = needs.get(folder) ?? new Set()
    // Just relative imports that lead into a folder count; "../records" has no slash after its
    // name and is passed over.
    for (const [, other = ''] of source.matchAll(/from '(?:\.\.\/)+([\w-]+)\//g)) others.add(other)
    others.delete(folder)
    needs.set(folder, others)
  }
  // What needs nothing that is left can go, and what nothing needs. A circle stays.
  for (let left = -1; left !== needs.size; ) {
    // Rounds go on until one removes nothing.
    left = needs.size
    for (const [folder, others] of needs) {
      const isNeeded = [...needs.values()].some((those) => those.has(folder))
      if (!isNeeded || [...others].every((other) => !needs.has(other))) needs.delete(folder)
    }
  }
  expect([...needs.keys()]).toEqual([])
})
