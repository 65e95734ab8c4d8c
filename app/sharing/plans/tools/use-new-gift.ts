/*
 * Holds what is entered for a new gift in a shared plan and saves it, as a gift for editors and as
 * a suggestion for others. `submit` checks the entries and then calls `add`, which asks about a
 * similar gift before it sends anything. The entries are cleared after saving or after choosing
 * the existing gift, and kept after a refusal or failure so that the reader can try again.
 */
import { useRef, useState } from 'react'
import { createUnderId } from '~/app/planning/saving/create-under-id'
import { notSaved } from '~/app/planning/saving/not-saved'
import { refuse } from '~/app/ui/fields/form'
import { toast } from '~/app/ui/notices/toast'
import { giftDetails, noEntries, problemWith } from '../entries/gift-entries'
import { showSharedGift } from '../gift/show-shared-gift'
import { addSharedPlanGift, submitPlanGiftSuggestion } from '../gift-edits'
import { sayNotRefreshed } from '../say-not-refreshed'
import { chooseExistingSharedGift } from './choose-existing'
import type { CollaborationToolsSectionProps } from './collaboration-tools-section'

export type NewGift = ReturnType<typeof useNewGift>

/** What is typed about a new gift, also while its form is closed, and how to save it. */
export function useNewGift(
  { address, visibleGifts, onChanged }: CollaborationToolsSectionProps,
  isEditor: boolean,
  firstRoomId: string | undefined,
  onAdded: () => Promise<void>,
) {
  const [chosen, setChosen] = useState('')
  const [entries, setEntries] = useState(noEntries)
  const [isSaving, setSaving] = useState(false)
  // A ref changes at once, while state shows only after the next render, so a quick second submit
  // is stopped. It also covers the time in which the duplicate question is open, when `isSaving`
  // is still false.
  const isRunning = useRef(false)
  // Worked out on each render and not stored, so recipients that load late fill in a default
  // without replacing a choice already made.
  const roomId = chosen || firstRoomId || ''

  async function add() {
    const gift = { roomId, ...giftDetails(entries), quantity: Number(entries.quantity) }
    const existing = await chooseExistingSharedGift(visibleGifts, roomId, gift.name, entries.retailerUrl)
    if (existing) {
      const isBought = existing.status === 'bought'
      toast.info(isBought ? 'The existing gift is already marked Bought' : 'Using the existing saved gift')
      showSharedGift(existing.id)
      setEntries(noEntries)
      return
    }
    setSaving(true)
    const send = isEditor ? addSharedPlanGift : submitPlanGiftSuggestion
    await createUnderId({ ...address, ...gift }, (id) => send(address, gift, id))
    toast.success(isEditor ? 'Gift added' : 'Suggestion sent')
    setEntries(noEntries)
    // The gift is saved at this point, so a failed refresh gets its own message; thrown on, it
    // would make `submit` report that the gift wasn't added. A suggestion leaves the plan's gifts
    // as they are, and only the tools are read again.
    if (isEditor) await onChanged().catch(() => sayNotRefreshed('Gift added'))
    await onAdded()
  }

  async function submit() {
    if (isRunning.current) return
    if (!roomId || !entries.name.trim()) {
      return refuse(roomId ? 'name' : 'recipient', 'Choose a recipient and add a gift name')
    }
    // Quantity is checked for editors only, as the form doesn't show that field to others.
    const problem = problemWith(entries, ['price', 'retailerUrl', ...(isEditor ? ['quantity' as const] : [])])
    if (problem) return problem
    // Set only after the checks, so a refused form leaves nothing to undo.
    isRunning.current = true
    try {
      await add()
    } catch (error) {
      // It may be there all the same: then a second try asks about it.
      void onChanged().catch(() => {})
      return notSaved(null, isEditor ? "Couldn't add that gift" : "Couldn't save that suggestion", { error })
    } finally {
      // Also runs when `add` returns early with an existing gift, so the form never stays blocked.
      isRunning.current = false
      setSaving(false)
    }
  }

  return { roomId, setRoomId: setChosen, entries, setEntries, isSaving, submit }
}
