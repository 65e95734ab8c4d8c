/*
 * Marks several gifts as wrapped or unwrapped and sorts the outcome into saved gifts, failed gifts
 * and errors. Failures are matched to gifts by place, so `changeEach` has to answer in the order
 * it was given.
 */
import { buildProgressFlagPatch } from '../gifts/purchase'
import type { Item } from '../records'
import type { GiftSaving } from '../saving/use-gift-saving'
import { summariseWrappingBatch } from './wrapping'

export const asWrapped = (wrapped: boolean) => (gift: Item) =>
  buildProgressFlagPatch(gift, 'wrapped', wrapped)

/** Saves each gift on its own: one that fails holds up none of the others. */
export async function saveWrappedTogether(
  { changeEach }: GiftSaving,
  gifts: readonly Item[],
  wrapped: boolean,
) {
  const results = await changeEach(gifts, asWrapped(wrapped))
  const { failedIds } = summariseWrappingBatch(gifts, results)
  // With three gifts and the second rejected, this gives two saved, one failed and one error.
  return {
    saved: results.flatMap((result) => (result.status === 'fulfilled' ? [result.value] : [])),
    failed: gifts.filter(({ id }) => failedIds.includes(id)),
    errors: results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : [])),
  }
}
