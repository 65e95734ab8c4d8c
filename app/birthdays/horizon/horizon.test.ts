/*
 * Checks the day limits of the three slots, which person each slot picks, and where to begin when
 * some or all of them are empty.
 */
import { expect, test } from 'vitest'
import { buildOrganisingSteps, getHorizonSlot, pickHorizonPeople, primarySlot } from './horizon'

test('a week is now, two months are next, and the rest can wait', () => {
  expect([0, 7, 8, 60, 61, -1, null].map(getHorizonSlot)).toEqual([
    'now',
    'now',
    'next',
    'next',
    'later',
    null,
    null,
  ])
  // Ann and Bo tie at 3 days. The sort is stable, so the one listed first is picked.
  const people = [
    { name: 'Ann', days: 3 },
    { name: 'Bo', days: 3 },
    { name: 'Cy', days: 20 },
  ]
  expect(pickHorizonPeople(people)).toEqual({ now: people[0], next: people[2], later: null })
})

test('where only later holds somebody, that is where to begin', () => {
  const summary = { now: null, next: null, later: { title: 'Mum', detail: 'In 90 days' } }
  expect(primarySlot(summary)).toBe('later')
  expect(buildOrganisingSteps(summary).map(({ item, isEmpty }) => [item.title, isEmpty])).toEqual([
    ['Nothing needs attention now', true],
    ['No second step waiting', true],
    ['Mum', false],
  ])
  // With nobody in any slot the answer is still a slot, so there is one to show.
  expect(primarySlot({ now: null, next: null, later: null })).toBe('now')
})
