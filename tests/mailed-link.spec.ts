/*
 * Follows links from mails through opening, confirming and reopening, on the device that asked and
 * on others. Opening a link only shows a question; a button press is what uses it. Separate
 * browser contexts stand for separate devices, since each has its own cookies and storage. Several
 * tests drop the server's answer after it has done its work, to check that a second try or a later
 * visit carries on from there. Each address is random, so the mails of one test don't mix with
 * those of another.
 */
import { randomUUID } from 'node:crypto'
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { linksMailedTo } from './outbox'
import { planFor } from './planned-gifts'
import { expect, test } from './test'

test('a mailed link asks first, then signs in on another device, once', async ({
  page,
  request,
  baseURL,
  browser,
}) => {
  const email = `${randomUUID()}@example.test`
  const entry = { email, password: 'tinsel and holly', redirectTo: `${baseURL}/auth/callback` }
  // Signs up by a plain request, so no page of this test has chosen the password. That is why the
  // link leads to creating one.
  await expect(await request.post('/backend/v1/auth/sign-up', { data: entry })).toBeOK()
  const [link = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' })

  // What a mail scanner does: it opens the address, runs its scripts, and presses nothing.
  const scanner = await (await browser.newContext()).newPage()
  // Opens the link without pressing, and stays open. The link must still work for the page below.
  await scanner.goto(link)
  await expect(scanner.getByRole('heading', { name: 'Did you ask for this account?' })).toBeVisible()
  // Waiting starts before the press, because the callback address may be passed through quickly on
  // the way to the next page.
  const arrived = page.waitForURL('**/auth/callback')
  await page.goto(link)
  await page.getByRole('button', { name: 'Yes, open my account' }).click()
  await arrived
  // The password was chosen elsewhere, perhaps by somebody else.
  await expect(page.getByRole('heading', { name: 'Create your password' })).toBeVisible()
  // Polled, as the heading can appear before the sign-in has been written to storage.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('tov.sign-in.v1'))).toContain(email)

  // One who had the page open all the time learns of it too.
  await scanner.getByRole('button', { name: 'Yes, open my account' }).click()
  // This page asked its question while the link was unused, so the refusal can come only from the
  // press itself.
  await expect(scanner.getByRole('alert')).toHaveText(/has been used already/)
  expect(await barriers(scanner)).toEqual([])
  await scanner.getByRole('button', { name: 'Email me a new link' }).click()
  await expect(scanner.getByText(`A new link is on its way to ${email}.`)).toBeVisible()
  // The used link is still first in the outbox, so the new one is the second.
  const [, another = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' }, 2)
  await scanner.goto(another)
  await scanner.getByRole('button', { name: 'Yes, choose a password' }).click()
  await expect(scanner).toHaveURL('/reset-password')

  // Whoever is signed in goes straight on.
  await page.goto(link)
  // The same used link that was refused in the other context opens here without a question,
  // because this one is signed in.
  await expect(page.getByRole('heading', { name: 'Create your password' })).toBeVisible()
})

test('the first mail opens the list again and again, once the device that asked for it has signed in', async ({
  page,
  request,
  browser,
}) => {
  const email = `${randomUUID()}@example.test`
  await planFor(page, 'Mum')
  await openPage(page, '/register')
  await page.getByLabel('Your email address').fill(email)
  await page.getByRole('button', { name: 'Email me my setup link' }).click()
  const [link = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' })
  // Until it has come alive, the page knows nothing of the link.
  expect(await (await request.get('/auth/link')).text()).toContain('Signing you in…')

  const laptop = await (await browser.newContext()).newPage()
  await laptop.goto(link)
  await laptop.getByRole('button', { name: 'Yes, open my list' }).click()
  await expect(laptop.getByRole('heading', { name: 'Create your password' })).toBeVisible()
  // Somebody comes back to the page that waits for it.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  // This page didn't open the link itself; it learns from the server that the account was
  // confirmed on the laptop.
  await expect(page.getByText(/^Your list is safe in your account/)).toBeVisible()
  // The password is saved, but the answer gets lost.
  await laptop.route('**/auth/update', loseAnswer, { times: 1 })
  await laptop.getByLabel('New password').fill('tinsel and holly')
  const save = laptop.getByRole('button', { name: 'Save password and open my list' })
  await save.click()
  await expect(laptop.getByRole('alert')).toHaveText('Check your connection and try again.')
  // The first press has already changed the password on the server, so saving the same one again
  // must be accepted and not refused as used before.
  await save.click()
  await expect(laptop).toHaveURL('/christmas')
  // The waiting page now asks for the password as well, and gets in with the one chosen on the
  // laptop.
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password').fill('tinsel and holly')
  await page.getByRole('button', { name: 'Sign in' }).click()
  await expect(page).toHaveURL('/christmas')
  // Both devices are signed in by now, so the link takes each straight to the list, however often
  // it was used.
  for (const device of [laptop, page]) {
    await device.goto(link)
    await expect(device).toHaveURL('/christmas')
  }
})

test('a link whose answer got lost goes on in the same browser, with the list', async ({ page, request }) => {
  const email = `${randomUUID()}@example.test`
  await planFor(page, 'Mum')
  await openPage(page, '/register')
  await page.getByLabel('Your email address').fill(email)
  await page.getByRole('button', { name: 'Email me my setup link' }).click()
  const [link = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' })
  await page.goto(link)
  // Does the job of loseAnswer for a request whose answer sets cookies. route.fetch would share
  // those with the browser, and the page would then be signed in after all.
  const losesAnswer: Parameters<typeof page.route>[1] = async (route) => {
    // Passes on the browser's cookie and key header, so the server takes the request as coming
    // from this same browser.
    const { cookie = '', 'x-tovera-key': key = '' } = await route.request().allHeaders()
    const headers = { cookie, 'x-tovera-key': key }
    // Sent past the browser, which would take the new cookies from it.
    await request.post(route.request().url(), { headers, data: route.request().postData() ?? '' })
    await route.abort()
  }
  // Only the first request is lost this way; later ones go through.
  await page.route('**/auth/link', losesAnswer, { times: 1 })
  await page.getByRole('button', { name: 'Yes, open my list' }).click()
  await expect(page.getByRole('alert')).toHaveText('Check your connection and try again.')
  // Nothing is pressed again: opening the plan is enough to find the sign-in that the server
  // completed, along with the list.
  await page.goto('/christmas')
  await expect(page.getByText(/^Your list is safe in your account/)).toBeVisible()
  await page.goto(link)
  await expect(page.getByRole('heading', { name: 'Create your password' })).toBeVisible()
})

test('a link opened without a connection can be tried again', async ({ page }) => {
  // Only the POST that asks about the link is cut off; other methods go through.
  await page.route('**/auth/link/about', (route) =>
    route.request().method() === 'POST' ? route.abort() : route.continue(),
  )
  // What follows the # isn't sent to the server when the page is opened, so the page itself has to
  // read the code and ask about it.
  await page.goto('/auth/link#a-code')
  await expect(page.getByRole('alert')).toHaveText('Check your connection and try again.')
  await page.unroute('**/auth/link/about')
  await page.getByRole('button', { name: 'Try again' }).click()
  // With the connection back, the message is about the link and no longer about the network, which
  // shows that trying again really asked the server.
  await expect(page.getByRole('alert')).toHaveText(/This link is not complete/)
})
