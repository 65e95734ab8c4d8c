/*
 * Takes a guest's plans across the turn of the year: a new Christmas is started, unbought gifts
 * are sorted, the old year is reviewed, and occasions are kept on the home page. Each test first
 * plans for Mum, with gifts where it needs them, and then works through the page. The year that
 * comes back from the planning sets the clock and the names looked for. Routes lose an answer or
 * refuse a request, to show that a change still happens once and that a failure stays where it is.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })

// Covers only the page a test is given. A second one has to be made a guest by itself.
test.beforeEach(({ page }) => stayGuest(page))

test('in January the next Christmas is started, what nobody bought is sorted, and the old year reviewed', async ({
  page,
}) => {
  const { year, addBought } = await planFor(page, 'Mum')
  await addBought('Scarf', { actual_price: 12.5 })
  // One gift for each way out: Teapot is moved, Hat is kept, Mugs is removed.
  for (const name of ['Teapot', 'Hat', 'Mugs']) await addBought(name, { status: 'need_to_get' })
  await page.clock.setFixedTime(`${year}-12-25T12:00`)
  await page.goto('/christmas')
  await expect(heading(page, `Christmas ${year} 🎄`)).toBeVisible()
  const start = page.getByRole('link', { name: 'Start a new Christmas' })
  await expect(start).toBeHidden()

  await page.clock.setFixedTime(`${year + 1}-01-02T12:00`)
  // The page stays open from Christmas Day to 2 January without a reload, so it has to notice the
  // new date when its window gets the focus.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await start.click()
  await expect(heading(page, `Christmas ${year} in numbers`)).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await button(page, `Start Christmas ${year + 1}`).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Start Christmas' }).click()
  await expect(heading(page, `Christmas ${year + 1} 🎄`)).toBeVisible()
  await expect(start).toBeHidden()

  await button(page, 'Plans').click()
  await button(page, /3 gifts need sorting/).click()
  const waiting = (name: string) =>
    sheet(page, 'Needs sorting').getByRole('listitem').filter({ hasText: name })
  expect(await barriers(page)).toEqual([])
  // It is moved, and only the answer gets lost.
  await page.route('**/procedures/resolve_needs_sorting', loseAnswer, { times: 1 })
  await waiting('Teapot')
    .getByRole('button', { name: `Move to Christmas ${year + 1}` })
    .click()
  // Reported as done although the answer to the move never came. A lost answer must not leave the
  // gift in the sheet.
  await expect(toast(page, 'Teapot moved')).toBeVisible()
  await expect(waiting('Teapot')).toBeHidden()
  await waiting('Hat').getByRole('button', { name: 'Keep as not bought' }).click()
  await expect(waiting('Hat')).toBeHidden()
  await waiting('Mugs').getByRole('button', { name: 'Remove gift' }).click()
  // Removing takes a second press on a button of the same name. Looked for in the whole page, it
  // has to be the only one there by then.
  await button(page, 'Remove gift').click()
  await expect(sheet(page, 'Needs sorting')).toBeHidden()

  await button(page, /Finished plan reviews/).click()
  const review = sheet(page, 'Finished plan reviews').getByRole('listitem')
  await expect(review).toContainText(`Christmas ${year}`)
  await expect(review).toContainText('Net spent£12.50')
  // Of the three unbought gifts Teapot has moved on, which leaves Hat and Mugs. The £12.50 is
  // Scarf alone.
  await expect(review).toContainText('2 gifts were not bought. They have been reviewed.')
  expect(await barriers(page)).toEqual([])
  await page.keyboard.press('Escape')

  await page.getByRole('link', { name: 'Christmas Presents' }).click()
  // Teapot came into the new year once, in spite of the lost answer.
  await expect(page.getByRole('link', { name: /^Open Mum's/ })).toHaveAccessibleDescription('1 gift to buy')
})

test('two devices sort the same gift and start the same Christmas, and it happens once', async ({
  page,
  context,
}) => {
  const { year, addBought } = await planFor(page, 'Mum')
  await addBought('Teapot', { status: 'need_to_get' })
  const other = await context.newPage()
  await stayGuest(other)
  // Both are opened before either starts, so the second still offers a Christmas that has begun by
  // then.
  for (const device of [page, other]) await device.goto('/new-christmas')
  for (const device of [page, other]) {
    await button(device, `Start Christmas ${year + 1}`).click()
    await device.getByRole('alertdialog').getByRole('button', { name: 'Start Christmas' }).click()
    await expect(heading(device, `Christmas ${year + 1} 🎄`)).toBeVisible()
  }
  for (const device of [page, other]) {
    await button(device, 'Plans').click()
    await button(device, /1 gift needs sorting/).click()
  }
  await button(page, 'Keep as not bought').click()
  await expect(toast(page, 'Teapot kept in the finished plan')).toBeVisible()
  // This sheet was opened before the gift was kept on the other device and still offers to move
  // it. The first decision stands.
  await button(other, `Move to Christmas ${year + 1}`).click()
  await expect(toast(other, "Couldn't sort that gift")).toBeVisible()
  await expect(sheet(other, 'Needs sorting')).toBeHidden()
})

test('an occasion is added once, however often its answer gets lost, and changed and deleted', async ({
  page,
}) => {
  await planFor(page, 'Mum')
  await page.goto('/all-plans')
  await expect(page.getByText('No upcoming occasions yet.')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  // Set only after the empty list was read, or that reading would use up the one lost answer.
  await page.route('**/tables/upcoming_occasions', loseAnswer, { times: 1 })
  await button(page, 'Add occasion').click()
  await page.getByLabel('Occasion name').fill('Lunch')
  await button(page, /^More details/).click()
  await page.getByLabel('Occasion type').selectOption('Mother’s Day')
  await expect(page.getByLabel('Date')).toBeDisabled()
  expect(await barriers(page)).toEqual([])
  await button(page, 'Add upcoming occasion').click()
  await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible()
  // The first try may already be saved as Lunch. Sent again under a new name and with two presses,
  // it must still end as one occasion: the list below is compared with exactly one entry.
  await page.getByLabel('Occasion name').fill('Lunch for Mum')
  await button(page, 'Add upcoming occasion').dblclick()
  await expect(toast(page, 'Lunch for Mum added')).toHaveCount(1)
  const occasions = page.getByRole('list', { name: 'Upcoming occasions list' }).getByRole('listitem')
  await expect(occasions).toHaveText([/Lunch for Mum/])

  await button(page, 'Manage Lunch for Mum').click()
  await page.getByRole('menuitem', { name: 'Edit occasion' }).click()
  await page.getByLabel('Occasion name').fill('Tea with Mum')
  await button(page, 'Save changes').click()
  await button(page, 'Manage Tea with Mum').click()
  await page.getByRole('menuitem', { name: 'Delete occasion' }).click()
  await button(page, 'Delete occasion').click()
  await expect(page.getByText('No upcoming occasions yet.')).toBeVisible()
})

test('what fails on the home leaves the rest standing', async ({ page }) => {
  await planFor(page, 'Mum')
  // Stays cut off to the end of the test. Only the occasions are let through again further down.
  await page.route('**/_serverFn/**', (route) => route.abort())
  await page.route('**/tables/upcoming_occasions', (route) =>
    route.fulfill({ status: 400, json: { message: 'No' } }),
  )
  await page.goto('/all-plans')
  await expect(page.getByRole('alert')).toContainText("Upcoming occasions couldn't load")
  await expect(heading(page, "Add Mum's birthday?")).toBeVisible()
  await button(page, 'Not now').click()
  await expect(heading(page, "Add Mum's birthday?")).toBeHidden()
  await page.unroute('**/tables/upcoming_occasions')
  await button(page, 'Try again').click()
  await expect(page.getByText('No upcoming occasions yet.')).toBeVisible()
  await page.reload()
  // The birthday question doesn't come back after the reload. The next one has taken its place.
  await expect(heading(page, 'Remember what Mum received last year?')).toBeVisible()
})
