import { listenForConflict } from '~/app/core/data-integrity/data-integrity'
import { isOnline } from '~/app/core/network/is-online'
import { removeGiftPhoto, removeGiftPhotoIfUnused, uploadGiftPhoto } from '../photos/gift-photos'
import { isGiftPhotoReference, isReceiptPhotoReference } from '../photos/photo-reference'
import { removeReceiptPhoto, removeReceiptPhotoIfUnused, uploadReceiptPhoto } from '../photos/receipt-photos'
import type { Item } from '../records'
import { type ItemFormContext, type ItemFormPayload, itemFormPayload } from './item-form-payload'
import type { ItemFormValues } from './item-form-values'

/** Files chosen on the device, not stored yet. */
export interface ChosenFiles {
  photo: File | null
  receipt: File | null
}

/** `unconfirmed`: it may have been saved. `overtaken`: it was not, since somebody else changed the gift first. */
export type SaveOutcome = 'saved' | 'failed' | 'unconfirmed' | 'overtaken'

interface Save extends ItemFormContext {
  entries: ItemFormValues
  files: ChosenFiles
  photoHouseholdId: string | undefined
  onSubmit: (payload: ItemFormPayload) => Promise<unknown>
}

/** Stores the chosen files, has the gift saved, and clears up the files that no gift needs any more. */
export async function saveItemForm({
  entries,
  files,
  photoHouseholdId = '',
  onSubmit,
  ...context
}: Save): Promise<SaveOutcome> {
  const uploaded: Partial<Pick<ItemFormValues, 'image' | 'receiptImage'>> = {}
  try {
    if (!isOnline()) throw new Error('There is no network.')
    if (files.photo) uploaded.image = await uploadGiftPhoto(photoHouseholdId, files.photo)
    if (files.receipt) uploaded.receiptImage = await uploadReceiptPhoto(photoHouseholdId, files.receipt)
  } catch (error) {
    warn(error)
    await discard(uploaded)
    return 'failed'
  }

  const payload = itemFormPayload({ ...entries, ...uploaded }, context)
  // Pages report a lost race themselves, and only answer that nothing was saved.
  const wasOvertaken = listenForConflict()
  const isSaved = await onSubmit(payload).then((answer) => answer !== false, warn)
  if (wasOvertaken() && !isSaved && context.item) {
    await discard(uploaded)
    return 'overtaken'
  }
  if (!isSaved) return 'unconfirmed'
  await clearUp(uploaded, payload.values, context.item)
  return 'saved'
}

function warn(error: unknown) {
  console.warn('Item save could not be confirmed', error instanceof Error ? error.message : error)
  return false
}

const discard = ({ image, receiptImage }: Partial<ItemFormValues>) =>
  Promise.all([image && removeGiftPhoto(image), receiptImage && removeReceiptPhoto(receiptImage)])

async function clearUp(
  uploaded: Partial<ItemFormValues>,
  saved: ItemFormPayload['values'],
  before: Item | null,
) {
  const photos = [uploaded.image, replaced(before?.image_reference ?? before?.image, saved.image)]
  const receipts = [uploaded.receiptImage, replaced(before?.receipt_image, saved.receipt_image)]
  const outcomes = await Promise.allSettled([
    ...photos.filter(isGiftPhotoReference).map(removeGiftPhotoIfUnused),
    ...receipts.filter(isReceiptPhotoReference).map(removeReceiptPhotoIfUnused),
  ])
  if (outcomes.some(({ status }) => status === 'rejected')) {
    console.warn('Item saved; old or unused photo cleanup will need a later retry.')
  }
}

const replaced = (before: string | null | undefined, now: string | null | undefined) =>
  before === now ? null : before
