/*
 * Browser tests of one plan that several people work on at the same time. Before each test a
 * server is started and filled by `fillSharedPlan`, and it is ended afterwards, so the ids and
 * addresses in `server.filled` hold for a single test. `open` gives a helper a signed-in browser
 * context, which lets one person's page be delayed, cut off or moved on in time while the others
 * go on as usual. The tests then let one person act and look at what that leaves on the pages of
 * the others.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { startOwnServer } from './own-server'
import { ask } from './planned-gifts'
import { signIn } from './prepared-account'
import { fillSharedPlan } from './shared-plan'
import { type Browser, expect, type Page, type Route, test } from './test'

/**
 * These names are keys of what `fillSharedPlan` answers. The union leaves out `page`, `household`
 * and `occasion`, which are strings and no accounts to sign in with.
 */
type Helper = 'anna' | 'mia' | 'ben' | 'cleo' | 'zoe' | 'finn'

const start = () => startOwnServer(fillSharedPlan)
/**
 * Set anew before each test. The helpers below read it when they are called, so they work inside a
 * test but not while the file is being loaded.
 */
let server: Awaited<ReturnType<typeof start>>
test.beforeEach(async () => {
  server = await start()
})
test.afterEach(() => server.end())

/** The plan in a browser of their own. */
async function open(browser: Browser, who: Helper) {
  // A context keeps its own cookies and storage, so several helpers can be signed in side by side.
  // Signing in comes before the first page, which therefore already loads as that person.
  const context = await browser.newContext()
  await signIn(context, server.address, server.filled[who])
  const page = await context.newPage()
  await page.goto(server.address + server.filled.page)
  return page
}

/**
 * Without `exact`, Playwright takes any name that contains the text, whatever its case: "Suggest"
 * would also find "Send suggestion".
 */
const button = (within: Page | ReturnType<typeof gift>, name: string) =>
  within.getByRole('button', { name, exact: true })
/**
 * `hasText` looks for part of the text and ignores case, so "Kitchen radio" still finds the card
 * once it is called "Small kitchen radio". The locator searches again at each use, so a stored one
 * follows the card when the page is drawn anew.
 */
const gift = (page: Page, name: string) => page.getByRole('article').filter({ hasText: name })

test('a cousin is invited, buys what they took on, and finds it again when the plan is over', async ({
  browser,
}) => {
  const { household, occasion, page: plan } = server.filled
  const finn = await open(browser, 'finn')
  const told: Promise<string>[] = []
  // The listener is added after `open` has loaded the page, hence the reload below. It stores
  // promises, as an event handler isn't waited for, and a body that can't be read counts as empty
  // text.
  finn.on('response', (answer) => {
    if (/backend|_server/.test(answer.url())) told.push(answer.text().catch(() => ''))
  })
  await finn.reload()
  await expect(finn.getByRole('heading', { name: 'This shared plan isn’t available' })).toBeVisible()
  const answers = (await Promise.all(told)).join()
  // This line proves that answers were caught at all. Without it the next check would also pass on
  // an empty list. Together they show that the names are missing from the data, not merely from
  // the screen.
  expect(answers).toContain('This plan is not shared with you')
  expect(answers).not.toMatch(/Grandma|Kitchen radio|anna/)

  const anna = await open(browser, 'anna')
  await expect(button(anna, 'Leave plan')).toBeHidden()
  await openPage(anna, `${server.address}/occasion/${occasion}`)
  await button(anna, 'Share plan').click()
  await anna.getByLabel('Collaborator email').fill('finn@example.test')
  await anna.getByLabel('Permission').selectOption('Shop together')
  // The invitation covers Grandma alone. That is why the throw, which has both grandparents as
  // recipients, stays hidden from Finn further down.
  await anna.getByRole('checkbox', { name: 'Grandma' }).click()
  await button(anna, 'Create invitation link').click()
  const made = anna.getByRole('region', { name: 'Invitation link ready' })
  // The path alone is cut out of the region's text, and the server's address is put before it when
  // Finn opens it.
  const [link = ''] = (await made.innerText()).match(/\/plan-invite\/[0-9a-f]{64}/) ?? []

  await openPage(finn, server.address + link)
  await button(finn, 'Join plan').click()
  await expect(finn).toHaveURL(server.address + plan)
  await expect(gift(finn, 'Kitchen radio')).toBeVisible()
  // It is for Grandad too, of whom he is told nothing.
  await expect(gift(finn, 'Wool throw')).toBeHidden()
  // The buttons on the cards share one name, so the gift has to be in the description for somebody
  // who can't see the card around it.
  await expect(button(finn, 'I’ll do this').first()).toHaveAccessibleDescription('Kitchen radio')
  await button(gift(finn, 'Kitchen radio'), 'I’ll do this').click()
  await expect(finn.getByText('Tick one gift off for £50 or less')).toBeVisible()
  await button(gift(finn, 'Kitchen radio'), 'Needs help').click()
  await expect(finn.getByText('Marked as needs help')).toBeVisible()
  expect(await barriers(finn)).toEqual([])
  await button(gift(finn, 'Kitchen radio'), 'Mark bought').click()
  await finn.getByLabel('Price', { exact: true }).fill('55')
  // The gift is planned at £49 in `fillSharedPlan`, and 55 − 49 = 6.
  await expect(finn.getByText('This is £6 over the planned amount.')).toBeVisible()
  // The first answer gets lost.
  await finn.route('**/complete_collaborative_purchase', loseAnswer)
  // The card has a button of the same name, which opened this panel. Searching within the region
  // picks the one that saves.
  await button(finn.getByRole('region', { name: 'Kitchen radio' }), 'Mark bought').click()
  await expect(finn.getByText('This gift is already marked as bought.')).toBeVisible()
  await button(finn, 'Close purchase details').click()
  await expect(gift(finn, 'Kitchen radio')).toContainText('Bought by finn')
  // `count` reads the page once and doesn't wait. It comes after the card has shown the purchase,
  // so it looks at a page that has settled.
  expect(await finn.getByText('What you saved last may be missing').count()).toBe(0)

  // Following a link, instead of loading an address, keeps the page's history in place for
  // `goBack` below.
  await finn.getByRole('link', { name: 'My plans' }).click()
  await expect(finn).toHaveURL(`${server.address}/all-plans`)

  await openPage(anna, server.address + plan)
  await expect(gift(anna, 'Kitchen radio')).toContainText('Spent £55')
  await expect(gift(anna, 'Kitchen radio')).toContainText('Bought by finn')
  // This change is made while Finn is on another page, so that there is something to tell him when
  // he returns.
  await gift(anna, 'Kitchen radio').getByLabel('Who is handling wrapping').selectOption('mia')
  await expect(anna.getByText('Who’s handling this was updated')).toBeVisible()
  // He comes back a minute later, and the page shows the plan that it remembers until the new one has arrived.
  await finn.clock.setSystemTime(Date.now() + 60_000)
  // Holds the request back for a second, in which the remembered plan is on screen. With `times:
  // 1` below, later requests pass without delay.
  const late = async (route: Route) => {
    await finn.waitForTimeout(1000)
    await route.continue()
  }
  await finn.route('**/get_gift_task_responsibilities', late, { times: 1 })
  await finn.goBack()
  await expect(finn.getByRole('region', { name: 'A few things changed' })).toContainText(
    'Wrapping for Kitchen radio for Grandma is now assigned to mia.',
  )

  // Ends the occasion by calling the server as Anna, without going through a page. The occasion
  // was inserted without a date, which suits this procedure.
  await ask(anna, '/procedures/finish_undated_upcoming_occasion', {
    _household_id: household,
    _occasion_id: occasion,
  })
  await openPage(finn, `${server.address}/shared-plan-history/${household}`)
  await expect(finn.getByRole('link', { name: 'Grandma’s 80th' })).toBeVisible()
  expect(await barriers(finn)).toEqual([])
  await finn.getByRole('link', { name: 'Grandma’s 80th' }).click()
  // The history keeps both amounts: what was planned and what Finn entered.
  await expect(gift(finn, 'Kitchen radio')).toContainText('Planned £49 · Paid £55')
  expect(await barriers(finn)).toEqual([])
  await openPage(finn, server.address + plan)
  await button(finn, 'Leave plan').click()
  // The button in the dialog has the same name as the one that opened it, so it is looked for
  // inside the dialog.
  await finn.getByRole('alertdialog').getByRole('button', { name: 'Leave plan' }).click()
  await expect(finn).toHaveURL(`${server.address}/all-plans`)
  await expect(finn.getByText('Shared plan removed')).toBeVisible()
  // Opening the old address shows that leaving ended the access itself, and didn't just take the
  // plan off a list.
  await openPage(finn, server.address + plan)
  await expect(finn.getByRole('heading', { name: 'This shared plan isn’t available' })).toBeVisible()

  // Others leave it from the list of all that is shared with them.
  const zoe = await open(browser, 'zoe')
  await openPage(zoe, `${server.address}/shared-wishlists`)
  expect(await barriers(zoe)).toEqual([])
  await button(zoe, 'Remove Grandma’s 80th from shared plans').click()
  await button(zoe, 'Remove access').click()
  // The list becomes empty because this plan is the one thing that `fillSharedPlan` shares with
  // Zoe.
  await expect(zoe.getByRole('heading', { name: 'Nothing shared with you yet' })).toBeVisible()
})

// The parts build on each other. The radio is renamed to Small, then Blue, then Red, and the
// blanket bought at the end is the one that Mia suggests halfway. Moving or dropping a part breaks
// those after it.
test('of two who do the same at once one succeeds, and the other keeps what they typed', async ({
  browser,
}) => {
  const ben = await open(browser, 'ben')
  const cleo = await open(browser, 'cleo')
  const both = [ben, cleo]

  // Two editors.
  for (const page of both) {
    await button(gift(page, 'Kitchen radio'), 'Edit gift').click()
    // Waiting for the filled form makes sure that both editors start from the same state before
    // either of them saves.
    await expect(page.getByLabel('Gift name')).toHaveValue('Kitchen radio')
  }
  expect(await barriers(cleo)).toEqual([])
  await ben.getByLabel('Gift name').fill('Small kitchen radio')
  await button(ben, 'Save changes').click()
  await expect(ben.getByText('Gift updated')).toBeVisible()
  await cleo.getByLabel('Planned price').fill('52')
  await button(cleo, 'Save changes').click()
  // Cleo's form was opened before Ben's change, so her first save is refused. Her price of 52
  // stays, while the name, which she hasn't touched, becomes Ben's. The second save therefore goes
  // through with both changes.
  await expect(cleo.getByText("Couldn't edit that gift")).toBeVisible()
  await expect(cleo.getByLabel('Planned price')).toHaveValue('52')
  await expect(cleo.getByLabel('Gift name')).toHaveValue('Small kitchen radio')
  await button(cleo, 'Save changes').click()
  await expect(gift(cleo, 'Small kitchen radio')).toContainText('Planned £52')

  // What somebody else has just changed is no reason to leave a gift where it is.
  const jigsaw = gift(cleo, 'Hillside jigsaw')
  // Cleo's form is open again before Ben saves his price, so her move starts from a state that is
  // out of date. Unlike the edit above, it succeeds at the first try.
  for (const page of both) await button(gift(page, 'Hillside jigsaw'), 'Edit gift').click()
  await expect(button(jigsaw, 'Move to To buy')).toBeVisible()
  await gift(ben, 'Hillside jigsaw').getByLabel('Planned price').fill('15')
  await button(ben, 'Save changes').click()
  await expect(gift(ben, 'Hillside jigsaw')).toContainText('Planned £15')
  await button(jigsaw, 'Move to To buy').click()
  await expect(cleo.getByText('Moved to To buy')).toBeVisible()

  // Both name it anew, on a line that fails. The second reads what the first wrote.
  await ben.reload()
  for (const page of both) await button(gift(page, 'Small kitchen radio'), 'Edit gift').click()
  await ben.getByLabel('Gift name').fill('Blue kitchen radio')
  await cleo.getByLabel('Gift name').fill('Red kitchen radio')
  await button(ben, 'Save changes').click()
  await expect(gift(ben, 'Blue kitchen radio')).toBeVisible()
  // From here on the test can move Cleo's timers forward by itself, instead of waiting for them.
  await cleo.clock.install()
  // One request is cut off and the next may pass. By then Ben's name is stored, and Cleo's page
  // has to show it to her rather than write over it.
  await cleo.route('**/edit_shared_plan_gift', (route) => route.abort(), { times: 1 })
  await button(cleo, 'Save changes').click()
  await expect(cleo.getByText('it now says “Blue kitchen radio”')).toBeVisible()
  // That is hers to decide: the form doesn't by itself.
  await cleo.clock.runFor(6_000)
  await ben.reload()
  // Ben's page has just been loaded again, so it shows what the server holds. Had Cleo's form sent
  // her name within those six seconds, "Blue" would be gone.
  await expect(gift(ben, 'Blue kitchen radio')).toBeVisible()
  // Nor does it forget what waits for the line while something else is tried.
  await cleo.route('**/*_shared_plan_gift*', (route) => route.abort())
  // By saving again Cleo has decided for her own name. Requests that match the pattern above fail
  // until `unroute`, so this save is left waiting.
  await button(cleo, 'Save changes').click()
  await expect(cleo.getByText("We couldn't confirm that this was saved.")).toBeVisible()
  await button(cleo, 'Move to Ideas').click()
  await expect(cleo.getByText("Couldn't correct that gift status")).toBeVisible()
  // Opening the question about removal and turning it down must not drop the waiting save either.
  await button(cleo, 'Remove gift').click()
  await button(cleo, 'Cancel').click()
  await cleo.unroute('**/*_shared_plan_gift*')
  // Nobody clicks "Save changes" again. With the line restored, running the timers is enough for
  // the waiting name to be saved.
  await cleo.clock.runFor(6_000)
  await expect(gift(cleo, 'Red kitchen radio')).toBeVisible()

  // Two reviewers.
  const mia = await open(browser, 'mia')
  await button(mia, 'Suggest').click()
  await mia.getByLabel('Gift idea').fill('Picnic blanket')
  // The first answer gets lost, and it is sent once more.
  await mia.route('**/submit_plan_gift_suggestion', loseAnswer, { times: 1 })
  await button(mia, 'Send suggestion').click()
  // A locator that finds two elements fails this check, so it also shows that sending the
  // suggestion twice didn't record it twice.
  await expect(mia.getByText('Suggested by mia')).toBeVisible()
  expect(await barriers(mia)).toEqual([])
  for (const page of both) {
    await button(page, 'Open').click()
    await expect(button(page, 'Accept')).toBeVisible()
  }
  // Both have the suggestion open before either accepts, and the clicks go out together. A single
  // card afterwards shows that it became one gift, not two.
  await Promise.all(both.map((page) => button(page, 'Accept').click()))
  for (const page of both) {
    await expect(page.getByText('Suggested by mia')).toBeHidden()
    await expect(gift(page, 'Picnic blanket')).toHaveCount(1)
  }

  // Two buyers.
  for (const [price, page] of both.entries()) {
    await button(gift(page, 'Picnic blanket'), 'Mark bought').click()
    // `price` is the position in `both`: Ben enters 20 and Cleo 21. The different amounts tell
    // later whose purchase was kept.
    await page.getByLabel('Price', { exact: true }).fill(`2${price}`)
    await page.getByLabel('Where it’s stored').fill('Loft')
  }
  expect(await barriers(ben)).toEqual([])
  const panel = (page: Page) => page.getByRole('region', { name: 'Picnic blanket' })
  await Promise.all(both.map((page) => button(panel(page), 'Mark bought').click()))
  // Who wins isn't fixed, so either outcome will do for each page. Both have to be awaited before
  // the next step looks at who was late.
  await expect(
    ben.getByText('Picnic blanket marked bought').or(panel(ben).getByText('already')),
  ).toBeVisible()
  await expect(
    cleo.getByText('Picnic blanket marked bought').or(panel(cleo).getByText('already')),
  ).toBeVisible()
  // `isVisible` answers at once. The panel that is still open belongs to the one who came second:
  // if it is Ben's, the buyer is Cleo and the card must say £21.
  const late = (await panel(ben).isVisible()) ? ben : cleo
  const [buyer, paid] = late === ben ? [cleo, 21] : [ben, 20]
  await expect(panel(buyer)).toBeHidden()
  await expect(panel(late).getByLabel('Where it’s stored')).toHaveValue('Loft')
  await expect(gift(late, 'Picnic blanket')).toContainText(`Spent £${paid}`)
})

test('what others do moves nothing that somebody reads or types, and neither does a lost connection', async ({
  browser,
}) => {
  // A small screen makes the page scroll, so a change in another card could push the jigsaw out of
  // its place.
  const context = await browser.newContext({ viewport: { width: 390, height: 600 } })
  await signIn(context, server.address, server.filled.mia)
  // As in Safari, which keeps no place by itself.
  await context.addInitScript(() => {
    // Whatever the page asks about the browser's abilities is answered with no. The style below
    // also turns off the browser's own scroll anchoring, so keeping the place is left to the page.
    CSS.supports = () => false
    document.addEventListener('DOMContentLoaded', () => {
      document.documentElement.style.overflowAnchor = 'none'
    })
  })
  const mia = await context.newPage()
  // Installed before the page loads, so that the timers it sets while loading can be moved forward
  // too.
  await mia.clock.install()
  await mia.goto(server.address + server.filled.page)
  await button(mia, 'Suggest').click()
  await mia.getByLabel('Gift idea').fill('Picnic blanket')
  await button(gift(mia, 'Kitchen radio'), 'I’ll do this').click()
  // The focus stays on this button, which will go when somebody else takes over.
  await button(gift(mia, 'Kitchen radio'), 'Needs help').click()
  await expect(button(gift(mia, 'Kitchen radio'), 'Help no longer needed')).toBeFocused()
  const jigsaw = gift(mia, 'Hillside jigsaw')
  await jigsaw.scrollIntoViewIfNeeded()
  // The distance from the top edge of the window, not of the document: it changes if the card
  // moves on screen. Rounding keeps fractions of a pixel from counting.
  const topOf = () => jigsaw.evaluate((card) => Math.round(card.getBoundingClientRect().top))
  // Measured after the last thing Mia does herself, so that a later difference could come only
  // from what others do.
  const before = await topOf()

  const ben = await open(browser, 'ben')
  const holder = gift(ben, 'Kitchen radio').getByLabel('Who is handling shopping')
  await holder.focus()
  // Ben takes the shopping over from Mia, which removes the button that has her focus.
  await holder.selectOption('ben')
  await expect(ben.getByText('Who’s handling this was updated')).toBeVisible()
  await expect(holder).toBeFocused()
  await button(gift(ben, 'Kitchen radio'), 'Mark bought').click()
  // Escape has to close the purchase panel, which is then opened again for the real purchase.
  await ben.keyboard.press('Escape')
  await expect(ben.getByRole('region', { name: 'Kitchen radio' })).toBeHidden()
  await button(gift(ben, 'Kitchen radio'), 'Mark bought').click()
  await ben.getByLabel('Return by').fill('2027-01-20')
  // As little room as large text or a keyboard leaves: its button is scrolled to.
  const size = ben.viewportSize() ?? { width: 390, height: 844 }
  await ben.setViewportSize({ width: 390, height: 240 })
  await button(ben.getByRole('region', { name: 'Kitchen radio' }), 'Mark bought').click()
  await ben.setViewportSize(size)
  await expect(ben.getByText('Kitchen radio marked bought')).toBeVisible()
  // Jumps past the half minute after which a page asks for news, without waiting for it.
  await mia.clock.fastForward(31_000)
  await expect(gift(mia, 'Kitchen radio')).toContainText('Return by 20 Jan')
  expect(await topOf()).toBe(before)

  await mia.route(/_server|backend\/v1/, (route) => route.abort())
  await mia.clock.fastForward(31_000)
  // The time allowed here is real time, as the page's own clock has no effect on how long `expect`
  // waits.
  await expect(mia.getByText('This may be out of date')).toBeVisible({ timeout: 30_000 })
  // The notice takes up room of its own, and yet the card may not shift, neither when it appears
  // nor when it goes.
  expect(await topOf()).toBe(before)
  expect(await barriers(mia)).toEqual([])
  await mia.unroute(/_server|backend\/v1/)
  await mia.clock.fastForward(31_000)
  await expect(mia.getByText('This may be out of date')).toBeHidden()
  expect(await topOf()).toBe(before)
  await expect(mia.getByLabel('Gift idea')).toHaveValue('Picnic blanket')
})

test('what somebody types stays when their access is reduced or ends, and says why it can’t be saved', async ({
  browser,
}) => {
  const { occasion } = server.filled
  const ben = await open(browser, 'ben')
  const mia = await open(browser, 'mia')
  const anna = await open(browser, 'anna')
  // Their pages hear of it half a minute later.
  for (const page of [ben, mia]) await page.clock.install()
  // Loaded again so that the pages set their timers on the clock installed above. Timers set
  // before that wouldn't follow it.
  for (const page of [ben, mia]) await page.reload()
  const radio = gift(ben, 'Kitchen radio')
  await button(radio, 'Edit gift').click()
  await radio.getByLabel('Gift name').fill('Radio for the bathroom')
  await button(mia, 'Suggest').click()
  await mia.getByLabel('Gift idea').fill('Picnic blanket')

  await openPage(anna, `${server.address}/occasion/${occasion}`)
  await button(anna, 'Share plan').click()
  // The region has the same name whoever is being managed, so what this answers shows the person
  // opened last.
  const manage = async (who: string) => {
    await anna.getByRole('button', { name: `Manage ${who}` }).click()
    return anna.getByRole('region', { name: 'People with access' })
  }
  const access = await manage('ben')
  await access.getByLabel('Permission').selectOption('Shop together')
  await button(anna, 'Save access').click()
  await expect(anna.getByText('Collaboration access updated')).toBeVisible()
  await manage('mia')
  await button(anna, 'Remove access').click()
  await anna.getByRole('alertdialog').getByRole('button', { name: 'Remove access' }).click()
  // The removal has to be complete before the clocks jump, or the pages might ask for news too
  // early and hear nothing of it.
  await expect(anna.getByRole('button', { name: 'Manage mia' })).toBeHidden()

  // For Ben it is searched within his card, for Mia on the whole page, as she has lost the plan
  // itself.
  const changed = (page: Page | typeof radio) =>
    page.getByText("You can't save this any more: what is shared with you has changed.")
  for (const page of [ben, mia]) await page.clock.fastForward(31_000)
  await expect(changed(radio)).toBeVisible()
  await expect(button(radio, 'Save changes')).toBeDisabled()
  await expect(radio.getByLabel('Gift name')).toHaveValue('Radio for the bathroom')
  expect(await barriers(ben)).toEqual([])
  // The form outlived the right to edit. Once closed it can't be opened again, as its button is
  // gone.
  await button(radio, 'Close editing').click()
  await expect(button(radio, 'Edit gift')).toBeHidden()

  await expect(changed(mia)).toBeVisible()
  await expect(mia.getByText('This shared plan isn’t available')).toBeVisible()
  await expect(mia.getByLabel('Gift idea')).toHaveValue('Picnic blanket')
  expect(await barriers(mia)).toEqual([])
  // What she typed is what keeps the form on the page. With the field emptied there is nothing
  // left to protect, and the page turns into the plain notice.
  await mia.getByLabel('Gift idea').fill('')
  await expect(mia.getByRole('heading', { name: 'This shared plan isn’t available' })).toBeVisible()
  await expect(gift(mia, 'Kitchen radio')).toBeHidden()
})
