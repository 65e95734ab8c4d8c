/*
 * Measures what a visit loads and when. Every test starts as a guest who already plans for Mum.
 * Some count requests or weigh scripts against limits, with the page's clock held still where
 * loading ahead must not interfere. Others hold back or drop a script and check what works without
 * it, and whose data is shown once it arrives. Listeners and waits are set up before the page is
 * opened, since they would miss earlier traffic.
 */
import { forgetSignIn } from './kept-key'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, type Response, test } from './test'

const mum = (page: Page) => page.getByRole('link', { name: "Open Mum's Christmas gift list" })

test.beforeEach(async ({ page }) => {
  await stayGuest(page)
  await planFor(page, 'Mum')
})

test('a visit takes few requests, all pages loaded ahead included', async ({ browser, context }) => {
  // A new context starts with an empty cache but takes over the guest's storage, so this counts as
  // a first visit by somebody who has a plan.
  const elsewhere = await browser.newContext({ storageState: await context.storageState() })
  const page = await elsewhere.newPage()
  await stayGuest(page)
  const requests: string[] = []
  page.on('request', (request) => requests.push(request.url()))
  // What a browser finds in its cache it reports too, one release more often than the next.
  const network = await elsewhere.newCDPSession(page)
  // Kept by id, because a redirect announces the same request again and must not be counted as a
  // second one under way.
  const onTheirWay = new Set<string>()
  let travelled = 0
  network.on('Network.requestWillBeSent', ({ requestId }) => onTheirWay.add(requestId))
  network.on('Network.loadingFailed', ({ requestId }) => onTheirWay.delete(requestId))
  network.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    onTheirWay.delete(requestId)
    // Nothing travelled for an answer from the cache, so its length is 0 and it isn't counted.
    if (encodedDataLength > 0) travelled++
  })
  await network.send('Network.enable')
  // However long a busy machine takes to start the page, what was asked ahead is new by then.
  await page.clock.setFixedTime(Date.now())
  await page.goto('/christmas')
  await expect(mum(page)).toBeVisible()
  // Shows that loading ahead has begun. Without it, the set could be empty for a moment before the
  // first of those requests, and the count would come too early.
  await expect.poll(() => requests.some((url) => /\/people-.*js$/.test(url))).toBe(true)
  await expect.poll(() => onTheirWay.size).toBe(0)
  // The lower limit guards the count itself: if the browser's events stopped arriving, 0 would
  // pass the upper one.
  expect(travelled).toBeGreaterThan(20)
  expect(travelled).toBeLessThanOrEqual(50)
  expect(requests.filter((url) => url.endsWith('/tables/rooms'))).toHaveLength(1)
})

test('every page opens with few scripts, and its sheets and menus come later', async ({ page }) => {
  // What is loaded ahead waits until the page is quiet, which it never is while the clock stands still.
  await page.clock.install()
  // Time can only be moved forward, so the stop lies an hour ahead of the clock that install has
  // just started.
  await page.clock.pauseAt(Date.now() + 3_600_000)
  const weights: Record<string, number> = {}
  // One after the other, since all paths share a page and its listener.
  for (const path of Object.keys(heaviest)) weights[path] = await scriptsOf(page, path)
  // Keeps path and weight, so a failure shows which page grew and to what. A page exactly at its
  // limit passes.
  const tooHeavy = Object.entries(weights).filter(([path, weight]) => weight > (heaviest[path] ?? 0))
  expect(tooHeavy).toEqual([])
})

/** In kB, as they travel, with what it takes to call functions of the server. Strangers come to the first ones. */
const heaviest: Record<string, number> = {
  ...{ '/': 155, '/login': 140, '/share/x': 150, '/join-household/x': 158, '/christmas': 160 },
  ...{ '/all-plans': 210, '/birthdays': 207, '/person/x': 200, '/occasion/x': 200, '/household': 200 },
  ...{ '/settings': 210, '/gift-stash': 205, '/returns': 205, '/offers': 235, '/import-gifts': 220 },
}

test('home calls functions of the server without the code of other pages', async ({ page }) => {
  // Only members are shown what others share with them.
  await page.evaluate(() => {
    const name = 'tov.sign-in.v1'
    const kept = JSON.parse(localStorage.getItem(name) ?? '')
    Object.assign(kept.user, { is_anonymous: false, email: 'jo@example.co.uk' })
    localStorage.setItem(name, JSON.stringify(kept))
  })
  // As above.
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 60_000)
  const requests: string[] = []
  page.on('request', (request) => requests.push(request.url()))
  // Waits from before the page is opened, as the call may go out while it still loads.
  const call = page.waitForRequest('**/_serverFn/**')
  await page.goto('/all-plans')
  await call
  expect(requests.filter((url) => /\/(later|overlays)-.*js$/.test(url))).toEqual([])
})

test('what was pressed while its code was lost opens later, and the last of it alone', async ({ page }) => {
  await page.route('**/assets/overlays-*.js', (route) => route.abort())
  await page.reload()
  await page.getByRole('button', { name: 'Open events list' }).click()
  await page.getByRole('button', { name: 'Add person' }).first().click()
  await page.unroute('**/assets/overlays-*.js')
  await expect(page.getByRole('dialog', { name: 'Add a person' })).toBeVisible()
  // Hidden dialogs count too, so the events pressed first can't be lying open behind the second
  // one.
  await expect(page.getByRole('dialog', { includeHidden: true })).toHaveCount(1)
})

test('home has asked for the household before the application is there', async ({ page }) => {
  const bringApplication = await holdApplication(page)
  const answer = page.waitForResponse('**/procedures/open_planning')
  // Waiting for the page to load would never end here, because the script held back belongs to it.
  await page.goto('/all-plans', { waitUntil: 'commit' })
  // The answer arrives while the main script is still held, so something else on the page must
  // have asked.
  await answer
  bringApplication()
  await expect(page.getByRole('group', { name: 'Your plans' })).toBeVisible()
})

test('people and gifts are there before the application, but only for whoever asked', async ({
  page,
  context,
}) => {
  const bringApplication = await holdApplication(page)
  const answers = ['rooms', 'items'].map((table) => page.waitForResponse(`**/tables/${table}`))
  await page.reload({ waitUntil: 'commit' })
  await Promise.all(answers)

  // Shares storage with the first tab, so signing out here changes who is signed in there, after
  // that tab's answers have come in.
  const other = await context.newPage()
  await other.goto('/login')
  await forgetSignIn(other)
  await other.goto('/christmas')
  await expect(other.getByRole('button', { name: "I'll do this later" })).toBeVisible()

  // Only now can the first tab use what was fetched. It must see that the answers belong to
  // somebody else and leave Mum out.
  bringApplication()
  await expect(page.getByRole('button', { name: "I'll do this later" })).toBeVisible()
  await expect(mum(page)).toBeHidden()
})

async function scriptsOf(page: Page, path: string) {
  // What the page before still waits for isn't this one's.
  await page.goto('about:blank')
  // Kept by address, so a script that is answered twice weighs once.
  const sizes = new Map<string, number>()
  const weigh = (answer: Response) => {
    if (answer.url().endsWith('.js')) sizes.set(answer.url(), Number(answer.headers()['content-length']))
  }
  page.on('response', weigh)
  // Returns once the network has been quiet for half a second, so scripts asked for by other
  // scripts are weighed too.
  await page.goto(path, { waitUntil: 'networkidle' })
  page.off('response', weigh)
  // From bytes to kB: 155,000 bytes give 155, the limit for the home page.
  return [...sizes.values()].reduce((sum, size) => sum + size, 0) / 1000
}

/** Keeps the application's main script back, until it is told otherwise. */
async function holdApplication(page: Page) {
  // A promise runs its function at once, so this is replaced by the real resolve before it is
  // returned.
  let bring = () => {}
  const wanted = new Promise<void>((resolve) => {
    bring = resolve
  })
  await page.route('**/assets/main-*.js', async (route) => {
    // All requests for the script wait for the same promise. Once it is resolved, later ones pass
    // without delay.
    await wanted
    await route.continue()
  })
  return bring
}
