/*
 * Sends a decision about one gift to the server, then refreshes the lists it may have changed and
 * tells the outcome in a toast. A ref keeps a second decision from starting while one is running,
 * and a state value lets the rows show which gift it is. When the answer is unconfirmed, the
 * waiting list is read again to find out whether the change went through.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { call } from '~/app/core/backend/data'
import { planningQueryKeys, upcomingOccasionGiftKeys } from '~/app/planning/planning-query-keys'
import { upcomingOccasionKeys } from '~/app/planning/plans/upcoming-occasions'
import { resultOf } from '~/app/planning/saving/save-result'
import { toast } from '~/app/ui/notices/toast'
import type { NeedsSortingAction, NeedsSortingItem, NeedsSortingTarget } from './finished-plans'
import { archiveSummariesQuery, needsSortingQuery } from './finished-plans-queries'

/** Does what somebody decided about a waiting gift, one gift at a time. `sorting` is the id of that gift. */
export function useSortGift(householdId: string) {
  const queryClient = useQueryClient()
  const [sorting, setSorting] = useState<string | null>(null)
  // A ref changes at once, while `sorting` changes with the next render: two quick presses could
  // both still see null there.
  const isRunning = useRef(false)

  // Resolves once the refetches of lists now on screen have settled. A refetch that fails does not
  // reject it, so a sorted gift is still reported as sorted.
  const refresh = () =>
    Promise.all(
      [
        needsSortingQuery(householdId).queryKey,
        archiveSummariesQuery(householdId).queryKey,
        planningQueryKeys.items(householdId),
        upcomingOccasionGiftKeys.household(householdId),
        upcomingOccasionKeys.household(householdId),
      ].map((queryKey) => queryClient.invalidateQueries({ queryKey })),
    )

  /** Only the answer got lost when the gift no longer waits. */
  const isSorted = (itemId: string) =>
    queryClient.fetchQuery({ ...needsSortingQuery(householdId), retry: false, networkMode: 'always' }).then(
      ({ items }) => !items.some((item) => item.itemId === itemId),
      () => false,
    )

  async function sort(
    { itemId, name }: NeedsSortingItem,
    action: NeedsSortingAction,
    target: NeedsSortingTarget | null = null,
  ) {
    if (isRunning.current) return
    isRunning.current = true
    setSorting(itemId)
    const result = await resultOf(() =>
      call('resolve_needs_sorting', {
        _household_id: householdId,
        _item_id: itemId,
        _action: action,
        _target: target,
      }),
    )
    // After an unconfirmed answer, a gift missing from the fresh list counts as sorted. If it is
    // still listed, or that read fails too, the error is shown. The read is tried once and does
    // not pause when offline, so the person is not left waiting on it.
    if (result.ok || (result.why === 'unconfirmed' && (await isSorted(itemId)))) {
      await refresh()
      toast.success(`${name} ${done[action]}`)
    } else {
      toast.error("Couldn't sort that gift", { description: 'Refresh your plan and try again.' })
      // Somebody else may have sorted it.
      void refresh()
    }
    // On success this comes after the awaited refresh, so the buttons stay disabled until the list
    // has had its chance to drop the gift. On failure the refresh is not awaited and another try
    // is possible right away.
    isRunning.current = false
    setSorting(null)
  }
  return { sorting, sort }
}

/**
 * Each phrase follows the gift's name, as in "Scarf moved". The `Record` type makes a new action
 * without a phrase a type error.
 */
const done: Record<NeedsSortingAction, string> = {
  move_next_occurrence: 'moved',
  move_another_occasion: 'moved',
  save_as_idea: 'saved as an idea',
  keep_not_bought: 'kept in the finished plan',
  remove: 'removed',
}
