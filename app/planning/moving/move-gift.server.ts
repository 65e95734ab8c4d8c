import { asCaller } from '~/server/database/as-caller'
import { service } from '~/server/service'
import type { PlanDestination } from './plan-destination'

export async function moveGift(
  itemId: string,
  revision: string,
  destination: PlanDestination,
  caller: { userId: string },
) {
  const { database } = await service()
  const occasionId = destination.kind === 'occasion' ? destination.occasionId : null
  const [plan] = await asCaller(database, caller.userId, (query) =>
    query<{ label: string }>('select api.move_gift_to_plan($1, $2, $3, $4) as label', [
      itemId,
      revision,
      destination.kind,
      occasionId,
    ]),
  )
  return { label: plan?.label ?? '' }
}
