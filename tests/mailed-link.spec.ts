import { randomUUID } from 'node:crypto'
import { barriers } from './accessibility'
import { linksMailedTo } from './outbox'
import { expect, test } from './test'

test('a mailed link signs in on another device, once', async ({ page, request, baseURL, browser }) => {
  const email = `${randomUUID()}@example.test`
  const entry = { email, password: 'tinsel and holly', redirectTo: `${baseURL}/auth/callback` }
  await expect(await request.post('/backend/v1/auth/sign-up', { data: entry })).toBeOK()
  const [link = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' })

  // What a mail scanner does: it opens the address, but runs nothing.
  await expect(await request.get(link)).toBeOK()
  const arrived = page.waitForURL('**/auth/callback')
  await page.goto(link)
  await arrived
  await expect.poll(() => page.evaluate(() => localStorage.getItem('tov.sign-in.v1'))).toContain(email)

  const elsewhere = await (await browser.newContext()).newPage()
  await elsewhere.goto(link)
  await expect(elsewhere.getByRole('alert')).toHaveText(/has been used already/)
  expect(await barriers(elsewhere)).toEqual([])
  await elsewhere.getByRole('link', { name: 'Go to sign in' }).click()
  await expect(elsewhere.getByRole('heading', { name: 'Welcome back' })).toBeVisible()
})

test('a link opened without a connection can be tried again', async ({ page }) => {
  await page.route('**/auth/link', (route) =>
    route.request().method() === 'POST' ? route.abort() : route.continue(),
  )
  await page.goto('/auth/link#a-code')
  await expect(page.getByRole('alert')).toHaveText('Check your connection and try again.')
  await page.unroute('**/auth/link')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('alert')).toHaveText(/This link is not complete/)
})
