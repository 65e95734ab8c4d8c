import { useRef, useState } from 'react'
import { notSaved } from '~/app/planning/saving/not-saved'
import { toast } from '~/app/ui/notices/toast'
import {
  correctSharedPlanGiftStatus,
  deleteSharedPlanGift,
  editSharedPlanGift,
  getSharedPlanGiftRevision,
} from '../gift-edits'
import type { GiftVersion } from './shared-gift-editor'

type Details = Parameters<typeof editSharedPlanGift>[2]

/** Saves what an editor changes, one thing at a time. */
export function useGiftEditing(
  { gift, revision }: GiftVersion,
  onReload: () => Promise<void>,
  onDone: () => Promise<void>,
) {
  const [running, setRunning] = useState<'save' | 'move' | 'remove' | null>(null)
  const isRunning = useRef(false)

  async function run(what: typeof running, send: () => Promise<unknown>, done: string, failed: string) {
    if (isRunning.current) return
    isRunning.current = true
    setRunning(what)
    try {
      await send()
      toast.success(done)
      await onDone()
    } catch (error) {
      // What somebody else changed comes in around what is typed, so that the next try can succeed.
      await onReload().catch(() => {})
      return notSaved(null, failed, { error })
    } finally {
      isRunning.current = false
      setRunning(null)
    }
  }

  /** These overwrite nothing that somebody else may just have typed, so the gift as it is now will do. */
  const newestRevision = () => getSharedPlanGiftRevision(gift.id).catch(() => revision)

  const runAndTell = async (...about: Parameters<typeof run>) => {
    const problem = await run(...about)
    if (problem) toast.error(problem.message)
  }

  return {
    running,
    save: (details: Details) =>
      run(
        'save',
        () => editSharedPlanGift(gift.id, revision, details),
        'Gift updated',
        "Couldn't edit that gift",
      ),
    move: (status: 'need_to_get' | 'inspiration') =>
      runAndTell(
        'move',
        async () => correctSharedPlanGiftStatus(gift.id, await newestRevision(), status),
        status === 'inspiration' ? 'Moved to Ideas' : 'Moved to To buy',
        "Couldn't correct that gift status",
      ),
    remove: () =>
      runAndTell(
        'remove',
        // One that is gone already is as good as removed.
        async () => deleteSharedPlanGift(gift.id, await newestRevision()),
        'Gift removed',
        "Couldn't remove that gift",
      ),
  }
}
