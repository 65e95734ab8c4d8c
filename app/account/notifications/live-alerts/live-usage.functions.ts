/*
 * Takes the heartbeat of an open app; unlike the alert settings, it asks for no owner.
 */
import { createServerFn } from '@tanstack/react-start'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { noteUse } from './live-alerts.server'

export const sendLiveUsageHeartbeat = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => noteUse(context.caller))
