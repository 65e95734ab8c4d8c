/*
 * Server functions with which an owner lists, revokes and cancels access to their wishlist, and
 * with which a viewer gives it up. The acting account comes from the context and not from the
 * input.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { cancelViewingLink, endViewing, viewersOfMine } from '../access/viewing.server'

// An id from an address may be anything: what isn't one names nothing.
const id = z.string().max(200)

export const listPersonalWishlistShareControls = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context: { caller } }) => viewersOfMine('wishlist', caller.userId, caller))

export const revokePersonalWishlistAccess = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ viewerUserId: id }))
  .handler(({ data, context: { caller } }) =>
    endViewing('wishlist', caller.userId, data.viewerUserId, caller),
  )

export const cancelPersonalWishlistInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ inviteId: id }))
  .handler(({ data, context }) => cancelViewingLink('wishlist', data.inviteId, context.caller))

/**
 * Ends access through the same endViewing as revoking does, with the roles turned round: here the
 * caller is the viewer and the input names the owner. The order of the two ids decides whose
 * access ends.
 */
export const leaveSharedPersonalWishlist = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ ownerUserId: id }))
  .handler(({ data, context: { caller } }) => endViewing('wishlist', data.ownerUserId, caller.userId, caller))
