/*
 * Opens the owner's live alert actions to the browser. Each one passes the caller from the
 * middleware on to the server module, which checks for the owner and answers with the status after
 * the change, so the client needs no second request.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { keepAlerts, noteTrialEndNotice, startTrial, statusFor } from './live-alerts.server'

export const getOwnerLiveAlertStatus = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => statusFor(context.caller))

/**
 * The token is trimmed before it is measured, so one made of blanks alone is refused.
 */
export const startOwnerLiveAlertTrial = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ token: z.string().trim().min(1).max(4096) }))
  .handler(({ data, context }) => startTrial(data.token, context.caller))

export const setOwnerLiveAlertsKept = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ keep: z.boolean() }))
  .handler(({ data, context }) => keepAlerts(data.keep, context.caller))

export const confirmOwnerLiveAlertTrialReminder = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => noteTrialEndNotice(context.caller))
