import { useQueryClient } from '@tanstack/react-query'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { sayInPlace, toast } from '~/app/ui/notices/toast'
import { refreshPeopleAndGifts } from '../change-version'
import { resultOf, type SaveFailure, type SaveResult } from './save-result'

/** What people are told: words, or a function that is given what was saved and tells it itself. */
export type Done<Saved> = string | ((saved: Saved) => unknown)

export interface Telling extends FailureWords {
  /** The id of what was changed: what is said about it takes the place of what was said last. */
  about?: string
}

export interface FailureWords {
  /** What didn't work, in place of the general words. */
  failed?: string
  /** What to do where the error itself suggests nothing. */
  advice?: string
  /** A form is open, which says by itself what failed: no toast lies over it. */
  inForm?: boolean
}

/**
 * How the planning pages save: a toast says what happened, the answer is a `SaveResult`, and the lists are read
 * again behind it, also after a failure. Gifts go through `useGiftSaving`, people through `usePersonSaving`,
 * which show at once what was saved.
 */
export function useSaving(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  return async <Saved>(
    write: () => Promise<Saved>,
    done: Done<Saved>,
    { about, ...words }: Telling = {},
  ): Promise<SaveResult<Saved>> => {
    const result = await resultOf(write)
    const refreshed = householdId && refreshPeopleAndGifts(queryClient, householdId)
    // Whoever tries again starts from what was faster.
    if (!result.ok && result.why === 'overtaken') await refreshed
    const tell = () => {
      if (!result.ok) return words.inForm || tellFailure(result, words)
      return typeof done === 'string' ? toast.success(done) : done(result.saved)
    }
    await (about ? sayInPlace(about, tell) : tell())
    return result
  }
}

function tellFailure({ why, error }: SaveFailure, { failed, advice }: FailureWords) {
  tellFailedChange(why === 'gone' && error instanceof Error ? error.message : failed, error, advice)
}
