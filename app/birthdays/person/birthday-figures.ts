/*
 * Derives the budget summary and the gift counts for one person from the same list, without
 * changing it.
 */
import { summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import { isKept } from '~/app/planning/gifts/return-stage'
import type { Item } from '~/app/planning/records'
import { needsWrapping } from '~/app/planning/wrapping/wrapping'

/** How far somebody's birthday gifts have come. What others bought is bought, and theirs to wrap. */
export function birthdayFigures(gifts: readonly Item[], budget: number, personId: string) {
  // Somebody else's purchase may still have the status `need_to_get`, which is why `toBuy` also
  // checks this.
  const isBought = (gift: Item) => isKept(gift) || gift.purchased_by_other
  // `wrapped` is counted within this list, so it can't exceed `wrappingEligible`.
  const toWrap = gifts.filter((gift) => isKept(gift) && !gift.purchased_by_other && needsWrapping(gift))
  return {
    budget: summariseRecipientBudget(gifts, budget, personId),
    toBuy: gifts.filter((gift) => gift.status === 'need_to_get' && !isBought(gift)).length,
    bought: gifts.filter(isBought).length,
    wrappingEligible: toWrap.length,
    wrapped: toWrap.filter((gift) => gift.wrapped).length,
  }
}
