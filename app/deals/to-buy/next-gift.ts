import { wholePence } from '~/app/core/money/whole-pence'
import type { VerifiedGiftPriceMap } from '~/app/planning/price-watches/price-watch'
import type { Item } from '~/app/planning/records'

type GiftToPrice = Pick<Item, 'id' | 'status' | 'purchased_by_other' | 'price' | 'quantity'>

/** The one gift to buy next. */
interface NextGiftSuggestion {
  title: string
  detail: string
  /** In whole pounds; null when no price is known. */
  amount: number | null
  cheapestItemId: string | null
  knownPriceCount: number
  unknownPriceCount: number
}

/** What a gift that is still to buy will cost: all of its pieces, at the latest price known. */
export function affordableItemPrice(gift: GiftToPrice, verifiedPrices: VerifiedGiftPriceMap = {}) {
  if (!isToBuy(gift)) return null
  const price = priceOf(verifiedPrices[gift.id]) ?? priceOf(gift.price)
  if (price === null) return null
  const quantity = Number(gift.quantity)
  return wholePence(price * (Number.isFinite(quantity) && quantity > 0 ? quantity : 1))
}

/** A round sum that pays for it. */
export const suggestionAmount = (price: number) =>
  price <= 10 ? 10 : price <= 20 ? 20 : Math.ceil(price / 5) * 5

/** A first gift to tick off, the cheapest; null when nothing is left to buy. */
export function nextAffordableStep(
  gifts: readonly GiftToPrice[],
  verifiedPrices: VerifiedGiftPriceMap = {},
): NextGiftSuggestion | null {
  const toBuy = gifts.filter(isToBuy)
  if (toBuy.length === 0) return null
  const priced = toBuy
    .flatMap((gift) => {
      const price = affordableItemPrice(gift, verifiedPrices)
      return price === null ? [] : [{ id: gift.id, price }]
    })
    .sort((a, b) => a.price - b.price || (a.id < b.id ? -1 : 1))
  const counts = { knownPriceCount: priced.length, unknownPriceCount: toBuy.length - priced.length }
  const [cheapest] = priced
  if (!cheapest) {
    return {
      title: 'Choose one gift to buy next',
      detail: "You still have gifts to buy, but their prices aren't saved yet.",
      amount: null,
      cheapestItemId: null,
      ...counts,
    }
  }
  const amount = suggestionAmount(cheapest.price)
  return {
    title: `Tick one gift off for £${amount} or less`,
    detail: 'Start with one of the lowest-priced gifts on your list.',
    amount,
    cheapestItemId: cheapest.id,
    ...counts,
  }
}

const isToBuy = (gift: GiftToPrice) => gift.status === 'need_to_get' && !gift.purchased_by_other

/** Nothing costs nothing: a price of 0 was never looked up. */
function priceOf(value: unknown) {
  const price = Number(value)
  return Number.isFinite(price) && price > 0 ? wholePence(price) : null
}
