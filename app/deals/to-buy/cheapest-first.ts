import type { VerifiedGiftPriceMap } from '~/app/planning/price-watches/price-watch'
import type { Item } from '~/app/planning/records'
import { affordableItemPrice } from './next-gift'

/** Gifts with what each will cost, the cheapest first and those without a price last. */
export function cheapestFirst(gifts: readonly Item[], verifiedPrices: VerifiedGiftPriceMap = {}) {
  return gifts
    .map((gift) => ({
      gift,
      cost: affordableItemPrice(gift, verifiedPrices),
      /** What one of them costs by its shop's feed, null where only the saved price is known. */
      checkedPrice: Number(verifiedPrices[gift.id]) > 0 ? verifiedPrices[gift.id] : null,
    }))
    .sort((a, b) => rank(a.cost, b.cost) || byName.compare(a.gift.name, b.gift.name))
}

const rank = (a: number | null, b: number | null) =>
  a === b ? 0 : (a ?? Number.POSITIVE_INFINITY) - (b ?? Number.POSITIVE_INFINITY)

const byName = new Intl.Collator('en-GB')
