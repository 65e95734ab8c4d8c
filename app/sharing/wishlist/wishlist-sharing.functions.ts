/*
 * Server functions for sharing a wishlist, opening an invitation, reading shared lists, and
 * marking gifts as bought or wrapped. Each checks its input, if it takes one, and leaves the work
 * to a server module, mostly together with the caller.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware, serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { inspectInvitation } from '../invitations/invitations.server'
import { buy, open, sharedWithMe, shareMine, show, wrap } from './wishlist-sharing.server'

const invitation = z.object({ token: z.string().max(200) })
// An id from an address may be anything: what isn't one names nothing.
const id = z.string().max(200)

export const createPersonalWishlistShare = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => shareMine(context.caller))

/**
 * Uses the open middleware and passes no caller on, unlike redeeming, because the invitation is
 * shown before anybody has signed in. As a POST it carries the token in the body and not in the
 * address.
 */
export const inspectPersonalWishlistInvite = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(invitation)
  .handler(({ data }) => inspectInvitation('wishlist', data.token))

export const redeemPersonalWishlistInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(invitation)
  .handler(({ data, context }) => open(data.token, context.caller))

export const listSharedPersonalWishlists = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => sharedWithMe(context.caller))

/**
 * The owner's id comes from the page's address, so a malformed one passes the validator and is
 * left to show to answer.
 */
export const getSharedPersonalWishlist = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ ownerUserId: id }))
  .handler(({ data, context }) => show(data.ownerUserId, context.caller))

/**
 * Stricter than reading: a malformed id fails here, before buy runs. The year must be whole, and
 * both limits are allowed, so 2200 passes and 2201 doesn't.
 */
export const importSharedWishlistItem = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    z.object({
      ownerUserId: z.uuid(),
      wishlistItemId: z.uuid(),
      householdId: z.uuid(),
      roomId: z.uuid(),
      occasion: z.enum(['christmas', 'birthday']),
      occasionYear: z.int().min(1900).max(2200),
      allowDuplicate: z.boolean(),
      /** Names the copy, so that it isn't added twice when an answer gets lost. */
      copyId: z.uuid().optional(),
    }),
  )
  .handler(({ data, context }) => buy(data, context.caller))

/**
 * The input carries the state wanted and not a toggle, so a repeated request asks for the same
 * thing.
 */
export const setSharedWishlistGiftWrapped = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ ownerUserId: z.uuid(), wishlistItemId: z.uuid(), wrapped: z.boolean() }))
  .handler(({ data, context }) => wrap(data.wishlistItemId, data.wrapped, context.caller))
