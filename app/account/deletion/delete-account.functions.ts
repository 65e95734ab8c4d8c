/*
 * Gives the browser the account deletion and the server's time. The validator only bounds the two
 * typed texts; they are passed on as they came.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware, serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { deleteAccountOf } from './delete-account.server'

export const deleteAccount = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ email: z.string().max(1000), confirm: z.string().max(1000) }))
  .handler(({ data }) => deleteAccountOf(data))

/**
 * Milliseconds since 1970, the same unit as the parsed sign-in time that isFreshSignIn subtracts
 * from now.
 */
export const serverTime = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .handler(() => Date.now())
