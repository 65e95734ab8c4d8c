/*
 * Gives the browser three ways into the support queue. Each runs `serverFnMiddleware` first and
 * passes `context.caller` on, as permission is decided further in and not here.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { SUPPORT_STATUSES } from './support-request'
import { listRequests, mayAnswerSupport, setRequestStatus } from './support-requests.server'

export const getSupportOperationsAccess = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(async ({ context }) => ({ admin: await mayAnswerSupport(context.caller) }))

export const listSupportRequests = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => listRequests(context.caller))

/**
 * The id must be a UUID and the status one of `SUPPORT_STATUSES`, or the handler doesn't run.
 */
export const updateSupportRequestStatus = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ id: z.uuid(), status: z.enum(SUPPORT_STATUSES) }))
  .handler(({ data, context }) => setRequestStatus(data, context.caller))
