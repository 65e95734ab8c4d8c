import { isKept } from '~/app/planning/gifts/return-stage'
import type { Item } from '~/app/planning/records'
import { countGifts } from '../gift-list/gift-counts'

/** How far the shopping for somebody has come. Gifts that others bought need no delivery and no paper. */
export function shoppingProgress(gifts: readonly Item[]) {
  const { toBuy, bought } = countGifts(gifts)
  const own = gifts.filter((gift) => isKept(gift) && !gift.purchased_by_other)
  const planned = toBuy + bought
  const wrapped = own.filter((gift) => gift.wrapped).length
  const isSorted = planned > 0 && toBuy === 0
  return {
    bought,
    planned,
    percent: planned && Math.round((bought / planned) * 100),
    delivered: own.filter((gift) => !gift.ordered || gift.delivered).length,
    wrapped,
    isSorted,
    isChristmasReady: isSorted && wrapped === own.length,
  }
}
