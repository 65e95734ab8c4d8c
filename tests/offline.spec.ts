/*
 * Goes offline with a service worker in place, to see what it answers and what it stores on the
 * device. Both tests first wait until the worker is ready.
 */
import { expect, test } from './test'

test.use({ serviceWorkers: 'allow' })

test('without a network every page says so, and opens again once the network is back', async ({
  page,
  context,
}) => {
  await page.goto('/login')
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready
  })

  await context.setOffline(true)
  await page.goto('/terms')
  await expect(page).toHaveTitle('Tovera | offline')
  await expect(page.getByRole('heading', { name: 'You’re offline' })).toBeVisible()

  // Still offline, so trying again must end on the same page.
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page).toHaveTitle('Tovera | offline')

  await context.setOffline(false)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page).toHaveTitle('Terms of Use | Tovera')
})

test('the device keeps images, icons and fonts: nothing that could be old, or belong to somebody', async ({
  page,
}) => {
  await page.goto('/all-plans')
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready
  })
  // Files fetched before the worker was active may have passed it by; a second load gives it the
  // chance to keep them.
  await page.reload()
  const kept = () =>
    page.evaluate(async () => {
      const cache = await caches.open('tovera-static-v3')
      return (await cache.keys()).map(({ url }) => new URL(url).pathname)
    })
  await expect.poll(kept).toContainEqual(expect.stringMatching(/\.woff2$/))
  // Whatever isn't a font, image or icon is compared in full, so a stored page or answer would
  // fail here.
  const others = (await kept()).filter((path) => !/\.(woff2|webp|svg|ico)$/.test(path))
  expect(others).toEqual(['/offline.html', '/manifest.webmanifest'])
})
