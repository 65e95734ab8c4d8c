import { barriers } from './accessibility'
import { openPage } from './open-page'
import { expect, test } from './test'

/** Every page we have. A new one joins with a line here. */
const pages = [
  '/login',
  '/register',
  '/start',
  '/forgot-password',
  '/reset-password',
  '/auth/link',
  '/nothing',
  '/year-in-review?year=1066',
  '/all-plans',
  '/christmas',
  '/person/nobody',
  '/archived-people',
  '/extra-expenses',
  '/wrapping-mode',
  '/returns',
  '/gift-stash',
  '/gift-inbox',
  '/import-gifts',
  '/gift/nobody',
  '/my-events',
  '/search',
  '/search?status=bought&price=25_50',
]

for (const path of pages) {
  test(`${path} can be used by everyone`, async ({ page }) => {
    await openPage(page, path)
    // What stands there while a page loads is judged by itself.
    await page.locator('h1').first().waitFor()
    expect(await barriers(page)).toEqual([])
  })
}
