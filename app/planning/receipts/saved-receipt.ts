import { prepareImageDataUrl } from '~/app/core/images/prepare-image'
import { fetchGift } from '../gifts/read-gifts'
import { isReceiptPhotoReference } from '../photos/photo-reference'
import {
  createReceiptPhotoSignedUrl,
  removeReceiptPhoto,
  removeReceiptPhotoIfUnused,
  uploadReceiptPhoto,
} from '../photos/receipt-photos'
import type { Item } from '../records'
import { changeGift } from '../saving/change-gift'

/** What a chosen file was last sent as. */
const sent = new WeakMap<File, string>()

/** Keeps a receipt with a gift, in place of the one it had. Asked for the same once more, it looks for it first. */
export async function saveReceipt(gift: Item, file: File) {
  const before = sent.get(file)
  const now = before ? await fetchGift(gift.id) : null
  if (now && now.receipt_image === before) return now
  const receipt = await uploadReceiptPhoto(gift.household_id, file)
  sent.set(file, receipt)
  const saved = await changeGift(gift, { receipt_image: receipt }).catch(async (error) => {
    // Only the answer may have been lost: what a gift carries was saved.
    if (!(await isInUse(receipt))) throw error
    return fetchGift(gift.id)
  })
  discard(gift.receipt_image)
  return saved
}

export async function removeReceipt(gift: Item) {
  const saved = await changeGift(gift, { receipt_image: null })
  discard(gift.receipt_image)
  return saved
}

/** Throws the file away unless a gift carries it. */
const isInUse = (receipt: string) =>
  removeReceiptPhotoIfUnused(receipt).then(
    () => true,
    () => false,
  )

/** Nobody waits for this, and its failure changes nothing: the server looks for such files every day. */
function discard(receipt: string | null) {
  if (isReceiptPhotoReference(receipt)) void removeReceiptPhoto(receipt)
}

/** What the kept receipt seems to say, read on this device. */
export async function readSavedReceipt(receipt: string) {
  const url = await createReceiptPhotoSignedUrl(receipt)
  const response = url ? await fetch(url, { cache: 'no-store' }).catch(() => null) : null
  if (!response?.ok) throw new Error("We couldn't open that saved receipt.")
  const { readReceiptOnDevice } = await import('./read-receipt-on-device')
  return readReceiptOnDevice({ data: { imageDataUrl: await prepareImageDataUrl(await response.blob()) } })
}
