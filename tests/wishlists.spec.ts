/*
 * Drives a wishlist through the browser in two tests: one person fills and edits their own, then
 * two others try to buy the same wish from a shared one. Everyone in the second test has a browser
 * context of their own, so their sessions stay apart. The owner's page makes a link for each
 * viewer, who registers through it and lands on the shared list. After the purchase the test
 * compares what the buyer, the other viewer and the owner get to see. Each step relies on the
 * state that the steps before it left behind.
 */
import type { Item } from '~/app/planning/records'
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { addPeopleElsewhere, ask } from './planned-gifts'
import { fillInRegistration, newAddress, register } from './register'
import { stayGuest } from './stay-guest'
import { type Browser, expect, type Page, test } from './test'

const password = 'tinsel and holly'
const shop = process.env.TEST_SHOP_ORIGIN
/**
 * A string must be the whole label, so 'Share' doesn't find a longer one. A regular expression
 * ignores exact and matches as written.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name })
/**
 * The name matches as part of a label: 'Teapot, Price not set' also finds the wish when ', bought'
 * follows.
 */
const wish = (page: Page, name: string) => page.getByRole('button', { name: `View details for ${name}` })

/**
 * A new context shares no cookies or storage with the others, so the app sees a separate visitor.
 */
async function anotherDevice(browser: Browser) {
  const page = await (await browser.newContext()).newPage()
  await stayGuest(page)
  return page
}

/** Shares the wishlist on the page, and answers the way to it. */
async function invite(owner: Page) {
  await button(owner, 'Share').first().click()
  // Either label will do, because the second test calls this twice for the same wishlist.
  await button(owner, /^Create (single-use|another) link/).click()
  const made = owner.getByRole('region', { name: 'Your one-time link' })
  // Only the path is kept, since openPage is given paths. The link has to be read before the
  // dialog closes.
  const [link = ''] = (await made.innerText()).match(/\/wishlist-invite\/[0-9a-f]{64}/) ?? []
  await button(owner, 'Close').click()
  return link
}

test('a wishlist is filled from a shop and by hand, and every wish is there once', async ({ page }) => {
  await stayGuest(page)
  await openPage(page, '/wishlist')
  await expect(heading(page, 'Create an account to keep a wishlist')).toBeVisible()
  await expect(page.getByText('Share your wishlist')).toBeHidden()
  await register(page, password)
  await openPage(page, '/wishlist')
  await expect(page.getByText('0 wishes saved')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await button(page, 'Add your first item').click()
  await page.getByLabel('Product link').fill(`${shop}/fox`)
  await page.getByLabel('Notes').fill('For rainy days')
  await button(page, 'Import product details').click()
  await expect(page.getByText('Product details found.')).toBeVisible()
  await expect(page.getByLabel('Item name')).toHaveValue('Wooden fox game')
  expect(await barriers(page)).toEqual([])
  // The answer gets lost, and the wish is found all the same.
  await page.route('**/procedures/save_personal_wishlist_item', loseAnswer, { times: 1 })
  await button(page, 'Add to my wishlist').click()
  // A second copy saved after the lost answer would make this 2 wishes.
  await expect(page.getByText('1 wish saved')).toBeVisible()

  await button(page, 'Add wishlist item').click()
  await page.getByLabel('Item name').fill('Spa day')
  await button(page, 'Voucher').click()
  await button(page, 'Add to my wishlist').click()
  // Nobody pressed this filter: saving a voucher switches to its section. The fox is therefore
  // looked for under Gifts next.
  await expect(button(page, 'Vouchers (1)')).toHaveAttribute('aria-pressed', 'true')
  await button(page, 'Gifts (1)').click()
  await wish(page, 'Wooden fox game, £18.50').click()
  await expect(page.getByText('For rainy days')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await button(page, 'Edit').click()
  await page.getByLabel('Item name').fill('Any wooden game')
  await button(page, 'Save changes').click()
  // The new name appears with the old price, so the edit kept the imported £18.50.
  await wish(page, 'Any wooden game, £18.50').click()
  await button(page, 'Remove').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Remove' }).click()
  // The voucher is still saved, so only this section is empty.
  await expect(heading(page, 'No gifts in this section yet')).toBeVisible()
})

test('two buy the same wish at once, and whoever wished for it learns nothing', async ({
  page: dora,
  browser,
}) => {
  await stayGuest(dora)
  // The part of the address before the @ is the name that the viewers later see on the wishlist.
  const [name] = (await register(dora, password)).split('@')
  await openPage(dora, '/wishlist')
  await button(dora, 'Add your first item').click()
  await dora.getByLabel('Item name').fill('Teapot')
  await button(dora, 'Add to my wishlist').click()
  await expect(dora.getByText('1 wish saved')).toBeVisible()

  const viewers = await Promise.all([1, 2].map(() => anotherDevice(browser)))
  for (const viewer of viewers) {
    // The viewers take turns here, because both links are made on Dora's one page.
    await openPage(viewer, await invite(dora))
    await expect(heading(viewer, 'A Personal Wishlist was shared with you')).toBeVisible()
    if (viewer === viewers[0]) expect(await barriers(viewer)).toEqual([])
    await viewer.getByRole('link', { name: 'Create account to view' }).click()
    await fillInRegistration(viewer, newAddress(), password)
    await expect(viewer).toHaveURL(/\/shared-wishlist\//)
    // Nobody is chosen for them, unless there is only one.
    const hasSeveral = viewer === viewers[1]
    await addPeopleElsewhere(viewer, ...(hasSeveral ? ['Leo', 'Dora'] : ['Dora']))
    await viewer.reload()
    await wish(viewer, 'Teapot, Price not set').click()
    await button(viewer, "I've bought this").click()
    // With Dora alone the field is already filled, and /./ accepts any value. With Leo there too
    // it has to be empty.
    await expect(viewer.getByLabel('Who is it for?')).toHaveValue(hasSeveral ? '' : /./)
    await viewer.getByLabel('Who is it for?').selectOption('Dora')
    // No list would show a gift for a birthday that nobody knows.
    await viewer.getByLabel('Occasion').selectOption('birthday')
    // This press is refused, so the wish is still free when the loop ends and both sheets are
    // ready to send.
    await button(viewer, 'Add as Bought').click()
    await expect(viewer.getByText("Add Dora's birthday to their profile first.")).toBeVisible()
    await viewer.getByLabel('Occasion').selectOption('christmas')
  }
  expect(await barriers(viewers[0] as Page)).toEqual([])
  // Both presses go out together, so either viewer may win.
  await Promise.all(viewers.map((viewer) => button(viewer, 'Add as Bought').click()))

  const outcome = async (viewer: Page) => {
    const [bought, taken] = [
      'Added privately to your Bought list',
      'This item has been bought by someone the list was shared with.',
    ]
    // Whichever message comes ends the wait. If one page showed both, the locator would match
    // twice and fail.
    await expect(viewer.getByText(bought).or(viewer.getByText(taken))).toBeVisible()
    // This won't stand there for long.
    const isBuyer = await viewer.getByText(bought).isVisible()
    const gifts = await ask<Item[]>(viewer, '/tables/items', { action: 'read' })
    return { isBuyer, gifts: gifts.map(({ name }) => name) }
  }
  const outcomes = await Promise.all(viewers.map(outcome))
  // Comparing whole arrays proves there is exactly one buyer: two would give two entries here and
  // none below.
  expect(outcomes.filter(({ isBuyer }) => isBuyer)).toEqual([{ isBuyer: true, gifts: ['Teapot'] }])
  expect(outcomes.filter(({ isBuyer }) => !isBuyer)).toEqual([{ isBuyer: false, gifts: [] }])
  // Puts the buyer first. If the first viewer lost, [first, second] becomes [second, first], and
  // viewers itself keeps its order.
  const [buyer, other] = outcomes[0]?.isBuyer ? viewers : viewers.toReversed()
  if (!buyer || !other) return

  await button(buyer, 'Mark as wrapped').click()
  await expect(button(buyer, 'Wrapped ✓')).toBeVisible()
  expect(await barriers(buyer)).toEqual([])
  // What was chosen in the sheet above doesn't hold this one open.
  await buyer.keyboard.press('Escape')
  await expect(buyer.getByRole('dialog')).toBeHidden()
  await button(other, 'Back to wishlist').click()
  await expect(other.getByRole('dialog').getByText('Bought', { exact: true })).toBeVisible()
  await expect(button(other, 'Choose another')).toBeVisible()
  await expect(button(other, "I've bought this")).toBeHidden()

  // It is found again on the home.
  await openPage(other, '/all-plans')
  await other.getByRole('link', { name: `${name}’s Wishlist` }).click()
  await expect(wish(other, 'Teapot, Price not set, bought')).toBeVisible()

  // All that her pages are sent.
  const told: Promise<string>[] = []
  // Listening starts before the reload, so that the reload's own responses are caught. A body that
  // can't be read counts as empty text instead of failing the test.
  dora.on('response', (response) => {
    if (/backend|_server/.test(response.url())) told.push(response.text().catch(() => ''))
  })
  await dora.reload()
  await expect(wish(dora, 'Teapot, Price not set')).toBeVisible()
  await button(dora, 'Share').first().click()
  await expect(dora.getByText('Has read-only access')).toHaveCount(2)
  await openPage(dora, new URL(buyer.url()).pathname)
  await expect(heading(dora, 'This wishlist isn’t available to this account')).toBeVisible()
  const answers = (await Promise.all(told)).join('\n')
  // Without this, the next check would also pass if nothing had been collected.
  expect(answers).toContain('Teapot')
  // This searches the raw text, so a field name containing one of these words fails too, even if
  // its value is null.
  expect(answers).not.toMatch(/claim|bought|wrapped/i)

  await openPage(dora, '/wishlist')
  await button(dora, 'Share').first().click()
  // Both viewers have such a button, and either will do: the count below only has to drop from 2
  // to 1.
  await button(dora, /^Remove .* wishlist access$/)
    .first()
    .click()
  await button(dora, 'Remove access').click()
  await expect(dora.getByText('Wishlist access removed')).toBeVisible()
  await expect(dora.getByText('Has read-only access')).toHaveCount(1)
})
