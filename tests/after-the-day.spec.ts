/*
 * Plays out what happens to gifts once their occasion is over. Both tests prepare people and gifts
 * by direct requests and then work through the pages. The first moves the page's clock from
 * Christmas Eve to January, starts a new Christmas, and then returns, corrects and hands over
 * gifts from the old one. The second corrects and deletes things entered straight into earlier
 * years, and ends with adding gifts on a birthday page and for an archived person. Later steps
 * build on earlier ones, so their order matters.
 */
import type { Room } from '~/app/planning/records'
import { barriers } from './accessibility'
import { ask, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

/**
 * The exact flag matters for names given as strings, such as "Add" beside "Add gift". A regular
 * expression has to bring its own anchors.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
const row = (page: Page, name: string) => page.getByRole('article').filter({ hasText: name })

test('in January a family takes presents back, hands one over late and puts right what was noted', async ({
  page,
}) => {
  await stayGuest(page)
  const { year, addBought } = await planFor(page, 'Mum', 'Leo')
  const household = await ask<string>(page, '/procedures/ensure_default_household')
  const [wedding] = await ask<{ id: string }[]>(page, '/tables/upcoming_occasions', {
    action: 'insert',
    values: [{ household_id: household, name: "Jo's wedding" }],
    returning: ['id'],
  })
  const forWedding = {
    occasion: 'custom',
    upcoming_occasion_id: wedding?.id,
    storage_location: 'Loft',
  } as const
  // On 24 December this birthday is still ahead, and on 5 January it is past. Further down it
  // moves to the 22nd, to the other side of Christmas Eve.
  await ask(page, '/tables/rooms', {
    action: 'update',
    values: { birthday_day: 27, birthday_month: 12 },
    where: { household_id: household, name: 'Leo' },
  })
  const birthday = { occasion: 'birthday', occasion_year: year, wrapped: true } as const
  const hidden = { storage_location: 'Wardrobe', wrapped: true }
  const coat = await addBought('Coat', hidden, ['Mum'])
  // The 400 stands for a slip of the keyboard. It is set right to 40 later, and the year in review
  // must then no longer show it.
  const radio = await addBought('Radio', { ...hidden, price: 400, actual_price: 400 }, ['Mum'])
  // The one Christmas gift left unwrapped. Coat, Radio, Mugs, Scarf and Lamp are wrapped and the
  // wedding gifts don't count, which makes the "1 gift still to wrap" in January.
  const kite = await addBought('Kite', { ...hidden, wrapped: false }, ['Leo'])
  for (const name of ['Mugs', 'Scarf', 'Lamp']) await addBought(name, hidden, ['Mum'])
  for (const name of ['Scooter', 'Football']) await addBought(name, birthday, ['Leo'])
  const vase = await addBought('Vase', forWedding, ['Mum'])
  // Nobody is named for this one, so its row has to begin with the wedding, where the Vase begins
  // with Mum.
  await addBought('Toaster', forWedding, [])

  // Fixes the date the page sees while its timers go on. On this day the menu must not offer a new
  // Christmas yet, and on 5 January it must.
  await page.clock.setFixedTime(`${year}-12-24T12:00`)
  await page.goto('/wrapping-mode')
  await expect(row(page, 'Vase')).toContainText("Mum · Jo's wedding")
  await expect(row(page, 'Toaster')).toContainText(/^Jo's wedding/)
  await page.goto('/gift-stash')
  await expect(page.getByRole('link', { name: /Vase.*Jo's wedding/ })).toBeVisible()
  await page.goto('/christmas')
  await button(page, 'Open Christmas menu').click()
  await expect(page.getByRole('menuitem', { name: 'Archived people' })).toBeVisible()
  await expect(page.getByRole('menuitem', { name: 'Start a new Christmas' })).toBeHidden()
  await page.keyboard.press('Escape')

  // The wedding has no date that could pass, so it is ended by hand. From here on the Vase belongs
  // to something that is over, like the Coat.
  await ask(page, '/procedures/finish_undated_upcoming_occasion', {
    _household_id: household,
    _occasion_id: wedding?.id,
  })
  await page.clock.setFixedTime(`${year + 1}-01-05T12:00`)
  await page.goto('/christmas')
  await button(page, 'Open Christmas menu').click()
  await page.getByRole('menuitem', { name: 'Start a new Christmas' }).click()
  await expect(page.getByText('1 gift still to wrap')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await button(page, `Start Christmas ${year + 1}`).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Start Christmas' }).click()
  // The new heading is awaited before the test moves on, so that the change of year is finished
  // when the gifts are opened.
  await expect(page.getByRole('heading', { name: `Christmas ${year + 1} 🎄` })).toBeVisible()

  // One gift from the old Christmas and one from the ended wedding: both can still be given a
  // return date in the new year.
  for (const gift of [coat, vase]) {
    await page.goto(`/gift/${gift}`)
    await button(page, 'Return this gift or correct its price').click()
    await page.getByLabel('Return by').fill(`${year + 1}-01-10`)
    await button(page, 'Save changes').click()
    await expect(page.getByText(`Return by 10 Jan ${year + 1}`)).toBeVisible()
    // For these gifts the return and the price are all that this button's dialog is used for, and
    // the full edit is no longer offered. The return date is awaited first, so the page is known
    // to have loaded.
    await expect(button(page, 'Edit gift')).toBeHidden()
  }
  await page.goto(`/gift/${radio}`)
  await button(page, 'Return this gift or correct its price').click()
  expect(await barriers(page)).toEqual([])
  await page.getByLabel('Price paid').fill('40')
  await button(page, 'Save changes').click()
  // Waiting for the message makes sure the change was saved before the test goes on to another
  // page.
  await expect(toast(page, 'Gift updated')).toBeVisible()
  await expect(page.getByText('£40', { exact: true }).first()).toBeVisible()
  await page.goto(`/gift/${kite}`)
  await expect(page.getByText('Handed over', { exact: true })).toBeVisible()
  // The Kite already reads as handed over, though nobody marked it. Marking it still works
  // afterwards and opens the field for the reaction.
  await button(page, 'Mark as given').click()
  await expect(page.getByLabel('Reaction for Kite')).toBeVisible()

  await page.goto('/search?scope=history')
  await expect(row(page, 'Kite')).toBeVisible()
  // The Kite's row is awaited first, because a count of zero would also hold for an empty page.
  await expect(button(page, /^More actions/)).toHaveCount(0)
  await page.goto('/returns')
  await expect(row(page, 'Coat')).toContainText(`Christmas ${year}`)
  await expect(row(page, 'Vase')).toContainText("Jo's wedding")
  await row(page, 'Coat').getByRole('button', { name: 'Mark returned' }).click()
  await expect(page.getByText('Coat is now returned.')).toBeVisible()
  await page.goto('/gift-stash')
  // Mugs, Scarf and Lamp were never marked as given and still have a place noted, yet they aren't
  // listed: their Christmas is over.
  await expect(page.getByText('No bought gifts to locate right now')).toBeVisible()

  // His birthday was on the 22nd.
  const [leo] = await ask<Room[]>(page, '/tables/rooms', { action: 'read', where: { name: 'Leo' } })
  await page.goto(`/birthdays/person/${leo?.id}`)
  await button(page, 'Edit person').click()
  await page.getByLabel('Date of birth').fill('22/12/2018')
  await button(page, 'Save changes').click()
  await expect(toast(page, 'Person updated')).toBeVisible()
  await page.goto(`/birthdays/history/${leo?.id}/${year}`)
  // Both gifts were noted for this year while the birthday stood on the 27th. Correcting the date
  // must not take them out of that year.
  for (const name of ['Scooter', 'Football']) await expect(page.getByRole('link', { name })).toBeVisible()
  await page.goto(`/year-in-review?year=${year}`)
  await expect(page.getByText('£400')).toBeHidden()
})

test('what was entered into the past can be put right there', async ({ page }) => {
  await stayGuest(page)
  const { year, addBought } = await planFor(page, 'Mum')
  // Three years back, so it was never part of a Christmas that this test closed. Unlike the Coat
  // above, it still offers the full edit, and it can be deleted.
  const old = await addBought('Old kite', { occasion_year: year - 3, price: 400, actual_price: 400 })
  await page.goto(`/gift/${old}`)
  await button(page, 'Edit gift').click()
  await page.getByLabel('Price (£)').fill('40')
  await button(page, 'Save changes').click()
  await expect(toast(page, 'Gift updated')).toBeVisible()
  await button(page, 'Delete gift').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete gift' }).click()
  await expect(toast(page, 'Gift deleted')).toBeVisible()

  // What somebody received, noted in a hurry.
  const household = await ask<string>(page, '/procedures/ensure_default_household')
  // Mum is the one person in this plan, so the household alone is enough to find her.
  const [mum] = await ask<Room[]>(page, '/tables/rooms', {
    action: 'update',
    values: { birthday_day: 2, birthday_month: 1 },
    where: { household_id: household },
    returning: ['id'],
  })
  // The birthday of the year before, on 2 January, is already over. The updated_at that comes back
  // is handed on in the next request as the expected one, so nothing may change the plan in
  // between.
  const birthday = { household_id: household, room_id: mum?.id, year: year - 1 }
  const [plan] = await ask<{ id: string; updated_at: string }[]>(page, '/tables/birthday_plans', {
    action: 'insert',
    values: [birthday],
    returning: ['id', 'updated_at'],
  })
  // The first gift is jumbled, with the jumper noted as part of the giver's name, and the Mug has
  // no giver. The first is put right below and the second is deleted.
  await ask(page, '/procedures/complete_birthday_wrap_up_checked', {
    _plan_id: plan?.id,
    _expected_updated_at: plan?.updated_at,
    _household_id: household,
    _room_id: mum?.id,
    _birthday_year: year - 1,
    _received_gifts: [{ gift_name: 'Presents', giver_name: 'Nan A jumper' }, { gift_name: 'Mug' }],
    _source: 'superagent',
    _completed_date: `${year - 1}-01-03`,
  })
  await page.goto(`/birthdays/history/${mum?.id}/${year - 1}`)
  await button(page, 'Edit Presents').click()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('textbox', { name: 'Gift' }).fill('Jumper')
  await page.getByLabel('Who gave it').fill('Nan')
  await button(page, 'Save changes').click()
  // Exact, because "From Nan A jumper" would otherwise match as well and hide a correction that
  // failed.
  await expect(page.getByText('From Nan', { exact: true })).toBeVisible()
  await button(page, 'Edit Mug').click()
  // Deleting takes two steps: this button asks, and "Delete gift" confirms.
  await button(page, 'Delete received gift').click()
  await button(page, 'Delete gift').click()
  await expect(page.getByRole('heading', { name: 'Mug' })).toBeHidden()

  // Whatever tab was open last, what is added is still to buy.
  await page.goto(`/birthdays/person/${mum?.id}`)
  // Opens the Bought tab while it is empty, so the page has to switch by itself when the new gift
  // lands under To Buy.
  await button(page, /^0 Bought$/).click()
  await button(page, 'Add gift').first().click()
  await page.getByRole('textbox', { name: 'Name' }).fill('Gloves maybe')
  await button(page, 'Add').click()
  // The count has gone up to 1 and the tab is pressed, so the gift was added and its tab was
  // opened too.
  await expect(button(page, /^1 To Buy$/)).toHaveAttribute('aria-pressed', 'true')

  await ask(page, '/tables/rooms', {
    action: 'update',
    values: { archived: true },
    where: { id: mum?.id },
  })
  // An archived person's page still takes new gifts, and the dialog must have Mum chosen although
  // she is archived.
  await page.goto(`/person/${mum?.id}`)
  await button(page, 'Add gift').first().click()
  await expect(page.getByRole('dialog').getByText('For Mum', { exact: true })).toBeVisible()
})
