import { useRef, useState } from 'react'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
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

  async function run<Told>(
    what: typeof running,
    send: () => Promise<unknown>,
    done: string,
    tell: (error: unknown) => Told,
  ) {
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
      return tell(error)
    } finally {
      isRunning.current = false
      setRunning(null)
    }
  }

  /** These overwrite nothing that somebody else may just have typed, so the gift as it is now will do. */
  const newestRevision = () => getSharedPlanGiftRevision(gift.id).catch(() => revision)

  /** Nothing does these again by itself. */
  const sayFailed = (failed: string) => (error: unknown) => tellFailedChange(failed, error)

  return {
    running,
    save: (details: Details) =>
      run(
        'save',
        () => editSharedPlanGift(gift.id, revision, details),
        'Gift updated',
        (error) => notSaved(null, "Couldn't edit that gift", { error }),
      ),
    move: (status: 'need_to_get' | 'inspiration') =>
      run(
        'move',
        async () => correctSharedPlanGiftStatus(gift.id, await newestRevision(), status),
        status === 'inspiration' ? 'Moved to Ideas' : 'Moved to To buy',
        sayFailed("Couldn't correct that gift status"),
      ),
    remove: () =>
      run(
        'remove',
        // One that is gone already is as good as removed.
        async () => deleteSharedPlanGift(gift.id, await newestRevision()),
        'Gift removed',
        sayFailed("Couldn't remove that gift"),
      ),
  }
}
