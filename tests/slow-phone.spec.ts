/*
 * Measures large lists by counting rows instead of time. The list and birthday tests share one
 * household, while the search and the offers start larger servers of their own and end them even
 * when a check fails. `notePieces` puts an observer into the page before it loads, and
 * `largestPiece` reads its result afterwards. `drawn` counts the rows that the browser really
 * renders, which may be far fewer than the document holds.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { offersFeed } from '~/scripts/bench/offers-feed.js'
import { importOffers } from '~/server/products/import-offers'
import { startLargeHousehold } from './large-household'
import { startOwnServer } from './own-server'
import { stayGuest } from './stay-guest'
import { expect, type Locator, type Page, test } from './test'

/**
 * What spares a slow phone, in numbers that are the same on every machine: how many rows it draws, and how many at a
 * time. How long that takes, `npm run bench` says.
 */

let household: Awaited<ReturnType<typeof startLargeHousehold>>
test.beforeAll(async () => {
  household = await startLargeHousehold({ people: 60, gifts: 2000 })
})
test.afterAll(() => household.end())

// The last number is how many rows the full list has. 667 is a third of 2,000, rounded up.
for (const [list, path, rows, length] of [
  ['Christmas', '/christmas', 'a[href^="/person/"]', 60],
  ['a shopping trip', '/shopping-trip', 'article', 667],
  ['the cheapest gift to buy', '/affordable-shopping?scope=christmas', 'article', 667],
] as const) {
  test(`with 60 people and 2,000 gifts, ${list} comes in pieces and is drawn in view alone`, async ({
    context,
    page,
  }) => {
    await household.signIn(context)
    // It has to come before `goto`, because an init script only reaches pages loaded after it.
    await notePieces(page, rows)
    await page.goto(`${household.address}${path}`)
    // Waiting for the full length makes sure that the last piece has been noted before the largest
    // is read.
    await expect(page.locator(rows)).toHaveCount(length)
    expect(await largestPiece(page)).toBeLessThanOrEqual(24)
    // All rows are in the document by now, but those far from view have their content skipped
    // through `content-visibility`. The check looks at a row's first child, since the row itself
    // still counts as visible.
    expect(await drawn(page.locator(rows))).toBeLessThan(40)
  })
}

test('one of 60 people opens from Christmas, and of all their birthdays those in view are drawn', async ({
  context,
  page,
}) => {
  await household.signIn(context)
  await page.goto(`${household.address}/christmas`)
  await page.getByRole('link', { name: /^Open Person 59'/ }).click()
  await expect(page.getByRole('heading', { name: 'Person 59', exact: true })).toBeVisible()

  await page.goto(`${household.address}/birthdays`)
  const people = page.locator('a[href^="/birthdays/person/"]')
  await page.getByRole('button', { name: 'View all' }).first().click()
  await expect(people).toHaveCount(60)
  expect(await drawn(people)).toBeLessThan(40)
  await page.getByRole('button', { name: 'This month', exact: true }).click()
  await expect(people).not.toHaveCount(60)
})

test('a search finds one of 20,000 gifts, and lists no more than people read', async ({ context, page }) => {
  // Takes the place of the shared household inside this test, so the `finally` below ends this one
  // alone.
  const household = await startLargeHousehold({ people: 60, gifts: 20_000 })
  try {
    await household.signIn(context)
    await page.goto(`${household.address}/search`)
    await expect(page.getByText('Your saved lists')).toBeVisible({ timeout: 90_000 })
    const results = page.getByRole('listitem').getByRole('link')
    await page.getByLabel('Search Tovera').fill('gift')
    await expect(results.first()).toBeVisible()
    expect(await results.count()).toBeLessThan(200)
    // Typing a number narrows the search to one gift deep in the list, which shows that the limit
    // applies to what is listed and not to what is searched.
    await page.getByLabel('Search Tovera').fill('gift 12345')
    await expect(page.getByText('Gift 12345', { exact: true })).toBeVisible()
  } finally {
    await household.end()
  }
})

test('a feed of 20,000 offers is searched and narrowed down, a page of it at a time', async ({ page }) => {
  await stayGuest(page)
  const folder = mkdtempSync(join(tmpdir(), 'tovera-offers-'))
  const feed = join(folder, 'offers.csv')
  writeFileSync(feed, offersFeed())
  // The feed must be on disk before the server starts, as the import reads it while filling the
  // database.
  const busy = await startOwnServer((database) => importOffers(database, [feed]))
  const expectCounted = async (text: string) => {
    // The long wait is for the count. Only when it is right are the rows counted, so those of an
    // earlier result are less likely to be taken for the new ones.
    await expect(page.getByText(/ from \d+ shops$/)).toHaveText(text, { timeout: 60_000 })
    expect(await page.getByRole('article').count()).toBeLessThan(100)
  }
  try {
    await page.goto(`${busy.address}/offers?view=offers&browse=results`)
    await expectCounted('20000 offers from 400 shops')
    await page.getByRole('searchbox').fill('phone case 12')
    await expectCounted('2858 matching offers from 400 shops')
    // Emptied so that the discount codes are counted among all offers and not among the phone
    // cases.
    await page.getByRole('searchbox').fill('')
    await page.getByLabel('Sort & filter').selectOption('Discount codes only')
    await expectCounted('6667 discount codes from 400 shops')
    await page.getByLabel('Sort & filter').selectOption('Ending soon')
    // Sorting must drop nothing, so the full 20,000 are back.
    await expectCounted('20000 offers from 400 shops')
    await page.goto(`${busy.address}/shops`)
    await expect(page.getByText('400 shops')).toBeVisible({ timeout: 60_000 })
  } finally {
    await busy.end()
    rmSync(folder, { recursive: true })
  }
})

/** Notes how many of these rows the next page adds at once. */
const notePieces = (page: Page, rows: string) =>
  page.addInitScript((rows) => {
    // Starts at none, so rows growing from 0 to 24 to 60 give pieces of 24 and 36, and 36 is kept.
    // Rows taken away give a negative step, which never beats the maximum.
    let count = 0
    Object.assign(window, { largestPiece: 0 })
    new MutationObserver(() => {
      const now = document.querySelectorAll(rows).length
      Object.assign(window, { largestPiece: Math.max(Reflect.get(window, 'largestPiece'), now - count) })
      count = now
    }).observe(document, { childList: true, subtree: true })
  }, rows)

/**
 * Each page load starts again from 0, so this speaks for the current page only.
 */
const largestPiece = (page: Page) => page.evaluate(() => Number(Reflect.get(window, 'largestPiece')))

/** How many of these rows the browser draws, in view or just outside. */
const drawn = (rows: Locator) =>
  rows.evaluateAll(
    (all) =>
      all.filter((row) => row.firstElementChild?.checkVisibility({ contentVisibilityAuto: true })).length,
  )
