import { useQueryClient } from '@tanstack/react-query'
import { isRefusal } from '~/app/core/backend/refused'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { upcomingOccasionKeys } from '~/app/planning/plans/upcoming-occasions'
import { resultOf } from '~/app/planning/saving/save-result'
import { toast } from '~/app/ui/notices/toast'

/**
 * How pages save an occasion: the lists of occasions are read again, also after a failure, and a toast says what
 * happened. It answers a `SaveResult`. A form says by itself what failed, and gives no words for it.
 */
export function useOccasionSaving(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  return async <Saved>(write: () => Promise<Saved>, done: string, failed?: string, advice?: string) => {
    const result = await resultOf(write)
    const refreshed = queryClient.invalidateQueries({ queryKey: upcomingOccasionKeys.household(householdId) })
    if (result.ok) {
      await refreshed
      toast.success(done)
    } else if (isRefusal(result.error, 'occasion_with_gifts')) {
      tellStillHasGifts()
    } else if (failed) {
      tellFailedChange(failed, result.error, advice)
    }
    return result
  }
}

export const tellStillHasGifts = () =>
  toast.error('This occasion still has gifts', {
    description: 'Remove its saved gifts before deleting the occasion.',
  })
