/*
 * Tries the login page with a refused password, an accepted one and a provider that stays silent.
 * Only the accepted answer is made up here; the refusal comes from whatever server the page runs
 * against.
 */
import { openPage } from './open-page'
import { expect, type Page, test } from './test'

const signIn = async (page: Page) => {
  await page.getByLabel('Email').fill('jo@example.co.uk')
  await page.getByLabel('Password').fill('stoneware teapot')
  await page.keyboard.press('Enter')
}

test('a wrong password says so and keeps what was typed', async ({ page }) => {
  await openPage(page, '/login')
  await signIn(page)
  await expect(page.getByRole('alert')).toHaveText(/^Email or password not recognised/)
  await expect(page.getByLabel('Email')).toHaveValue('jo@example.co.uk')
  await expect(page.getByLabel('Password')).toHaveValue('stoneware teapot')
})

test('signing in leads to the page that was asked for', async ({ page }) => {
  await page.route('**/auth/password', (route) =>
    route.fulfill({ json: { key: 'key', user: { id: 'jo', is_anonymous: false, user_metadata: {} } } }),
  )
  await openPage(page, '/login?next=/wishlist')
  // The address came in as `next` but is handed on as `redirect`, so the page has to understand
  // both.
  await expect(page.getByRole('link', { name: 'Create one' })).toHaveAttribute('href', /redirect=%2Fwishlist/)
  await signIn(page)
  await expect(page).toHaveURL('/wishlist')
})

test('a provider that never answers gives the button back', async ({ page }) => {
  // The clock must be replaced before the page opens, or its timeout would run on real time.
  await page.clock.install()
  // A handler that does nothing leaves the request open, neither answered nor failed.
  await page.route('**/auth/provider', () => {})
  await openPage(page, '/login?redirect=/wishlist')
  const asked = page.waitForRequest('**/auth/provider')
  await page.getByRole('button', { name: 'Continue with Microsoft' }).click()
  expect((await asked).postDataJSON()).toMatchObject({
    provider: 'azure',
    scopes: 'email',
    redirectTo: expect.stringMatching(/\/auth\/callback\?redirect=%2Fwishlist$/),
  })
  await expect(page.getByRole('button', { name: 'Opening Microsoft…' })).toBeDisabled()
  // Twelve seconds pass at once, enough for the page to give up.
  await page.clock.runFor(12_000)
  await expect(page.getByRole('alert')).toHaveText("We couldn't open Microsoft sign-in. Please try again.")
  await expect(page.getByRole('button', { name: 'Continue with Microsoft' })).toBeEnabled()
})
