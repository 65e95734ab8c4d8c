/*
 * Opens each listed guide without JavaScript to check its headings, structured data and links, and
 * once more normally to look for accessibility barriers.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { expect, test } from './test'

const guides = [
  'birthday-gift-planner',
  'christmas-budget-planner',
  'christmas-gift-planner',
  'christmas-present-tracker',
  'gift-budget-tracker',
  'gift-ideas-organiser',
  'gift-planning-guide',
  'wishlist-maker',
]

test('guides read well without scripts, and their links lead somewhere', async ({ browser, request }) => {
  const page = await browser.newPage({ javaScriptEnabled: false })
  // A set, because guides may share links: each address is requested once, after the pages have
  // been read.
  const targets = new Set<string>()
  for (const guide of guides) {
    await page.goto(`/guides/${guide}`)
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible()
    await expect(page.getByRole('heading', { name: /questions/i })).toBeVisible()
    const data = JSON.parse((await page.locator('[type="application/ld+json"]').textContent()) ?? '')
    const canonical = await page.locator('link[rel="canonical"]').getAttribute('href')
    expect(data['@graph'][0].url).toBe(canonical)
    const links = await page.getByRole('link').all()
    // A link without an address is requested as “nowhere” instead of being skipped.
    for (const link of links) targets.add((await link.getAttribute('href')) ?? 'nowhere')
  }
  await page.close()
  // The address doubles as the assertion's message, so a failure names the broken link.
  for (const target of targets) expect((await request.get(target)).status(), target).toBe(200)
})

test('guides can be read with a keyboard, a screen reader and large text', async ({ page }) => {
  for (const guide of guides) {
    await openPage(page, `/guides/${guide}`)
    const found = await barriers(page)
    // Both lists of guides go by the same name.
    const others = found.filter((barrier) => !barrier.startsWith('landmark-unique'))
    // Comparing with an empty list, not a count, makes a failure print the barriers themselves.
    expect(others, guide).toEqual([])
  }
})
