import { isGiftPhotoReference, isReceiptPhotoReference } from '../photos/photo-reference'
import type { Item } from '../records'

/** A gift as it may leave the app: private photos and receipts, and the addresses that show them, stay. */
export function portableGift<Gift extends Pick<Item, 'image' | 'image_reference' | 'receipt_image'>>(
  gift: Gift,
) {
  const hasPrivatePhoto = !!gift.image_reference || isGiftPhotoReference(gift.image)
  const hasPrivateReceipt = isReceiptPhotoReference(gift.receipt_image)
  // Most gifts hold neither, and copying thousands of them would keep a phone busy.
  if (!hasPrivatePhoto && !hasPrivateReceipt) return gift
  const { image_reference, ...portable } = gift
  return {
    ...portable,
    image: hasPrivatePhoto ? null : gift.image,
    receipt_image: hasPrivateReceipt ? null : gift.receipt_image,
  }
}
