/*
 * Follows the news of visitors to the owner of the service. A push service run by the test records
 * what the server sends, and a made-up app shell in the page plays the phone, so both ends can be
 * checked. The owner and Anna sign in in separate contexts, and the order of their visits matters:
 * the owner starts the trial first, and Anna's visit then causes a push.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { startOwnServer } from './own-server'
import { addAccount, signIn } from './prepared-account'
import { startPushService } from './push-service'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** Puts the Android app's side in place. */
const onAndroid = (page: Page) =>
  page.addInitScript(() => {
    const listeners: Record<string, (what: unknown) => void> = {}
    const granted = async () => ({ display: 'granted', receive: 'granted' })
    // Keeps the scheduled reminders where the test can read them, under the key `phone`.
    const schedule = async (list: object) => localStorage.setItem('phone', JSON.stringify(list))
    const PushNotifications = {
      requestPermission: granted,
      // Hands the token to the listener for `registered`. That listener has to be added before;
      // otherwise `?.` drops the token without a word.
      register: async () => listeners.registered?.({ token: "the owner's phone" }),
      addListener: (event: string, hear: (what: unknown) => void) => {
        listeners[event] = hear
        return { remove: () => delete listeners[event] }
      },
    }
    globalThis.ToveraAppShell = {
      platform: 'android',
      native: true,
      plugins: { PushNotifications, LocalNotifications: { requestPermission: granted, schedule } },
    }
    // The service doesn't count machines.
    Object.defineProperty(Navigator.prototype, 'webdriver', { get: () => false })
  })

let push: Awaited<ReturnType<typeof startPushService>>
let server: Awaited<ReturnType<typeof startServer>>
test.beforeAll(async () => {
  // Comes first because the server is started with the settings of this service.
  push = await startPushService()
  server = await startServer()
})
test.afterAll(async () => {
  await server.end()
  push.end()
})

const startServer = () =>
  startOwnServer(
    (database) =>
      database.asServer(async (query) => {
        const owner = await addAccount(query, 'owner@example.test')
        // Makes this account the owner. Anna gets no such row, so she must see nothing of the
        // dashboard.
        await query(`insert into operators values ($1, 'owner')`, [owner.id])
        return { owner, anna: await addAccount(query, 'anna@example.test') }
      }),
    push.settings,
  )

test('the owner sees the service grow, and their phone learns when somebody comes', async ({ browser }) => {
  const { owner, anna } = server.filled
  const { viewport } = test.info().project.use
  const userAgent = 'Mozilla/5.0 (Linux; Android 16) Chrome/140.0'
  const pageOf = async (account: typeof owner) => {
    const context = await browser.newContext({ baseURL: server.address, viewport, userAgent })
    await signIn(context, server.address, account)
    const page = await context.newPage()
    await onAndroid(page)
    return page
  }

  const page = await pageOf(owner)
  await openPage(page, '/notification-settings')
  const dashboard = page.getByRole('region', { name: 'Private owner growth notifications' })
  // The two accounts from the filling: the owner's own and Anna's.
  await expect(dashboard.getByText('New registered user')).toHaveCount(2)
  await button(page, 'Start 7-day live-alert trial').click()
  await expect(page.getByText('Seven-day live alert trial is active')).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('phone'))).toContain('Keep live alerts?')
  expect(await barriers(page)).toEqual([])
  expect(push.pushed).toEqual([])

  const visitor = await pageOf(anna)
  await openPage(visitor, '/notification-settings')
  // Polled, as the push may arrive after the page has opened. With an array `toMatchObject`
  // compares the length too, so a second push would fail.
  await expect.poll(() => push.pushed).toMatchObject([{ token: "the owner's phone" }])
  await expect(visitor.getByRole('heading', { name: 'Gift-planning reminders on this phone' })).toBeVisible()
  await expect(visitor.getByText(/owner/i)).toHaveCount(0)

  // What was there before is no news on this device; what comes now is told on every page.
  await openPage(page, '/favourites')
  const guest = await browser.newPage({ baseURL: server.address })
  await openPage(guest, '/christmas')
  await expect(page.getByText('New guest account!')).toBeVisible()
  // Checked after the guest's notice has come, so that a wrong one for the older accounts has had
  // its chance to appear.
  await expect(page.getByText('New registered user!')).toHaveCount(0)
})
