/*
 * Checks the document as a whole: titles, focus, status codes, headers, and styles or scripts that
 * come late or not at all. Some tests use `request` to see just what the server sends, without
 * running the page. Others hold back or refuse files with `page.route` to bring about a slow or
 * broken connection.
 */
import { openPage } from './open-page'
import { expect, test } from './test'

test('a change of page is announced, and the keyboard starts there', async ({ page }) => {
  await page.goto('/all-plans')
  await expect(page.getByRole('navigation', { name: 'Primary navigation' })).toBeVisible()
  // `pushState` changes the address without loading a document, so the running application has to
  // notice the change by itself.
  await page.evaluate(() => history.pushState({}, '', '/terms'))
  await expect(page.locator('#route-announcement')).toHaveText('Terms of Use | Tovera')
  await expect(page.getByRole('main')).toBeFocused()
  await page.keyboard.press('Tab')
  await expect(page.getByRole('main').getByRole('link').first()).toBeFocused()
})

test('signing in leaves the affiliate script behind', async ({ page }) => {
  await openPage(page, '/terms')
  await expect(page.locator('#affiliate-script')).toBeAttached()
  await page.evaluate(() => history.pushState({}, '', '/login'))
  await expect(page).toHaveTitle('Sign in | Tovera')
  await expect(page.locator('#affiliate-script')).not.toBeAttached()
})

test('a link that makes no sense to its page ends on a page that says so', async ({ page }) => {
  expect((await page.goto('/year-in-review?year=1066'))?.status()).toBe(400)
  await expect(page.getByRole('heading', { name: "This page didn't load" })).toBeVisible()
  await page.getByRole('link', { name: 'Go home' }).click()
  await expect(page).toHaveURL('/')
})

test('signed-in pages say what they are before they have come alive', async ({ request }) => {
  const answer = await request.get('/delete-account')
  const html = await answer.text()
  expect(html).toContain('<title>Delete account | Tovera</title>')
  expect(html).toContain('<meta name="robots" content="noindex,nofollow"')
})

test('every answer protects itself from other sites', async ({ request, baseURL }) => {
  for (const path of [
    '/login',
    '/sw.js',
    '/christmas',
    '//elsewhere.example/',
    '/nothing',
    '/backend/v1/nothing',
  ]) {
    // Without following redirects, the headers are those of the first answer. The address is
    // joined as a string because `//elsewhere.example/`, resolved as a relative address, would
    // lead to another host.
    const headers = (await request.get(baseURL + path, { maxRedirects: 0 })).headers()
    expect.soft(headers, path).toMatchObject({
      'content-security-policy': expect.stringContaining("frame-ancestors 'self'"),
      'x-content-type-options': 'nosniff',
      'referrer-policy': 'strict-origin-when-cross-origin',
    })
  }
  const secure = await request.get('/login', { headers: { 'x-forwarded-proto': 'https' } })
  expect(secure.headers()).toHaveProperty('strict-transport-security')
})

test('the old address of the Android app starts its download', async ({ page }) => {
  await page.goto('/android/download')
  await expect(page).toHaveURL('/downloads/Tovera.apk')
})

test('a page is shown only in its own styles, however late they come', async ({ page }) => {
  await page.route('**/*.css', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    await route.continue()
  })
  await page.goto('/christmas')
  const hero = page.locator('.planner-hero')
  // Waits only until the element is in the document, not until it looks right. The radius is read
  // at once, so a page shown before its delayed styles would fail.
  await hero.waitFor({ state: 'attached' })
  expect(await hero.evaluate((element) => getComputedStyle(element).borderRadius)).toBe('20px')
})

test('what is typed and sent before the application is there counts, even if that got lost first', async ({
  page,
}) => {
  // The document asks for it in vain, then the page whether it can be had, and starts again with it.
  const [typed, startedAgain, sent] = [moment(), moment(), moment()]
  // Turns true once the page's own `fetch` is let through, which happens after the address is
  // typed. Script requests before that get a 502; the one after it reports `startedAgain` and is
  // held until `sent`.
  let canBeHad = false
  await page.route('**/assets/main-*.js', async (route) => {
    if (route.request().resourceType() === 'fetch') {
      await typed.came
      canBeHad = true
    } else if (canBeHad) {
      startedAgain.comes()
      await sent.came
    } else return route.fulfill({ status: 502, contentType: 'text/html', body: 'Bad gateway' })
    await route.continue()
  })
  await page.goto('/forgot-password')
  await page.getByLabel('Email').fill('anna@example.test')
  typed.comes()
  await startedAgain.came
  // The script is still held back here, so the form is sent with no application running.
  await page.getByRole('button', { name: 'Send reset link' }).click()
  sent.comes()
  await expect(page.getByText('If an account exists for anna@example.test')).toBeVisible()
})

test('a page whose code gets lost says so, and opens once it can be had', async ({ page }) => {
  await openPage(page, '/login')
  await page.route('**/assets/register-*.js', (route) => route.abort())
  await page.getByRole('link', { name: 'Create one' }).click()
  await expect(page.getByText('Check your connection.')).toBeVisible()
  // No click follows, so the page has to try again by itself once the file can be had.
  await page.unroute('**/assets/register-*.js')
  await expect(page.getByRole('heading', { name: 'Create your account' })).toBeVisible()
})

/**
 * A promise that is settled from outside. Its executor runs at once, so `comes` is already the
 * real resolver when the object is built. Either side may be first: awaiting `came` after
 * `comes()` goes straight on, and calling `comes` again changes nothing.
 */
function moment() {
  let comes = () => {}
  const came = new Promise<void>((resolve) => {
    comes = resolve
  })
  return { came, comes }
}
