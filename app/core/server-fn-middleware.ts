import { createMiddleware } from '@tanstack/react-start'
import { getRequest, setResponseStatus } from '@tanstack/react-start/server'
import { callerOf } from '~/server/auth/caller'
import { refusal } from '~/server/http/refusal'
import { service } from '~/server/service'
import { signInHeaders } from './backend/kept-sign-in'

/** For server functions that need somebody signed in, a guest included: `context.caller.userId` says who. */
export const serverFnMiddleware = createMiddleware({ type: 'function' })
  .client(({ next }) => next({ headers: signInHeaders() }))
  .server(async ({ next }) => {
    const { userId } = await callerOf(getRequest(), await service())
    if (!userId) {
      setResponseStatus(401)
      throw refusal('sign_in_needed')
    }
    return next({ context: { caller: { userId } } })
  })
