/*
 * Passes a move on to the backend for the caller, with the revision the gift was last seen at, and
 * returns the plan's name, or an empty one if the answer has none.
 */
import { ask, type Caller } from '~/server/ask'
import type { PlanDestination } from './plan-destination'

export async function moveGift(
  itemId: string,
  revision: string,
  destination: PlanDestination,
  caller: Caller,
) {
  const label = await ask(caller, 'api.move_gift_to_plan', {
    _item_id: itemId,
    _expected_updated_at: revision,
    _plan: destination.kind,
    _occasion_id: destination.kind === 'occasion' ? destination.occasionId : null,
  })
  return { label: label ?? '' }
}
