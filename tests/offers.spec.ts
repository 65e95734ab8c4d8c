/*
 * Checks the pages for offers, shops, deals and advent calendars against a server of their own.
 * One server, filled from sample files, is shared by the tests, so the exact numbers they expect,
 * such as 34 offers from 17 shops, stand and fall with those samples. What a test saves there,
 * such as a wish, stays for the tests after it. The last test starts a second server without any
 * imports.
 */
import { importOffers } from '~/server/products/import-offers'
import { importProducts } from '~/server/products/import-products'
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { startOwnServer } from './own-server'
import { addAccount, signIn } from './prepared-account'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const sample = (name: string) => [`server/products/sample/${name}.csv`]
const DAY = 86_400_000

let server: Awaited<ReturnType<typeof startShops>>
// `startShops` is defined further down, which works because the hook runs after the whole module
// has been evaluated.
test.beforeAll(async () => {
  server = await startShops()
})
test.afterAll(() => server.end())

const startShops = () =>
  startOwnServer(async (database) => {
    // Imported first and dated 40 days back (40 × 86,400,000 ms), so that the import after it
    // meets older prices.
    await importProducts(database, sample('earlier-prices'), new Date(Date.now() - 40 * DAY))
    await importProducts(database, sample('products'))
    await importOffers(database, sample('offers'))
    // What this returns comes out as `server.filled`, the account that the wishlist test signs in
    // with.
    return database.asServer((query) => addAccount(query, 'anna@example.test'))
  })

test.beforeEach(({ page }) => stayGuest(page))

/**
 * Matches both endings: a number of shops, as in `6 offers from 2 shops`, or a shop's name of
 * exactly two words, as in `3 offers from Quillfeather Books`. A name of one word wouldn't be
 * found.
 */
const count = (page: Page) => page.getByText(/ from (\d+ shops|[A-Z]\w+ \w+)$/)
const searchBox = (page: Page) => page.getByRole('searchbox')

test('somebody finds an offer, looks at the rest of its shop, and is back where they were', async ({
  page,
}) => {
  // Also on an older phone.
  await page.addInitScript(() => Reflect.deleteProperty(URL, 'canParse'))
  await openPage(page, `${server.address}/offers`)
  await page.getByRole('button', { name: 'Vouchers' }).click()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: 'Toys' }).click()
  await expect(page.getByRole('heading', { name: 'Toys' })).toBeFocused()
  await page.getByRole('button', { name: 'Show all Toys offers' }).click()
  await expect(count(page)).toHaveText('6 offers from 2 shops')
  await page.getByRole('button', { name: 'Games & Puzzles' }).click()
  await expect(count(page)).toHaveText('2 offers from 1 shops')
  // The chosen category must survive a reload, and going back must undo just that choice and
  // return to Toys.
  await page.reload()
  await expect(count(page)).toHaveText('2 offers from 1 shops')
  await page.goBack()
  await expect(page.getByRole('heading', { name: 'Toys' })).toBeVisible()

  await page.getByRole('button', { name: '← All offer categories' }).click()
  await page.getByRole('button', { name: 'All offers' }).click()
  await expect(count(page)).toHaveText('34 offers from 17 shops')
  expect(await barriers(page)).toEqual([])
  await searchBox(page).fill('earbuds')
  await expect(count(page)).toHaveText('2 matching offers from 1 shops')
  await page.getByRole('button', { name: 'Clear offer search' }).click()
  await expect(searchBox(page)).toBeFocused()

  // The list starts with 24 of the 34 offers. `nth` counts from 0, so `nth(24)` is the 25th, the
  // first of the ten new ones, and it must be in view.
  await page.getByRole('button', { name: 'Show 10 more offers' }).click()
  await expect(page.getByRole('article')).toHaveCount(34)
  await expect(page.getByRole('article').nth(24)).toBeInViewport()
  const last = page.getByRole('article').last()
  await last.scrollIntoViewIfNeeded()
  // Kept to compare after the visit to the shop. The shop's list starts at the top with an order
  // of its own, and coming back must bring again all 34 offers, the former order and this
  // position.
  const place = await page.evaluate(() => scrollY)
  await last.getByRole('button', { name: /^More deals from/ }).click()
  await expect(page.getByLabel('Sort & filter')).toHaveValue('savings')
  await expect(page).toHaveURL(/shop=\d+/)
  expect(await page.evaluate(() => scrollY)).toBe(0)
  await page.getByRole('button', { name: '← Back to deals & offers' }).click()
  await expect(page.getByRole('article')).toHaveCount(34)
  await expect(page.getByLabel('Sort & filter')).toHaveValue('best')
  // Polled, as the position may be restored a little after the offers are there.
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(place)

  // The same shop again, from among all shops at its own address.
  const more = page.getByRole('button', { name: 'More deals from Quillfeather Books' }).first()
  // A locator searches anew at each use, so `more` still finds its button after the list has
  // changed.
  await more.click()
  await page.getByLabel('Select shop').selectOption('All shops')
  await page.getByLabel('Sort & filter').selectOption('Newest offers')
  await more.click()
  await expect(page.getByLabel('Sort & filter')).toHaveValue('savings')
  await page.getByRole('button', { name: '← Back to deals & offers' }).click()
  await expect(page.getByLabel('Sort & filter')).toHaveValue('newest')
  await expect(count(page)).toHaveText('34 offers from 17 shops')
})

test('an offer becomes a wish of one’s own, once, and its code comes along', async ({ page, context }) => {
  // The test reads the clipboard itself further down, which needs this permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'], { origin: server.address })
  await openPage(page, `${server.address}/offers?view=offers&browse=results&voucherCategory=codes`)
  const offer = page.getByRole('article').filter({ hasText: '15% off hardback books' })
  await offer.getByRole('button', { name: 'Copy discount code for Quillfeather Books' }).click()
  await expect(offer.getByText('Discount code copied')).toBeAttached()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('QUILL15')

  const quickAdd = offer.getByRole('button', { name: /^Quick add 15% off hardback books/ })
  await quickAdd.click()
  await page.getByRole('button', { name: 'My Wishlist' }).click()
  const save = page.getByRole('button', { name: 'Add to My Wishlist' })
  await expect(page.getByText('A registered account is needed for your private Wishlist.')).toBeVisible()
  await expect(save).toBeDisabled()
  expect(await barriers(page)).toEqual([])

  // Drops the guest's cookies before signing in. The locators above stay usable, since they belong
  // to the page and not to what it showed.
  await context.clearCookies()
  await signIn(context, server.address, server.filled)
  await openPage(page, `${server.address}/offers?view=offers&browse=results&voucherCategory=codes`)
  await quickAdd.click()
  await page.getByRole('button', { name: 'My Wishlist' }).click()
  await save.click()
  await expect(page.getByText('Added to My Wishlist')).toBeVisible()
  // The same offer a second time: it has to be recognised, and saving stays disabled, so there is
  // no double.
  await quickAdd.click()
  await page.getByRole('button', { name: 'My Wishlist' }).click()
  await expect(page.getByText('Already in My Wishlist')).toBeVisible()
  await expect(save).toBeDisabled()
})

test('a shop leads to its gifts and offers, and Christmas to advent calendars', async ({ page }) => {
  await openPage(page, `${server.address}/shops`)
  await expect(page.getByText('17 shops')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  // The spaces around the word must not count: one shop of 17 remains.
  await page.getByLabel('Search shops').fill(' quill ')
  await expect(page.getByText('1 shop', { exact: true })).toBeVisible()
  await page
    .getByRole('region', { name: 'All shops' })
    .getByRole('button', { name: /^Quillfeather/ })
    .click()
  await page.getByRole('button', { name: 'View vouchers' }).click()
  await expect(count(page)).toHaveText('3 offers from Quillfeather Books')
  await page.goBack()
  await page.getByRole('button', { name: 'Browse gifts' }).click()
  await expect(page.getByText(/^Showing 24 matching gifts/)).toBeVisible()
  await expect(page.getByRole('listitem').first()).toContainText('Quillfeather Books')

  await openPage(page, `${server.address}/christmas`)
  // The dialog has to be there before Escape is pressed; an earlier press would close nothing and
  // leave the dialog in the way of the link.
  await page.getByRole('dialog').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('link', { name: 'Browse Advent Calendars' }).click()
  await expect(page.getByText('Showing 8 of 8 calendars.')).toBeVisible()
  await page.getByRole('button', { name: 'Pets' }).click()
  await expect(page.getByText('Showing 1 of 1 calendars.')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('link', { name: 'Back to Christmas' }).click()
  await expect(page).toHaveURL(/\/christmas$/)
})

test('everybody sees the best deals, also without scripts', async ({ browser }) => {
  const context = await browser.newContext({ javaScriptEnabled: false })
  const page = await context.newPage()
  // `openPage` would wait in vain here, for React never takes over a page without scripts. What is
  // checked is what the server sent.
  await page.goto(`${server.address}/deals/gifts`)
  const deals = page.getByRole('region', { name: 'Current gift offers' }).getByRole('listitem')
  await expect(deals).toHaveCount(24)
  await expect(deals.first()).toContainText('25% off advertised')
  const link = deals.first().getByRole('link', { name: /^View Brindlebow Gifts offer/ })
  await expect(link).toHaveAttribute('rel', 'sponsored noopener noreferrer')
  await expect(link).toHaveAttribute(
    'href',
    /^https:\/\/click\.example\/cread\.php\?awinmid=736&awinaffid=1&/,
  )
  const data = await page.locator('script[type="application/ld+json"]').textContent()
  // Without any text `JSON.parse` throws on the empty string, so missing data fails the test.
  expect(JSON.parse(data ?? '')['@graph'][0]).toMatchObject({ '@type': 'CollectionPage' })
  await context.close()
})

test('without any feed each page says that there is nothing yet', async ({ page }) => {
  const empty = await startOwnServer(async () => {})
  try {
    for (const [path, words] of [
      ['/offers?view=offers&browse=results', 'No offers available'],
      ['/offers?advent=1', 'No matching Advent calendars right now'],
      ['/shops', 'No matching shops found.'],
      ['/deals/gifts', 'No current gift promotions are available.'],
    ] as const) {
      await page.goto(empty.address + path)
      await expect(page.getByText(words)).toBeVisible()
      // The path serves as the message, to tell which of the four pages failed.
      expect(await barriers(page), path).toEqual([])
    }
  } finally {
    await empty.end()
  }
})
