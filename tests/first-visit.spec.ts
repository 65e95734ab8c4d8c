import { forgetSignIn } from './kept-key'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const mum = (page: Page) => page.getByRole('link', { name: "Open Mum's Christmas gift list" })

test.beforeEach(async ({ page }) => {
  await stayGuest(page)
  await planFor(page, 'Mum')
})

test('a visit takes few requests, all pages loaded ahead included', async ({ page }) => {
  const requests: string[] = []
  page.on('request', (request) => {
    const url = request.url()
    // An import finds in the browser's cache what was fetched for it.
    const isKept = request.resourceType() === 'script' && requests.includes(url)
    if (!url.startsWith('data:') && !isKept) requests.push(url)
  })
  await page.reload()
  await expect(mum(page)).toBeVisible()
  await expect.poll(() => requests.filter((url) => /\/people-.*js$/.test(url))).toHaveLength(1)
  await page.waitForLoadState('networkidle')
  expect(requests.length).toBeLessThanOrEqual(40)
})

test('what was pressed while its code was lost opens later, and the last of it alone', async ({ page }) => {
  await page.route('**/assets/overlays-*.js', (route) => route.abort())
  await page.reload()
  await page.getByRole('button', { name: 'Open events list' }).click()
  await page.getByRole('button', { name: 'Add person' }).first().click()
  await page.unroute('**/assets/overlays-*.js')
  await expect(page.getByRole('dialog', { name: 'Add a person' })).toBeVisible()
  await expect(page.getByRole('dialog', { includeHidden: true })).toHaveCount(1)
})

test('people and gifts are there before the application, but only for whoever asked', async ({
  page,
  context,
}) => {
  const bringApplication = await holdApplication(page)
  const answers = ['rooms', 'items'].map((table) => page.waitForResponse(`**/tables/${table}`))
  await page.reload({ waitUntil: 'commit' })
  await Promise.all(answers)

  const other = await context.newPage()
  await other.goto('/login')
  await forgetSignIn(other)
  await other.goto('/christmas')
  await expect(other.getByRole('button', { name: "I'll do this later" })).toBeVisible()

  bringApplication()
  await expect(page.getByRole('button', { name: "I'll do this later" })).toBeVisible()
  await expect(mum(page)).toBeHidden()
})

/** Keeps the application's main script back, until it is told otherwise. */
async function holdApplication(page: Page) {
  let bring = () => {}
  const wanted = new Promise<void>((resolve) => {
    bring = resolve
  })
  await page.route('**/assets/main-*.js', async (route) => {
    await wanted
    await route.continue()
  })
  return bring
}
