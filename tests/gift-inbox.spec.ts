/*
 * Follows gift ideas that belong to nobody yet: into the inbox, to a person, over to the stash and
 * back, or out for good. Gifts are put straight into the data first and the page is opened
 * afterwards, so the tests start from known counts. Sorting happens in a dialog where a person and
 * an occasion are chosen, and its outcome is read from messages and from the summary figures. Lost
 * answers and changes made elsewhere are brought in midway, to see that an idea is neither doubled
 * nor left behind.
 */
import type { ItemValues } from '~/app/planning/records'
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { hearNothing, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

/**
 * `exact` holds for plain names only; Playwright ignores it for a regular expression, which is why
 * those carry their own `^`.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
const sheet = (page: Page) => page.getByRole('dialog')
const figures = (page: Page) => page.getByRole('group', { name: 'Gift Inbox summary' })

/**
 * It takes the stash flag and the `gift_inbox` tag together to make an idea. "Owned already" below
 * has the flag without the tag and isn't counted.
 */
const idea: ItemValues = {
  status: 'need_to_get',
  is_stash: true,
  tags: ['gift_inbox', 'capture_source:screenshot'],
}

test.beforeEach(({ page }) => stayGuest(page))

test('an idea waits for its person, and says where it came from', async ({ page }) => {
  const { year, addBought } = await planFor(page, 'Mum', 'Dad')
  await addBought('Rose eau de parfum', { status: 'need_to_get' }, ['Mum'])
  await addBought('Rose parfum', { ...idea, retailer_name: 'Fell & Field', price: 58 }, [])
  await addBought('Garden book', { ...idea, price: null }, [])
  await addBought('Owned already', { is_stash: true, storage_location: 'Loft' }, [])
  await page.goto('/gift-inbox')
  // The label and its figure stand next to each other without a space. The 2 are Rose parfum and
  // Garden book; the other two gifts don't belong here.
  await expect(figures(page)).toContainText('Ideas to sort2')
  expect(await barriers(page)).toEqual([])

  await button(page, 'View details for Rose parfum, £58').click()
  await expect(sheet(page)).toContainText('Fell & Field · £58Added from Screenshot / photo')
  await page.getByText('More options').click()
  expect(await barriers(page)).toEqual([])
  await sheet(page).getByRole('button', { name: 'Sort this idea' }).click()
  // Used for Garden book further down too, since the locator finds whichever dialog is open at the
  // time.
  const sort = button(page, 'Sort idea')
  await expect(sort).toBeDisabled()
  await page.getByLabel('Person').selectOption('Mum')
  await expect(sort).toHaveAccessibleDescription(`Destination: Mum · Christmas ${year}`)
  await expect(sheet(page)).toContainText(
    `similar for Mum: “Rose eau de parfum” (Christmas ${year}). You can still assign this one`,
  )
  expect(await barriers(page)).toEqual([])

  // Nobody knows yet when the birthday is, so no plan would show the gift.
  await page.getByText('Change occasion').click()
  await page.getByLabel('Occasion').selectOption('Birthday')
  await sort.click()
  await expect(sheet(page).getByRole('alert')).toHaveText("Add Mum's birthday to their profile first.")
  // The refused attempt leaves the dialog open and the idea unsorted, so changing the occasion is
  // enough to go on.
  await page.getByLabel('Occasion').selectOption('Christmas')

  await sort.click()
  // The older perfume takes over the idea's details, but nothing is assigned. That is why the
  // figure below is still 2.
  await button(page, 'Use existing').click()
  await expect(toast(page, '“Rose eau de parfum” was already saved')).toContainText(
    "It now has your idea's details too. The idea stays in Gift Inbox.",
  )
  await expect(page.getByText('Assigned to')).toHaveCount(0)
  await expect(figures(page)).toContainText('Ideas to sort2')

  await button(page, /^Sort Garden book/).click()
  await page.getByLabel('Person').selectOption('Mum')
  // Two quick presses must sort the idea once. A second copy would show below as 3 gifts to buy
  // instead of 2.
  await sort.dblclick()
  await expect(toast(page, 'Assigned to Mum')).toContainText(`Christmas ${year}`)
  await expect(sheet(page)).toBeHidden()
  await expect(figures(page)).toContainText('Idea to sort1')
  await page.goto('/christmas')
  // The two are the perfume that Mum had from the start and the Garden book.
  await expect(page.getByRole('link', { name: /^Open Mum's/ })).toHaveAccessibleDescription('2 gifts to buy')
})

test('a lost answer, another device and Back leave each idea in one place', async ({ page }) => {
  const { addBought, changeElsewhere, deleteElsewhere } = await planFor(page, 'Mum')
  for (const name of ['Teapot', 'Scarf', 'Kite']) await addBought(name, idea, [])
  await hearNothing(page)
  await page.goto('/gift-inbox')
  await button(page, /^Sort Teapot/).click()
  await page.getByLabel('Person').selectOption('Mum')
  // Back closes the dialog and stays in the inbox. The choice made in it is dropped, as the empty
  // Person field shows.
  await page.goBack()
  await expect(sheet(page)).toBeHidden()
  await button(page, /^Sort Teapot/).click()
  await expect(page.getByLabel('Person')).toHaveValue('')
  await page.getByLabel('Person').selectOption('Mum')
  // It is sorted, and only the answer gets lost.
  await page.route('**/procedures/update_item_with_recipients_checked', loseAnswer, { times: 1 })
  await button(page, 'Sort idea').click()
  // The button isn't pressed again: the page has to find out by itself that the idea was sorted.
  await expect(button(page, /^Sort Teapot/)).toBeHidden()
  await expect(sheet(page)).toBeHidden()

  await button(page, /^Sort Scarf/).click()
  await page.getByLabel('Person').selectOption('Mum')
  // Changed after the dialog was opened, so the first save rests on an outdated gift and is turned
  // down.
  await changeElsewhere('Scarf', { notes: 'The red one' })
  await button(page, 'Sort idea').click()
  await expect(sheet(page).getByRole('alert')).toContainText('This changed somewhere else')
  // `/./` matches whatever isn't empty: the person chosen survives the refusal, and a second press
  // is enough.
  await expect(page.getByLabel('Person')).toHaveValue(/./)
  await button(page, 'Sort idea').click()
  await expect(toast(page, 'Assigned to Mum')).toBeVisible()

  await button(page, /^Review Kite/).click()
  // Gone before the deletion here is confirmed. An idea that is already away counts as removed,
  // not as an error.
  await deleteElsewhere('Kite')
  await page.getByText('More options').click()
  await button(page, 'Delete Kite').click()
  await button(page, 'Delete idea').click()
  await expect(toast(page, 'Removed from Gift Inbox')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Your Gift Inbox is clear' })).toBeVisible()
  // Shows that the inbox is empty in the saved data too, and not just on this screen.
  await page.reload()
  await expect(page.getByRole('heading', { name: 'Your Gift Inbox is clear' })).toBeVisible()
})

test('ideas and owned gifts change places between the inbox and the stash', async ({ page }) => {
  // Without names there is nobody to sort for, so the idea is shown but its Sort button stays
  // disabled.
  const { addBought } = await planFor(page)
  await addBought('Teapot', idea, [])
  await page.goto('/gift-inbox')
  await expect(page.getByText('Add a person before sorting')).toBeVisible()
  await expect(button(page, /^Sort Teapot/)).toBeDisabled()
  expect(await barriers(page)).toEqual([])

  await button(page, /^Review Teapot/).click()
  await page.getByText('More options').click()
  await button(page, 'Edit Teapot').click()
  // The status decides the place: once it is bought, the idea is an owned gift and leaves the
  // inbox for the stash. "Move to Ideas" below takes it the other way.
  await sheet(page).getByLabel('Status').selectOption('Bought')
  await button(page, 'Save changes').click()
  await expect(toast(page, 'Moved to Gift Stash')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Your Gift Inbox is clear' })).toBeVisible()

  await page.goto('/gift-stash')
  await button(page, 'More actions for Teapot').click()
  await button(page, 'Move to Ideas').click()
  await expect(toast(page, 'Moved to Gift Inbox')).toBeVisible()
  await page.getByRole('link', { name: 'Sort unassigned ideas' }).click()
  await button(page, /^Review Teapot/).click()
  await sheet(page).getByRole('link', { name: 'Teapot' }).click()
  await page.getByRole('link', { name: 'Gift Inbox' }).click()
  await expect(button(page, /^Review Teapot/)).toBeVisible()
})

test('what a finished Christmas left over can wait as an idea', async ({ page }) => {
  const { year, addBought } = await planFor(page, 'Mum')
  await addBought('Teapot', { status: 'need_to_get' })
  await page.goto('/new-christmas')
  // The page and the question that follows use the same button name, so the second press is looked
  // up inside the alert dialog.
  const start = { name: `Start Christmas ${year + 1}`, exact: true }
  await page.getByRole('button', start).click()
  await page.getByRole('alertdialog').getByRole('button', start).click()
  await expect(page.getByRole('heading', { name: `Christmas ${year + 1} 🎄` })).toBeVisible()
  await button(page, 'Plans').click()
  await page.getByRole('button', { name: /1 gift needs sorting/ }).click()
  await button(page, 'Save as idea').click()
  await expect(toast(page, 'Teapot')).toBeVisible()
  await expect(sheet(page)).toBeHidden()
  await page.goto('/gift-inbox')
  // Enabled, because Mum is there to sort for.
  await expect(button(page, /^Sort Teapot/)).toBeEnabled()
})
