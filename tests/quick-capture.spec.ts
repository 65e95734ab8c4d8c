/*
 * These tests drive the capture page through its ways in: typed, pasted, shared from a browser,
 * photographed, or handed over by a phone app. Each begins as a guest with Anna and Ben planned,
 * saves through the page, and then looks at the toast, the lists or the stored records. Several of
 * them hold back, cut or repeat the save request, to show that one wish ends as one gift. The shop
 * they read from is a server whose address comes from the environment.
 */
import type { Item } from '~/app/planning/records'
import { barriers, whatHidesFocus } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { ask, planFor } from './planned-gifts'
import { register } from './register'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

/** A single blue dot. */
const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)
const shop = process.env.TEST_SHOP_ORIGIN
/**
 * A string must be the whole accessible name, while a pattern ignores `exact` and matches wherever
 * it fits.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name, exact: true })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })

test.beforeEach(async ({ page }) => {
  await stayGuest(page)
  await planFor(page, 'Anna', 'Ben')
})

/** What Anna is to get for Christmas, by its names. */
async function openAnna(page: Page) {
  await page.goto('/christmas')
  await page.getByRole('link', { name: /^Open Anna's/ }).click()
  // The label starts with the number of gifts, so the pattern leaves that number open.
  await button(page, /^\d+ To Buy/).click()
}

test('a pasted link becomes a gift on the page of its person', async ({ page }) => {
  await openPage(page, '/quick-capture')
  await button(page, /^Product link/).click()
  await expect(page.getByLabel('Link to item')).toBeFocused()
  await page.getByLabel('Link to item').fill(`${shop}/fox`)
  await expect(page.getByLabel('Item name')).toHaveValue('Wooden fox game')
  await expect(page.getByLabel('Price (£)')).toHaveValue('18.5')
  await button(page, 'Anna').click()
  await expect(page.getByText('Saving to Anna · Christmas.')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  // Both clicks of the double click reach the page. The count of 1 To Buy further down shows that
  // they made one gift.
  await button(page, 'Save gift').dblclick()
  await expect(toast(page, 'Wooden fox game saved')).toBeVisible()
  // The emptied name tells that the form is ready for the next gift.
  await expect(page.getByLabel('Item name')).toHaveValue('')

  await openAnna(page)
  await expect(button(page, /^1 To Buy/)).toBeVisible()
  await expect(page.getByText('Wooden fox game').first()).toBeVisible()
  await expect(page.getByText('£18.50').first()).toBeVisible()
})

test('nobody has to wait for a shop, and it overwrites nothing', async ({ page }) => {
  // The second question mark belongs to the value of `url`, so `wait=3000` travels on to the
  // shop's address.
  await openPage(page, `/quick-capture?source=bookmarklet&url=${shop}/fox?wait=3000`)
  await page.getByLabel('Item name').fill('Game for the train')
  await expect(page.getByText(/^Checking the shared link/)).toBeVisible()
  // The description can come only from the shop's answer. Once it is there the answer has been
  // applied, and the name checked next shows that what was typed won.
  await expect(page.getByLabel('Item description')).toHaveValue('Twelve beech animals to stack.')
  await expect(page.getByLabel('Item name')).toHaveValue('Game for the train')

  // A version has its own price and page.
  await page.getByLabel('Link to item').fill(`${shop}/teapots`)
  // The fox's 18.5 must not stay behind when the link changes. The teapots have no price until a
  // size is chosen.
  await expect(page.getByLabel('Price (£)')).toHaveValue('')
  await page.getByLabel('Size').selectOption('Large')
  // Choosing Large moves the link to that size's own page, and the price of 42 comes with it.
  await expect(page.getByLabel('Link to item')).toHaveValue(`${shop}/teapots/Large`)
  await expect(page.getByLabel('Price (£)')).toHaveValue('42')
  await expect(page.getByText(/^Product details found/)).toBeVisible()
  await page.getByLabel('Link to item').fill(`${shop}/gone`)
  await expect(page.getByText(/couldn't check the product details/)).toBeVisible()
  // A failed check also takes away the 42 that belonged to the link before.
  await expect(page.getByLabel('Price (£)')).toHaveValue('')
})

test('without a network nothing is lost, and an answer that got lost makes no second gift', async ({
  page,
  context,
}) => {
  await openPage(page, '/quick-capture')
  await page.getByLabel('Item name').fill('Kite')
  // The page is loaded and filled in before the network goes, so it is the save itself that fails.
  await context.setOffline(true)
  await button(page, 'Save gift').click()
  await expect(page.getByRole('alert')).toContainText("We couldn't confirm that this was saved")
  await expect(page.getByLabel('Item name')).toHaveValue('Kite')

  // Sent again by itself, the gift is saved, and then nobody answers any more.
  let isCut = false
  // The first call reaches the server and makes the gift, but the page sees a broken connection.
  // Later calls pass untouched.
  await page.route('**/procedures/create_item_with_recipients_atomic', async (route) => {
    if (isCut) return route.fallback()
    // This is set before the first await, so a call that comes in meanwhile is not cut as well.
    isCut = true
    await route.fetch()
    // This is in place before the page learns of the failure, so its next look at the items breaks
    // off too, and the one after that gets through.
    await page.route('**/tables/items', (read) => read.abort(), { times: 1 })
    await route.abort()
  })
  await context.setOffline(false)
  // It is sent again after 5 seconds, and looked for after 5 more.
  await expect(toast(page, 'Kite saved')).toBeVisible({ timeout: 60_000 })
  // The server itself is asked here. Two records would mean that the repeated call was taken for a
  // new gift.
  expect(await ask(page, '/tables/items', { action: 'read', where: { name: 'Kite' } })).toHaveLength(1)
})

test('somebody who shared from a shop finds the way back there', async ({ page }) => {
  await openPage(page, `/quick-capture?shareChoice=gift&source=web_share&title=Fox&url=${shop}/fox`)
  // The share said Fox. The longer name shows that the shop's details have arrived and replaced
  // it.
  await expect(heading(page, 'Wooden fox game')).toBeVisible()
  await page.getByLabel("Who's it for?").selectOption('Ben')
  await button(page, 'Bought?').click()
  await page.getByLabel('How much did you pay? (optional)').fill('£15')
  await page.getByText('More product details').click()
  expect(await barriers(page)).toEqual([])
  await page.getByLabel('Retailer').focus()
  // With the details unfolded the form is long, and nothing that floats above it may cover the
  // field in focus.
  expect(await whatHidesFocus(page)).toBeNull()
  await button(page, 'Save item').click()
  await expect(heading(page, 'Added to Tovera')).toBeFocused()
  await expect(page.getByRole('link', { name: 'Return to shopping' })).toHaveAttribute('href', `${shop}/fox`)
  expect(await barriers(page)).toEqual([])
  // Phones throw pages away and load them again.
  await page.reload()
  // The confirmation has to be rebuilt after the reload, since the page's memory is gone.
  await expect(heading(page, 'Added to Tovera')).toBeVisible()
  await page.getByRole('link', { name: 'Stay in Tovera' }).click()
  await expect(heading(page, 'Wooden fox game')).toBeVisible()
  await expect(page.getByText('£15').first()).toBeVisible()
})

test('what is shared while a gift is being saved is still there to be saved', async ({ page }) => {
  const shared = (title: string) => `/quick-capture?shareChoice=gift&source=web_share&title=${title}`
  await openPage(page, shared('Scarf'))
  // A promise runs its function at once, so `save` already holds the real resolver when the route
  // below is set. The empty function merely gives the variable a value until then.
  let save = () => {}
  const isShared = new Promise<void>((resolve) => {
    save = resolve
  })
  // The request waits here until `save` is called, which keeps the page in the middle of saving
  // for as long as the test needs.
  await page.route('**/procedures/create_item_with_recipients_atomic', (route) =>
    isShared.then(() => route.fallback()),
  )
  await button(page, 'Save item').click()
  // A changed address without a page load lets the second share arrive while the first save is
  // still pending. A normal visit would end that save's page.
  await page.evaluate((address) => history.pushState({}, '', address), shared('Kite'))
  await expect(heading(page, 'Kite')).toBeVisible()
  save()
  await expect(toast(page, 'Scarf saved')).toBeVisible()
  // Phones throw pages away and load them again.
  await page.reload()
  // Finishing Scarf must clear what belongs to Scarf alone. Had it cleared Kite too, the reload
  // would find nothing to show.
  await expect(heading(page, 'Kite')).toBeVisible()
})

test('a wedding gets its gift, with a photo that says no name here', async ({ page }) => {
  const household_id = await ask<string>(page, '/procedures/ensure_default_household')
  const wedding = { household_id, name: 'The wedding', occasion_type: 'wedding', recurrence_rule: 'none' }
  await ask(page, '/tables/upcoming_occasions', { action: 'insert', values: [wedding], returning: ['id'] })
  await openPage(page, '/quick-capture')
  // The wait for the file chooser starts together with the click. Begun afterwards, it could miss
  // the event.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    button(page, /^Photo or screenshot/).click(),
  ])
  await chooser.setFiles({ name: 'vase.png', mimeType: 'image/png', buffer: picture })
  await expect(page.getByRole('img', { name: 'Gift preview' })).toBeVisible()
  // The picture yields no name, so the description typed next serves as the name, as the toast
  // shows later.
  await expect(page.getByText(/^I couldn't read the item name/)).toBeVisible()
  await page.getByLabel('Item description').fill('A tall vase')
  await page.getByLabel('What occasion?').selectOption('The wedding')
  // Until somebody is chosen the wedding gift can be neither saved nor put off.
  await expect(button(page, 'Save gift')).toBeDisabled()
  await expect(button(page, 'Decide later')).toBeDisabled()
  for (const name of ['Anna', 'Ben']) await button(page, name).click()
  await expect(page.getByText('Saving to Anna + Ben · The wedding.')).toBeVisible()
  await button(page, 'Save gift').click()
  await expect(toast(page, 'A tall vase saved')).toBeVisible()
  await page.getByRole('link', { name: 'Back' }).click()
  const gift = page.getByRole('region', { name: /^Gifts for/ }).getByRole('listitem')
  // A list with one pattern also demands exactly one item, so a gift for two people may not be
  // listed twice.
  await expect(gift).toHaveText([/A tall vase.*Anna & Ben/])
})

test('what a phone app hands over is let go once it is a gift', async ({ page }) => {
  // An init script runs before the page's own scripts at each load, so the app's side is there
  // from the start. It cannot see variables of the test, which is why the picture is passed in as
  // an argument.
  await page.addInitScript(
    (dataUrl) => {
      const finishShareSession = async ({ shareId }: { shareId: string }) => {
        // An attribute on the document is something the test can read from outside.
        document.documentElement.dataset.finished = shareId
        return { finished: true }
      }
      const ShareReceiver = { getSharedImageDataUrl: async () => ({ dataUrl }), finishShareSession }
      globalThis.ToveraAppShell = { platform: 'android', native: true, plugins: { ShareReceiver } }
      const share = { shareId: 'share 1', title: 'Blue kite', streamUris: ['content://kite'] }
      // The mark in the session storage outlives reloads, so the share is put there on the first
      // load alone. Otherwise a later load would bring back what the page had already let go.
      if (!sessionStorage.opened) sessionStorage.setItem('tovera:native-share:k', JSON.stringify(share))
      sessionStorage.opened = 'yes'
    },
    `data:image/png;base64,${picture.toString('base64')}`,
  )
  await openPage(page, '/quick-capture?nativeShareKey=k')
  await expect(page.getByLabel('Title')).toHaveValue('Blue kite')
  await expect(page.getByRole('region', { name: 'Shared product' }).locator('img')).toBeVisible()
  await page.getByLabel("Who's it for?").selectOption('Anna')
  await button(page, 'Save item').click()
  await expect(toast(page, 'Blue kite saved')).toBeVisible()
  await expect(page.locator('html')).toHaveAttribute('data-finished', 'share 1')
  await expect(page.getByLabel('Title')).toHaveValue('')
  const [kite] = await ask<Item[]>(page, '/tables/items', { action: 'read', where: { name: 'Blue kite' } })
  // The record holds a reference to a stored photo and not the data URL that was handed over.
  expect(kite).toMatchObject({ image: expect.stringMatching(/^gift-photo:/), is_stash: false })
})

test('a wish of my own goes on My Wishlist, once, also when the first answer got lost', async ({ page }) => {
  await register(page, 'a kite above the sea')
  // One call is caught, so the repeated save goes through undisturbed.
  await page.route('**/procedures/save_personal_wishlist_item', loseAnswer, { times: 1 })
  await openPage(page, `/quick-capture?shareChoice=gift&source=web_share&title=Fox&url=${shop}/fox`)
  await expect(heading(page, 'Wooden fox game')).toBeVisible()
  await page.getByLabel("Who's it for?").selectOption('My Wishlist')
  await button(page, 'Save item').click()
  await expect(heading(page, 'Added to My Wishlist')).toBeFocused()
  await page.getByRole('link', { name: 'Stay in Tovera' }).click()
  // Two entries here would mean that the repeated save was not recognised as the first one.
  await expect(page.getByText('Wooden fox game')).toHaveCount(1)
})
