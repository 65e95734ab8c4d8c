import { createMiddleware } from '@tanstack/react-start'
import { getRequest, setResponseStatus } from '@tanstack/react-start/server'
import { callerOf } from '~/server/auth/caller'
import { refusal, refusalToTell } from '~/server/http/refusal'
import { service } from '~/server/service'
import { signInHeaders } from './backend/kept-sign-in'
import { fetchWithin } from './network/fetch-within'

/** For server functions that anybody may call. What goes wrong reaches the browser in the words of a refusal only. */
export const openFnMiddleware = createMiddleware({ type: 'function' })
  .client(({ next }) => next({ fetch: fetchWithin(60_000) }))
  .server(({ next }) => inOurWords(next))

/** For server functions that need somebody signed in, a guest included: `context.caller.userId` says who. */
export const serverFnMiddleware = createMiddleware({ type: 'function' })
  .client(({ next }) => next({ headers: signInHeaders(), fetch: fetchWithin(60_000) }))
  .server(({ next }) =>
    inOurWords(async () => {
      const { userId } = await callerOf(getRequest(), await service())
      if (!userId) throw refusal('sign_in_needed')
      return next({ context: { caller: { userId } } })
    }),
  )

async function inOurWords<Answer>(work: () => Answer | Promise<Answer>) {
  try {
    return await work()
  } catch (error) {
    const told = refusalToTell(error)
    setResponseStatus(told.status ?? 500)
    throw told
  }
}
