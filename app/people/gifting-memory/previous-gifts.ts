import { itemHasRoom } from '~/app/planning/gifts/to-item'
import { itemOccasion, itemOccasionYear } from '~/app/planning/plans/item-occasion'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item } from '~/app/planning/records'

/** The plan that a person's page is about. */
export interface CurrentPlan {
  occasion: PlanningMode
  year: number
}

export const occasionLabel = (occasion: PlanningMode) => (occasion === 'birthday' ? 'Birthday' : 'Christmas')

/** What somebody was given before the current plan: the newest year first, in a year the birthday first. */
export function listPreviousGifts(gifts: readonly Item[], personId: string, plan: CurrentPlan) {
  const previous: { gift: Item; occasion: PlanningMode; year: number }[] = []
  for (const gift of gifts) {
    if (gift.is_stash || gift.is_extra_expense || gift.status !== 'bought') continue
    if (!itemHasRoom(gift, personId)) continue
    const [occasion, year] = [itemOccasion(gift), itemOccasionYear(gift)]
    // A year's birthday may lie before its Christmas, never after.
    const isEarlierThisYear = year === plan.year && plan.occasion === 'christmas' && occasion === 'birthday'
    if (year < plan.year || isEarlierThisYear) previous.push({ gift, occasion, year })
  }
  return previous.sort(
    (one, other) =>
      other.year - one.year ||
      one.occasion.localeCompare(other.occasion) ||
      (one.gift.created_at < other.gift.created_at ? 1 : -1),
  )
}

export type PreviousGift = ReturnType<typeof listPreviousGifts>[number]

export const summariseGiftingMemory = (previous: readonly PreviousGift[]) => ({
  giftCount: previous.length,
  years: [...new Set(previous.map(({ year }) => year))],
  occasions: [...new Set(previous.map(({ occasion }) => occasion))],
  mostRecent: previous[0] ?? null,
})
