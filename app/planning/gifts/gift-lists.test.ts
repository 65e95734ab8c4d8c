/*
 * Checks, on a real query client without a server, that a saved or removed gift reaches the cached
 * lists it belongs to. Each list starts with the hat, so a change to the scarf shows up by
 * position as well as presence.
 */
import { QueryClient } from '@tanstack/react-query'
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { planningQueryKeys, upcomingOccasionGiftKeys } from '../planning-query-keys'
import type { Item } from '../records'
import { hideGift, showGift } from './gift-lists'

const keys = {
  all: planningQueryKeys.items('household'),
  thisChristmas: planningQueryKeys.christmasItems('household', 2026),
  alone: planningQueryKeys.gift('household', 'scarf'),
  wedding: upcomingOccasionGiftKeys.list('household', 'wedding'),
  elsewhere: planningQueryKeys.items('another'),
}
/**
 * Created a day after the hat, so it goes before it: lists run from newest to oldest.
 */
const scarf = gift({ id: 'scarf', occasion_year: 2026, created_at: '2026-11-02' })
const hat = gift({ id: 'hat', occasion_year: 2026, created_at: '2026-11-01' })

test('a saved gift shows on each list where it belongs, and nowhere else', () => {
  const queryClient = new QueryClient()
  // The time of 5 lets the last check notice a list being stamped as freshly read.
  for (const key of Object.values(keys)) queryClient.setQueryData(key, [hat], { updatedAt: 5 })
  const shown = () =>
    Object.values(keys).map((key) =>
      queryClient
        .getQueryData<Item[]>(key)
        ?.map(({ id }) => id)
        .join(' '),
    )

  showGift(queryClient, scarf)
  expect(shown()).toEqual(['scarf hat', 'scarf hat', 'scarf hat', 'hat', 'hat'])
  showGift(queryClient, { ...scarf, occasion: 'custom', upcoming_occasion_id: 'wedding' })
  // With the wedding as its occasion the scarf leaves the Christmas list and joins the wedding's,
  // while the other household's list stays untouched.
  expect(shown()).toEqual(['scarf hat', 'hat', 'scarf hat', 'scarf hat', 'hat'])
  hideGift(queryClient, scarf)
  expect(shown()).toEqual(['hat', 'hat', 'hat', 'hat', 'hat'])
  // The lists themselves are no fresher for it.
  expect(queryClient.getQueryState(keys.all)?.dataUpdatedAt).toBe(5)
})

test('an answer that comes late does not hide a newer change', () => {
  const queryClient = new QueryClient()
  const newer = { ...scarf, name: 'Shawl', updated_at: '2026-11-03T10:00:00.12+00:00' }
  queryClient.setQueryData(keys.all, [newer])
  // Times are compared as text: `.12` is later than `.119999` because 2 follows 1 in the second
  // decimal, although it has fewer digits.
  showGift(queryClient, { ...scarf, updated_at: '2026-11-03T10:00:00.119999+00:00' })
  expect(queryClient.getQueryData(keys.all)).toEqual([newer])
})
