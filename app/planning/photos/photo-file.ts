import { isWholeImage, redrawImage } from '~/app/core/images/redraw-image'
import { GIFT_PHOTO_MAX_BYTES } from './photo-reference'

const extensions = { 'image/jpeg': 'jpg', 'image/png': 'png', 'image/webp': 'webp', 'image/gif': 'gif' }

/** What file choosers offer, for photos and receipts alike. */
export const GIFT_PHOTO_ACCEPT = Object.keys(extensions).join()

export const extensionOf = ({ type }: Blob): string | undefined => Reflect.get(extensions, type)

export const UNREADABLE_IMAGE = 'That image is empty or could not be read.'

/**
 * Whether a chosen file can be kept, and if not, what to say. Only `isWholeImage` knows what is really in it. Photos are
 * taken as phones write them, however large: what is kept of them is smaller.
 */
export function validateGiftPhotoFile(file: Blob): { ok: true } | { ok: false; message: string } {
  if (!extensionOf(file)) return { ok: false, message: 'Choose a JPG, PNG, WebP or GIF image.' }
  if (!(file.size > 0)) return { ok: false, message: UNREADABLE_IMAGE }
  // Drawn anew it would stand still.
  if (file.type === 'image/gif' && file.size > GIFT_PHOTO_MAX_BYTES) return { ok: false, message: TOO_LARGE }
  return { ok: true }
}

export const TOO_LARGE = 'Choose an image smaller than 5 MB.'

/** A receipt as it was photographed, or still large enough to read: every line of it may count. */
export async function receiptToKeep(file: Blob) {
  const receipt = await wholeImage(file)
  return receipt.size > GIFT_PHOTO_MAX_BYTES ? redrawImage(receipt, 2400) : receipt
}

/** A photo no larger than it is ever shown, and without the place where it was taken. */
export async function photoToKeep(file: Blob) {
  const photo = await wholeImage(file)
  return photo.type === 'image/gif' ? photo : redrawImage(photo, 1200)
}

async function wholeImage(file: Blob) {
  if (await isWholeImage(file)) return file
  throw new Error(UNREADABLE_IMAGE)
}
