/*
 * Covers the Christmas planner as a guest meets it: first person, gifts, budget, archive and extra
 * expenses, along with keyboard use and layout. Tests about the first visit go through the opening
 * dialog with addFirstPerson or openPlanOfMum, while others have planFor prepare people and then
 * load the page. Checks for accessibility barriers run at many stops, each after something visible
 * has shown that the page is ready. Several tests reload on purpose, to tell what was saved from
 * what is merely on the screen.
 */
import { barriers, whatHidesFocus } from './accessibility'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Searches whatever dialog is open, so it needs no title. With two dialogs holding the same label,
 * Playwright would refuse to choose.
 */
const field = (page: Page, name: string) => page.getByRole('dialog').getByLabel(name)
const tile = (page: Page, name: string) =>
  page.getByRole('link', { name: `Open ${name}'s Christmas gift list` })
const gift = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name })
const option = (page: Page, name: string) => page.getByRole('menuitem', { name, exact: true })

test.beforeEach(({ page }) => stayGuest(page))

test('a new visitor has a first person with a first gift in under a minute', async ({ page }) => {
  // Turns the minute of the title into a limit: the whole test fails when it takes longer.
  test.setTimeout(60_000)
  const settingsWrites: unknown[] = []
  // Listens from before the first visit, so every update of the settings is counted. Adding the
  // first person and gift may cause just one.
  page.on('request', (request) => {
    if (!request.url().endsWith('/tables/christmas_settings')) return
    if (request.postDataJSON().action === 'update') settingsWrites.push(request)
  })
  await page.goto('/christmas')
  await addFirstPerson(page)
  await button(page, 'Add a gift manually').click()
  await addGift(page, 'Stoneware teapot')
  await expect(tile(page, 'Mum')).toHaveAccessibleDescription('1 gift to buy')
  expect(settingsWrites).toHaveLength(1)
  expect(await barriers(page)).toEqual([])
})

test('nobody is asked for a first person while those they added elsewhere are on their way', async ({
  page,
}) => {
  await planFor(page, 'Mum')
  // This device keeps its copy a moment after the last answer.
  await page.waitForFunction(() => {
    // Gives something falsy until the copy exists and names all three keys, and the wait goes on
    // that long. A reload before that would start without the people this test is about.
    const name = Object.keys(localStorage).find((name) => name.startsWith('tovera:offline-planning'))
    const copy = name && localStorage.getItem(name)
    return copy && ['planning-space', 'rooms', 'items'].every((key) => copy.includes(`"${key}"`))
  })
  // Replaced by the function that resolves the promise below, so the test decides when the people
  // may arrive. Promise executors run at once, so it is set before the route can need it.
  let answer = () => {}
  const asked = new Promise<void>((resolve) => {
    answer = resolve
  })
  await page.route('**/tables/rooms', async (route) => {
    await asked
    await route.continue()
  })
  await page.reload()
  await expect(page.getByRole('heading', { name: 'Add your first person' })).toBeVisible()
  // The page may show its empty state in the meantime, but must not open the form. Checked before
  // the answer is let through, as afterwards it would prove nothing.
  await expect(page.getByRole('dialog')).toBeHidden()
  answer()
  await expect(tile(page, 'Mum')).toBeVisible()
})

test('ideas for Mum, one of them bought and hidden, and what is left to spend', async ({ page }) => {
  await openPlanOfMum(page)
  await button(page, /Ideas$/).click()
  for (const idea of ['Teapot', 'Candle', 'Olive oil']) {
    await button(page, 'Add gift').click()
    await addGift(page, idea)
  }
  await page.getByLabel('Gift display').selectOption('List')
  await gift(page, 'Teapot').getByRole('button', { name: 'Bought' }).click()
  // Mum's budget is £100, so 100 − 42.50 leaves the £57.50 expected below.
  await field(page, 'Price (£)').fill('42.50')
  await field(page, 'Where are you hiding it?').fill('Wardrobe')
  await button(page, 'Mark as bought').click()
  await expect(page.getByText('£57.50 left')).toBeVisible()
  // The digit picks the tab with its count, since gifts in the list have a Bought button too.
  await button(page, /^\d Bought$/).click()
  await expect(gift(page, 'Teapot')).toContainText('Wardrobe')
  expect(await barriers(page)).toEqual([])

  await button(page, 'More actions for Teapot').click()
  // Takes the purchase back as a whole: the £100 is free again, and the hiding place is gone even
  // after a reload.
  await button(page, 'Move to Ideas').click()
  await expect(page.getByRole('heading', { name: 'Ideas gifts' })).toBeVisible()
  await expect(page.getByText('£100 left')).toBeVisible()
  await page.reload()
  await expect(gift(page, 'Teapot')).toBeVisible()
  await expect(page.getByText('Wardrobe')).toBeHidden()

  await page.getByRole('main').getByRole('link', { name: 'Christmas', exact: true }).click()
  await page.getByText('Budget & ideas for Mum').click()
  await expect(page.getByRole('definition').filter({ hasText: '£100' })).toBeVisible()
  await expect(page.getByText('0 of 3 bought')).toBeVisible()
})

test('a gift that was already bought is shown once it is added, and the next is still to buy', async ({
  page,
}) => {
  await planFor(page, 'Mum')
  await page.reload()
  await tile(page, 'Mum').click()
  await button(page, 'Add gift').click()
  await button(page, /^More details/).click()
  // Chosen before addGift, which fills in the name and presses Add, so the status goes along with
  // it.
  await field(page, 'Status').selectOption('Bought')
  await addGift(page, 'Teapot')
  await expect(gift(page, 'Teapot')).toBeVisible()
  await button(page, 'Add gift').click()
  await addGift(page, 'Candle')
  // The next gift starts as one to buy again, and the page turns to its tab, although the previous
  // one was added as bought.
  await expect(button(page, /^1 To Buy$/)).toHaveAttribute('aria-pressed', 'true')
})

test('a person is deleted, brought back with their gifts, archived, and deleted for good', async ({
  page,
}) => {
  await openPlanOfMum(page)
  await button(page, 'Add gift').click()
  await addGift(page, 'Teapot')

  await button(page, 'Person options').click()
  await option(page, 'Delete').click()
  await expect(page.getByRole('heading', { name: 'Add your first person' })).toBeVisible()
  await page.getByRole('link', { name: 'Archived people' }).click()
  await expect(page.getByText('Deleted. 30 days left to restore')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await button(page, 'Restore Mum').click()
  // The pressed button vanishes together with the last entry. Focus has to land somewhere
  // sensible, or a keyboard user would start again from the top.
  await expect(page.getByRole('heading', { name: 'Nothing archived' })).toBeFocused()

  await page.getByRole('link', { name: 'Back to Christmas' }).click()
  // The gift came back with its owner; a person restored alone would have nothing to buy.
  await expect(tile(page, 'Mum')).toHaveAccessibleDescription('1 gift to buy')
  await tile(page, 'Mum').click()
  await button(page, 'Person options').click()
  await option(page, 'Archive').click()
  await button(page, 'Person options').click()
  // The page of an archived person stays open, and its menu now offers the way back.
  await expect(option(page, 'Restore')).toBeVisible()
  await page.keyboard.press('Escape')

  await page.goto('/archived-people')
  await button(page, 'Permanently delete Mum').click()
  await button(page, 'Delete permanently').click()
  await expect(page.getByRole('heading', { name: 'Nothing archived' })).toBeVisible()
  // Shows that the deletion was saved, and that the entry wasn't just taken off the screen.
  await page.reload()
  await expect(page.getByRole('heading', { name: 'Nothing archived' })).toBeVisible()
})

test('two browsers see what the other changed, and neither loses what was typed', async ({
  page,
  browser,
}) => {
  await openPlanOfMum(page)
  // The new page gets a context of its own, with a copy of the session. Both browsers belong to
  // the same guest but hear of each other's changes through the server alone.
  const other = await browser.newPage({ storageState: await page.context().storageState() })
  await stayGuest(other)
  await other.goto(page.url())
  await button(other, "Edit Mum's profile").click()
  // Typed but not saved, before the other browser changes the same person. This order is what
  // brings about the conflict.
  await field(other, 'Things they like').fill('Tea')

  await button(page, "Edit Mum's profile").click()
  await field(page, 'Typical gift budget').fill('80')
  await button(page, 'Save changes').click()
  await expect(page.getByText('£80 left')).toBeVisible()

  await button(other, 'Save changes').click()
  await expect(other.getByRole('alert').filter({ hasText: 'Changes not saved' })).toBeVisible()
  // The budget wasn't touched in this form, so it follows the other browser's 80, while the typed
  // likes wait for the next try.
  await expect(field(other, 'Typical gift budget')).toHaveValue('80')
  // As little room as a keyboard leaves on a phone.
  await field(other, 'Typical gift budget').focus()
  await other.setViewportSize({ width: 390, height: 430 })
  // Asked repeatedly, because the page may need a moment to scroll after the window shrinks.
  await expect.poll(() => whatHidesFocus(other)).toBeNull()
  await button(other, 'Try again').click()
  await expect(other.getByRole('dialog')).toBeHidden()
  await expect(other.getByText('£80 left')).toBeVisible()

  // Coming back to a page is what makes it look for news.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })))
  await button(page, "Edit Mum's profile").click()
  await expect(field(page, 'Things they like')).toHaveValue('Tea')
  await other.close()
})

test('the menu of the planner hangs over the page, and the expenses around Christmas are one tap away', async ({
  page,
}) => {
  await planFor(page, 'Mum')
  await page.goto('/christmas')
  await expect(tile(page, 'Mum')).toBeVisible()
  await button(page, 'Open Christmas menu').click()
  const covered = await page.getByRole('menu').evaluate((menu) => {
    // Tests a point every 4 pixels down the menu, 40 pixels in from its left edge. A menu 200
    // pixels high gives 49 points, from 4 to 196 below its top. Those where something else lies on
    // top are returned, and so are points outside the window, where no element is found.
    const { left, top, height } = menu.getBoundingClientRect()
    const heights = Array.from({ length: Math.floor(height / 4) - 1 }, (_, step) => top + 4 * (step + 1))
    return heights.filter((y) => !menu.contains(document.elementFromPoint(left + 40, y)))
  })
  expect(covered).toEqual([])
  await page.keyboard.press('Escape')
  await page.getByRole('link', { name: 'extra Christmas expenses' }).click()
  await expect(button(page, 'Add an expense').first()).toBeVisible()
})

test('a keyboard alone adds a person, and finds its way back', async ({ page }) => {
  await page.goto('/christmas')
  // On a first visit the dialog opens by itself, so typing can begin without a press.
  await expect(field(page, 'Name')).toBeFocused()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toBeHidden()
  await button(page, 'Add person to Christmas').press('Enter')
  await expect(field(page, 'Name')).toBeFocused()
  expect(await barriers(page)).toEqual([])
  await page.keyboard.type('Grandma Jean')
  await page.keyboard.press('Tab')
  // Typed without slashes; the field sets them itself and shows 29/02/2000.
  await page.keyboard.type('29022000')
  await expect(field(page, 'Date of birth')).toHaveValue('29/02/2000')
  // Most years have no 29 February, so the form isn't sent until a day is chosen for them.
  await page.keyboard.press('Enter')
  await expect(page.getByRole('alert')).toHaveText(/^Choose when to observe this birthday/)
  // Space and Enter both press a button, and the test uses each once here.
  await button(page, '1 March').press('Space')
  await button(page, 'Add person').press('Enter')
  await expect(page.getByRole('dialog')).toHaveAccessibleName(/^Your first person is on your list!/)
  await page.keyboard.press('Escape')

  await tile(page, 'Grandma Jean').press('Enter')
  await button(page, /^Not set/).press('Enter')
  await expect(field(page, 'Typical gift budget')).toBeFocused()
  await page.keyboard.press('Escape')
  await button(page, 'Add gift').press('Enter')
  await expect(field(page, 'Name')).toBeFocused()
  await page.keyboard.type('Teapot')
  await page.keyboard.press('Enter')
  // Closing the dialog returns the focus to the button that opened it, so the next gift is one key
  // away.
  await expect(button(page, 'Add gift')).toBeFocused()
  await page.getByLabel('Gift display').selectOption('List')
  await button(page, 'More actions for Teapot').press('Enter')
  await button(page, 'Edit details').press('Enter')
  await expect(field(page, 'Name')).toBeFocused()
  // Going back closes the dialog and stays on the person's page, where the focus returns to the
  // gift's own button.
  await page.goBack()
  await expect(button(page, 'More actions for Teapot')).toBeFocused()
})

test('the way back from a person leads to where they stand in the list', async ({ page }) => {
  // Enough people that the last one lies below the first screen; with a short list the place would
  // be right by chance.
  await planFor(page, ...Array.from({ length: 24 }, (_, place) => `Cousin ${place + 1}`))
  await page.goto('/christmas')
  // Nobody scrolls and presses within one frame.
  await tile(page, 'Cousin 24').scrollIntoViewIfNeeded()
  await expect(tile(page, 'Cousin 24')).toBeInViewport()
  await tile(page, 'Cousin 24').click()
  // Drops what the page holds in memory, so the place in the list must be known from elsewhere.
  await page.reload()
  await page.getByRole('link', { name: 'Christmas', exact: true }).click()
  await expect(tile(page, 'Cousin 24')).toBeInViewport()
})

test('what Christmas costs beyond the gifts', async ({ page }) => {
  await openPlanOfMum(page)
  await page.goto('/extra-expenses')
  await button(page, 'Add an expense').first().click()
  await field(page, 'Name').fill('Brown paper')
  await button(page, /^More details/).click()
  await field(page, 'Price (£)').fill('5')
  await field(page, 'Expense type').selectOption('Wrapping paper')
  await button(page, 'Add').click()
  await expect(page.getByRole('heading', { name: 'Wrapping paper · £5' })).toBeVisible()
  await expect(page.getByText('£0 spent · £5 still planned')).toBeVisible()
  expect(await barriers(page)).toEqual([])
})

test('a name as long as people like stays inside every page', async ({ page }) => {
  const long = 'Donaudampfschifffahrtsgesellschaftskapitaenswitwenrente'
  // Spreading the string adds eleven people with names of one letter, so with the long one there
  // are twelve.
  const plan = await planFor(page, long, ...'ABCDEFGHIJK')
  const about = { retailer_name: long, storage_location: long, return_by: '2020-01-01', tags: [long] }
  await plan.addBought(long, about)
  await plan.addBought(long, { ...about, is_stash: true }, [])
  for (const path of ['/wrapping-mode', '/returns', '/gift-stash', '/christmas']) {
    await page.goto(path)
    await expect(page.getByText(long).first()).toBeVisible()
    // The path is the message of the check, and tells which page failed.
    expect(await barriers(page), path).toEqual([])
  }
  await tile(page, long).click()
  // Waits for the person's page itself, as the barriers would otherwise be sought while it is
  // still loading.
  await expect(button(page, /^Find gifts for/)).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await button(page, /Bought$/).click()
  for (const size of ['Large', 'Medium']) {
    await page.getByLabel('Gift display').selectOption(size)
    expect(await barriers(page), size).toEqual([])
  }
  await button(page, /^View details for/).click()
  await expect(page.getByRole('heading', { name: long })).toBeVisible()
  expect(await barriers(page)).toEqual([])
})

/**
 * Needs a guest without people, for whom the dialog opens unasked. After Mum is added the same
 * visit offers to continue as guest; Escape leaves that offer, and her page opens with a budget of
 * £100.
 */
async function openPlanOfMum(page: Page) {
  await page.goto('/christmas')
  await addFirstPerson(page)
  await expect(button(page, 'Continue as guest')).toBeVisible()
  await page.keyboard.press('Escape')
  await tile(page, 'Mum').click()
  await expect(page.getByRole('heading', { name: 'Mum', exact: true })).toBeVisible()
}

async function addFirstPerson(page: Page) {
  await field(page, 'Name').fill('Mum')
  await field(page, 'Typical budget').fill('100')
  // The button repeats the typed name, so finding it also shows that the name was taken in.
  await button(page, 'Add Mum').click()
}

/**
 * Expects the form to be open already, and keeps whatever the caller has set in it. Waiting for it
 * to close keeps the next step from pressing behind it.
 */
async function addGift(page: Page, name: string) {
  await field(page, 'Name').fill(name)
  await button(page, 'Add').click()
  await expect(page.getByRole('dialog', { name: 'Add a gift' })).toBeHidden()
}
