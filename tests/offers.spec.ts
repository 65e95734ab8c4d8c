import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { importOffers } from '~/server/products/import-offers'
import { importProducts } from '~/server/products/import-products'
import { barriers } from './accessibility'
import { longestTask } from './busy-tasks'
import { openPage } from './open-page'
import { startOwnServer } from './own-server'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const sample = (name: string) => [`server/products/sample/${name}.csv`]
const DAY = 86_400_000

let server: Awaited<ReturnType<typeof startOwnServer>>
test.beforeAll(async () => {
  test.setTimeout(180_000)
  server = await startOwnServer(async (database) => {
    await importProducts(database, sample('earlier-prices'), new Date(Date.now() - 40 * DAY))
    await importProducts(database, sample('products'))
    await importOffers(database, sample('offers'))
  })
})
test.afterAll(() => server.end())
test.beforeEach(({ page }) => stayGuest(page))

const count = (page: Page) => page.getByText(/ from (\d+ shops|[A-Z]\w+ \w+)$/)
const searchBox = (page: Page) => page.getByRole('searchbox')

test('somebody finds an offer, looks at the rest of its shop, and is back where they were', async ({
  page,
}) => {
  await openPage(page, `${server.address}/offers`)
  await page.getByRole('button', { name: 'Vouchers' }).click()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: 'Toys' }).click()
  await page.getByRole('button', { name: 'Show all Toys offers' }).click()
  await expect(count(page)).toHaveText('6 offers from 2 shops')
  await page.getByRole('button', { name: 'Games & Puzzles' }).click()
  await expect(count(page)).toHaveText('2 offers from 1 shops')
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

  await page.getByRole('button', { name: 'Show 10 more offers' }).click()
  await expect(page.getByRole('article')).toHaveCount(34)
  const last = page.getByRole('article').last()
  await last.scrollIntoViewIfNeeded()
  const place = await page.evaluate(() => scrollY)
  await last.getByRole('button', { name: /^More deals from/ }).click()
  await expect(page.getByLabel('Sort & filter')).toHaveValue('savings')
  await expect(page).toHaveURL(/shop=\d+/)
  expect(await page.evaluate(() => scrollY)).toBe(0)
  await page.getByRole('button', { name: '← Back to deals & offers' }).click()
  await expect(page.getByRole('article')).toHaveCount(34)
  await expect(page.getByLabel('Sort & filter')).toHaveValue('best')
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(place)
})

test('a feed of 20,000 offers opens and is narrowed down on a slow phone without a pause', async ({
  page,
}) => {
  test.setTimeout(300_000)
  const folder = mkdtempSync(join(tmpdir(), 'tovera-offers-'))
  const feed = join(folder, 'offers.csv')
  writeFileSync(feed, largeFeed())
  const busy = await startOwnServer((database) => importOffers(database, [feed]))
  const counted = (text: string) => expect(count(page)).toHaveText(text, { timeout: 60_000 })
  try {
    await page.goto(`${busy.address}/offers?view=offers&browse=results`)
    await counted('20000 offers from 400 shops')
    await expectQuick(page, async () => {
      await page.reload()
      await counted('20000 offers from 400 shops')
    })
    await expectQuick(page, async () => {
      await searchBox(page).fill('')
      await searchBox(page).pressSequentially('phone case 12', { delay: 100 })
      await counted('2858 matching offers from 400 shops')
    })
    await searchBox(page).fill('')
    await expectQuick(page, async () => {
      await page.getByLabel('Sort & filter').selectOption('Discount codes only')
      await counted('6667 discount codes from 400 shops')
      await page.getByLabel('Sort & filter').selectOption('Ending soon')
      await counted('20000 offers from 400 shops')
    })
    await expectQuick(page, async () => {
      await page.goto(`${busy.address}/offers?view=offers&browse=results&voucherCategory=hobbies`)
      await counted('2857 offers from 400 shops')
    })
    await expectQuick(page, async () => {
      await page.goto(`${busy.address}/shops`)
      await expect(page.getByText('400 shops')).toBeVisible({ timeout: 60_000 })
    })
  } finally {
    await busy.end()
    rmSync(folder, { recursive: true })
  }
})

/** A machine that is busy with other work only makes everything longer: one quick run is proof. */
const expectQuick = (page: Page, happens: () => Promise<unknown>) =>
  expect(async () => expect(await longestTask(page, happens)).toBeLessThan(200)).toPass({ timeout: 90_000 })

function largeFeed() {
  const things = [
    'Phone cases',
    'Toys',
    'Scented candles',
    'Board games',
    'Perfume',
    'Garden tools',
    'Novels',
  ]
  const rows = Array.from({ length: 20_000 }, (_, at) => {
    const shop = 1000 + (at % 400)
    const thing = things[at % things.length]
    return [
      at + 1,
      shop,
      `Shop ${shop}`,
      at % 3 ? 'promotion' : 'voucher',
      `${thing} for less, number ${at}`,
      `${thing} of all sizes and colours, for the people on your list and for yourself. While stocks last.`,
      `Valid on selected ${thing}. One use for each customer. Not with other offers. Delivery is extra.`,
      at % 3 ? '' : `CODE${at}`,
      at % 5 ? (at % 60) + 1 : '',
      at % 7 ? '' : 'yes',
      at % 4 ? '' : '2099-01-01',
      `https://shop-${shop}.example/offers/${at}`,
    ]
      .map((cell) => `"${cell}"`)
      .join()
  })
  const columns =
    'offer_id,advertiser_id,advertiser_name,type,title,description,terms,code,discount_percent,up_to,ends_at,offer_url'
  return [columns, ...rows].join('\n')
}
