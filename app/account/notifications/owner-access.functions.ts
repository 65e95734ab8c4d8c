/*
 * Answers whether the caller is an owner, judging by the server's context rather than anything
 * sent.
 */
import { createServerFn } from '@tanstack/react-start'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { isOwner } from '~/server/operators/is-owner'

export const checkOwnerAccess = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(async ({ context }) => ({ owner: await isOwner(context.caller) }))
