import { GIFT_PHOTO_MAX_BYTES } from './photo-reference'

const extensions = { 'image/jpeg': 'jpg', 'image/png': 'png', 'image/webp': 'webp', 'image/gif': 'gif' }

/** What file choosers offer, for photos and receipts alike. */
export const GIFT_PHOTO_ACCEPT = Object.keys(extensions).join()

export const extensionOf = ({ type }: Blob): string | undefined => Reflect.get(extensions, type)

/** Whether a chosen file can be kept, and if not, what to say. */
export function validateGiftPhotoFile(file: Blob): { ok: true } | { ok: false; message: string } {
  if (!extensionOf(file)) return { ok: false, message: 'Choose a JPG, PNG, WebP or GIF image.' }
  if (!(file.size > 0)) return { ok: false, message: 'That image is empty or could not be read.' }
  if (file.size > GIFT_PHOTO_MAX_BYTES) {
    return { ok: false, message: 'Choose an image smaller than 5 MB.' }
  }
  return { ok: true }
}
