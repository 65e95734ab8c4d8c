import { isKept } from '~/app/planning/gifts/return-stage'
import type { Item } from '~/app/planning/records'

/** How many gifts are at which stage. Those bought by somebody else are bought, those that went back no longer are. */
export function countGifts(gifts: readonly Pick<Item, 'status' | 'tags' | 'return_resolved'>[]) {
  const counts = { ideas: 0, toBuy: 0, bought: 0, returned: 0 }
  for (const gift of gifts) {
    if (gift.status === 'inspiration') counts.ideas += 1
    else if (gift.status === 'need_to_get') counts.toBuy += 1
    else counts[isKept(gift) ? 'bought' : 'returned'] += 1
  }
  return counts
}
