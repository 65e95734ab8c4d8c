/*
 * Checks what forms do when the connection fails while saving: they say so in sight, keep what was
 * typed, and save by themselves once the line is back. Connections are cut in three ways: the
 * whole context goes offline, requests are aborted, or requests reach the server and only the
 * answer is dropped. The page's clock is a fake one, so waiting for a retry is a jump of five
 * seconds. The outcome is read from the tables or from the page, and a notice must appear only for
 * those who left without knowing.
 */
import { openPage } from './open-page'
import { ask, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Locator, type Page, test } from './test'

/**
 * exact applies to names given as strings; a regular expression matches in its own way.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const missing = (page: Page) =>
  page.getByRole('listitem').filter({ hasText: 'What you saved last may be missing' })

test.beforeEach(async ({ page }) => {
  // Has to come before any page loads, so that the timers of the page run on this clock and
  // fastForward can move them.
  await page.clock.install()
  await stayGuest(page)
})

/** Each form with its page, the button that opens it, the field with its name, the one that saves, and where. */
const forms = [
  ['/quick-capture', null, 'Item name', 'Save gift', 'items'],
  ['/quick-capture?shareChoice=gift&source=web_share&title=Fox', null, 'Title', 'Save item', 'items'],
  ['/christmas', 'Add person to Christmas', 'Name', 'Add person', 'rooms'],
  ['/all-plans', 'Add occasion', 'Occasion name', 'Add upcoming occasion', 'upcoming_occasions'],
  ['/birthdays/person/mum', /^Add gift/, 'Name', 'Add', 'items'],
] as const

test('without a line, forms say in sight what to do, and save once when it is back', async ({
  page,
  context,
}) => {
  const mum = await startPlan(page)
  for (const [place, [path, opener, field, save, table]] of forms.entries()) {
    await test.step(`${save} at ${path}`, async () => {
      // The place in the list makes each name different, from Kite 0 to Kite 4, so the count below
      // can't pick up a gift of another form.
      const name = `Kite ${place}`
      // Only the birthday path contains "mum"; the others pass through unchanged.
      await openPage(page, path.replace('mum', mum))
      if (opener) await button(page, opener).first().click()
      await page.getByLabel(field).fill(name)
      // The line is cut only after the form is open and filled in, since the page itself couldn't
      // load without it.
      await context.setOffline(true)
      await button(page, save).click()
      const reason = page.getByRole('alert').filter({ hasText: 'Keep this open' })
      // A ratio of 1 asks for the whole message within the viewport. That says nothing of bars or
      // dialogs lying over it, which whatHides looks for next.
      await expect(reason).toBeInViewport({ ratio: 1 })
      expect(await whatHides(reason)).toEqual([])

      await context.setOffline(false)
      await page.clock.fastForward(5_000)
      await expect(reason).toBeHidden()
      // Whoever leaves now hears of nothing.
      if (!opener) await page.getByRole('link', { name: /^(Back|Stay in Tovera)$/ }).click()
      // Exactly one row: none would mean the retry didn't save, two that it saved twice.
      expect(await ask(page, `/tables/${table}`, { action: 'read', where: { name } })).toHaveLength(1)
      expect(await missing(page).count()).toBe(0)
    })
  }
})

test('a gift is saved without a second press when the line was lost on its photo', async ({ page }) => {
  await openGiftForm(page, await startPlan(page))
  // A screenshot serves as a real PNG, so no picture has to be kept with the tests.
  const buffer = await page.screenshot()
  await page.getByLabel('Photo from device').setInputFiles({ name: 'a.png', mimeType: 'image/png', buffer })
  const backend = '**/backend/v1/**'
  // Every call to the backend fails, the photo's included, and nothing arrives there until
  // unroute.
  await page.route(backend, (route) => route.abort())
  await button(page, 'Add').click()
  await expect(page.getByRole('alert')).toContainText("This isn't saved yet. Keep this open")
  await page.unroute(backend)
  await page.clock.fastForward(5_000)
  await expect(page.getByRole('dialog')).toBeHidden()
  const gifts = await ask(page, '/tables/items', { action: 'read', where: { name: 'Kite' } })
  // One gift with a stored photo shows that the retry picked up both, and didn't save the gift
  // without its picture.
  expect(gifts).toEqual([expect.objectContaining({ image: expect.stringMatching(/^gift-photo:/) })])
})

test('a receipt is kept without a second press, also when only the answer got lost', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await openPage(page, `/gift/${await addBought('Teapot')}`)
  const buffer = await page.screenshot()
  // The wait begins before the press, or the event could pass before anybody listens.
  const chooser = page.waitForEvent('filechooser')
  await button(page, /^Choose from gallery/).click()
  await (await chooser).setFiles({ name: 'a.png', mimeType: 'image/png', buffer })
  // The picture itself arrives.
  const requests = /\/(backend\/v1\/(tables|procedures)|_serverFn)\//
  // fetch lets the server do its work first, and abort then hides the result from the page. The
  // retry therefore meets a receipt that may already be saved.
  await page.route(requests, (route) => route.fetch().finally(() => route.abort()))
  await button(page, 'Save receipt').click()
  await expect(page.getByRole('alert')).toContainText('Keep this open')
  await page.unroute(requests)
  await page.clock.fastForward(5_000)
  await expect(page.getByRole('img', { name: 'Receipt for Teapot' })).toBeVisible()
  await expect(button(page, 'Save receipt')).toBeHidden()
})

test('with text twice as large, the reason below a field is in sight as a whole', async ({
  page,
  context,
}) => {
  const mum = await startPlan(page)
  await page.setViewportSize({ width: 360, height: 640 })
  const browser = await context.newCDPSession(page)
  // The usual standard size is 16, so 32 doubles the text, on a screen only 360 pixels wide.
  await browser.send('Page.setFontSizes', { fontSizes: { standard: 32 } })
  await openPage(page, `/birthdays/person/${mum}`)
  await page.getByText('Quick notes').click()
  await button(page, 'Add note').click()
  await page.getByLabel("What's on your mind?").fill('Likes blue')
  await context.setOffline(true)
  await button(page, 'Save note').click()
  const reason = page.getByRole('alert').filter({ hasText: 'Keep this open' })
  await expect(reason).toBeInViewport({ ratio: 1 })
  expect(await whatHides(reason)).toEqual([])
})

test('whoever leaves a form before that is told, unless they have looked themselves', async ({
  page,
  context,
}) => {
  const mum = await startPlan(page)
  await openGiftForm(page, mum)
  const saving = '**/procedures/create_item_with_recipients_atomic'
  // Just this one procedure fails, so the rest of the page goes on working.
  await page.route(saving, (route) => route.abort())
  await button(page, 'Add').click()
  // Pressing this says that the person has looked at the list, so leaving afterwards must bring up
  // no notice.
  await button(page, 'I checked my gift list. Retry saving').click()
  await button(page, 'Cancel').click()
  await expect(page.getByRole('dialog')).toBeHidden()
  expect(await missing(page).count()).toBe(0)

  await openPage(page, '/quick-capture')
  await page.getByLabel('Item name').fill('Kite')
  await context.setOffline(true)
  await button(page, 'Save gift').click()
  await expect(page.getByRole('alert')).toBeInViewport()
  // Typing in another field after the failure doesn't count as having looked, so the notice is
  // still due on leaving.
  await page.getByLabel('Item description').fill('The red one')
  await page.getByRole('link', { name: 'Back' }).click()
  // What shows it may have to be loaded first.
  await context.setOffline(false)
  await expect(missing(page)).toBeVisible()
})

async function openGiftForm(page: Page, mum: string) {
  await openPage(page, `/birthdays/person/${mum}`)
  await button(page, /^Add gift/)
    .first()
    .click()
  await page.getByLabel('Name').fill('Kite')
  await button(page, /^More details/).click()
}

/**
 * Gives Mum a birthday on 14 March, and takes her id from the same update, for the paths that need
 * it.
 */
async function startPlan(page: Page) {
  await planFor(page, 'Mum')
  const values = { birthday_day: 14, birthday_month: 3 }
  const update = { action: 'update', values, where: { name: 'Mum' }, returning: ['id'] }
  const [mum] = await ask<{ id: string }[]>(page, '/tables/rooms', update)
  return mum?.id ?? ''
}

/** What lies over the first, the middle or the last line of it. */
const whatHides = (part: Locator) =>
  part.evaluate((element) => {
    // Tests three points on the vertical middle line: for a height of 60 they lie 4, 30 and 56
    // pixels down. The element and what is inside it are dropped, so an empty list means nothing
    // covers it. A point outside the viewport gives null, which stays in the list and fails the
    // check too.
    const { x, y, width, height } = element.getBoundingClientRect()
    const seen = [4, height / 2, height - 4].map((down) => document.elementFromPoint(x + width / 2, y + down))
    return seen.filter((other) => !element.contains(other)).map((other) => other?.className)
  })
