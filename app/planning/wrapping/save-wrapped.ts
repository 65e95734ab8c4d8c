import { buildProgressFlagPatch } from '../gifts/purchase'
import type { Item } from '../records'
import { updateGift } from '../saving/save-gift'
import { summariseWrappingBatch } from './wrapping'

export const saveWrapped = (gift: Item, wrapped: boolean) =>
  updateGift(gift.id, buildProgressFlagPatch(gift, 'wrapped', wrapped), null, gift.updated_at)

/** Saves each gift on its own: one that fails holds up none of the others. */
export async function saveWrappedTogether(gifts: readonly Item[], wrapped: boolean) {
  const results = await Promise.allSettled(gifts.map((gift) => saveWrapped(gift, wrapped)))
  const { failedIds } = summariseWrappingBatch(gifts, results)
  return {
    saved: results.flatMap((result) => (result.status === 'fulfilled' ? [result.value] : [])),
    failed: gifts.filter(({ id }) => failedIds.includes(id)),
    errors: results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : [])),
  }
}
