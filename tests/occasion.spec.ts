/*
 * Walks through occasions as a guest in the browser: people are planned first, a wedding is added
 * from All Plans, and its gifts are then added, changed, moved or finished. The helpers find
 * things by role and visible name, so the tests depend on the wording of the page. Trouble is
 * staged by intercepting procedure calls or cutting the network, and the gift list is compared
 * afterwards to show that nothing was doubled or half done. Each test plans its own people and
 * wedding.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { hearNothing, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, type Route, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name, exact: true })
const sheet = (page: Page) => page.getByRole('dialog')
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
/**
 * Kept within the gifts region because toasts are list items too and would otherwise be counted.
 */
const gifts = (page: Page) => page.getByRole('region', { name: /^Gifts for/ }).getByRole('listitem')

test.beforeEach(({ page }) => stayGuest(page))

/** Plans a wedding without a date, and opens it from the home. */
async function planWedding(page: Page, ...people: string[]) {
  const plan = await planFor(page, ...people)
  await page.goto('/all-plans')
  await button(page, 'Add occasion').click()
  await page.getByLabel('Occasion name').fill('The wedding')
  await button(page, 'Add upcoming occasion').click()
  const wedding = page.getByRole('link', { name: 'Open The wedding' })
  await expect(wedding).toHaveAccessibleDescription(/No date yet/)
  await wedding.click()
  await expect(heading(page, 'The wedding')).toBeVisible()
  return plan
}

/**
 * Leaves the sheet filled in but unsaved: callers press `Add gift` themselves, so that they can
 * set a price, press twice or cut the network first.
 */
async function describeGift(page: Page, name: string, ...people: string[]) {
  await button(page, 'Add a gift to this occasion').click()
  await sheet(page).getByLabel('Name').fill(name)
  for (const person of people) await sheet(page).getByRole('button', { name: person, exact: true }).click()
}

/** Loses the answer to the next new gift, or has it refused. */
const disturbNextGift = (page: Page, by: 'losing its answer' | 'refusing it', after = 0) => {
  // Counts down the requests to let through, so that exactly one is disturbed. With `after` at 1
  // the first request sees 1 and passes, the second sees 0 and is disturbed, and the third sees -1
  // and passes, which lets a retry succeed.
  let left = after
  return page.route('**/procedures/create_upcoming_occasion_item_atomic', async (route) => {
    if (left-- !== 0) return route.fallback()
    if (by === 'refusing it') return route.fulfill({ status: 400, json: { message: 'No' } })
    return loseAnswer(route)
  })
}

test('a wedding gets its gifts, for all or for none, and is read again once it is over', async ({ page }) => {
  await planWedding(page, 'Anna', 'Ben', 'Cleo')
  await expect(page.getByText('No gifts here yet')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  // The first request goes through and the second is refused, so an empty list afterwards shows
  // that no single gift is left behind on its own.
  await disturbNextGift(page, 'refusing it', 1)
  await describeGift(page, 'Buttonhole', 'Anna', 'Ben', 'Cleo')
  await sheet(page).getByLabel('Price (£)').fill('12.50')
  await button(page, /^Separate gift for each/).click()
  expect(await barriers(page)).toEqual([])
  await button(page, 'Add gift').click()
  await expect(sheet(page).getByRole('alert').first()).toContainText("We couldn't save this gift. Try again.")
  await expect(gifts(page)).toHaveCount(0)
  // Pressed twice on purpose: the list must hold three gifts afterwards, not six. An array in
  // `toHaveText` checks number and order as well, here the reverse of the order in which the
  // people were chosen.
  await button(page, 'Add gift').dblclick()
  await expect(toast(page, 'Gift added')).toBeVisible()
  await expect(gifts(page)).toHaveText([/Cleo/, /Ben/, /Anna/])

  await button(page, /^Manage Buttonhole/)
    .first()
    .click()
  await expect(sheet(page)).toContainText('Cleo')
  expect(await barriers(page)).toEqual([])
  await button(page, 'Edit').click()
  await sheet(page).getByLabel('Status').selectOption('Bought')
  await button(page, 'Save changes').click()
  await expect(toast(page, 'Gift updated')).toBeVisible()
  await button(page, 'Bought').click()
  await expect(gifts(page)).toHaveText([/Buttonhole.*£12.50.*Cleo/])

  // An occasion can't be deleted while it has gifts, so it stays and can be finished instead.
  await button(page, 'Delete').click()
  await button(page, 'Delete occasion').click()
  await expect(toast(page, 'This occasion still has gifts')).toBeVisible()
  await button(page, 'Finish occasion').click()
  // The confirming button has the same name as the one that opened the dialog, hence the search
  // inside it.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Finish occasion' }).click()
  await expect(heading(page, 'Finished occasion · No date yet')).toBeVisible()
  await expect(button(page, /^(Add|Edit|Finish|Delete)/)).toHaveCount(0)
  await button(page, /^Manage Buttonhole/).click()
  await expect(button(page, 'Edit')).toBeHidden()
  await page.keyboard.press('Escape')
  expect(await barriers(page)).toEqual([])

  // Moves the browser's clock, not the server's, to the day after finishing. `setDate` carries
  // over the end of a month: 31 January plus one becomes 1 February.
  const tomorrow = new Date()
  tomorrow.setDate(tomorrow.getDate() + 1)
  await page.clock.setFixedTime(tomorrow)
  await page.goto('/all-plans')
  await expect(page.getByText('No upcoming occasions yet.')).toBeVisible()
  // Of three gifts one was bought, which leaves 3 - 1 = 2 to sort, and just its £12.50 counts as
  // spent.
  await expect(button(page, /2 gifts need sorting/)).toBeVisible()
  await button(page, /Finished plan reviews/).click()
  await expect(sheet(page).getByRole('listitem')).toContainText('The wedding')
  await expect(sheet(page).getByRole('listitem')).toContainText('Net spent£12.50')
})

test('two devices, lost answers and a hasty hand leave each gift there once', async ({ page, context }) => {
  await planWedding(page, 'Anna', 'Ben')
  await disturbNextGift(page, 'losing its answer')
  await describeGift(page, 'Teapot', 'Anna', 'Ben')
  await button(page, 'Add gift').dblclick()
  await expect(toast(page, 'Gift added')).toBeVisible()
  await expect(gifts(page)).toHaveText([/Teapot.*Anna & Ben/])

  const other = await context.newPage()
  // `beforeEach` prepared only the first page, so this one needs it too. Both pages share a
  // context, and with it the cookies and the network.
  await stayGuest(other)
  await hearNothing(other)
  await other.goto(page.url())
  // Both devices open the form before either saves, so the second one holds an outdated gift when
  // it comes to save.
  for (const device of [page, other]) {
    await button(device, /^Manage Teapot/).click()
    await button(device, 'Edit').click()
  }
  await sheet(page).getByLabel('Notes').fill('The blue one')
  await button(page, 'Save changes').click()
  await expect(toast(page, 'Gift updated')).toBeVisible()
  await sheet(other).getByLabel('Name').fill('Blue teapot')
  // However long it takes to read the gift again, the next press saves it.
  const late = (route: Route) => other.waitForTimeout(2000).then(() => route.continue())
  await other.route('**/procedures/list_upcoming_occasion_item_ids', late, { times: 1 })
  await button(other, 'Save changes').click()
  await expect(sheet(other).getByRole('alert')).toBeVisible()
  await button(other, 'Save changes').click()
  await expect(toast(other, 'Gift updated')).toBeVisible()
  await expect(gifts(other)).toHaveText([/^Blue teapot/])

  // Without a network nobody knows what was saved. Once it is back, the form finds out.
  await describeGift(other, 'Vase', 'Anna')
  await context.setOffline(true)
  await button(other, 'Add gift').click()
  await expect(sheet(other)).toContainText('The save could have succeeded.')
  await context.setOffline(false)
  await expect(sheet(other)).toBeHidden()
  await expect(gifts(other)).toHaveText([/^Vase/, /^Blue teapot/])

  // The other device hasn't heard of it yet.
  await other.route('**/procedures/get_planning_change_version', () => {})
  await page.route('**/procedures/finish_undated_upcoming_occasion', loseAnswer)
  await button(page, 'Finish occasion').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Finish occasion' }).dblclick()
  await expect(toast(page, 'The wedding finished')).toBeVisible()
  await expect(heading(page, 'Finished occasion · No date yet')).toBeVisible()
  await describeGift(other, 'Bowl', 'Anna')
  await button(other, 'Add gift').click()
  const isOver = 'This occasion is over or was removed.'
  await expect(sheet(other).getByRole('alert').filter({ hasText: isOver })).toBeVisible()
  // The refused gift stays typed in, so the person loses no work. The list ends with the vase and
  // the teapot, without the bowl.
  await expect(sheet(other).getByLabel('Name')).toHaveValue('Bowl')
  await button(other, 'Cancel').click()
  await expect(heading(other, 'Finished occasion · No date yet')).toBeVisible()
  await expect(gifts(other)).toHaveCount(2)
})

test('the day of an occasion outlives a half typed one', async ({ page }) => {
  await planWedding(page, 'Anna')
  const day = heading(page, /1 May 2090$/)
  await button(page, 'Edit occasion').click()
  await sheet(page).getByLabel(/^Date/).fill('2090-05-01')
  await button(page, 'Save changes').click()
  await expect(day).toBeVisible()

  await button(page, 'Edit occasion').click()
  // Clearing one part of the date leaves it incomplete, which must not be taken for a wish to
  // remove it. Saving has to stop and lead back to the field.
  await sheet(page).getByLabel(/^Date/).press('Delete')
  await button(page, /^More details/).click()
  await button(page, 'Save changes').click()
  await expect(sheet(page).getByLabel(/^Date/)).toBeFocused()
  // Reloading drops the form and reads what was stored, so the old day shows that nothing was
  // overwritten.
  await page.reload()
  await expect(day).toBeVisible()
})

test('gifts move between Christmas and an occasion, which goes once it has none', async ({ page }) => {
  const { addBought } = await planWedding(page, 'Anna')
  const occasion = page.url()
  await addBought('Scarf', { status: 'need_to_get' })
  await page.goto('/christmas')
  await page.getByRole('link', { name: /^Open Anna's/ }).click()
  await page.getByLabel('Gift display').selectOption('List')
  await button(page, /^1 To Buy/).click()
  await button(page, 'More actions for Scarf').click()
  await button(page, 'Move to another plan').click()
  await button(page, 'The wedding').click()
  await button(page, 'Move gift').click()
  await expect(toast(page, 'Moved to The wedding')).toBeVisible()
  await expect(sheet(page)).toBeHidden()
  await button(page, 'Open events list').click()
  await page.getByRole('link', { name: 'Open The wedding' }).click()
  await button(page, /^Manage Scarf/).click()
  await button(page, 'Move to another plan').click()
  await button(page, 'Christmas').click()
  await button(page, 'Move gift').click()
  await expect(page.getByText('No gifts here yet')).toBeVisible()

  // The deletion that is refused while there are gifts goes through now that the scarf has moved
  // out. The former address must then say that the occasion is gone.
  await button(page, 'Delete').click()
  await button(page, 'Delete occasion').click()
  await expect(page.getByText('No upcoming occasions yet.')).toBeVisible()
  await page.goto(occasion)
  await expect(heading(page, "This occasion isn't available")).toBeVisible()
  await page.getByRole('link', { name: 'Back to All Plans' }).click()
  await expect(page.getByText('No upcoming occasions yet.')).toBeVisible()
})
