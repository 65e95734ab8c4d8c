/*
 * Takes a gift form from entries to a saved gift in a fixed order: upload the chosen files, build
 * the payload with their references, call onSubmit, then clear up. If an upload fails, onSubmit
 * isn't called and what was stored is discarded. After a refused save the new files are discarded
 * too, but after an unconfirmed one they stay, because the saved gift may refer to them.
 */
import { noConnection } from '~/app/core/backend/backend-error'
import { isOnline } from '~/app/core/network/is-online'
import { causeOf, failureKind } from '~/app/core/recovery/failure-kind'
import { removeGiftPhoto, removeGiftPhotoIfUnused, uploadGiftPhoto } from '../photos/gift-photos'
import { isGiftPhotoReference, isReceiptPhotoReference } from '../photos/photo-reference'
import { removeReceiptPhoto, removeReceiptPhotoIfUnused, uploadReceiptPhoto } from '../photos/receipt-photos'
import type { Item } from '../records'
import { type SaveResult, unlessAnother } from '../saving/save-result'
import { type ItemFormContext, type ItemFormPayload, itemFormPayload } from './item-form-payload'
import type { ItemFormValues } from './item-form-values'

/** Files chosen on the device, not stored yet. */
interface ChosenFiles {
  photo: File | null
  receipt: File | null
}

/** Saves what was entered, of the gift that was edited or as a new one. */
export type SaveItem = (payload: ItemFormPayload, item: Item | null) => Promise<SaveResult<Item>>

interface Save extends ItemFormContext {
  entries: ItemFormValues
  files: ChosenFiles
  photoHouseholdId: string | undefined
  onSubmit: SaveItem
}

/** Stores the chosen files, has the gift saved, and clears up the files that no gift needs any more. */
export async function saveItemForm({
  entries,
  files,
  photoHouseholdId = '',
  onSubmit,
  ...context
}: Save): Promise<SaveResult<unknown>> {
  // Filled one upload at a time, so that the catch block knows what was stored before the failure.
  // If the receipt fails, it holds just the photo.
  const uploaded: Partial<Pick<ItemFormValues, 'image' | 'receiptImage'>> = {}
  try {
    // Thrown inside the try, so that being offline ends as waiting, in the same way as a
    // connection lost during an upload.
    if (!isOnline()) throw noConnection()
    if (files.photo) uploaded.image = await uploadGiftPhoto(photoHouseholdId, files.photo)
    if (files.receipt) uploaded.receiptImage = await uploadReceiptPhoto(photoHouseholdId, files.receipt)
  } catch (error) {
    warn(error)
    await discard(uploaded)
    const isCut = failureKind(causeOf(error)) === 'no connection'
    const message = error instanceof Error ? error.message : undefined
    return { ok: false, why: isCut ? 'waiting' : 'failed', error, message }
  }

  // The uploaded references come last and so replace the image and receipt that stood in the
  // entries.
  const payload = itemFormPayload({ ...entries, ...uploaded }, context)
  async function submit(): Promise<SaveResult<unknown>> {
    const result = unlessAnother(await onSubmit(payload, context.item), context.item)
    if (result.ok) {
      await clearUp(uploaded, payload.values, context.item)
      return result
    }
    warn(result.error)
    if (result.why !== 'unconfirmed') {
      await discard(uploaded)
      return result
    }
    // Finishing later runs submit again with the same payload, so the files aren't uploaded a
    // second time.
    return { ...result, message: unconfirmedGift, finish: submit }
  }
  return submit()
}

export const unconfirmedGift =
  "We couldn't confirm that this gift was saved. Check your gift list before trying again."

const warn = (error: unknown) =>
  console.warn('Item save could not be confirmed', error instanceof Error ? error.message : error)

const discard = ({ image, receiptImage }: Partial<ItemFormValues>) =>
  Promise.all([image && removeGiftPhoto(image), receiptImage && removeReceiptPhoto(receiptImage)])

async function clearUp(
  uploaded: Partial<ItemFormValues>,
  saved: ItemFormPayload['values'],
  before: Item | null,
) {
  // The old photo is read in the same order as in itemFormValuesFromItem. A gift saved with its
  // photo unchanged therefore yields null here, which the filter below drops.
  const photos = [uploaded.image, replaced(before?.image_reference ?? before?.image, saved.image)]
  const receipts = [uploaded.receiptImage, replaced(before?.receipt_image, saved.receipt_image)]
  // The gift is saved by now, so a failed removal must not turn the result into a failure.
  // allSettled waits for all of them and never rejects.
  const outcomes = await Promise.allSettled([
    ...photos.filter(isGiftPhotoReference).map(removeGiftPhotoIfUnused),
    ...receipts.filter(isReceiptPhotoReference).map(removeReceiptPhotoIfUnused),
  ])
  if (outcomes.some(({ status }) => status === 'rejected')) {
    console.warn('Item saved; old or unused photo cleanup will need a later retry.')
  }
}

/**
 * Gives the old reference only when the save changed it: from old to new it is old, and from old
 * to old it is null.
 */
const replaced = (before: string | null | undefined, now: string | null | undefined) =>
  before === now ? null : before
