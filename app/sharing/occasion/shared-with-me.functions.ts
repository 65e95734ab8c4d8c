/*
 * Asks the database, as the caller supplied by the middleware, for the occasions shared with them;
 * the declared entry gives that answer its type.
 */
import { createServerFn } from '@tanstack/react-start'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { ask } from '~/server/ask'
import type { SharedOccasionSummary } from './shared-occasion'

declare module '~/server/database/call' {
  interface Answers {
    'access.occasions_shared_with_me': SharedOccasionSummary[]
  }
}

export const listSharedUpcomingOccasions = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => ask(context.caller, 'access.occasions_shared_with_me'))
