import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { moveGift } from './move-gift.server'
import { planDestination } from './plan-destination'

/** Moves a gift, as it was last seen, to another plan of its household, and answers what that plan is called. */
export const moveGiftToPlan = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    z.object({
      itemId: z.uuid(),
      householdId: z.uuid(),
      expectedUpdatedAt: z.iso.datetime({ offset: true }),
      destination: planDestination,
    }),
  )
  .handler(({ data, context }) =>
    moveGift(data.itemId, data.expectedUpdatedAt, data.destination, context.caller),
  )
