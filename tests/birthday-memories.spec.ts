/*
 * Follows one child's birthday from the party plans to the memories kept afterwards, as a single
 * long test whose later parts need what the earlier ones saved. Two pages of the same guest play
 * two parents, who tick, edit and save the same things at nearly the same time. The clock is set
 * by hand, because what can be done depends on whether the birthday lies ahead, has just been or
 * is history. In between, requests are delayed, dropped or robbed of their answer.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { ask } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
const traditions = (page: Page) => page.getByRole('region', { name: 'Traditions' })

/**
 * Moves the clock of an open page. A fixed time sets off nothing by itself, so the focus event
 * gives the page a reason to look at the date again.
 */
async function on(page: Page, day: string) {
  await page.clock.setFixedTime(day)
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
}

test('a party is planned, a tradition kept, and what somebody got is remembered', async ({
  page,
  context,
}) => {
  await stayGuest(page)
  // Set before the page opens, one week ahead of the birthday, so that the party is still to be
  // planned.
  await page.clock.setFixedTime('2026-12-20T12:00')
  await openPage(page, '/birthdays')
  await button(page, 'Add birthday').first().click()
  await page.getByLabel('Name').fill('Beth')
  await page.getByLabel('Date of birth').fill('27/12/2018')
  await button(page, 'Add person').click()
  await page.getByRole('link', { name: /Beth/ }).click()

  await button(page, 'Party planner').click()
  await page.getByLabel('Party budget', { exact: true }).last().fill('250')
  await button(page, 'Save budget').click()
  await expect(toast(page, 'Party budget saved')).toBeVisible()
  await button(page, 'Add expense').click()
  await page.getByLabel('Expense', { exact: true }).fill('Soft play hall')
  await page.getByLabel('Category').selectOption('Venue')
  await page.getByLabel('Total cost').fill('120')
  // More than the total of £120, so it is refused. With £50 instead, £70 are still due.
  await page.getByLabel('Paid so far').fill('150')
  await button(page, 'Add to party').click()
  await expect(page.getByRole('alert')).toHaveText('Paid so far must be between £0 and the total cost.')
  await page.getByLabel('Paid so far').fill('50')
  await button(page, 'Add to party').click()
  await expect(page.getByText('£50 paid · £70 due')).toBeVisible()
  // It shows at once, though the costs can't be read again just then.
  const costs = '**/tables/birthday_party_expenses'
  // Only reading is cut off, while saving goes through. The £60 below must therefore come from
  // what was just saved, and not from a fresh read.
  await page.route(costs, (route) =>
    route.request().postDataJSON().action === 'read' ? route.abort() : route.continue(),
  )
  await page.getByLabel('Amount paid for Soft play hall').fill('60')
  await button(page, 'Update paid').click()
  await expect(page.getByText('£60 paid · £60 due')).toBeVisible()
  await page.unroute(costs)
  // Faster than they can be saved, behind a budget on a slow line.
  await page.route(
    '**/tables/birthday_plans',
    async (route) => {
      // Only the first request waits half a second, which is the budget. The ticks that follow
      // pile up behind it.
      await new Promise((wake) => setTimeout(wake, 500))
      await route.continue()
    },
    { times: 1 },
  )
  await button(page, 'Save budget').click()
  for (const task of ['Venue booked', 'Cake ordered', 'Invitations sent']) await page.getByLabel(task).check()
  // Ticked and taken back while the budget is still on its way: the last state has to win, and the
  // other ticks mustn't get lost. The second page confirms below that this is what was saved.
  await page.getByLabel('Cake ordered').uncheck()
  await expect(page.getByLabel('Invitations sent')).toBeChecked()

  await traditions(page).getByRole('button', { name: 'Add' }).click()
  await page.getByLabel('Tradition name').fill('Pancakes with a candle in')
  await page.getByLabel('When (optional)').fill('Night before')
  await button(page, 'Add tradition').click()
  await expect(toast(page, 'Tradition added')).toBeVisible()

  const other = await context.newPage()
  await stayGuest(other)
  await other.clock.setFixedTime('2026-12-20T12:00')
  await openPage(other, page.url())
  await expect(other.getByLabel('Venue booked')).toBeChecked()
  await expect(other.getByLabel('Invitations sent')).toBeChecked()
  await expect(other.getByLabel('Cake ordered')).not.toBeChecked()
  // The other page has to show the tradition as not done yet, or there would be no race below.
  await expect(button(other, 'Mark done')).toBeVisible()
  await page.route('**/tables/tradition_occurrences', (route) => route.abort(), { times: 1 })
  await button(page, 'Mark done').click()
  await expect(traditions(page).getByRole('alert')).toContainText('Check your connection')
  // Both press at once, and both have to end up with it done for 2026, whoever comes second.
  await Promise.all([page, other].map((device) => button(device, 'Mark done').click()))
  for (const device of [page, other]) await expect(traditions(device).getByText('Done · 2026')).toBeVisible()
  // Both forms are opened before either is saved, so the second one to save starts from an
  // outdated tradition.
  await button(other, 'Edit').click()
  await other.getByLabel('Notes (optional)').fill('The blue one')
  await button(page, 'Edit').click()
  await page.getByLabel('When (optional)').fill('At breakfast')
  await button(page, 'Save changes').click()
  await expect(toast(page, 'Tradition updated')).toBeVisible()
  await button(other, 'Save changes').click()
  await expect(traditions(other).getByRole('alert')).toContainText('This changed somewhere else')
  // The first attempt was refused to warn about the other change. Saving again goes through and
  // keeps both: the note from here and the time from the other page.
  await button(other, 'Save changes').click()
  await expect(traditions(other).getByText('The blue one')).toBeVisible()
  await expect(traditions(other).getByText('At breakfast')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  // Two days after her birthday, both parents are asked, and both answer.
  for (const device of [page, other]) {
    // One minute to midnight. One of the pages goes on after midnight below, with its form still
    // open.
    await on(device, '2026-12-29T23:59')
    await openPage(device, '/birthdays')
    await button(device, 'Add received gifts').click()
  }
  const words =
    'Megan gave her a green Jellycat frog, £50 from Grandma. She loved the Lego from Tom and Ellie'
  await page.getByLabel('Birthday gifts received').fill(words)
  expect(await barriers(page)).toEqual([])
  await other.getByLabel('Birthday gifts received').fill('£50 from Grandma, socks from Nan')
  await button(other, 'Organise this list').click()
  await expect(other.getByLabel('Who gave gift 2')).toHaveValue('Nan')
  // The date changes between typing and organising; the words must not be lost over it.
  await on(page, '2026-12-30T00:01')
  await button(page, 'Organise this list').click()
  // The sentence holds three gifts. The third is told the other way round, reaction first, and
  // still has to be split into gift, giver and reaction.
  await expect(page.getByLabel('Gift 3 received')).toHaveValue('Lego')
  await expect(page.getByLabel('Gift 3 reaction')).toHaveValue('loved')
  expect(await barriers(page)).toEqual([])
  // They are saved, but the answer gets lost.
  await page.route('**/complete_birthday_wrap_up_checked', loseAnswer, { times: 1 })
  await button(page, "Save 3 gifts to Beth's profile").click()
  await expect(page.getByRole('alert')).toContainText('saved once your connection is back')
  // Nobody presses anything in between: the page finds out by itself that the gifts were saved.
  await expect(toast(page, 'Birthday memories saved')).toBeVisible()
  await expect(heading(page, 'Save what Beth received')).toBeHidden()

  await button(other, "Save 2 gifts to Beth's profile").click()
  // The £50 from Grandma were saved by the other parent already. They are left out, and only the
  // socks remain to be added.
  await expect(other.getByRole('alert')).toContainText("These gifts aren't on their list yet")
  await button(other, "Save 1 gift to Beth's profile").click()
  await expect(toast(other, 'Birthday memories saved')).toBeVisible()

  await openPage(page, '/birthdays/history')
  // Three gifts from one parent and one from the other make four. The money paid for the party
  // isn't counted as spent on gifts.
  await expect(page.getByText('1 birthday · 0 planned · 4 received · £0 spent')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('link', { name: /Beth/ }).click()
  await expect(page.getByText('From Tom and Ellie · Loved it')).toBeVisible()
  await expect(page.getByText('£250 budget · £60 paid · £60 was still due')).toBeVisible()
  // The party is over, so its checklist can be read but no longer ticked.
  await expect(page.getByLabel('Venue booked')).toBeDisabled()
  expect(await barriers(page)).toEqual([])

  await button(page, 'Edit Lego').click()
  await page.getByLabel('Notes').fill('The castle')
  // The gift is deleted directly on the server while its form is open here. The event below makes
  // the page look again.
  await ask(page, '/tables/received_gifts', { action: 'delete', where: { gift_name: 'Lego' } })
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')))
  await expect(page.getByText('From Tom and Ellie · Loved it')).toBeHidden()
  await button(page, 'Save changes').click()
  await expect(page.getByRole('alert')).toContainText('You can still copy what you typed')
  // The gift is gone and can't be saved, but the typed note has to stay so that it can be copied.
  await expect(page.getByLabel('Notes')).toHaveValue('The castle')

  // By the page's clock it is still December 2026, so the birthday of 2027 has no history to show.
  await openPage(page, page.url().replace('2026', '2027'))
  await expect(page.getByText('Birthday 2027 is not a past occurrence for Beth.')).toBeVisible()
})
