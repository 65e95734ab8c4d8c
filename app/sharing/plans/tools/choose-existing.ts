import { findSharedPlanDuplicate } from '~/app/planning/duplicates/duplicate-match'
import { askDuplicateDecision } from '~/app/planning/duplicates/duplicate-question'
import type { SharedPlanGift } from '../shared-plan'

/** The gift of the plan that somebody chose in place of a similar one they were about to add. */
export async function chooseExistingSharedGift(
  gifts: readonly SharedPlanGift[],
  roomId: string,
  title: string,
  url: string | null,
) {
  // Nobody has what went back to the shop.
  const kept = gifts.filter((gift) => !gift.returnResolved)
  const match = findSharedPlanDuplicate(kept, roomId, { title, url })
  if (!match) return null
  const { item, reason } = match
  const decision = await askDuplicateDecision({
    kind: 'gift',
    existingId: item.id,
    existingLabel: item.name,
    reason,
    highConfidence: reason === 'same_link',
    status: item.status,
    scope: 'shared_plan',
  })
  return decision === 'use_existing' ? item : null
}
