/*
 * Checks what the planning page shows when the network goes, returns, or was missing from the
 * start. Tests that stay on an open page use setOffline, which cuts everything. Those that reload
 * use cutBackend, which leaves the page's own files within reach. Each begins with openPlans,
 * since a copy on the device comes from an earlier visit.
 */
import { type BrowserContext, expect, type Page, test } from './test'

/**
 * Both words are needed: "Back online" has to be found as well as the offline texts.
 */
const bar = (page: Page) => page.getByRole('status').filter({ hasText: /offline|online/ })
const loadError = (page: Page) =>
  page.getByRole('alert').filter({ hasText: "Your gift planning couldn't load" })

test('losing the network says what still works; its return brings the latest', async ({ page, context }) => {
  await openPlans(page)
  await context.setOffline(true)
  await expect(bar(page)).toContainText('Changes can’t be saved until you reconnect.')

  let answer = () => {}
  // The promise hands its resolver out at once, so answer is the real one before the route can
  // wait for it. Holding the request back keeps the "Back online" text on show long enough to be
  // read.
  const held = new Promise<void>((done) => {
    answer = done
  })
  await page.route('**/procedures/open_planning', async (route) => {
    await held
    await route.continue()
  })
  await context.setOffline(false)
  await expect(bar(page)).toHaveText('Back online. Checking the latest saved data…')
  answer()
  await expect(bar(page)).toBeHidden()

  // A phone may sleep through the return.
  await page.evaluate(() => dispatchEvent(new Event('offline')))
  await expect(bar(page)).toContainText('offline')
  await page.evaluate(() => dispatchEvent(new Event('focus')))
  await expect(bar(page)).toBeHidden()
})

test('what was never opened before opens without a network too', async ({ page, context }) => {
  // Waiting starts before the page opens, or the file could arrive unnoticed. It shows that code
  // for a dialog nobody has opened is fetched ahead.
  const ahead = page.waitForResponse(/\/assets\/people-.*js$/)
  await openPlans(page)
  await ahead
  await page.waitForLoadState('networkidle')
  await context.setOffline(true)
  for (const name of ['Add person to Christmas', 'Open events list']) {
    await page.getByRole('button', { name }).click()
    await expect(page.getByRole('dialog')).toBeVisible()
    await page.keyboard.press('Escape')
    await expect(page.getByRole('dialog')).toBeHidden()
  }
  await page.getByRole('button', { name: 'Open Christmas menu' }).click()
  await page.getByRole('menuitem', { name: 'Archived people' }).click()
  await expect(page).toHaveURL('/archived-people')
})

test('plans that this device showed before open without a network', async ({ page, context }) => {
  await openPlans(page)
  // The copy may be written some time after the plans appear, and cutting the backend sooner could
  // leave nothing to show.
  await expect.poll(() => keptCopies(page)).toBe(1)
  await cutBackend(context)
  await page.reload()
  await expect(bar(page)).toContainText('Showing last-synced data where available.')
  await expect(page.getByRole('heading', { name: /^Christmas \d+/ })).toBeVisible()
})

test('without a copy on this device an offline start says that nothing is lost', async ({
  page,
  context,
}) => {
  await openPlans(page)
  // Runs on each load before the page's own scripts, so the copy is gone even if the old page
  // wrote one at the last moment.
  await context.addInitScript(() => {
    for (const name of Object.keys(localStorage)) {
      if (name.startsWith('tovera:offline-planning')) localStorage.removeItem(name)
    }
  })
  await cutBackend(context)
  await page.reload()
  await expect(loadError(page)).toContainText('Your saved gifts have not been removed.')
})

test('a full device still shows the plans', async ({ page }) => {
  await openPlans(page)
  await page.evaluate(() => {
    // Sizes halve from 4,194,304 characters down to 1, and the shift to 0 ends the loop. A size
    // that doesn't fit is skipped and a smaller one tried, so hardly a character stays free.
    for (let size = 1 << 22; size; size = size >> 1) {
      try {
        localStorage.setItem(`filler ${size}`, 'x'.repeat(size))
      } catch {
        // No room for this much.
      }
    }
  })
  await page.reload()
  await expect(page.getByRole('heading', { name: /^Christmas \d+/ })).toBeVisible()
})

async function openPlans(page: Page) {
  // Set up before going there, so that a quick answer isn't missed.
  const loaded = page.waitForResponse('**/tables/items')
  await page.goto('/christmas')
  await loaded
  await page.getByRole('button', { name: "I'll do this later" }).click()
}

const keptCopies = (page: Page) =>
  page.evaluate(
    () => Object.keys(localStorage).filter((name) => name.startsWith('tovera:offline-planning')).length,
  )

/** As in the phone apps, whose pages open from the phone itself. */
async function cutBackend(context: BrowserContext) {
  await context.route('**/backend/v1/**', (route) => route.abort())
  // The getter sits on navigator itself and hides the browser's own value from the page. Being an
  // init script, it takes effect with the next load, so callers reload afterwards.
  await context.addInitScript(() => Object.defineProperty(navigator, 'onLine', { get: () => false }))
}
