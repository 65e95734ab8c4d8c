/*
 * Follows how a page finds out who its visitor is: as a new guest, as somebody the device
 * remembers, or on the www host. Calls that start a guest are cut or left open to see how the page
 * recovers. For remembered people, `signIn` puts one user into storage and lets the server answer
 * with another, and the tests check which of the two the page follows. Routes and stored values
 * must be set before `goto`, since the page asks as it opens.
 */
import type { User } from '~/app/core/backend/user'
import { expect, type Page, test } from './test'

const someone = {
  id: '5b0c1a52-7a35-4c0e-9f5d-0a3f3c1e2d47',
  email: 'anna@example.org',
  is_anonymous: false,
  created_at: '2026-01-01T00:00:00Z',
  last_sign_in_at: '2026-01-01T00:00:00Z',
  user_metadata: { tov_email_first_password_pending: true },
} satisfies User

/** Stands there once somebody is signed in. */
const frame = (page: Page) => page.getByRole('navigation', { name: 'Primary navigation' })

test('a visitor starts planning at once, and is the same guest after a reload', async ({ page }) => {
  const starts: string[] = []
  // Listening starts before the first visit, so no start is missed over both loads. One in total
  // means that the reload used the guest already there.
  page.on('request', (request) => request.url().endsWith('/auth/guest') && starts.push(request.url()))
  await page.goto('/all-plans')
  await expect(frame(page)).toBeVisible()
  await page.reload()
  await expect(frame(page)).toBeVisible()
  expect(starts).toHaveLength(1)
})

test('a start that fails says that nothing is lost, and can be tried again', async ({ page }) => {
  await page.route('**/auth/guest', (route) => route.abort(), { times: 1 })
  await page.goto('/all-plans')
  await expect(page.getByRole('alert')).toContainText("We couldn't start your private gift planner")
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(frame(page)).toBeVisible()
})

test('a start that failed while the server was away goes on once it is back', async ({ page }) => {
  await page.route('**/auth/guest', (route) => route.abort(), { times: 1 })
  // The page looks for the server with HEAD requests to this file, so cutting it as well keeps the
  // server away.
  await page.route('**/manifest.webmanifest', (route) => route.abort())
  // The wait is set up before the visit, as the failure could otherwise pass unseen.
  const missed = page.waitForEvent('requestfailed', (request) => request.method() === 'HEAD')
  await page.goto('/all-plans')
  await missed
  // Let through only after one look has failed. Nobody presses a button here: the page has to go
  // on by itself.
  await page.unroute('**/manifest.webmanifest')
  await expect(frame(page)).toBeVisible()
})

test('a slow start says so, and offers to load the page again', async ({ page }) => {
  await page.clock.install()
  await page.route('**/auth/guest', () => {}, { times: 1 })
  await page.goto('/all-plans')
  // Empty status elements are left out, so only the one with something to say is matched.
  const status = page.getByRole('status').filter({ hasText: /./ })
  await expect(status).toContainText('Getting your lists ready…')
  // The page may not have set its timer when the clock first moves, so each round moves it another
  // 1.7 seconds and looks again briefly.
  await expect(async () => {
    await page.clock.runFor(1700)
    await expect(status).toContainText('Still working…', { timeout: 100 })
  }).toPass()
  await page.clock.runFor(8000)
  await expect(status).toContainText('Taking longer than usual')
  // Only the first call is held open, so the one made after this press reaches the server.
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(frame(page)).toBeVisible()
})

test('a page that waits for the network loads again once it is back', async ({ page, context }) => {
  await page.route('**/auth/guest', () => {}, { times: 1 })
  const asked = page.waitForRequest('**/auth/guest')
  await page.goto('/all-plans')
  // The network may go only once the call is on its way, or the page would be offline from the
  // start instead of waiting.
  await asked
  await context.setOffline(true)
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await context.setOffline(false)
  await expect(frame(page)).toBeVisible()
})

test.describe('somebody who signed up with an address alone', () => {
  test('chooses a password first', async ({ page }) => {
    await signIn(page, someone)
    await page.goto('/all-plans')
    await expect(page).toHaveURL('/reset-password?setup=1')
  })

  test('is led there from an open page once the address is confirmed elsewhere', async ({ page }) => {
    // One who came back after months would be asked to save their list first.
    await signIn(page, { ...someone, is_anonymous: true, created_at: new Date().toISOString() })
    // Refused data would make the page ask who is signed in before it is looked at again.
    await page.route(/\/(tables|procedures)\//, (route) => route.abort())
    await page.goto('/all-plans')
    await expect(frame(page)).toBeVisible()
    // The route added last is asked first, so this answer takes over from the one set by `signIn`:
    // the guest now has a confirmed address but no password yet.
    await page.route('**/auth/user', (route) => route.fulfill({ json: { user: someone } }))
    // The page may leave before the call is answered, or has even begun: it also asks once as it opens.
    await page.evaluate(() => window.dispatchEvent(new Event('focus'))).catch(() => {})
    await expect(page).toHaveURL('/reset-password?setup=1')
  })

  test('goes on planning when the password was chosen on another device', async ({ page }) => {
    await signIn(page, { ...someone, user_metadata: {} })
    await page.goto('/all-plans')
    await expect(frame(page)).toBeVisible()
    await page.goto('/reset-password?setup=1')
    await expect(page).toHaveURL('/christmas')
  })

  test('is no guest any more when all of it was done on another device', async ({ page }) => {
    const { email } = someone
    // The device still remembers a guest without an address, while the server answers with a
    // member. The address on the page can therefore only come from the server.
    await signIn(
      page,
      { ...someone, user_metadata: {} },
      { email: null, is_anonymous: true, user_metadata: {} },
    )
    await page.goto('/settings')
    await expect(page.getByRole('main')).toContainText(email)
  })
})

test.describe('on the www host', () => {
  // Query and fragment are part of the address, so a visitor who stays must keep both.
  const address = 'http://www.tovera.test/all-plans?from=mail#top'

  // A request may still be on its way through `route.fetch` when the test ends, and its failure
  // should not count against the test.
  test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }))

  test('a new visitor is moved to the public host, each time', async ({ page, baseURL }) => {
    await openHosts(page, baseURL)
    // This choice alone must not count as something worth staying for, or the visitor would not be
    // moved.
    await page.addInitScript(() => localStorage.setItem('tov.analytics.choice.v1', 'accepted'))
    for (const path of ['/all-plans?from=mail#top', '/all-plans']) {
      await page.goto(`http://www.tovera.test${path}`)
      await expect(page).toHaveURL(`http://tovera.test${path}`)
    }
  })

  // Each function runs in the browser before the page's own scripts, so the page finds something
  // kept there when it decides whether to move.
  for (const [what, keep] of [
    ['anything stored', () => localStorage.setItem('tovera:calm-view', 'true')],
    ['a database', () => indexedDB.open('drafts')],
  ] as const) {
    test(`a visitor with ${what} stays`, async ({ page, baseURL }) => {
      await openHosts(page, baseURL)
      await page.addInitScript(keep)
      await page.goto(address)
      await expect(frame(page)).toBeVisible()
      await expect(page).toHaveURL(address)
    })
  }
})

/** The device remembers somebody without a password; the server answers who they are now. */
async function signIn(page: Page, now: User, remembered: Partial<User> = {}) {
  await page.addInitScript(
    (kept) => localStorage.setItem('tov.sign-in.v1', kept),
    JSON.stringify({
      key: 'key',
      user: { ...someone, ...remembered },
      confirmedAt: Date.now() - 120_000,
    }),
  )
  await page.route('**/auth/user', (route) => route.fulfill({ json: { user: now } }))
}

/** Lets the server answer under the public and the www host. */
async function openHosts(page: Page, baseURL = '') {
  await page.route(/^http:\/\/(www\.)?tovera\.test\//, async (route) => {
    const request = route.request()
    const { pathname, search } = new URL(request.url())
    // Neither host name has to exist: the request goes to the test server with the same path and
    // query, and its origin header is changed to match.
    const response = await route.fetch({
      url: new URL(pathname + search, baseURL).href,
      headers: { ...request.headers(), origin: baseURL },
    })
    if (request.resourceType() !== 'document') return route.fulfill({ response })
    const hosts = '"publicOrigin":"http://tovera.test","wwwOrigin":"http://www.tovera.test"'
    // Only the page itself carries these settings. The first `publicOrigin` found is replaced by
    // both hosts, and a page without one would pass through unchanged, with no error.
    const body = (await response.text()).replace(/"publicOrigin":"[^"]*"/, hosts)
    return route.fulfill({ response, body })
  })
}
