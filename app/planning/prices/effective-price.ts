import { formatMoney } from '~/app/core/money/format-currency'
import { knownAmount } from '~/app/core/money/known-amount'
import type { Item } from '../records'

type Priced = Pick<Item, 'status' | 'price'> & Partial<Pick<Item, 'actual_price' | 'purchased_by_other'>>

/** What one piece costs: what was paid for it, else its listed price. */
export function effectiveItemPrice(gift: Priced) {
  const isOwnPurchase = gift.status === 'bought' && !gift.purchased_by_other
  const price = (isOwnPurchase ? gift.actual_price : null) ?? gift.price
  return knownAmount(price)
}

export function effectiveItemTotal(gift: Priced & Partial<Pick<Item, 'quantity'>>) {
  const price = effectiveItemPrice(gift)
  return price === null ? null : price * Math.max(1, Number(gift.quantity) || 1)
}

/** What several pieces come to, beside the price that is typed for one; null where there is nothing to say. */
export function formatSeveral(price: string, quantity: number) {
  const each = Number(price)
  if (!price.trim() || !(each >= 0) || !(quantity > 1)) return null
  return `${quantity} × ${formatMoney(each)} = ${formatMoney(each * quantity)}`
}
