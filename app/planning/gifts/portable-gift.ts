import type { Item } from '../records'

/** A gift as it may leave the app: private photos and receipts, and the addresses that show them, stay. */
export function portableGift<Gift extends Pick<Item, 'image' | 'image_reference' | 'receipt_image'>>({
  image_reference,
  ...gift
}: Gift) {
  const isPrivate = !!image_reference || gift.image?.startsWith('gift-photo:')
  return {
    ...gift,
    image: isPrivate ? null : gift.image,
    receipt_image: gift.receipt_image?.startsWith('receipt-photo:') ? null : gift.receipt_image,
  }
}
