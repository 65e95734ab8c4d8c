/*
 * Holds the state behind a gift's receipt: the file chosen, what was read from the saved receipt,
 * and the work under way. Saving and removing go through replace, which clears file and findings
 * only on success, and confirming sends the checked details as a change to the gift. All of these,
 * and reading, pass through run, which sets busy meanwhile. Chosen files are also kept in a map by
 * gift id that outlasts the component.
 */
import { useEffect, useState } from 'react'
import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { causeOf, failureKind } from '~/app/core/recovery/failure-kind'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { doubt, refuse } from '~/app/ui/fields/form'
import { toast } from '~/app/ui/notices/toast'
import { useChosenFile } from '../photos/use-chosen-file'
import type { Item } from '../records'
import { unconfirmedMessage } from '../saving/not-saved'
import type { GiftSaving } from '../saving/use-gift-saving'
import type { FailureWords } from '../saving/use-saving'
import type { ReceiptReadResult } from './read-receipt-on-device'
import { type ReceiptReview, receiptReviewPatch } from './receipt-review'
import { readSavedReceipt, removeReceipt, saveReceipt } from './saved-receipt'

/** Chosen and not saved yet: whoever left the gift's page meanwhile finds theirs again. */
const unsaved = new Map<string, File>()
// The map belongs to the module, so without this the files would stay in memory after sign-out.
clearOnSignOut(() => unsaved.clear())

export type GiftReceipt = ReturnType<typeof useGiftReceipt>

/** Keeps a gift's receipt, and takes over from it what somebody has checked. One thing at a time. */
export function useGiftReceipt(gift: Item, gifts: GiftSaving) {
  const { file: chosen, choose: chooseFile } = useChosenFile(
    (problem) => problem && toast.error(problem),
    unsaved.get(gift.id),
  )
  // The map follows the chosen file both ways. After a save choose(null) empties chosen, and the
  // entry goes too, or the saved file would be offered again on the next visit.
  useEffect(() => {
    if (chosen) unsaved.set(gift.id, chosen)
    else unsaved.delete(gift.id)
  }, [gift.id, chosen])
  // Only a reading that succeeded is kept; the others end as a toast.
  const [found, setFound] = useState<Extract<ReceiptReadResult, { ok: true }> | null>(null)
  const [busy, setBusy] = useState<'saving' | 'reading' | 'confirming' | null>(null)

  // A task has to settle its own failures, as read does with its catch, because busy is cleared
  // only once the task has returned.
  async function run<Answer>(work: NonNullable<typeof busy>, task: () => Promise<Answer>) {
    setBusy(work)
    const answer = await task()
    setBusy(null)
    return answer
  }

  // Findings belong to the receipt they were read from, so choosing another file, or none, drops
  // them.
  function choose(file: File | null | undefined) {
    chooseFile(file)
    setFound(null)
  }

  /** The section starts anew once the gift has another receipt. */
  const replace = (write: () => Promise<Item>, done: string, words: FailureWords) =>
    run('saving', async () => {
      // A failed write leaves the file chosen. Sending it again passes the same File object, by
      // which saveReceipt knows the earlier attempt.
      const result = await gifts.write(write, done, words)
      if (result.ok) choose(null)
      return result
    })

  /** Answers the form why the receipt isn't kept. */
  async function keep(file: File) {
    const result = await replace(() => saveReceipt(gift, file), 'Receipt saved', { inForm: true })
    if (result.ok) return
    const cause = causeOf(result.error)
    // Without a connection the save may have gone through and only its answer been lost, so the
    // form hears of doubt and not of refusal.
    if (failureKind(cause) === 'no connection') return doubt(null, unconfirmedMessage)
    return refuse(
      null,
      `Couldn't save that receipt. ${describeRecoveryAction(cause, advice, { inForm: true })}`,
    )
  }

  async function read(receipt: string) {
    setFound(null)
    try {
      const result = await readSavedReceipt(receipt)
      if (result.ok) setFound(result)
      else toast.error("Couldn't verify receipt details", { description: result.message })
    } catch (error) {
      // Used here in place of the advice at the end of the file, as reading changes neither
      // receipt nor gift.
      const advice = 'Please try again. Your saved receipt and gift were not changed.'
      toast.error("Couldn't read that receipt", { description: describeRecoveryAction(error, advice) })
    }
  }

  return {
    chosen,
    found,
    busy,
    choose,
    keep,
    remove: () =>
      replace(() => removeReceipt(gift), 'Receipt removed', {
        failed: "Couldn't remove that receipt",
        advice,
      }),
    read: (receipt: string) => run('reading', () => read(receipt)),
    // A bad amount makes the patch null; the form's check stops that before it gets here, and {}
    // keeps the argument an object.
    confirm: (review: ReceiptReview) =>
      run('confirming', () =>
        gifts.change(gift, receiptReviewPatch(review, gift) ?? {}, 'Receipt details confirmed', {
          inForm: true,
        }),
      ),
  }
}

/**
 * Read only when a save or removal is under way, by which time the module has loaded, so it can
 * stand below the hook.
 */
const advice = 'Please try again. Your gift was not changed.'
