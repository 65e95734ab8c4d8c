import { isWholeImage, redrawImage } from '~/app/core/images/redraw-image'
import { GIFT_PHOTO_MAX_BYTES } from './photo-reference'

const extensions = { 'image/jpeg': 'jpg', 'image/png': 'png', 'image/webp': 'webp', 'image/gif': 'gif' }

/** What file choosers offer, for photos and receipts alike. */
export const GIFT_PHOTO_ACCEPT = Object.keys(extensions).join()

export const extensionOf = ({ type }: Blob): string | undefined => Reflect.get(extensions, type)

export const UNREADABLE_IMAGE = 'That image is empty or could not be read.'

/** Whether a chosen file can be kept, and if not, what to say. Only `isWholeImage` knows what is really in it. */
export function validateGiftPhotoFile(file: Blob): { ok: true } | { ok: false; message: string } {
  if (!extensionOf(file)) return { ok: false, message: 'Choose a JPG, PNG, WebP or GIF image.' }
  if (!(file.size > 0)) return { ok: false, message: UNREADABLE_IMAGE }
  if (file.size > GIFT_PHOTO_MAX_BYTES) {
    return { ok: false, message: 'Choose an image smaller than 5 MB.' }
  }
  return { ok: true }
}

/** A receipt as it was photographed: every line of it may count. */
export async function receiptToKeep(file: Blob) {
  if (await isWholeImage(file)) return file
  throw new Error(UNREADABLE_IMAGE)
}

/** A photo no larger than it is ever shown, and without the place where it was taken. */
export async function photoToKeep(file: Blob) {
  const photo = await receiptToKeep(file)
  // Drawn anew it would stand still.
  return photo.type === 'image/gif' ? photo : redrawImage(photo, 1200)
}
