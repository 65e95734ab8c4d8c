/*
 * Checks the pages that open without signing in: they must be readable and well linked without
 * scripts, light to load, described for search engines and free of accessibility barriers. The
 * tests share the list publicPages, or just its guides, so a page added there is covered by them
 * too. The last test instead sends damaged bodies to a server function.
 */
import { firstScripts } from '../scripts/bench/first-scripts'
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
].map((guide) => `/guides/${guide}`)

const legal = ['/privacy', '/data-use', '/terms', '/delete-account-info', '/support', '/newsletter']
const publicPages = ['/', '/community', '/android', ...guides, ...legal]

test('public pages read well without scripts, and their links lead somewhere', async ({
  browser,
  request,
}) => {
  const page = await browser.newPage({ javaScriptEnabled: false })
  const targets = new Set<string>()
  for (const path of publicPages) {
    await page.goto(path)
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible()
    const links = await page.getByRole('link').all()
    // A link without an address is kept as 'nowhere', so it is requested below like the others
    // instead of being passed over.
    for (const link of links) targets.add((await link.getAttribute('href')) ?? 'nowhere')
  }
  await page.close()
  const own = [...targets].filter((target) => !target.startsWith('https:'))
  for (const target of own) expect((await request.get(target)).status(), target).toBe(200)
})

test('strangers load little more than the sign-in page does', async ({ request }) => {
  const read = async (address: string) => (await request.get(address)).text()
  const signIn = await firstScripts(read, '/login')
  const keys = ['/share/', '/join-household/', '/occasion-invite/', '/plan-invite/', '/wishlist-invite/']
  for (const path of [
    ...publicPages,
    ...keys.map((page) => `${page}key`),
    '/deals/gifts',
    '/register',
    '/start',
  ]) {
    // Measured against the sign-in page: if that counts 100, a page must stay below 125. The soft
    // check lets the loop go on, so one run names every page that is too heavy.
    expect.soft((await firstScripts(read, path)) / signIn, path).toBeLessThan(1.25)
  }
})

test('search engines read on each page what it is, under its one address', async ({ page }) => {
  for (const path of ['/', ...guides]) {
    await page.goto(path)
    const canonical = await page.locator('link[rel="canonical"]').getAttribute('href')
    const written = await page.locator('[type="application/ld+json"]').allTextContents()
    const things = written.map((text) => JSON.parse(text)).flatMap((data) => data['@graph'] ?? [data])
    expect(things.find(({ '@type': type }) => /^Web(Site|Page)$/.test(type)).url).toBe(canonical)
  }
})

for (const path of publicPages) {
  test(`${path} can be read with a keyboard, a screen reader and large text`, async ({ page }) => {
    await openPage(page, path)
    const found = await barriers(page)
    // Both lists of guides go by the same name.
    const others = found.filter((barrier) => !barrier.startsWith('landmark-unique'))
    expect(others).toEqual([])
  })
}

test('what no page of ours would send is a wrong request, not a failure of the server', async ({
  page,
  request,
}) => {
  // Waiting starts before the navigation, otherwise the request could be over before anyone
  // listens.
  const [asked] = await Promise.all([
    page.waitForRequest('**/_serverFn/**'),
    page.goto('/join-household/key'),
  ])
  const asks = async (data: string | null) => {
    const headers = { ...asked.headers(), 'sec-fetch-site': 'same-origin' }
    // A Buffer is sent byte for byte, so torn JSON arrives torn.
    return (await request.post(asked.url(), { data: Buffer.from(data ?? ''), headers })).status()
  }
  // The untouched body must succeed first. This proves that address and headers are accepted, so
  // each 400 below is due to the body alone.
  expect(await asks(asked.postData())).toBe(200)
  for (const data of ['', '{"torn', 'null', '{}', '{"t":{"t":99},"f":63,"m":[]}'])
    expect(await asks(data), data).toBe(400)
})
