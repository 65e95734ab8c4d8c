import type { Item } from '~/app/planning/records'
import { countGifts } from './gift-counts'

/** The parts of somebody's list. What went back to the shop stands in the last, but doesn't count as bought. */
export function giftTabs(gifts: readonly Item[]) {
  const { ideas, toBuy, bought } = countGifts(gifts)
  return [
    { value: 'inspiration', label: 'Ideas', count: ideas },
    { value: 'need_to_get', label: 'To Buy', count: toBuy },
    { value: 'bought', label: 'Bought', count: bought },
  ] as const
}
