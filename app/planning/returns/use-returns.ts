import { useState } from 'react'
import { toast } from '~/app/ui/notices/toast'
import {
  buildReturnStagePatch,
  formatReturnStage,
  getNextReturnStage,
  getReturnStage,
  type ReturnStage,
} from '../gifts/return-stage'
import type { Item } from '../records'
import { toastWithUndo } from '../saving/undo-toast'
import { useGiftSaving } from '../saving/use-gift-saving'

/** Takes returns from stage to stage, each step with a way back. */
export function useReturns(householdId: string | undefined) {
  const gifts = useGiftSaving(householdId)
  const [updatingId, setUpdatingId] = useState<string | null>(null)
  const [lastChanged, setLastChanged] = useState<Item | null>(null)

  async function moveTo(stage: ReturnStage, gift: Item, done: (saved: Item) => void, failed: string) {
    setUpdatingId(gift.id)
    await gifts.change(gift, (now) => buildReturnStagePatch(now, stage), done, { failed })
    setUpdatingId(null)
  }

  const advanceReturnStage = (gift: Item) => {
    const next = getNextReturnStage(getReturnStage(gift))
    const done = (saved: Item) => {
      setLastChanged(saved)
      toastWithUndo(
        formatReturnStage(next),
        () => undo(saved, getReturnStage(gift)),
        'Saved. You can stop here if you want.',
      )
    }
    return moveTo(next, gift, done, "Couldn't update this return")
  }

  const undo = async (gift: Item, former: ReturnStage) => {
    const done = () => void toast.success('Return change undone')
    await moveTo(former, gift, done, "Couldn't undo that return change")
    // Also after a failure: perhaps only the answer got lost, and the list comes to know.
    setLastChanged(null)
  }

  return {
    updatingId,
    /** The gift of the last step, until somebody goes on. */
    lastChanged,
    goOn: () => setLastChanged(null),
    advanceReturnStage,
  }
}
