import { isGiftPhotoReference, isReceiptPhotoReference } from '../photos/photo-reference'
import type { Item } from '../records'

/** A gift as it may leave the app: private photos and receipts, and the addresses that show them, stay. */
export function portableGift<Gift extends Pick<Item, 'image' | 'image_reference' | 'receipt_image'>>({
  image_reference,
  ...gift
}: Gift) {
  const isPrivate = !!image_reference || isGiftPhotoReference(gift.image)
  return {
    ...gift,
    image: isPrivate ? null : gift.image,
    receipt_image: isReceiptPhotoReference(gift.receipt_image) ? null : gift.receipt_image,
  }
}
