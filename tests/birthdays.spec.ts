/*
 * Walks through the birthday planner as a guest, with the clock and sometimes the network under
 * the test's control. The long first test moves from an empty page through budget and gift to the
 * following year, and later steps build on what earlier ones saved. The others look at time zones,
 * Focus mode and two devices that work on one plan. People come in through addBirthday or planFor,
 * and the small locators at the top find them again by role and visible name.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

/**
 * The exact flag counts for plain strings; Playwright ignores it when the name is a regular
 * expression, so patterns need their own anchors.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
/**
 * The space after the name ends it, so a shorter name doesn't also find the row of a longer one
 * that begins alike.
 */
const row = (page: Page, name: string) =>
  page.getByRole('region', { name: /birthdays/i }).getByRole('link', { name: new RegExp(`^${name} `) })

test.beforeEach(({ page }) => stayGuest(page))

/**
 * Returns once the dialog is gone, so that a second call can open it afresh.
 */
async function addBirthday(page: Page, name: string, birthday: string) {
  await page.getByRole('button', { name: 'Add birthday' }).first().click()
  const form = page.getByRole('dialog', { name: 'Add a person' })
  await form.getByLabel('Name').fill(name)
  await form.getByLabel('Date of birth').fill(birthday)
  await button(page, 'Add person').click()
  await expect(toast(page, `${name} added`)).toBeVisible()
  await expect(form).toBeHidden()
}

test('a birthday is planned from the first idea to the day after', async ({ page }) => {
  // Set before the page opens, so its first reading of the date is already this one. From here 31
  // December is 2 days away, and 2026 − 2018 makes Arthur 8.
  await page.clock.setFixedTime('2026-12-29T12:00')
  await openPage(page, '/birthdays')
  await expect(heading(page, 'Add your first birthday')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Add a plan before using Focus mode' })).toBeDisabled()
  expect(await barriers(page)).toEqual([])

  await addBirthday(page, 'Arthur', '31/12/2018')
  // No year is given here, and 5 June is months away, so the heading below counts Arthur alone.
  await addBirthday(page, 'Jean', '05/06')
  await expect(row(page, 'Arthur')).toContainText('31 December · In 2 days · Turns 8')
  await expect(row(page, 'Arthur')).toContainText('PLANNING')
  await expect(heading(page, '1 birthday coming up this week')).toBeVisible()
  await button(page, 'Needs gifts').click()
  await expect(row(page, 'Jean')).toBeHidden()
  // The filter has to outlast the reload, hence the heading is checked again without another
  // press.
  await page.reload()
  await expect(heading(page, 'Birthdays needing gifts')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await row(page, 'Arthur').click()
  await expect(page.getByText('🎂 31 December · 2 days away')).toBeVisible()
  await page.getByLabel('Budget for Arthur').fill('-5')
  await button(page, 'Save').click()
  await expect(page.getByRole('alert')).toHaveText('Budget must be zero or more.')
  await page.getByLabel('Budget for Arthur').fill('£50')
  await button(page, 'Save').click()
  await expect(page.getByText('£50 left of £50')).toBeVisible()
  await button(page, 'Add gift').first().click()
  await page.getByLabel('Name').fill('Kite')
  await button(page, /^More details/).click()
  // With a budget of £50 this leaves 50 − 18 = £32, which is checked after the gift was called off
  // and planned again: neither amount may get lost on the way.
  await page.getByLabel('Price (£)').fill('18')
  await button(page, 'Add').click()
  await expect(toast(page, 'Birthday gift added')).toBeVisible()
  await expect(page.getByText('Tick one gift off for £20 or less')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await button(page, 'No gift this year').click()
  await expect(page.getByText('No gift planned for this birthday.')).toBeVisible()
  await button(page, 'Plan a gift this year').click()
  await expect(page.getByText('£32 left of £50')).toBeVisible()

  // Midnight passes while the page is open: it turns to the next year, and the home asks what he received.
  await page.clock.setFixedTime('2027-01-01T00:01')
  // A fixed clock fires no event of its own; the focus event gives the page its occasion to look
  // at the date again.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await expect(heading(page, "Arthur's Birthday 2027")).toBeVisible()
  // The £50 belonged to the birthday of 2026, so the one of 2027 starts without a budget.
  await expect(page.getByText('No budget set').first()).toBeVisible()
  await page.getByRole('link', { name: 'Birthdays', exact: true }).click()
  await expect(heading(page, 'Save what Arthur received')).toBeVisible()
  await button(page, 'Maybe later').click()
  await expect(heading(page, 'Save what Arthur received')).toBeHidden()
})

// At 02:00 UTC on 31 December it is 21:00 on the 30th in New York, but 15:00 on the 31st in
// Auckland. One instant therefore has two right answers.
for (const [timezoneId, day] of [
  ['America/New_York', 'Tomorrow'],
  ['Pacific/Auckland', 'Today'],
] as const) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId })
    test(`a birthday begins with the day where somebody is: ${day}`, async ({ page }) => {
      await page.clock.setFixedTime('2026-12-31T02:00Z')
      await openPage(page, '/birthdays')
      await addBirthday(page, 'Arthur', '31/12')
      await expect(row(page, 'Arthur')).toContainText(`31 December · ${day}`)
    })
  })
}

test('Focus mode leaves what comes next, also after a reload', async ({ page }) => {
  await planFor(page, 'Mum')
  await openPage(page, '/birthdays')
  await button(page, /^Turn on Focus mode/).click()
  await expect(heading(page, 'Make every birthday extra special')).toBeHidden()
  await expect(heading(page, 'Your birthday calendar is ready')).toBeHidden()
  await page.reload()
  await expect(page.getByText('Only your current priority is shown while Focus mode is on.')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await button(page, /^Turn off Focus mode/).click()
  await expect(heading(page, 'Your birthday calendar is ready')).toBeVisible()
})

test('two devices make the same plan at once, and neither undoes what the other saved', async ({
  page,
  context,
}) => {
  const warnings: string[] = []
  // Listens on the context, before any page opens, so warnings of both devices are collected.
  context.on('console', (message) => message.type() === 'warning' && warnings.push(message.text()))
  await openPage(page, '/birthdays')
  await addBirthday(page, 'Mum', '05/06/1960')
  const other = await context.newPage()
  await stayGuest(other)
  // Both find no plan, and make it at the same time.
  const makers = new Set()
  await context.route('**/tables/birthday_plans', async (route) => {
    const { action } = route.request().postDataJSON()
    const device = route.request().frame()
    if (action === 'insert') makers.add(device)
    // A device is told there is no plan until it has sent an insert itself; after that its reads
    // reach the server. This way the insert of one can't spare the other from trying its own.
    await (action === 'read' && !makers.has(device) ? route.fulfill({ json: [] }) : route.continue())
  })
  for (const device of [page, other]) {
    await openPage(device, '/birthdays')
    await row(device, 'Mum').click()
  }

  await page.getByLabel('Budget for Mum').fill('40')
  await button(page, 'Save').click()
  await expect(toast(page, 'Birthday budget saved')).toBeVisible()
  await button(other, 'No gift this year').click()
  await expect(button(other, 'Plan a gift this year').or(toast(other, "Couldn't update"))).toBeVisible()
  // The first press may meet the change of the other device and be refused. Then the button still
  // stands there, and one more press has to succeed.
  if (await button(other, 'No gift this year').isVisible()) await button(other, 'No gift this year').click()
  await expect(button(other, 'Plan a gift this year')).toBeVisible()
  // After the reload this device shows both changes: the other's choice of no gift, and its own
  // budget of 40.
  await page.reload()
  await expect(button(page, 'Plan a gift this year')).toBeVisible()
  await expect(page.getByLabel('Budget for Mum')).toHaveValue('40')
  expect(warnings.filter((text) => text.includes('initialise'))).toEqual([])
})
