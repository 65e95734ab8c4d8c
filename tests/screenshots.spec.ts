/*
 * Order screenshots are given to the form for a new gift, scanned by the server, and turned into
 * gifts for Mum. `openScan` brings each test to the point where a picture is chosen but not yet
 * scanned. From there the tests import what was found, or step between page and server to delay,
 * break or alter a request. What counts in the end is the list after a reload or the records read
 * back from the server.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { ask, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const screenshot = (name: string) => `tests/screenshots/${name}.jpg`
const sheetOf = (page: Page) => page.getByRole('dialog', { name: 'Add a gift' })

test.beforeEach(({ page }) => stayGuest(page))

test('an order becomes gifts for the person it is for', async ({ page }) => {
  const sheet = await openScan(page, 'order-desktop')
  await expect(sheet.getByText('Review the image for private details')).toBeVisible()
  await sheet.getByRole('button', { name: 'Scan image with AI' }).click()
  // Reading a picture is the most that the server ever works at once.
  await expect(sheet.getByText('Review the possible matches below.')).toBeVisible({ timeout: 60_000 })
  await expect(sheet.getByText('Quillbeck Toys · £28.00 · Possibly purchased')).toBeVisible()

  await sheet.getByLabel('Select Stoneware Mug Set of 4, Sage').check()
  await sheet.getByLabel('Select Wooden Fox Balance Game').check()
  expect(await barriers(page)).toEqual([])
  await sheet.getByRole('button', { name: 'Import 2 selected gifts' }).click()
  await expect(sheet.getByText('2 gifts saved!')).toBeVisible()
  await expect(sheet).toBeHidden()
  // After a reload the list comes from what was saved and not from what the page remembers.
  await page.reload()
  await page.getByRole('group', { name: 'Gifts by status' }).getByRole('button', { name: 'Bought' }).click()
  // Each name must appear once: none would be a lost gift, two a doubled one.
  for (const name of ['Stoneware Mug Set of 4, Sage', 'Wooden Fox Balance Game'])
    await expect(page.getByRole('listitem').filter({ hasText: name })).toHaveCount(1)
})

test('what was found on a picture that is gone again changes nothing', async ({ page }) => {
  const sheet = await openScan(page, 'order-desktop')
  // The route below puts the real function here when the scan request arrives. Calling it lets
  // that request go on.
  let answer = () => {}
  await page.route('**/_serverFn/**', async (route) => {
    // Other server functions share this address. Just the request that carries the picture is held
    // back.
    if (!route.request().postData()?.includes('data:image/jpeg')) return route.continue()
    await new Promise<void>((go) => {
      answer = go
    })
    // The page may have given up this request when its picture was removed, and continuing it then
    // fails. That failure is expected here and must not end the test.
    await route.continue().catch(() => {})
  })
  await sheet.getByRole('button', { name: 'Scan image with AI' }).click()
  await expect(sheet.getByText('Reading visible gift details…')).toBeVisible()
  await sheet.getByRole('button', { name: 'Remove selected screenshot' }).click()
  await sheet.locator('input[type=file]').first().setInputFiles(screenshot('no-products'))
  // The old scan is released after the new picture is in place, which is when a late answer could
  // do harm.
  answer()
  await expect(sheet.getByText('Review the image for private details')).toBeVisible()
  await expect(sheet.getByText('Possible products')).toBeHidden()
  // The next scan has to reach the server unhindered, and a handler still at work may fail without
  // ending the test.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
  await sheet.getByRole('button', { name: 'Scan image with AI' }).click()
  await expect(sheet.getByText('No reliable gift details were found.')).toBeVisible()
})

test('a save that got lost is looked for before the next one', async ({ page }) => {
  const sheet = await openScan(page, 'order-desktop')
  await sheet.getByRole('button', { name: 'Scan image with AI' }).click()
  await sheet.getByLabel('Select Wooden Fox Balance Game').check()
  await sheet.getByLabel('Select Stoneware Mug Set of 4, Sage').check()
  // Requests whose body mentions the mugs break off, whether they create the gift or look for it.
  // The fox game passes, which leaves the import half done.
  await page.route(/create_|\/tables\/items/, (route) =>
    route.request().postData()?.includes('Stoneware') ? route.abort() : route.continue(),
  )
  await sheet.getByRole('button', { name: 'Import 2 selected gifts' }).click()
  await expect(sheet.getByText('1 gift saved. Check your gift list before importing more.')).toBeVisible()
  // What was saved is locked, so a retry cannot import it a second time.
  await expect(sheet.getByLabel('Already imported: Wooden Fox Balance Game')).toBeDisabled()
  // As long as it is unclear what became of the mugs, this way of saving is shut as well.
  await expect(sheet.getByRole('button', { name: 'Use selected details' })).toBeDisabled()

  // The connection is repaired before the retry, so looking for the missing gift and saving it can
  // both succeed.
  await page.unrouteAll()
  await sheet.getByRole('button', { name: 'I checked my gift list. Retry remaining gifts' }).click()
  // The button that ends the form adds what is ticked too, and what was typed besides.
  await sheet.getByLabel('Name').fill('Scarf')
  await sheet.getByRole('button', { name: 'Add', exact: true }).click()
  await expect(sheet).toBeHidden()
  const saved = await ask(page, '/tables/items', { action: 'read', columns: ['name'] })
  // Fox game, mugs and scarf make three. A fourth would mean that something already saved was
  // saved again.
  expect(saved).toHaveLength(3)
})

test('a photo on the screenshot goes with its gift once somebody approved it', async ({ page }) => {
  const sheet = await openScan(page, 'order-desktop')
  // This server finds no photos yet. Others may.
  await page.route('**/_serverFn/**', async (route) => {
    if (!route.request().postData()?.includes('data:image/jpeg')) return route.continue()
    // The real scan is done first, and its answer is then changed on the way back.
    const response = await route.fetch()
    const noPhoto = '{"t":2,"s":0}]},"o":0}'
    // The values stand in the order of the keys before them: x 0.2218, y 0.1931, width 0.0659 and
    // height 0.1.
    const photo = `{"t":10,"i":90,"p":{"k":["x","y","width","height"],"v":[${[0.2218, 0.1931, 0.0659, 0.1].map((s) => JSON.stringify({ t: 0, s }))}]},"o":0}`
    // Replacing a string changes its first occurrence alone, so one product gets a photo. If the
    // text is not found the answer stays as it was, and the wait for the available photo below
    // fails.
    await route.fulfill({ response, body: (await response.text()).replace(noPhoto, `${photo}]},"o":0}`) })
  })
  await sheet.getByRole('button', { name: 'Scan image with AI' }).click()
  await sheet.getByLabel('Select Wooden Fox Balance Game').check()
  await expect(sheet.getByText('Screenshot photo available.')).toBeVisible()
  // The photo is not taken along by itself. Without this tick the gift would be saved without
  // having been given approval for it.
  await sheet.getByLabel('Save this product photo with the gift').check()
  await expect(sheet.getByText('Screenshot photo selected to save')).toBeVisible()
  await sheet.getByRole('button', { name: 'Use selected details' }).click()
  await expect(sheet.getByText('Gift saved!')).toBeVisible()
  const [saved] = await ask<{ image: string }[]>(page, '/tables/items', {
    action: 'read',
    columns: ['image'],
  })
  expect(saved?.image).toBeTruthy()
})

/** The form of a new gift for Mum, with a screenshot chosen. */
async function openScan(page: Page, name: string) {
  // Mum has to be planned before the page opens, since the link to her gift list is the way in.
  await planFor(page, 'Mum')
  await openPage(page, '/christmas')
  await page.getByRole('link', { name: "Open Mum's Christmas gift list" }).click()
  await page.getByRole('button', { name: 'Add gift' }).click()
  const sheet = sheetOf(page)
  await sheet.getByText('Add from a screenshot or shop (optional)').click()
  await sheet.locator('input[type=file]').first().setInputFiles(screenshot(name))
  return sheet
}
