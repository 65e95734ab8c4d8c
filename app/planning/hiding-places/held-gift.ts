import { isKept } from '../gifts/return-stage'
import { hasGivenTag } from '../gifts/tags'
import type { Item } from '../records'

export type HoldableItem = Pick<
  Item,
  | 'is_extra_expense'
  | 'status'
  | 'purchased_by_other'
  | 'ordered'
  | 'delivered'
  | 'tags'
  | 'return_resolved'
  | 'storage_location'
>

/** A bought gift that is still at home, unless its plan is over. */
export const isHeldGift = (item: HoldableItem) =>
  !item.is_extra_expense &&
  isKept(item) &&
  !item.purchased_by_other &&
  !(item.ordered && !item.delivered) &&
  !hasGivenTag(item)

export const hasHidingPlace = (item: HoldableItem) => isHeldGift(item) && !!item.storage_location?.trim()
