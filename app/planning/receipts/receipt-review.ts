import type { Item, ItemValues } from '../records'
import type { ReceiptParseResult } from './receipt-text'

/** What was read from a receipt, for somebody to check before any of it is saved. */
export type ReceiptReview = ReturnType<typeof startReceiptReview>

/** What the gift doesn't know yet is chosen, but never the amount: a receipt often holds several things. */
export const startReceiptReview = (
  { retailer, purchaseDate, total }: ReceiptParseResult,
  gift: Pick<Item, 'retailer_name' | 'purchase_date'>,
) => ({
  retailer: retailer ?? '',
  purchaseDate: purchaseDate ?? '',
  amount: total === null ? '' : String(total),
  useRetailer: !!retailer && !gift.retailer_name,
  usePurchaseDate: !!purchaseDate && !gift.purchase_date,
  useAmount: false,
})

/** What the chosen details change about the gift; null when the amount is none. */
export function receiptReviewPatch(
  review: ReceiptReview,
  { status }: Pick<Item, 'status'>,
): ItemValues | null {
  const retailer = review.retailer.trim()
  const amount = review.useAmount && review.amount.trim() ? Number(review.amount) : null
  if (amount !== null && !(Number.isFinite(amount) && amount >= 0)) return null
  return {
    ...(review.useRetailer && retailer && { retailer_name: retailer }),
    ...(review.usePurchaseDate && review.purchaseDate && { purchase_date: review.purchaseDate }),
    ...(amount !== null && { price: amount, ...(status === 'bought' && { actual_price: amount }) }),
  }
}
