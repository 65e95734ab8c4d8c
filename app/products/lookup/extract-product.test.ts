/*
 * Checks which way a lookup goes: through the server function in a browser, or by a plain fetch to
 * the public site within a phone app. The server function, the sign-in and fetch are all mocked,
 * so the tests see what is asked and decide what comes back. Each test starts as a signed-in
 * browser, and calling inApp turns it into a phone app. The later tables cover unusable answers,
 * first as thrown errors and then as the results that a test build shows instead.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { signInHeaders } from '~/app/core/backend/kept-sign-in'
import { extractProduct } from './extract-product'

vi.mock('~/app/core/backend/kept-sign-in')
vi.mock('~/app/core/backend/sign-in', () => ({ signIns: { session: async () => null } }))
/**
 * Vitest moves vi.mock calls above the imports, so the object that the mock hands out has to be
 * hoisted too.
 */
const server = vi.hoisted(() => ({ extractProduct: vi.fn() }))
vi.mock('./product-lookup.functions', () => server)

const request = { data: { url: 'https://shop.example/fox' } }
const fetch = vi.fn()

beforeEach(() => {
  vi.stubGlobal('fetch', fetch.mockReset())
  vi.stubGlobal('window', { location: { origin: 'https://tovera.example' } })
  vi.stubGlobal('__TOV_PUBLIC_CONFIG__', { publicOrigin: 'https://tovera.example' })
  vi.mocked(signInHeaders).mockReturnValue({ authorization: 'Bearer a.b' })
})
// Without this, the app shell and the diagnostics flag would carry over into later tests.
afterEach(() => {
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
})

test('a browser asks through a server function, and gets its answer as it is', async () => {
  server.extractProduct.mockResolvedValue('the answer')
  expect(await extractProduct(request)).toBe('the answer')
  expect(server.extractProduct).toHaveBeenCalledWith(request)
  expect(fetch).not.toHaveBeenCalled()
})

const inApp = () => vi.stubGlobal('ToveraAppShell', { platform: 'android', native: true })

test('a phone app asks the public site as whoever is signed in', async () => {
  inApp()
  const answer = { status: 'partial', debug: null }
  fetch.mockResolvedValue(Response.json(answer))
  expect(await extractProduct(request)).toEqual(answer)
  expect(fetch).toHaveBeenCalledWith(
    'https://tovera.example/api/product-extract',
    expect.objectContaining({
      method: 'POST',
      body: JSON.stringify(request.data),
      headers: expect.objectContaining({ authorization: 'Bearer a.b' }),
    }),
  )
})

test('a phone app without a sign-in asks nobody', async () => {
  inApp()
  // No headers means no sign-in, which is noticed before fetch is reached.
  vi.mocked(signInHeaders).mockReturnValue({})
  await expect(extractProduct(request)).rejects.toThrow(
    'Product extraction requires an active sign-in session.',
  )
  expect(fetch).not.toHaveBeenCalled()
})

// The first answer has a good status but no debug field. The last has both fields that mark a
// result, so only its 429 makes it a failure.
test.each([
  ['without its last part', () => Response.json({ status: 'success' }), 200],
  ['of a gateway', () => new Response('Bad gateway', { status: 502 }), 502],
  [
    'that is refused',
    () => Response.json({ error: 'Too many', status: 'x', debug: 1 }, { status: 429 }),
    429,
  ],
])('an answer %s is a failed lookup', async (_, answer, status) => {
  inApp()
  fetch.mockResolvedValue(answer())
  await expect(extractProduct(request)).rejects.toThrow(`Native product extraction failed (${status}).`)
})

// Line breaks in a gateway's page are folded into single spaces. An array is valid JSON but no
// result, hence the fixed words. In the last row only the fields that hold something are listed.
test.each([
  ['HTTP 502 — Bad gateway', async () => new Response(' Bad\n gateway', { status: 502 })],
  ['HTTP 200 — no valid extraction payload', async () => Response.json([])],
  ['network-or-cors — Failed to fetch', () => Promise.reject(new TypeError('Failed to fetch'))],
  [
    'API 200 — extraction blocked — error=page_blocked — route=page',
    async () => Response.json({ status: 'blocked', error: 'page_blocked', debug: { retailerRoute: 'page' } }),
  ],
])('a test build shows %s', async (detail, answer) => {
  inApp()
  vi.stubEnv('VITE_PRODUCT_LOOKUP_DIAGNOSTICS', '1')
  fetch.mockImplementation(answer)
  // With the flag set the same failures resolve to a result, where they would otherwise reject.
  expect(await extractProduct(request)).toMatchObject({
    status: 'selection_required',
    error: detail,
    message: `TEST diagnostic: ${detail}`,
  })
})
