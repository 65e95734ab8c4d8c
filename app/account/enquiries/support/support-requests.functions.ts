/*
 * Puts four support calls on the server. Sending a request goes through the open middleware; the
 * other three go through serverFnMiddleware, which supplies the caller they hand on.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware, serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { SUPPORT_STATUSES } from './support-request'
import {
  listRequests,
  mayAnswerSupport,
  setRequestStatus,
  takeSupportRequest,
} from './support-requests.server'

/**
 * Caps the length and no more: a field has to be present, but '' passes.
 */
const text = z.string().max(10_000)

export const submitSupportRequest = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(z.object({ email: text, category: text, subject: text, message: text, website: text }))
  .handler(({ data }) => takeSupportRequest(data))

export const getSupportOperationsAccess = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(async ({ context }) => ({ admin: await mayAnswerSupport(context.caller) }))

export const listSupportRequests = createServerFn()
  .middleware([serverFnMiddleware])
  .handler(({ context }) => listRequests(context.caller))

/**
 * An id that is no UUID, or a status outside SUPPORT_STATUSES, is turned away before
 * setRequestStatus runs.
 */
export const updateSupportRequestStatus = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ id: z.uuid(), status: z.enum(SUPPORT_STATUSES) }))
  .handler(({ data, context }) => setRequestStatus(data, context.caller))
