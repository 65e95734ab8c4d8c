import type { Item, ItemStatus } from '~/app/planning/records'

/** How many gifts are at which stage, those bought by somebody else included. */
export function countGifts(gifts: readonly Pick<Item, 'status'>[]) {
  const count = (status: ItemStatus) => gifts.filter((gift) => gift.status === status).length
  return { ideas: count('inspiration'), toBuy: count('need_to_get'), bought: count('bought') }
}
