/*
 * Makes sure that a very long host is never parsed as an address, wherever a request or a shared
 * link carries it. The global `URL` is replaced by one that notes such input in `read`, and each
 * test ends by expecting that list to be empty. Requests go through a real server, because the
 * listener under test has to run before the server's own.
 */
import { once } from 'node:events'
import { request, Server } from 'node:http'
import { text } from 'node:stream/consumers'
import { serve } from 'srvx'
import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest'
import { sanitisePostAuthRedirect } from '~/app/core/navigation/post-auth-redirect'
import { productKey } from '~/app/planning/price-watches/product-page'
import { productIdOf } from '~/app/products/links/product-id'
import { extractProductUrls } from '~/app/products/links/product-url'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { testDatabase } from '~/tests/database'
import { fetchPage } from '../outside/fetch-page'
import { readSettings } from '../settings'
import { answer } from './answer'
import { refuseEndlessHosts } from './endless-hosts'

const host = `xn--${'a'.repeat(5_000)}.example`
const link = `https://${host}/scarf`

/** What was read as an address though its host has no end. With other letters, each would take a second. */
let read: string[] = []
/**
 * The real class, kept under the same name so that the replacement can extend it and the hook
 * below can put it back.
 */
const { URL } = globalThis

beforeEach(() => {
  read = []
  globalThis.URL = class extends URL {
    constructor(address: string | URL, base?: string | URL) {
      note(address)
      super(address, base)
    }
    static override canParse(address: string | URL, base?: string | URL) {
      note(address)
      return URL.canParse(address, base)
    }
  }
})
afterEach(() => {
  globalThis.URL = URL
})

function note(address: string | URL) {
  // Matches 1,000 characters without a slash, question mark or hash, at the start or after the
  // first slashes. A long host inside a query, as in a `redirect_uri`, is therefore not noted
  // until somebody parses it by itself.
  if (/^[^/?#]*\/*[^/?#]{1000}/.test(`${address}`)) read.push(`${address}`)
}

test('no request has an endless host read as an address', async () => {
  const ask = await listener()
  const nothing = '/backend/v1/nothing'
  // Nothing follows the status, as the body is empty: the request never got as far as `answer`,
  // whose refusals carry JSON.
  expect(await ask(nothing, { host })).toBe('400 ')
  expect(await ask(nothing, { 'x-forwarded-host': `tovera.example, ${host}` })).toBe('400 ')
  expect(await ask(`http://${host}${nothing}`)).toBe('400 ')
  // The listener doesn't look at this header, so the refusal comes from `answer`.
  expect(await ask(nothing, { origin: link })).toContain('site_refused')
  // Neither header is read as an address, so the request simply finds no endpoint.
  expect(await ask(nothing, { referer: link, forwarded: `host=${host}` })).toContain('address_unknown')
  expect(await ask(`/backend/v1/oauth/authorize?redirect_uri=${link}`)).toBe('302 ')
  for (const form of ['password-reset', 'sign-up', 'provider'])
    expect(await ask(`/backend/v1/auth/${form}`, {}, form)).toContain('return_address_refused')
  expect(read).toEqual([])
})

test('nor has a link that somebody shares, saves or comes back by', async () => {
  for (const reads of [productKey, productIdOf, extractProductUrls, guessProductNameFromUrl]) reads(link)
  // Parsers of addresses take a backslash for a slash and drop tabs, so the last two begin a host
  // just as `//` does.
  for (const start of ['', '/', '/\\', '/\t/']) sanitisePostAuthRedirect(`${start}${host}/oauth/consent`)
  await expect(fetchPage(link)).rejects.toThrow()
  expect(read).toEqual([])
})

/** Answers as the server does, behind a proxy that it trusts. */
async function listener() {
  const service = { settings: readSettings({}), database: await testDatabase() }
  const server = serve({
    port: 0,
    hostname: '127.0.0.1',
    silent: true,
    trustProxy: ['127.0.0.1'],
    fetch: (asked) => answer(asked, service),
  })
  await server.ready()
  onTestFinished(() => server.close(true))
  // Has to follow `ready`, and puts its listener in front of the one that the server has by then.
  if (server.node?.server instanceof Server) refuseEndlessHosts(server.node.server)
  const { port } = new URL(server.url ?? '')

  return async (path: string, headers = {}, form = '') => {
    // Holds the fields of all three forms at once, so that one entry serves each of them.
    const entry = {
      email: 'anna@example.org',
      password: 'three blue teapots',
      provider: 'google',
      deviceKey: 'd'.repeat(40),
      redirectTo: link,
    }
    // Sends path and host just as given. `fetch` would parse the address first, and that would be
    // noted in `read`.
    const asked = request({ host: '127.0.0.1', port, path, headers, method: form ? 'POST' : 'GET' })
    asked.end(form && JSON.stringify(entry))
    const [response] = await once(asked, 'response')
    return `${response.statusCode} ${await text(response)}`
  }
}
