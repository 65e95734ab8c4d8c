import { createMiddleware } from '@tanstack/react-start'
import { getRequest, setResponseStatus } from '@tanstack/react-start/server'
import { callerOf } from '~/server/auth/caller'
import { refusal, refusalToTell } from '~/server/http/refusal'
import { service } from '~/server/service'
import { signInHeaders } from './backend/kept-sign-in'
import { fetchWithin } from './network/fetch-within'

/**
 * For server functions that need somebody signed in, a guest included: `context.caller.userId` says who.
 * What goes wrong in one reaches the browser in the words of a refusal, and in no others.
 */
export const serverFnMiddleware = createMiddleware({ type: 'function' })
  .client(({ next }) => next({ headers: signInHeaders(), fetch: fetchWithin(60_000) }))
  .server(async ({ next }) => {
    try {
      const { userId } = await callerOf(getRequest(), await service())
      if (!userId) throw refusal('sign_in_needed')
      return await next({ context: { caller: { userId } } })
    } catch (error) {
      const told = refusalToTell(error)
      setResponseStatus(told.status ?? 500)
      throw told
    }
  })
