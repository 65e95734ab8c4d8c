/*
 * Exposes the newsletter's server code as POST functions that the browser can call. Those for
 * signing up and for mailed links use the open middleware and validate their input; those for an
 * account take no input and act on the caller that the other middleware puts into the context.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware, serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { SIGN_UP_SOURCES } from './newsletter'
import {
  activateRegistrationChoice,
  confirm,
  signUp,
  statusOf,
  unsubscribe,
  unsubscribeAccount,
} from './newsletter.server'

/**
 * Limits the token's length but doesn't judge it; an empty string passes too.
 */
const link = z.object({ token: z.string().max(200) })

/**
 * The literal true makes a request without consent fail validation before signUp runs. The email
 * is checked for length here, not for its form.
 */
export const submitNewsletterSignup = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(
    z.object({
      email: z.string().max(1000),
      consent: z.literal(true),
      source: z.enum(SIGN_UP_SOURCES),
      website: z.string().max(1000),
    }),
  )
  .handler(({ data }) => signUp(data))

export const confirmNewsletterSubscription = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(link)
  .handler(({ data }) => confirm(data.token))

export const unsubscribeNewsletterLink = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(link)
  .handler(({ data }) => unsubscribe(data.token))

export const activateVerifiedRegistrationNewsletter = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => activateRegistrationChoice(context.caller))

export const getMyNewsletterStatus = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(async ({ context }) => ({ status: await statusOf(context.caller) }))

export const unsubscribeMyNewsletter = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => unsubscribeAccount(context.caller))
