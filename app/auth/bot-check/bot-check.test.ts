/*
 * Tests the token check on a small fake page that takes the place of window and document, with the
 * vendor's side read from a file in the tests folder. Each test calls visit first, which sets the
 * address and the public configuration. Where a script or a frame has to answer, the test
 * dispatches the load, error or message event itself. Elements put on the page stay in one shared
 * set, so a test can see what is there and what was taken away again. The module is imported once,
 * so its queue carries on from test to test.
 */
import { readFileSync } from 'node:fs'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getBotCheckToken, isBotCheckEnabled } from './bot-check'

/** As much of an element as the check touches. */
class Part extends EventTarget {
  id = ''
  src = ''
  style = {}
  dataset: Record<string, string> = {}
  /**
   * A separate object for each part, because the bridge compares a message's source with it by
   * identity.
   */
  contentWindow = {}
  setAttribute() {}
  remove() {
    onPage.delete(this)
  }
}
const onPage = new Set<Part>()
let mostWidgetsAtOnce = 0
/**
 * Counts the widgets at each append, by the data attribute their containers carry. The peak would
 * show two running together even if both were gone by the end.
 */
function append(part: Part) {
  onPage.add(part)
  const widgets = [...onPage].filter(({ dataset }) => dataset.tovTurnstile)
  mostWidgetsAtOnce = Math.max(mostWidgetsAtOnce, widgets.length)
}
let page: EventTarget & { turnstile?: unknown; botCheckFails?: boolean }

/**
 * Makes a new window each time, so the vendor's object from an earlier test is gone and the script
 * is needed again. Entries in config win over the two defaults.
 */
function visit(origin: string, config: object) {
  const { hostname } = new URL(origin)
  page = Object.assign(new EventTarget(), { location: { origin, hostname } })
  vi.stubGlobal('window', page)
  vi.stubGlobal('__TOV_PUBLIC_CONFIG__', {
    publicOrigin: 'https://tovera.test',
    turnstileScriptUrl: 'https://vendor.test/script.js',
    ...config,
  })
}

const scriptOnPage = () => [...onPage].find(({ id }) => id === 'tov-turnstile-api')

/**
 * Waits for the element first, since it is added only after the check's dynamic imports. The
 * vendor's file must run before the load event, because the listener looks for window.turnstile as
 * soon as it hears it.
 */
async function scriptArrives() {
  await vi.waitFor(() => expect(scriptOnPage()).toBeDefined())
  new Function('window', readFileSync('tests/bot-check-vendor.js', 'utf8'))(page)
  scriptOnPage()?.dispatchEvent(new Event('load'))
}

beforeEach(() => {
  onPage.clear()
  vi.stubGlobal('document', {
    createElement: () => new Part(),
    getElementById: (id: string) => [...onPage].find((part) => part.id === id) ?? null,
    head: { append },
    body: { append },
  })
})
afterEach(() => vi.useRealTimers())

test.each([
  [{ turnstileEnabled: false }, 'tovera.test', false],
  [{ turnstileEnabled: true }, 'preview.test', true],
  [{}, ' WWW.tovera.test ', true],
  [{}, 'tovera.test', true],
  [{}, 'preview.test', false],
])('with %o the check on %s is made: %s', (config, hostname, made) => {
  visit('https://tovera.test', {})
  expect(isBotCheckEnabled(config, hostname)).toBe(made)
})

test('where no key is set, requests go without a token', async () => {
  // The check is switched on here, but the default key applies to the public host alone, so
  // preview.test ends up with none.
  visit('https://preview.test', { turnstileEnabled: true, turnstileDefaultSiteKey: 'public site only' })
  expect(await getBotCheckToken('guest-start')).toBeUndefined()
  expect(onPage.size).toBe(0)
})

test('checks run one after another, and a failed one stops nobody else', async () => {
  visit('https://tovera.test', { turnstileDefaultSiteKey: 'key' })
  // All three are asked for at once. The first has spaces, which the widget's pattern for actions
  // refuses before any script is loaded, and the queue moves on to the second.
  const checks = ['not an action', 'guest-start', 'auth-login'].map(getBotCheckToken)
  const outcomes = Promise.allSettled(checks)
  await scriptArrives()
  expect(await outcomes).toMatchObject([
    { reason: new Error('Invalid Turnstile action') },
    { value: 'guest-start:good' },
    { value: 'auth-login:good' },
  ])
  expect(mostWidgetsAtOnce).toBe(1)

  page.botCheckFails = true
  await expect(getBotCheckToken('auth-login')).rejects.toThrow('Turnstile security check failed')
  // The failed widget's container is gone, and the script's element stays for later checks.
  expect([...onPage]).toEqual([scriptOnPage()])
})

test('a script that comes late still serves the next check', async () => {
  vi.useFakeTimers()
  visit('https://tovera.test', { turnstileSiteKey: 'key' })
  // The expectation is attached before the clock moves, so the rejection already has a handler
  // when it comes.
  const late = expect(getBotCheckToken('guest-start')).rejects.toThrow('timed out while loading')
  await vi.advanceTimersByTimeAsync(15_000)
  await late
  // The timeout left the script's element on the page, so this attempt finds it by its id and
  // waits for the same load event.
  const next = getBotCheckToken('guest-start')
  vi.useRealTimers()
  await scriptArrives()
  expect(await next).toBe('guest-start:good')
})

test('a script that could not load is asked for anew', async () => {
  visit('https://tovera.test', { turnstileSiteKey: 'key' })
  const failed = expect(getBotCheckToken('guest-start')).rejects.toThrow('could not load')
  await vi.waitFor(() => expect(scriptOnPage()).toBeDefined())
  const dead = scriptOnPage()
  dead?.dispatchEvent(new Event('error'))
  await failed
  const next = getBotCheckToken('guest-start')
  // The error took the dead element off the page, so the new attempt has to add a different one.
  await vi.waitFor(() => expect(scriptOnPage()).not.toBe(dead))
  await scriptArrives()
  expect(await next).toBe('guest-start:good')
})

test('in the Android app, only the answer of our own frame to this very check counts', async () => {
  visit('https://localhost', { turnstileEnabled: true })
  vi.stubGlobal('ToveraAppShell', { platform: 'android', native: true })
  const token = getBotCheckToken('auth-login')
  await vi.waitFor(() => expect(onPage.size).toBe(1))
  const [frame] = onPage
  const asked = new URL(frame?.src ?? '')
  expect(asked.origin + asked.pathname).toBe('https://tovera.test/__turnstile/native-bridge')
  const known = Object.fromEntries(new URLSearchParams(asked.hash.slice(1)))

  const right = { source: frame?.contentWindow, origin: asked.origin }
  const data = { type: 'tov:native-turnstile', ...known, token: 'right' }
  // The first four each break one rule: the source window, the origin, the nonce, or the limit of
  // 2048 characters. They are sent before the right one, so accepting any of them would settle the
  // token with the wrong value.
  const messages = [
    { ...right, source: page, data: { ...data, token: 'another frame' } },
    { ...right, origin: 'https://evil.test', data: { ...data, token: 'another origin' } },
    { ...right, data: { ...data, nonce: 'x', token: 'another check' } },
    { ...right, data: { ...data, token: 'x'.repeat(2049) } },
    { ...right, data },
  ]
  for (const message of messages) page.dispatchEvent(Object.assign(new Event('message'), message))
  expect(await token).toBe('right')
  expect(onPage.size).toBe(0)
})
