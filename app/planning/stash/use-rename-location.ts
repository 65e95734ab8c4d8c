/*
 * Renames a location by changing its gifts one after another, showing each result as it arrives.
 * It ends by calling back with the name or by answering the form with a refusal.
 */
import { useQueryClient } from '@tanstack/react-query'
import { refuse } from '~/app/ui/fields/form'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { showGift } from '../gifts/gift-lists'
import {
  listStorageLocationSuggestions,
  matchStorageLocation,
  type StorageLocationGroup,
} from '../hiding-places/storage-locations'
import type { Item } from '../records'
import { changeGift } from '../saving/change-gift'
import { notSaved } from '../saving/not-saved'
import { reasonOf } from '../saving/save-result'
import { type PlanningView, usePlanningInvalidator } from '../use-planning'

/** Gives a hiding place another name on all its gifts, or answers the form why some kept theirs. */
export function useRenameLocation({ householdId, allItems }: PlanningView) {
  const queryClient = useQueryClient()
  const refresh = usePlanningInvalidator(householdId)
  const [isRenaming, once] = useOnce()

  async function rename(
    { location, items }: StorageLocationGroup<Item>,
    typed: string,
    onRenamed: (name: string) => void,
  ) {
    const name = matchStorageLocation(typed, listStorageLocationSuggestions(allItems))
    if (!name) return refuse('location', 'Add a location name first.')
    // Nothing needs saving, so this counts as done and the sheet closes.
    if (name === location) return onRenamed(name)

    return once(async () => {
      // Declared outside the try so that the catch can tell how far the loop came.
      let count = 0
      try {
        // The first failure ends the loop, and gifts changed before it keep the new name. If the
        // fourth of five fails, the form reports 3 of 5.
        for (const gift of items) {
          showGift(queryClient, await changeGift(gift, () => ({ storage_location: name })))
          count += 1
        }
        toast.success(count === 1 ? `Location renamed to ${name}` : `${count} gifts moved to ${name}`)
        void refresh()
        onRenamed(name)
      } catch (error) {
        // The next try is about the gifts as they are then.
        const refreshed = refresh()
        // The refusal waits for the refreshed gifts, except when the outcome is unconfirmed.
        if (reasonOf(error) !== 'unconfirmed') await refreshed
        const failed = "We couldn't rename every gift location"
        // No gift has been confirmed as changed, so there is no progress to report.
        if (count === 0) return notSaved('location', failed, { error })
        const progress = `${count} of ${items.length} gifts were updated before another change was detected.`
        return refuse('location', `${failed}. ${progress} The refreshed list shows the current state.`)
      }
    })
  }

  return { isRenaming, rename }
}
