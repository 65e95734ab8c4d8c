import { plainTag, type Tagged, unique } from '../gifts/tags'
import { type HoldableItem, isHeldGift } from '../hiding-places/held-gift'
import type { Item } from '../records'

const WRAPPING_NOT_REQUIRED_TAG = 'wrapping:not_required'

export const needsWrapping = ({ tags }: Tagged) => !tags?.some(isNotRequiredTag)

export function setWrappingRequiredTag(tags: readonly string[] | null | undefined, required: boolean) {
  const others = (tags ?? []).filter((tag) => !isNotRequiredTag(tag))
  return unique(required ? others : [...others, WRAPPING_NOT_REQUIRED_TAG])
}

const isNotRequiredTag = (tag: string) => plainTag(tag) === WRAPPING_NOT_REQUIRED_TAG

/** What is at home, neither given nor on its way back, and still to be wrapped. */
export const isToWrap = (gift: HoldableItem & Pick<Item, 'wrapped'>) =>
  isHeldGift(gift) && !gift.wrapped && needsWrapping(gift)

export const selectWrappingPile = <T extends Parameters<typeof isToWrap>[0]>(gifts: readonly T[]) =>
  gifts.filter(isToWrap)

/** How a batch went; the results stand in the order of its gifts. */
export function summariseWrappingBatch(
  gifts: readonly Pick<Item, 'id'>[],
  results: readonly PromiseSettledResult<unknown>[],
) {
  if (gifts.length !== results.length) {
    throw new Error('Wrapping batch result count does not match the selected gifts.')
  }
  const failed = gifts.filter((_, place) => results[place]?.status === 'rejected')
  return { succeededCount: gifts.length - failed.length, failedIds: failed.map(({ id }) => id) }
}
