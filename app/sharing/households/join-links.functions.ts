/*
 * Lets the browser create, inspect and redeem household join links on the server. Input is
 * validated first, then passed to the server-side logic. Inspecting passes no caller, so it works
 * before sign-in; the others act for `context.caller`.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware, serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { inspectInvitation } from '../invitations/invitations.server'
import { invite, inviterOf, join } from './join-links.server'

/**
 * Leaves ample room: `newInvitationToken` makes 64 characters, 32 bytes in hex.
 */
const invitation = z.object({ token: z.string().max(200) })

/**
 * Only the length is limited here. `invite` checks the address and answers with a readable
 * message.
 */
export const createHouseholdJoinInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ householdId: z.uuid(), email: z.string().max(400) }))
  .handler(({ data, context }) => invite(data.householdId, data.email, context.caller))

export const inspectHouseholdJoinInvite = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(invitation)
  .handler(({ data }) => inspectInvitation('household', data.token))

export const findHouseholdInviter = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(invitation)
  .handler(({ data, context }) => inviterOf(data.token, context.caller))

export const redeemHouseholdJoinInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(invitation)
  .handler(({ data, context }) => join(data.token, context.caller))
