import { useState } from 'react'
import { toast } from 'sonner'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { validateGiftPhotoFile } from '../photos/photo-file'
import type { Item } from '../records'
import { updateGift } from '../saving/save-gift'
import type { Save } from '../saving/use-saving'
import type { ReceiptReadResult } from './read-receipt-on-device'
import { type ReceiptReview, receiptReviewPatch } from './receipt-review'
import { readSavedReceipt, removeReceipt, saveReceipt } from './saved-receipt'

export type GiftReceipt = ReturnType<typeof useGiftReceipt>

/** Keeps a gift's receipt, and takes over from it what somebody has checked. One thing at a time. */
export function useGiftReceipt(gift: Item, save: Save) {
  const [chosen, setChosen] = useState<File | null>(null)
  const [found, setFound] = useState<Extract<ReceiptReadResult, { ok: true }> | null>(null)
  const [busy, setBusy] = useState<'saving' | 'reading' | 'confirming' | null>(null)

  async function run(work: NonNullable<typeof busy>, task: () => Promise<unknown>) {
    if (busy) return
    setBusy(work)
    await task()
    setBusy(null)
  }

  function choose(file: File | null | undefined) {
    const check = file ? validateGiftPhotoFile(file) : null
    if (check && !check.ok) toast.error(check.message)
    setChosen((check?.ok && file) || null)
    setFound(null)
  }

  /** Saves a change. The section starts anew once the gift shows it. */
  async function change(write: () => Promise<unknown>, done: string, failed: string) {
    const advice = 'Please try again. Your gift was not changed.'
    if (await save(write, done, { failed, advice })) choose(null)
  }

  async function read(receipt: string) {
    setFound(null)
    try {
      const result = await readSavedReceipt(receipt)
      if (result.ok) setFound(result)
      else toast.error("Couldn't verify receipt details", { description: result.message })
    } catch (error) {
      const advice = 'Please try again. Your saved receipt and gift were not changed.'
      toast.error("Couldn't read that receipt", { description: describeRecoveryAction(error, advice) })
    }
  }

  return {
    chosen,
    found,
    busy,
    choose,
    keep: (file: File) =>
      run('saving', () =>
        change(() => saveReceipt(gift, file), 'Receipt saved', "Couldn't save that receipt"),
      ),
    remove: () =>
      run('saving', () =>
        change(() => removeReceipt(gift), 'Receipt removed', "Couldn't remove that receipt"),
      ),
    read: (receipt: string) => run('reading', () => read(receipt)),
    confirm(review: ReceiptReview) {
      const patch = receiptReviewPatch(review, gift)
      if (!patch) return toast.error('Check the receipt amount before saving')
      if (Object.keys(patch).length === 0) return toast('Choose at least one receipt detail to save')
      return run('confirming', () =>
        change(
          () => updateGift(gift.id, patch, null, gift.updated_at),
          'Receipt details confirmed',
          "Couldn't save those receipt details",
        ),
      )
    },
  }
}
