import type { Item, ItemStatus, ItemValues } from '../records'
import { buildClearPurchasePatch } from './purchase'
import { isGoneBack } from './return-stage'
import { GIFT_INBOX_TAG, hasGivenTag, unique } from './tags'

/** Of the gifts without a person, those people own already. The others are ideas for the Gift Inbox. */
export const isGiftStashItem = ({
  status,
  tags,
  storage_location,
}: Pick<Item, 'status' | 'tags' | 'storage_location'>) =>
  status === 'bought' || (!tags.includes(GIFT_INBOX_TAG) && !!storage_location)

/** Those of them that can still be given to somebody. */
export const isToAssign = (gift: Parameters<typeof isGiftStashItem>[0] & Parameters<typeof isGoneBack>[0]) =>
  isGiftStashItem(gift) && !isGoneBack(gift) && !hasGivenTag(gift)

/** Of the gifts without a person, the ideas that still wait for one. */
export const isGiftInboxItem = (gift: Parameters<typeof isGiftStashItem>[0]) => !isGiftStashItem(gift)

/** What a gift that stays without a person has to say: once it isn't bought, it goes to the Gift Inbox. */
export function stashItemValues(tags: readonly string[] | null | undefined, status: ItemStatus): ItemValues {
  const others = (tags ?? []).filter((tag) => tag !== GIFT_INBOX_TAG)
  if (status === 'bought') return { status, is_stash: true, tags: unique(others) }
  return {
    ...buildClearPurchasePatch(),
    status,
    is_stash: true,
    tags: unique([...others, GIFT_INBOX_TAG]),
  }
}
