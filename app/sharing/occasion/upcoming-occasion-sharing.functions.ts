/*
 * Exposes the sharing of an occasion as server functions: making a link, looking at and redeeming
 * an invitation, listing and ending access, and reading the shared occasion. Input is first
 * checked with zod, then handed to a server module, mostly along with the caller from the
 * middleware's context. The schemas limit only type and length; share, viewersOf and show test for
 * themselves whether an id can name anything.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware, serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { cancelViewingLink, endViewing } from '../access/viewing.server'
import { inspectInvitation } from '../invitations/invitations.server'
import { open, share, show, viewersOf } from './upcoming-occasion-sharing.server'

const invitation = z.object({ token: z.string().max(200) })
// An id from an address may be anything: what isn't one names nothing.
const id = z.string().max(200)
const occasion = z.object({ occasionId: id })

export const createUpcomingOccasionShare = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(occasion)
  .handler(({ data, context }) => share(data.occasionId, context.caller))

/**
 * Runs behind openFnMiddleware and hands on the token alone, without a caller, unlike the other
 * functions here.
 */
export const inspectUpcomingOccasionInvite = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(invitation)
  .handler(({ data }) => inspectInvitation('occasion', data.token))

export const redeemUpcomingOccasionInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(invitation)
  .handler(({ data, context }) => open(data.token, context.caller))

export const listUpcomingOccasionShareControls = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(occasion)
  .handler(({ data, context }) => viewersOf(data.occasionId, context.caller))

export const revokeUpcomingOccasionAccess = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(occasion.extend({ viewerUserId: id }))
  .handler(({ data, context }) => endViewing('occasion', data.occasionId, data.viewerUserId, context.caller))

export const cancelUpcomingOccasionInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(occasion.extend({ inviteId: id }))
  .handler(({ data, context }) => cancelViewingLink('occasion', data.inviteId, context.caller))

/**
 * The caller is both the viewer whose access ends and the one who asks. No viewer id is taken from
 * the input, so nobody else's access can be named here.
 */
export const leaveSharedUpcomingOccasion = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(occasion)
  .handler(({ data, context: { caller } }) => endViewing('occasion', data.occasionId, caller.userId, caller))

export const getSharedUpcomingOccasion = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(occasion)
  .handler(({ data, context }) => show(data.occasionId, context.caller))
