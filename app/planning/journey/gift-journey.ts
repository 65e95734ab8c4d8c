/*
 * Derives the stages of a gift from its status, flags, tags and hiding place, without changing it.
 * The stages are worked out side by side, so a later one can be complete while an earlier one is
 * not, and a single label names the furthest one reached.
 */
import { isKept } from '../gifts/return-stage'
import { hasGivenTag } from '../gifts/tags'
import { type HoldableItem, hasHidingPlace } from '../hiding-places/held-gift'
import type { Item } from '../records'
import { needsWrapping } from '../wrapping/wrapping'

type Followed = HoldableItem & Pick<Item, 'wrapped'>

export type GiftJourney = ReturnType<typeof buildGiftJourney>

/** How far a gift has come from idea to given. After its day it was handed over, wrapped or not. */
export function buildGiftJourney(gift: Followed, isPast = false) {
  const isBought = gift.status === 'bought'
  const isOrdered = isBought && gift.ordered
  // What was bought without an order has arrived by being bought; an ordered gift waits for
  // delivered.
  const hasArrived = isBought && (!gift.ordered || gift.delivered)
  const isHidden = !isPast && hasHidingPlace(gift)
  const isToWrap = needsWrapping(gift)
  // These gifts skip arrival and wrapping: once bought, they are ready even if neither is noted.
  const isSorted = isBought && (isPast || gift.purchased_by_other)
  const isReady = isSorted || (hasArrived && (gift.wrapped || !isToWrap))
  const isHandedOver = isPast && isKept(gift)
  const isGiven = isReady && hasGivenTag(gift)

  // The order matters, as the first true entry gives the label: a gift in the post that is already
  // wrapped reads 'Wrapped', not 'Ordered'. If none is true, it is an 'Idea'.
  const reached = [
    [isGiven, 'Given'],
    [isHandedOver, 'Handed over'],
    [isReady, 'Ready'],
    [gift.wrapped, 'Wrapped'],
    [isHidden, 'Hidden'],
    [hasArrived, 'Arrived'],
    [isOrdered, 'Ordered'],
    [gift.status === 'need_to_get', 'To buy'],
  ] as const
  return {
    label: reached.find(([isReached]) => isReached)?.[1] ?? 'Idea',
    isReady,
    isGiven,
    isHandedOver,
    steps: [
      { key: 'idea', label: 'Idea', complete: true },
      { key: 'buy', label: 'Bought', complete: isBought },
      { key: 'ordered', label: 'Ordered', complete: isOrdered },
      { key: 'arrived', label: 'Arrived', complete: hasArrived },
      { key: 'hidden', label: 'Hidden', complete: isHidden },
      {
        key: 'wrapped',
        label: isToWrap ? 'Wrapped' : 'No wrapping needed',
        complete: gift.wrapped || !isToWrap,
      },
      { key: 'ready', label: 'Ready', complete: isReady },
      { key: 'given', label: 'Given', complete: isGiven },
    ],
  }
}
