/*
 * Makes the queue's operations callable from the browser: one tells whether the caller is the
 * owner, one lists the requests and one changes a request. Each takes the caller from the
 * middleware's context, not from the data sent.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { isOwner } from '~/server/operators/is-owner'
import { PRIVACY_OPERATION_ACTIONS } from './privacy-request'
import { listRequests, updateRequest } from './privacy-requests.server'

export const getPrivacyOperationsAccess = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(async ({ context }) => ({ owner: await isOwner(context.caller) }))

export const listPrivacyOperations = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => listRequests(context.caller))

/**
 * The validator lets through only a UUID and one of the four known actions, which matters because
 * updateRequest uses the action to pick a piece of SQL.
 */
export const updatePrivacyOperations = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    z.object({ id: z.uuid(), action: z.enum(PRIVACY_OPERATION_ACTIONS), confirmUnrelated: z.boolean() }),
  )
  .handler(({ data, context }) => updateRequest(data, context.caller))
