import { toast } from 'sonner'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { usePlanningInvalidator } from '../use-planning'

interface Options {
  /** What didn't work, in place of the general words. */
  failed?: string
  /** What to do where the error itself suggests nothing. */
  advice?: string
}

export type Save = ReturnType<typeof useSaving>

/**
 * How the planning pages save: a toast says what happened, and the lists are read anew. The answer is whether
 * it was saved. `save(() => updateGift(…), 'Gift updated')`
 */
export function useSaving(householdId: string | null | undefined) {
  const refresh = usePlanningInvalidator(householdId)
  return async <Saved>(
    write: () => Promise<Saved>,
    /** Says it in words, or is told what was saved and says it itself. */
    done: string | ((saved: Saved) => void),
    options: Options = {},
  ) => {
    let saved: Saved
    try {
      saved = await write()
    } catch (error) {
      const { failed = "That didn't work", advice } = options
      toast.error(failed, { description: describeRecoveryAction(error, advice, { mayHaveSaved: true }) })
      return false
    }
    if (typeof done === 'string') toast.success(done)
    else done(saved)
    await refresh()
    return true
  }
}
