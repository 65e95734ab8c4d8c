/*
 * Checks the landing page for strangers and for people who already have a list, along with its
 * category links, the install steps for iPhones, and its weight and stability. The last test
 * measures in the browser itself: a DevTools session adds up the bytes received, and a script put
 * in before loading adds up layout shifts.
 */
import { openPage } from './open-page'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const header = (page: Page) => page.getByRole('banner')
const hero = (page: Page) => page.locator('[data-marketing-section=hero]')

test('a stranger starts a list, and is led back to it from then on', async ({ page }) => {
  await stayGuest(page)
  await page.goto('/')
  await expect(header(page).getByRole('link', { name: 'Sign in' })).toHaveAttribute('href', '/login')
  await expect(hero(page).getByRole('link', { name: 'I already have an account' })).toBeVisible()
  await hero(page).getByRole('link', { name: 'Start my gift list' }).click()
  await expect(page).toHaveURL('/start')

  await planFor(page, 'Mum')
  // Opened after the Christmas plan, so birthdays is the list seen last. "Open my lists" must lead
  // there, while the Christmas link keeps its own address.
  await openPage(page, '/birthdays')
  await page.goto('/')
  await expect(hero(page).getByRole('link', { name: 'I already have an account' })).toBeHidden()
  await expect(page.getByRole('link', { name: /^Christmas Plan/ })).toHaveAttribute('href', '/christmas')
  await header(page).getByRole('button', { name: 'Open my lists' }).click()
  await expect(page).toHaveURL('/birthdays')
})

test('a category opens the gifts in it', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('link', { name: /^Games & Tech/ }).click()
  await expect(page).toHaveURL('/offers?view=gifts&category=games_tech')
})

test('iPhones are told how to keep Tovera', async ({ page }) => {
  await page.goto('/')
  const apple = page.getByRole('button', { name: 'Apple' })
  const steps = page.getByRole('heading', { name: 'Install on iPhone or iPad' })
  await apple.click()
  await expect(steps).toBeVisible()
  // The same button closes the steps again.
  await apple.click()
  await expect(steps).toBeHidden()
})

test('the first page is light, and nothing on it moves', async ({ page }) => {
  const browser = await page.context().newCDPSession(page)
  let bytes = 0
  // encodedDataLength is the size as sent over the network, so compressed files count with their
  // compressed size. Listening and enabling both come before goto, or the first responses would go
  // uncounted.
  browser.on('Network.loadingFinished', ({ encodedDataLength }) => {
    bytes += encodedDataLength
  })
  await browser.send('Network.enable')
  // Runs before the page's own scripts. The sum is kept on window so that the test can read it at
  // the end.
  await page.addInitScript(() => {
    const seen = Object.assign(window, { moved: 0 })
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) seen.moved += Reflect.get(entry, 'value')
    }).observe({ type: 'layout-shift', buffered: true })
  })
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Apple' })).toBeAttached()
  // What can wait comes when the page has been quiet for a while.
  await page.waitForTimeout(1000)
  // Both totals are read only after this, so whatever loads late counts towards the limits as
  // well.
  await page.waitForLoadState('networkidle')
  expect(bytes).toBeLessThan(250_000)
  expect(await page.evaluate(() => Reflect.get(window, 'moved'))).toBeLessThan(0.01)
})
