/*
 * Lets the browser list a user's connected apps and end the access of one. Both calls take the
 * user from the middleware's context and not from the data sent, so a request can name an app but
 * not another user.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { connectedAppsOf, disconnect } from './connected-apps.server'

export const listConnectedApps = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => connectedAppsOf(context.caller))

export const disconnectApp = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ id: z.string().max(200) }))
  .handler(({ data, context }) => disconnect(data.id, context.caller))
