import { isGiftPhotoReference, isReceiptPhotoReference } from '../photos/photo-reference'
import type { Item } from '../records'

type Files = Pick<Item, 'image' | 'image_reference' | 'receipt_image' | 'not_copied'>

/**
 * A gift as it may leave the app: private photos and receipts, and the addresses that show them, stay. What
 * leaves says only that there are some.
 */
export function portableGift<Gift extends Files>(gift: Gift): Gift {
  const hasPrivatePhoto = !!gift.image_reference || isGiftPhotoReference(gift.image)
  const hasPrivateReceipt = isReceiptPhotoReference(gift.receipt_image)
  // Most gifts hold neither, and copying thousands of them would keep a phone busy.
  if (!hasPrivatePhoto && !hasPrivateReceipt) return gift
  return {
    ...gift,
    image: hasPrivatePhoto ? null : gift.image,
    image_reference: undefined,
    receipt_image: hasPrivateReceipt ? null : gift.receipt_image,
    not_copied: [hasPrivatePhoto && 'photo', hasPrivateReceipt && 'receipt'].filter((file) => file !== false),
  }
}

/** Whether it has a photo of its own, shown here or not. */
export const hasPhoto = ({ image, image_reference, not_copied }: Files) =>
  !!(image_reference ?? image) || !!not_copied?.includes('photo')

export const hasReceipt = ({ receipt_image, not_copied }: Files) =>
  !!receipt_image || !!not_copied?.includes('receipt')
