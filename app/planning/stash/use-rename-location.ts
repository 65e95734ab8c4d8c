import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { toast } from '~/app/ui/notices/toast'
import { showGift } from '../gifts/gift-lists'
import {
  listStorageLocationSuggestions,
  matchStorageLocation,
  type StorageLocationGroup,
} from '../hiding-places/storage-locations'
import type { Item } from '../records'
import { changeGift } from '../saving/change-gift'
import { type PlanningView, usePlanningInvalidator } from '../use-planning'

/** Gives a hiding place another name on all its gifts. Answers with that name, once it has it. */
export function useRenameLocation({ householdId, allItems }: PlanningView) {
  const queryClient = useQueryClient()
  const refresh = usePlanningInvalidator(householdId)
  const [isRenaming, setRenaming] = useState(false)

  async function rename({ location, items }: StorageLocationGroup<Item>, typed: string) {
    const name = matchStorageLocation(typed, listStorageLocationSuggestions(allItems))
    if (!name || name === location) return name

    setRenaming(true)
    let count = 0
    try {
      for (const gift of items) {
        showGift(queryClient, await changeGift(gift, () => ({ storage_location: name })))
        count += 1
      }
      toast.success(count === 1 ? `Location renamed to ${name}` : `${count} gifts moved to ${name}`)
      void refresh()
      return name
    } catch (error) {
      toast.error("We couldn't rename every gift location", {
        description:
          count > 0
            ? `${count} of ${items.length} gifts were updated before another change was detected. The refreshed list shows the current state.`
            : describeRecoveryAction(error, undefined, { mayHaveSaved: true }),
      })
      // The next try is about the gifts as they are then.
      await refresh()
      return null
    } finally {
      setRenaming(false)
    }
  }

  return { isRenaming, rename }
}
