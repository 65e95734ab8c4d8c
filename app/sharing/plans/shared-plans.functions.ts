/*
 * Exposes the operations on shared plans as server functions that the client can call. Input goes
 * through a validator, and the handler hands the result to the server module, which does the work.
 * Where a caller is needed it comes from the context and not from the input, so a request can't
 * name somebody else.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware, serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { planAddress } from './plan-address.server'
import { archive, archives, awareness, inspect, join, leave, sharedWithMe, show } from './shared-plans.server'

/**
 * Only type and length are checked: 201 characters are refused here, while any shorter text goes
 * on to the lookup.
 */
const invitation = z.object({ token: z.string().max(200) })
// An id from an address may be anything: what isn't one names nothing.
const id = z.string().max(200)

/**
 * Without a method this is a GET, as it takes no input; the others are POST.
 */
export const listMyPlanCollaborations = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => sharedWithMe(context.caller))

export const getSharedPlanSnapshot = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(planAddress)
  .handler(({ data, context }) => show(data, context.caller))

export const getSharedPlanAwarenessContext = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(planAddress)
  .handler(({ data, context }) => awareness(data, context.caller))

export const leaveSharedPlan = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(planAddress)
  .handler(({ data, context }) => leave(data, context.caller))

/**
 * Uses the open middleware and hands on no caller, because an invitation may be looked at before
 * signing in. Redeeming it passes the caller on.
 */
export const inspectPlanCollaborationInvite = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(invitation)
  .handler(({ data }) => inspect(data.token))

export const redeemPlanCollaborationInvite = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(invitation)
  .handler(({ data, context }) => join(data.token, context.caller))

export const listMySharedPlanArchives = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ householdId: id }))
  .handler(({ data, context }) => archives(data.householdId, context.caller))

export const getSharedPlanArchiveSnapshot = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ householdId: id, archiveKey: id }))
  .handler(({ data, context }) => archive(data.householdId, data.archiveKey, context.caller))
