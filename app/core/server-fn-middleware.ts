import { createMiddleware } from '@tanstack/react-start'
import { getRequest, setResponseHeader, setResponseStatus } from '@tanstack/react-start/server'
import { callerOf } from '~/server/auth/caller'
import { refusal, refusalToTell } from '~/server/http/refusal'
import { service } from '~/server/service'
import { BackendError, noConnection } from './backend/backend-error'
import { signInHeaders } from './backend/kept-sign-in'
import { isRefusal } from './backend/refused'
import { tellUnknown } from './backend/unknown-caller'
import { fetchWithin } from './network/fetch-within'

/** For server functions that anybody may call. What goes wrong reaches the browser in the words of a refusal only. */
export const openFnMiddleware = createMiddleware({ type: 'function' })
  .client(({ next }) => withItsRefusal((fetch) => next({ fetch })))
  .server(({ next, serverFnMeta }) => inOurWords(serverFnMeta.name, next))

/** For server functions that need somebody signed in, a guest included: `context.caller.userId` says who. */
export const serverFnMiddleware = createMiddleware({ type: 'function' })
  .client(({ next }) => withItsRefusal((fetch) => next({ headers: signInHeaders(), fetch })))
  .server(({ next, serverFnMeta }) =>
    inOurWords(serverFnMeta.name, async () => {
      const { userId } = await callerOf(getRequest(), await service())
      if (!userId) throw refusal('sign_in_needed')
      return next({ context: { caller: { userId } } })
    }),
  )

const codeHeader = 'x-tovera-code'
const reasonHeader = 'x-tovera-reason'

/** Of what went wrong on the server only the words arrive. The rest, by which pages know a refusal, is the answer's. */
export async function withItsRefusal<Answer>(
  ask: (fetch: typeof globalThis.fetch) => Answer | Promise<Answer>,
) {
  let answer: Response | undefined
  try {
    return await ask(async (...request) => {
      answer = await fetchWithin(60_000)(...request)
      if (!isOurs(answer)) throw noConnection()
      return answer
    })
  } catch (error) {
    if (!(error instanceof Error) || error instanceof BackendError) throw error
    if (!answer || answer.ok) throw noConnection()
    if (answer.status === 401) tellUnknown()
    throw new BackendError(error.message, {
      status: answer.status,
      code: answer.headers.get(codeHeader) ?? undefined,
      details: answer.headers.get(reasonHeader) ?? undefined,
    })
  }
}

/**
 * Whatever stands between answers for itself while the server starts anew, and the framework would take some of that
 * for a result. A refusal that comes before the framework is plain text.
 */
function isOurs({ headers, status }: Response) {
  const isEarly = status < 500 && headers.get('content-type')?.startsWith('text/plain')
  // Some functions write their answer themselves.
  return isEarly || headers.has('x-tss-serialized') || headers.has('x-tss-raw')
}

async function inOurWords<Answer>(name: string, work: () => Answer | Promise<Answer>) {
  try {
    return await work()
  } catch (error) {
    const told = isWrongInput(error) ? refuseInput(name) : refusalToTell(error)
    setResponseStatus(told.status ?? 500)
    if (told.code) setResponseHeader(codeHeader, told.code)
    if (isRefusal(told) && told.details) setResponseHeader(reasonHeader, told.details)
    throw told
  }
}

/** The framework puts all that a check had against the input into the words of a plain error, as JSON. */
const isWrongInput = (error: unknown) =>
  error instanceof Error && error.constructor === Error && /^\[\s*\{\s*"/.test(error.message)

/** Whoever sends it could fill the log with what they sent. */
function refuseInput(name: string) {
  console.error(`${name} was called with wrong input.`)
  return refusal('request_malformed')
}
