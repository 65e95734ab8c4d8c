import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { needsSortingAction, needsSortingTarget } from './finished-plans'
import { readArchiveSummaries, readNeedsSorting, sortGift } from './finished-plans.server'

const household = z.object({ householdId: z.uuid() })

export const listNeedsSorting = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(household)
  .handler(({ data, context }) => readNeedsSorting(data.householdId, context.caller))

export const resolveNeedsSorting = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    household.extend({
      itemId: z.uuid(),
      action: needsSortingAction,
      target: needsSortingTarget.nullable(),
    }),
  )
  .handler(({ data, context }) => sortGift(data, context.caller))

export const listArchiveSummaries = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(household)
  .handler(({ data, context }) => readArchiveSummaries(data.householdId, context.caller))
