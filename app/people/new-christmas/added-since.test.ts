/*
 * Runs one list of four gifts through both functions, to show which ones stay with Christmas 2026
 * and which move on.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { groupAddedSince, withoutAddedSince } from './added-since'

test('gifts added after Christmas 2026 are named with the Christmas they go to', () => {
  const added = (name: string, created_at: string, tags: string[] = []) => gift({ name, created_at, tags })
  const gifts = [
    added('Scarf', '2026-12-25T12:00:00Z'),
    added('Late thanks', '2026-12-27T12:00:00Z', ['gift:given']),
    added('Coat', '2028-01-10T12:00:00Z'),
    added('Book', '2027-11-10T12:00:00Z'),
  ]
  const named = (nextYear: number) =>
    groupAddedSince(gifts, 2026, nextYear).map(({ year, gifts }) => [year, ...gifts.map(({ name }) => name)])
  expect(named(2028)).toEqual([
    [2027, 'Book'],
    [2028, 'Coat'],
  ])
  // Coat was added for 2028, but Math.min caps it at the next year, 2027. It joins Book there, in
  // the order of the list.
  expect(named(2027)).toEqual([[2027, 'Coat', 'Book']])
  expect(withoutAddedSince(gifts, 2026).map(({ name }) => name)).toEqual(['Scarf', 'Late thanks'])
})
