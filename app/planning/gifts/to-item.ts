import { isGiftPhotoReference } from '../photos/photo-reference'
import type { Item, ItemRow, ItemValues } from '../records'

/**
 * A gift as the pages know it: with the people it is for, the primary one first. A private photo stands apart, since
 * its address soon expires: whoever shows the gift asks for one, and no list waits for them.
 */
export function toItem({ item_recipients, ...row }: ItemRow): Item {
  const primaryFirst = [...item_recipients].sort(
    (one, other) => Number(other.is_primary) - Number(one.is_primary),
  )
  const photo = isGiftPhotoReference(row.image) ? { image: null, image_reference: row.image } : {}
  const room_ids = [...new Set(primaryFirst.map((recipient) => recipient.room_id))]
  // The row is a copy already. Another one of thousands of gifts takes a phone a while.
  return Object.assign(row, photo, { room_ids })
}

/** The other way round: what a gift says, with its private photo as it is saved. */
export const valuesOf = (gift: Item): ItemValues => ({ ...gift, image: gift.image_reference ?? gift.image })

export const itemHasRoom = (item: Pick<Item, 'room_ids'>, roomId: unknown) =>
  item.room_ids.some((id) => String(id) === String(roomId))

export const isOpenItemStatus = (status: unknown) => status === 'inspiration' || status === 'need_to_get'
