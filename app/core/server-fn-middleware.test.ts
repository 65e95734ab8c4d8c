/*
 * Tests both halves of the middleware for server functions. The server half is called directly,
 * with the framework's request and response functions mocked, and must turn failures into a
 * status, a code and words of our own. The browser half, `withItsRefusal`, runs against a mocked
 * `fetch` and must put those together again. One service with a test database serves all tests.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { z } from 'zod'
import { asCaller } from '~/server/database/as-caller'
import type { Service } from '~/server/service'
import { readSettings } from '~/server/settings'
import { testDatabase } from '~/tests/database'
import { visitor } from '~/tests/visitor'
import { whenUnknown } from './backend/unknown-caller'
import { serverFnMiddleware, withItsRefusal } from './server-fn-middleware'

/**
 * Vitest moves `vi.mock` above the imports, so what its factory returns has to be made as early,
 * which `vi.hoisted` does.
 */
const http = vi.hoisted(() => ({
  getRequest: vi.fn(),
  setResponseStatus: vi.fn(),
  setResponseHeader: vi.fn(),
}))
vi.mock('@tanstack/react-start/server', () => http)

let service: Service
beforeAll(async () => {
  service = { settings: readSettings({}), database: await testDatabase() }
  globalThis.toveraService = Promise.resolve(service)
})

/** Does the work in a server function that this browser asks for. */
function calls(browser: ReturnType<typeof visitor>, work: () => unknown) {
  // The middleware finds out who is asking from this request.
  http.getRequest.mockReturnValue(browser.request('/'))
  return serverFnMiddleware.options.server?.({
    next: vi.fn().mockImplementation(work),
    data: undefined,
    context: { caller: { userId: 'sent along by the browser' } },
    method: 'POST',
    serverFnMeta: { id: '', name: 'giftPhoto', filename: '' },
    signal: new AbortController().signal,
  })
}

test('a server function fails in our own words, not in those of the database', async () => {
  const guest = visitor(service)
  // Without a sign-in the call would end with 401 before the work begins.
  await guest.asks('guest')
  // `table sign_ins` is SQL for reading that whole table, which the database refuses to this
  // caller. The pattern below is anchored, so nothing of the database's own message may cling to
  // ours.
  const failing = calls(guest, () => asCaller(service.database, null, (query) => query('table sign_ins')))
  await expect(failing).rejects.toThrow(/^permission denied: this is not yours to see or change\.$/)
  expect(http.setResponseStatus).toHaveBeenLastCalledWith(403)
})

test('wrong input is refused as such, and its sender fills no log', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  // Each of the 9,000 numbers is an issue of its own, which makes the error's message very long.
  // The log must still get just one short line.
  const checked = z.array(z.string()).safeParse(Array(9_000).fill(5)).error
  const guest = visitor(service)
  await guest.asks('guest')
  // As the framework passes it on.
  const asking = calls(guest, () => Promise.reject(new Error(JSON.stringify(checked?.issues, undefined, 2))))
  // The middleware knows wrong input by a plain `Error` whose message starts like a JSON list of
  // objects.
  await expect(asking).rejects.toMatchObject({ code: 'request_malformed' })
  expect(http.setResponseStatus).toHaveBeenLastCalledWith(400)
  expect(log.mock.calls).toEqual([['giftPhoto was called with wrong input.']])
  log.mockRestore()
})

test('a server function asks visitors to sign in', async () => {
  const work = vi.fn()
  await expect(calls(visitor(service), work)).rejects.toThrow('Sign in first.')
  expect(http.setResponseStatus).toHaveBeenLastCalledWith(401)
  // The context in `calls` names a user id, but it counts for nothing: without a sign-in in the
  // request the work never starts.
  expect(work).not.toHaveBeenCalled()
})

test('a page tells what a server function refused from an answer that got lost', async () => {
  // The second header marks the answer as the framework's. Without it the 409 would count as a
  // lost connection.
  const headers = { 'x-tovera-code': 'P0001', 'x-tss-serialized': 'true' }
  const refused = new Response(null, { status: 409, headers })
  // The answers are used up in this order: a refusal, a network failure, a 503 from something in
  // between, and a result that a function wrote itself. The calls below have to keep to it.
  const fetch = vi
    .spyOn(globalThis, 'fetch')
    .mockResolvedValueOnce(refused)
    .mockRejectedValueOnce(new TypeError())
    .mockResolvedValueOnce(Response.json({ message: 'No server is ready.' }, { status: 503 }))
    .mockResolvedValueOnce(Response.json({ offers: [] }, { headers: { 'x-tss-raw': 'true' } }))
  const asking = () =>
    withItsRefusal(async (fetch) => {
      await fetch('/')
      // Plays the framework, which passes on only the words of a refusal. Status and code have to
      // come from the answer. If the fetch itself fails, this line isn't reached.
      throw new Error('This occasion is over.')
    })
  await expect(asking()).rejects.toMatchObject({
    message: 'This occasion is over.',
    status: 409,
    code: 'P0001',
  })
  // Without a status a page can tell that no answer of ours arrived, so the work may or may not
  // have been done.
  const lost = { message: 'The network request failed.', status: undefined }
  await expect(asking()).rejects.toMatchObject(lost)
  await expect(asking()).rejects.toMatchObject(lost)
  const written = await withItsRefusal((fetch) => fetch('/'))
  expect(await written.json()).toEqual({ offers: [] })
  fetch.mockRestore()
})

test('a page whose sign-in has ended finds out from a server function too', async () => {
  const check = vi.fn()
  whenUnknown(check)
  // A response made from a string is `text/plain`, and below 500 that passes for an early refusal
  // of our own, even without the framework's headers.
  const fetch = vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response('', { status: 401 }))
  const asking = withItsRefusal(async (fetch) => {
    await fetch('/')
    throw new Error('Sign in first.')
  })
  await expect(asking).rejects.toMatchObject({ status: 401 })
  expect(check).toHaveBeenCalledOnce()
  fetch.mockRestore()
})
