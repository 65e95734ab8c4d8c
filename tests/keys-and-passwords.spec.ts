/*
 * Checks how a device stays signed in, and how passwords are reset and guarded. The key is
 * followed between cookie and local storage when one of them is emptied, for a guest and for an
 * older form of the stored sign-in. Resets run over two browser contexts that stand for a laptop
 * and a phone, with links read from the outbox the server writes to. Each test makes its own
 * account or list, so none depends on another.
 */
import { randomUUID } from 'node:crypto'
import { keptKey } from './kept-key'
import { openPage } from './open-page'
import { linksMailedTo } from './outbox'
import { planFor } from './planned-gifts'
import { register } from './register'
import { expect, type Page, test } from './test'

const outbox = { DATA_DIR: 'test-results/data' }

const expectMum = (page: Page) => expect(page.getByText('Mum', { exact: true }).first()).toBeVisible()

/**
 * Stops at the press and waits for no outcome, so a caller can expect a refusal as well.
 */
const signIn = async (page: Page, email: string, password: string) => {
  await openPage(page, '/login')
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password').fill(password)
  await page.getByRole('button', { name: 'Sign in' }).click()
}

test('a guest finds their list after a week without a visit, though the browser cleared its storage', async ({
  page,
  context,
}) => {
  await planFor(page, 'Mum')
  // Page scripts can read only a cookie without httpOnly, so this picks the half that keptKey
  // finds too.
  const [key] = (await context.cookies()).filter(({ httpOnly }) => !httpOnly)
  expect(key).toMatchObject({ sameSite: 'Strict', value: await keptKey(page) })
  // Cookie expiry is in seconds and Date.now() in milliseconds, hence the division. 399 * 86,400
  // is 34,473,600 seconds, so the cookie must outlast 399 days from now.
  expect(key?.expires).toBeGreaterThan(Date.now() / 1000 + 399 * 86_400)

  // Storage belongs to the origin, so it can be emptied from another page of it, while the plan
  // page isn't running and can't write its state back.
  await page.goto('/offline.html')
  await page.evaluate(async () => {
    localStorage.clear()
    sessionStorage.clear()
    for (const { name = '' } of await indexedDB.databases()) indexedDB.deleteDatabase(name)
  })
  await page.goto('/christmas')
  await expectMum(page)
})

test('a device that an earlier version signed in stays signed in', async ({ page, context }) => {
  await planFor(page, 'Mum')
  const key = await keptKey(page)
  await page.goto('/offline.html')
  // Only cookies with -key- in their name go; the others stay as they were.
  await context.clearCookies({ name: /-key-/ })
  await page.evaluate((key) => {
    // Rebuilds the older form: `of` is dropped, the key moves into the stored copy, and
    // confirmedAt becomes 0.
    const { of, ...copy } = JSON.parse(localStorage.getItem('tov.sign-in.v1') ?? '')
    localStorage.setItem('tov.sign-in.v1', JSON.stringify({ ...copy, key, confirmedAt: 0 }))
  }, key)
  await page.goto('/christmas')
  await expectMum(page)
  expect(await keptKey(page)).toBe(key)
  // The key has to be back in the cookie and gone from local storage, so opening the plan moves it
  // rather than copying it.
  expect(await page.evaluate(() => localStorage.getItem('tov.sign-in.v1'))).not.toContain(key)
})

test('a reset on the laptop signs the phone out, and the new password brings it back', async ({
  page: phone,
  browser,
}) => {
  await planFor(phone, 'Mum')
  const email = await register(phone, 'tinsel and holly')
  await expectMum(phone)

  const laptop = await (await browser.newContext()).newPage()
  await openPage(laptop, '/forgot-password')
  await laptop.getByLabel('Email').fill(email)
  await laptop.getByRole('button', { name: 'Send reset link' }).click()
  // Registering has already sent one mail to this address, so the reset link is the second.
  const [, link = ''] = await linksMailedTo(email, outbox, 2)
  await laptop.goto(link)
  await laptop.getByRole('button', { name: 'Yes, choose a password' }).click()
  // Both refusals come before the password that is accepted, which shows that a refused attempt
  // doesn't use up the reset.
  for (const [password, refusal] of [
    ['password1', /^That is one of the most common passwords/],
    ['tinsel and holly', /^Choose a password you haven't used/],
  ] as const) {
    await laptop.getByLabel('New password').fill(password)
    await laptop.getByRole('button', { name: 'Save new password' }).click()
    await expect(laptop.getByRole('alert')).toHaveText(refusal)
  }
  await laptop.getByLabel('New password').fill('mistletoe and wine')
  await laptop.getByRole('button', { name: 'Save new password' }).click()
  await expectMum(laptop)

  await phone.reload()
  await expect(phone).toHaveURL('/login')
  await expect(phone.getByLabel('Email')).toHaveValue(email)
  const enter = async (password: string) => {
    await phone.getByLabel('Password').fill(password)
    await phone.getByRole('button', { name: 'Sign in' }).click()
  }
  // The old password is tried first, since a successful sign-in would leave this page.
  await enter('tinsel and holly')
  await expect(phone.getByRole('alert')).toHaveText(/^Email or password not recognised/)
  await enter('mistletoe and wine')
  await expectMum(phone)
})

test('whoever picks up a signed-in tablet is offered the reset mail, not a new password', async ({
  page,
}) => {
  const email = await register(page, 'tinsel and holly')
  // The answer is made up here and the request doesn't reach the server, so the page meets this
  // refusal however recent the sign-in is.
  await page.route('**/auth/update', (route) =>
    route.fulfill({ status: 403, json: { code: 'fresh_proof_needed', message: '' } }),
  )
  await openPage(page, '/reset-password')
  await page.getByLabel('New password').fill('mistletoe and wine')
  await page.getByRole('button', { name: 'Save new password' }).click()
  await expect(page.getByRole('status').filter({ hasText: email })).toBeFocused()
  await page.getByRole('button', { name: 'Email me a reset link' }).click()
  await expect(page.getByText(`A reset link is on its way to ${email}.`)).toBeVisible()
  await linksMailedTo(email, outbox, 2)
})

test('strangers who guess a password hold up themselves, not its owner', async ({ page, request }) => {
  const email = `${randomUUID()}@example.test`
  // The forwarded address makes these requests count as coming from somewhere other than the page
  // below.
  const guess = () =>
    request.post('/backend/v1/auth/password', {
      data: { email, password: 'a guess' },
      headers: { 'x-forwarded-for': '192.0.2.1' },
    })
  // Fifteen guesses at once, then a sixteenth that must get 429. The page then tries the same
  // email and gets the ordinary refusal, so the hold-up isn't tied to the email.
  await Promise.all(Array.from({ length: 15 }, guess))
  expect((await guess()).status()).toBe(429)
  await signIn(page, email, 'a guess')
  await expect(page.getByRole('alert')).toHaveText(/^Email or password not recognised/)
})
