import type { Item, ItemStatus, ItemValues } from '../records'
import { buildClearPurchasePatch } from './purchase'
import { GIFT_INBOX_TAG, unique } from './tags'

/** Of the gifts without a person, those people own already. The others are ideas for the Gift Inbox. */
export const isGiftStashItem = ({
  status,
  tags,
  storage_location,
}: Pick<Item, 'status' | 'tags' | 'storage_location'>) =>
  status === 'bought' || (!tags.includes(GIFT_INBOX_TAG) && !!storage_location)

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
