/*
 * Tests how a household's gifts are split into lists, and when cached planning data is marked as
 * out of date. The clock is held just after Christmas 2026, so the lists are checked for the
 * Christmas of 2027. The second test plays the server's change version through the mocked `call`
 * and looks at the query cache afterwards.
 */
import { QueryClient } from '@tanstack/react-query'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { call } from '~/app/core/backend/data'
import { gift, person } from '~/tests/examples'
import { changeVersionQuery } from './change-version'
import type { PlanningSpace } from './households/planning-space'
import { planningQueryKeys } from './planning-query-keys'
import { planningView } from './planning-view'

vi.mock('~/app/core/backend/data')

// The day after Christmas, so that with no Christmas settings the active year is already 2027.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-12-26T12:00') }))
afterEach(() => void vi.useRealTimers())

const space: PlanningSpace = {
  household: { id: 'household', name: 'The Smiths', owner_user_id: 'anna' },
  christmasSettings: null,
  birthdaySettings: null,
  profile: null,
  spaces: [],
  currentRole: 'owner',
  ownerEmail: null,
  suggestionsWait: false,
  hasLostHousehold: false,
}

test('each list holds its own gifts, and none of an occasion', () => {
  // The scarf names both people, but only Anna is active, so `itemsByRoom` may have no key for the
  // archived one.
  const rooms = [person({ id: 'anna' }), person({ id: 'gone', archived: true })]
  const year = { occasion_year: 2027 }
  const view = planningView(space, rooms, [
    gift({ id: 'scarf', room_ids: ['anna', 'gone'], ...year }),
    gift({ id: 'old', room_ids: ['anna'], occasion_year: 2026 }),
    gift({ id: 'stashed', is_stash: true, ...year }),
    gift({ id: 'tape', is_extra_expense: true, ...year }),
    gift({ id: 'wedding present', upcoming_occasion_id: 'wedding', room_ids: ['anna'], ...year }),
  ])
  const ids = (items: { id: string }[] = []) => items.map((item) => item.id)
  expect([view.householdName, view.activeYear]).toEqual(['The Smiths', 2027])
  expect(ids(view.allItems)).toEqual(['scarf', 'old', 'stashed', 'tape'])
  expect([view.christmasItems, view.stashItems, view.expenseItems].map(ids)).toEqual([
    ['scarf'],
    ['stashed'],
    ['tape'],
  ])
  expect(Object.keys(view.itemsByRoom)).toEqual(['anna'])
  expect(ids(view.itemsByRoom.anna)).toEqual(['scarf'])
})

test('planning is read anew when somebody changed it, and not before', async () => {
  const queryClient = new QueryClient()
  const keys = [
    planningQueryKeys.space,
    planningQueryKeys.rooms('household'),
    planningQueryKeys.items('household'),
  ]
  const stale = () => keys.map((queryKey) => queryClient.getQueryState(queryKey)?.isInvalidated)
  // The keys need cached data first, since a query that was never stored has no state to look at.
  // The other household's items are there to show that a change stays within one household.
  for (const key of [...keys, planningQueryKeys.items('other')]) queryClient.setQueryData(key, [])

  const ask = (version: number) => {
    vi.mocked(call).mockResolvedValue(version)
    return queryClient.fetchQuery(changeVersionQuery('household'))
  }
  await ask(7)
  await ask(7)
  // Neither the first version seen nor the same one again marks anything as stale; only the step
  // from 7 to 8 does.
  expect(stale()).toEqual([false, false, false])
  await ask(8)
  expect(stale()).toEqual([true, true, true])
  expect(queryClient.getQueryState(planningQueryKeys.items('other'))?.isInvalidated).toBe(false)
})
