/*
 * Offers the sharing of plans to the browser as server functions. Each one runs the shared
 * middleware, checks its input against a schema, and passes the data with `context.caller` on to a
 * function of `plan-shares.server`. Nothing is decided here beyond the form of the input; rules
 * and refusals come from the functions behind.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { planAddress } from '../plan-address.server'
import { access, end, invite, people, renew, setPeople, setPermission } from './plan-shares.server'

const permissionLevel = z.enum(['view', 'shop_together', 'edit_gifts', 'full_access'])
/**
 * A share shows at least one person, so an empty list fails here before any procedure is asked.
 */
const shown = z.object({
  roomIds: z.array(z.uuid()).min(1).max(1000),
  recipientBlindRoomId: z.uuid().nullable(),
})
/**
 * The acknowledgement is optional because only `full_access` needs it; `isAcknowledged` on the
 * server checks the two together.
 */
const level = z.object({ permissionLevel, fullAccessAcknowledged: z.boolean().optional() })
const invitation = z.object({ householdId: z.uuid(), inviteId: z.uuid() })
const collaborator = z.object({ householdId: z.uuid(), collaboratorId: z.uuid() })

/**
 * The address is checked only loosely, so an id that isn't one gets past the validator and is
 * answered with an empty list.
 */
export const listPlanSharePeople = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(planAddress)
  .handler(({ data, context }) => people(data, context.caller))

export const listPlanShareAccess = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(planAddress)
  .handler(({ data, context }) => access(data, context.caller))

export const createPlanShareInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(planAddress.extend({ email: z.string().max(400), ...shown.shape, ...level.shape }))
  .handler(({ data, context }) => invite(data, context.caller))

export const refreshPlanShareInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(invitation)
  .handler(({ data, context }) => renew(data, context.caller))

/**
 * Shares `end` with `revokePlanCollaborator`; `isTaken` tells an open invitation from access that
 * somebody has already.
 */
export const cancelPlanCollaborationInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(invitation)
  .handler(({ data, context }) => end(data.householdId, data.inviteId, { isTaken: false }, context.caller))

export const updatePlanCollaboratorPermission = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(collaborator.extend(level.shape))
  .handler(({ data, context }) => setPermission(data, context.caller))

/**
 * Either field of `shown` may be left out here, but a list of rooms that is given still needs one
 * entry.
 */
export const updatePlanCollaboratorPeople = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    collaborator.extend({
      ...shown.partial().shape,
      noLongerBlindRoomIds: z.array(z.uuid()).max(1000).optional(),
    }),
  )
  .handler(({ data, context }) => setPeople(data, context.caller))

export const revokePlanCollaborator = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(collaborator)
  .handler(({ data, context }) =>
    end(data.householdId, data.collaboratorId, { isTaken: true }, context.caller),
  )
