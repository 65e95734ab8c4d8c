/*
 * Follows Christmas gifts from idea to purchase through the pages a guest uses, including lost
 * answers, double presses and two devices at once. Most tests run planFor, openPerson and addGift
 * in that order, because each starts where the one before has left the browser. Where a test needs
 * a state the pages don't lead to quickly, it writes to the tables with ask and then loads the
 * page again. Tests about conflicts add secondDevice, which opens the same address with the same
 * stored session.
 */
import type { Room } from '~/app/planning/records'
import { loseAnswer } from './lose-answer'
import { ask, hearNothing } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { type Browser, expect, type Page, test } from './test'

const gift = (page: Page, name: string) => page.getByRole('article').filter({ hasText: name })
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })
/**
 * The name is matched in part, because these buttons also carry a count, such as the 0 that one
 * test expects beside To Buy.
 */
const tab = (page: Page, name: string) =>
  page.getByRole('group', { name: 'Gifts by status' }).getByRole('button', { name })

test.beforeEach(({ page }) => stayGuest(page))

test('a joint gift is split between the two it is for', async ({ page }) => {
  await planFor(page, 'Mum', 'Dad')
  await openPerson(page, 'Mum')
  await addGift(page, 'Enamel mugs', '24')
  await actOn(page, 'Enamel mugs', 'Edit details')
  const form = sheet(page, 'Edit gift')
  await form.getByRole('button', { name: 'Dad' }).click()
  await form.getByRole('button', { name: 'Save changes' }).click()
  await expect(form).toBeHidden()
  // Both lists must name the pair, and each counts half of the price: 24 / 2 = £12.
  for (const person of ['Mum', 'Dad']) {
    await openPerson(page, person)
    await expect(gift(page, 'Enamel mugs')).toContainText('Mum & Dad')
    await expect(page.getByText('£12 planned')).toBeVisible()
  }
})

test('a gift that waits already takes the purchase that somebody adds anew', async ({ page }) => {
  await planFor(page, 'Tom')
  await openPerson(page, 'Tom')
  await addGift(page, 'Stunt kite', '30')
  await page.getByRole('button', { name: 'Add gift' }).click()
  const form = sheet(page, 'Add a gift')
  await form.getByLabel('Name').fill('Stunt kite')
  await form.getByRole('button', { name: /More details/ }).click()
  // Differs from the £30 of the waiting gift on purpose: £25 spent at the end shows that the
  // details of the purchase went over to the existing gift.
  await form.getByLabel('Price (£)').fill('25')
  await form.getByLabel('Status').selectOption('Bought')
  await form.getByLabel(/^Where are you keeping it/).fill('Loft')
  await form.getByRole('button', { name: 'Add', exact: true }).click()
  await page.getByRole('button', { name: 'Use existing' }).click()
  await expect(page.getByText('It is under “Bought” now.')).toBeVisible()
  // The waiting gift itself has moved, so nothing is left to buy.
  await expect(tab(page, 'To Buy')).toContainText('0')
  await tab(page, 'Bought').click()
  await expect(gift(page, 'Stunt kite')).toContainText('Loft')
  await expect(page.getByText('£25 spent')).toBeVisible()
})

test('a gift goes from somebody archived to another as a whole', async ({ page }) => {
  await planFor(page, 'Dad', 'Tom')
  await openPerson(page, 'Dad')
  await addGift(page, 'Pan', '40')
  const [dad] = await ask<Room[]>(page, '/tables/rooms', { action: 'read', where: { name: 'Dad' } })
  // Besides the id, the condition names the time of the last change, so it fits the row just as it
  // was read.
  const where = { id: dad?.id, updated_at: dad?.updated_at }
  await ask(page, '/tables/rooms', { action: 'update', values: { archived: true }, where })
  // The person was archived behind the page's back; loading it again lets it find out.
  await page.reload()
  await tab(page, 'To Buy').click()
  await actOn(page, 'Pan', 'Change person')
  const people = sheet(page, 'Change person')
  // Tom is added before Dad is taken away, so somebody is chosen at each step.
  await people.getByRole('button', { name: 'Tom' }).click()
  await people.getByRole('button', { name: 'Dad' }).click()
  await people.getByRole('button', { name: 'Save change' }).click()
  await expect(page.getByText('This gift is now for Tom.')).toBeVisible()
  await openPerson(page, 'Tom')
  // The full £40 now counts for Tom. Had Dad kept a share, it would be less, as with the joint
  // gift above.
  await expect(page.getByText('£40 planned')).toBeVisible()
})

test('a gift moves to another plan, also when nobody hears of it', async ({ page }) => {
  await planFor(page, 'Mum')
  const birthday = { birthday_day: 14, birthday_month: 3 }
  // Mum gets a date of birth first, so that there is a birthday plan to move the gift to. It
  // happens before openPerson, which loads the page with it.
  await ask(page, '/tables/rooms', { action: 'update', values: birthday, where: { name: 'Mum' } })
  await openPerson(page, 'Mum')
  await addGift(page, 'Scarf')
  await actOn(page, 'Scarf', 'Move to another plan')
  const moving = sheet(page, 'Move to another plan')
  await moving.getByRole('button', { name: "Mum's Birthday" }).click()
  // Comes after the gift was added and just before the press, so the move is what meets it.
  await page.route('**/procedures/move_gift_to_plan', loseAnswer)
  await moving.getByRole('button', { name: 'Move gift' }).click()
  await expect(page.getByText("Moved to Mum's Birthday")).toBeVisible()
  await expect(gift(page, 'Scarf')).toBeHidden()
})

test('two presses make one gift', async ({ page }) => {
  await planFor(page, 'Mum')
  await openPerson(page, 'Mum')
  await page.getByRole('button', { name: 'Add gift' }).click()
  await sheet(page, 'Add a gift').getByLabel('Name').fill('Socks')
  await sheet(page, 'Add a gift').getByRole('button', { name: 'Add', exact: true }).dblclick()
  await expect(sheet(page, 'Add a gift')).toBeHidden()
  await page.reload()
  // Counted after a reload, so a second gift that was saved but not yet shown would be found too.
  await expect(gift(page, 'Socks')).toHaveCount(1)
})

test('a saved gift shows at once, however long its list takes', async ({ page }) => {
  await planFor(page, 'Mum')
  await openPerson(page, 'Mum')
  // From now on no list is read again. Single gifts are.
  await page.route('**/tables/items', (route) => {
    // A request with an offset asks for a list. It is neither continued nor answered and stays
    // open for good, while the rest goes through.
    if (!('offset' in route.request().postDataJSON())) return route.continue()
  })
  await addGift(page, 'Scarf', '20')
  await gift(page, 'Scarf').getByRole('button', { name: 'Bought' }).click()
  await sheet(page, 'Mark as bought').getByLabel('Ordered online').check()
  await sheet(page, 'Mark as bought').getByRole('button', { name: 'Mark as bought' }).click()
  await expect(sheet(page, 'Mark as bought')).toBeHidden()
  await tab(page, 'Bought').click()

  // Two presses in a row don't stand in each other's way.
  await page.getByRole('combobox', { name: 'Gift display' }).selectOption('Large')
  const mark = (step: string) => page.getByRole('button', { name: `Mark Scarf as ${step}` })
  // The second press doesn't wait for the first to be saved. Once a step is done its button offers
  // the opposite, so "Mark Scarf as not wrapped" is the sign that wrapping was taken in.
  for (const step of ['delivered', 'wrapped']) await mark(step).click()
  for (const step of ['delivered', 'wrapped']) await expect(mark(`not ${step}`)).toBeVisible()
  const doubt = page.getByText("We couldn't confirm that this was saved")
  await expect(doubt.or(page.getByText("That didn't work"))).toBeHidden()

  // The signal goes. Whoever reads that it didn't work would press again, and take back what was saved.
  await page.route('**/tables/items', (route) => route.abort())
  await page.route('**/procedures/update_item_with_recipients_checked', loseAnswer)
  await mark('not wrapped').click()
  await expect(doubt).toBeVisible()
})

test('of two people who change a gift, the second is told and keeps what they typed', async ({
  page,
  browser,
}) => {
  await planFor(page, 'Mum')
  await openPerson(page, 'Mum')
  await addGift(page, 'Scarf')
  const other = await secondDevice(browser, page)
  // Both forms open before either is saved, so the second device holds an outdated gift when it
  // sends its notes.
  for (const device of [page, other]) await actOn(device, 'Scarf', 'Edit details')

  await sheet(page, 'Edit gift').getByLabel('Name').fill('Blue scarf')
  await sheet(page, 'Edit gift').getByRole('button', { name: 'Save changes' }).click()
  await expect(gift(page, 'Blue scarf')).toBeVisible()

  const form = sheet(other, 'Edit gift')
  await form.getByLabel('Notes').fill('From the market')
  await form.getByRole('button', { name: 'Save changes' }).click()
  await expect(form.getByRole('alert')).toContainText('This changed somewhere else before your update.')
  await expect(other.getByRole('listitem').filter({ hasText: "That didn't work" })).toHaveCount(0)
  // The name wasn't touched here, so it takes over the other's new value, while the typed notes
  // stay. The form then holds both changes, and the next press saves them together.
  await expect(form.getByLabel('Name')).toHaveValue('Blue scarf')
  await expect(form.getByLabel('Notes')).toHaveValue('From the market')
  await form.getByRole('button', { name: 'Save changes' }).click()
  await expect(form).toBeHidden()
  await expect(gift(other, 'Blue scarf')).toBeVisible()
})

test('of two presses at the same moment one buys the gift, and the other person is told', async ({
  page,
  browser,
}) => {
  await planFor(page, 'Mum')
  await openPerson(page, 'Mum')
  await addGift(page, 'Scarf', '20')
  const devices = [page, await secondDevice(browser, page)]
  const buying = (device: Page) => sheet(device, 'Mark as bought')
  // Everything but the last press is done beforehand on both devices, to bring the two requests as
  // close together as possible.
  for (const device of devices) {
    await gift(device, 'Scarf').getByRole('button', { name: 'Bought' }).click()
    await buying(device).getByLabel('Price (£)').fill('18')
  }
  await Promise.all(
    devices.map((device) => buying(device).getByRole('button', { name: 'Mark as bought' }).click()),
  )
  // Each device ends in one of two ways: its sheet closes, or the message appears. Whichever comes
  // first decides the word.
  const ends = devices.map((device) =>
    Promise.race([
      buying(device)
        .waitFor({ state: 'hidden' })
        .then(() => 'bought'),
      device
        .getByText('This gift is already marked as bought.')
        .waitFor()
        .then(() => 'told'),
    ]),
  )
  const told = await Promise.all(ends)
  // Which device wins is open, so the words are sorted before they are compared. Two purchases or
  // two refusals would both fail.
  expect([...told].sort()).toEqual(['bought', 'told'])
  // Nothing offers to write over the other's purchase.
  const second = buying(devices[told.indexOf('told')] ?? page)
  await expect(second.getByRole('button', { name: 'Mark as bought' })).toBeDisabled()
  await expect(second.getByRole('alert')).toHaveCount(0)
})

/** Somebody new, who buys Christmas gifts for these people. */
async function planFor(page: Page, first: string, ...others: string[]) {
  await page.goto('/christmas')
  await page.getByRole('textbox', { name: 'Name' }).fill(first)
  await page.getByRole('button', { name: `Add ${first}` }).click()
  await page.getByRole('button', { name: 'Continue as guest' }).click()
  for (const name of others) {
    await page.getByRole('button', { name: 'Add person to Christmas' }).click()
    await sheet(page, 'Add a person').getByLabel('Name').fill(name)
    await sheet(page, 'Add a person').getByRole('button', { name: 'Add person' }).click()
    await expect(sheet(page, 'Add a person')).toBeHidden()
  }
}

/**
 * Loads the planner anew, so the list shows what was saved and not what an earlier step left on
 * the screen.
 */
async function openPerson(page: Page, name: string) {
  await page.goto('/christmas')
  await page.getByRole('link', { name: `Open ${name}'s Christmas gift list` }).click()
  await page.getByRole('combobox', { name: 'Gift display' }).selectOption('List')
}

/**
 * Without a price the field stays empty. It ends on the To Buy tab, where the new gift is listed
 * and callers can act on it at once.
 */
async function addGift(page: Page, name: string, price = '') {
  await page.getByRole('button', { name: 'Add gift' }).click()
  const form = sheet(page, 'Add a gift')
  await form.getByLabel('Name').fill(name)
  await form.getByRole('button', { name: /More details/ }).click()
  await form.getByLabel('Price (£)').fill(price)
  await form.getByLabel('Status').selectOption('To buy')
  await form.getByRole('button', { name: 'Add', exact: true }).click()
  await expect(form).toBeHidden()
  await tab(page, 'To Buy').click()
}

/**
 * The sheet with the actions is named after the gift, which tells it from other dialogs.
 */
async function actOn(page: Page, name: string, action: string) {
  await page.getByRole('button', { name: `More actions for ${name}` }).click()
  await page.getByRole('dialog', { name }).getByText(action).click()
}

/** The same page, open on another device of the same person. */
async function secondDevice(browser: Browser, page: Page) {
  // A context of its own has separate storage, so the session is copied in. From then on the two
  // share nothing but what the server holds.
  const context = await browser.newContext({
    storageState: await page.context().storageState(),
    baseURL: new URL(page.url()).origin,
  })
  const other = await context.newPage()
  // Both preparations come before the address is opened, so they are in place when the page starts
  // to load.
  await hearNothing(other)
  await stayGuest(other)
  await other.goto(page.url())
  return other
}
