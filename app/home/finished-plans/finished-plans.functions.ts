/*
 * Offers the two reads and the one change for finished plans as server functions. Each goes
 * through the shared middleware, then has its input checked by zod, and only then reaches the
 * handler, which passes the data and the caller from the context to the server module.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { readArchiveSummaries, readNeedsSorting, sortGift } from './finished-plans.server'

const household = z.object({ householdId: z.uuid() })
const target = z.object({ kind: z.string(), id: z.string(), label: z.string() })
/**
 * Must list the same words as `NeedsSortingAction`: an action absent here is refused before the
 * handler runs.
 */
const action = z.enum([
  'move_next_occurrence',
  'move_another_occasion',
  'save_as_idea',
  'keep_not_bought',
  'remove',
])

export const listNeedsSorting = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(household)
  .handler(({ data, context }) => readNeedsSorting(data.householdId, context.caller))

/**
 * `target` may be null but not left out, so a request for an action without a plan has to send
 * null.
 */
export const resolveNeedsSorting = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(household.extend({ itemId: z.uuid(), action, target: target.nullable() }))
  .handler(({ data, context }) => sortGift(data, context.caller))

export const listArchiveSummaries = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(household)
  .handler(({ data, context }) => readArchiveSummaries(data.householdId, context.caller))
