import { createServerFn } from '@tanstack/react-start'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { ask } from '../access/ask.server'
import type { SharedOccasionSummary } from './shared-occasion'

export const listSharedUpcomingOccasions = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => ask<SharedOccasionSummary[]>(context.caller, 'access.occasions_shared_with_me()'))
