/*
 * Browses the shop catalogue, narrows it by search and filters, and takes a product over into
 * favourites and Christmas ideas. All tests here share one server of their own, filled once from
 * the sample products, so the counts they expect depend on that file. Each test still begins as a
 * new guest, and addresses need the server's own origin in front.
 */
import { importProducts } from '~/server/products/import-products'
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { startOwnServer } from './own-server'
import { addPeopleElsewhere } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

let server: Awaited<ReturnType<typeof startOwnServer>>
// Importing takes place once for the file, before the first test; every address below relies on
// the server it leaves behind.
test.beforeAll(async () => {
  server = await startOwnServer((database) =>
    importProducts(database, ['server/products/sample/products.csv']),
  )
})
test.afterAll(() => server.end())
test.beforeEach(({ page }) => stayGuest(page))

const candle = 'Scented candle, fig and cedar, home gift'
/**
 * Matches the beginning alone, as the sentence ends in "so far" while more gifts can be loaded,
 * and in a full stop otherwise.
 */
const shown = (page: Page) => page.getByText(/^Showing \d+ matching gifts/)

test('somebody walks to a shelf, and finds it again', async ({ page }) => {
  await openPage(page, `${server.address}/offers`)
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: 'Home & Living' }).click()
  await page.getByRole('button', { name: 'Browse Candles & Home Fragrance' }).click()
  await expect(shown(page)).toHaveText('Showing 5 matching gifts.')
  expect(await barriers(page)).toEqual([])

  await page.reload()
  await expect(shown(page)).toHaveText('Showing 5 matching gifts.')
  // The reload added no step to the history, so going back once leads from the shelf to its
  // category, and twice to the start.
  await page.goBack()
  await expect(page.getByRole('heading', { name: 'Home & Living' })).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('heading', { name: 'Find something wonderful' })).toBeVisible()
  await page.goForward()
  await expect(page.getByRole('heading', { name: 'Home & Living' })).toBeVisible()

  await test.step('a search and its filters narrow all gifts', async () => {
    await page.getByRole('button', { name: '← All gift categories' }).click()
    await page.getByRole('button', { name: 'Show all gifts' }).click()
    await expect(shown(page)).toHaveText('Showing 24 matching gifts so far.')
    await page.getByRole('button', { name: 'Show more gifts' }).click()
    // Each press brings 24 more and keeps those already shown: 24 + 24 = 48.
    await expect(shown(page)).toHaveText('Showing 48 matching gifts so far.')
    // A word like this names no product, so the page asks for a name and doesn't search.
    await page.getByRole('searchbox').fill('the')
    await expect(page.getByText('Enter a product name to search the catalogue.')).toBeVisible()
    await page.getByRole('searchbox').fill('candle')
    await expect(page.getByRole('heading', { name: candle })).toBeVisible()
    await page.getByRole('button', { name: 'Filters' }).click()
    await page.getByLabel('Gift price range').selectOption('Over £100')
    await expect(page.getByText(/^No current products match/)).toBeVisible()
    await page.getByRole('button', { name: 'Reset' }).click()
    // However many were shown before.
    await expect(shown(page)).toHaveText(/ so far\.$/)
  })
})

test('a gift from a shop is kept as a favourite and as an idea', async ({ page }) => {
  await page.goto(`${server.address}/christmas`)
  await page.getByRole('dialog').waitFor()
  // Waits for the dialog first, so the page has started up as a newcomer's before Mum is added by
  // another way than its form.
  await addPeopleElsewhere(page, 'Mum')
  await openPage(page, `${server.address}/offers?browse=results&category=home&subcategory=candles`)
  // Applies to the first request alone; later ones to this table, such as removing the favourite,
  // go through as usual.
  await page.route('**/tables/saved_favourites', loseAnswer, { times: 1 })
  await page.getByRole('button', { name: `Save ${candle} to favourites` }).click()
  await expect(page.getByText('Added to favourites')).toBeVisible()
  await page.getByRole('button', { name: `Quick add ${candle}` }).click()
  await page.getByRole('button', { name: 'Mum' }).click()
  await page.getByRole('button', { name: 'Add to Christmas gifts' }).click()
  await expect(page.getByText("Added to Mum's Christmas gifts")).toBeVisible()

  await page.getByRole('navigation', { name: 'Primary navigation' }).getByText('Favourites').click()
  await expect(page.getByRole('heading', { name: candle })).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: `Remove ${candle} from favourites` }).click()
  await expect(page.getByRole('heading', { name: 'No favourites yet' })).toBeVisible()

  // Opened anew, so the idea must come from what was saved.
  await openPage(page, `${server.address}/christmas`)
  await page.getByRole('link', { name: /^Open Mum/ }).click()
  await page.getByRole('button', { name: /Ideas$/ }).click()
  await expect(page.getByText(candle).first()).toBeVisible()
})
