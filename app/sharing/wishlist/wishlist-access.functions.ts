import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { accessToMyWishlist, cancelLink, endAccess } from './wishlist-access.server'

// An id from an address may be anything: what isn't one names nothing.
const id = z.string().max(200)

export const listPersonalWishlistShareControls = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => accessToMyWishlist(context.caller))

export const revokePersonalWishlistAccess = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ viewerUserId: id }))
  .handler(({ data, context: { caller } }) => endAccess(caller.userId, data.viewerUserId, caller))

export const cancelPersonalWishlistInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ inviteId: id }))
  .handler(({ data, context }) => cancelLink(data.inviteId, context.caller))

export const leaveSharedPersonalWishlist = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ ownerUserId: id }))
  .handler(({ data, context: { caller } }) => endAccess(data.ownerUserId, caller.userId, caller))
