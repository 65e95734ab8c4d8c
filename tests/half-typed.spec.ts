/*
 * Holds the app to keeping half-typed words through a dead line, a removal elsewhere, a field's
 * limit, Escape and Back, and the end of a sign-in. Most tests set up a plan with startPlan, fill
 * in a form and then disturb it: page.route holds, aborts or loses requests, or ask changes the
 * data without touching the form. readAgain makes the page fetch once more, after which the field
 * and the saved result are checked. Order matters: routes and waits must be in place before the
 * press or event they are meant to catch.
 */
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { ask, planFor } from './planned-gifts'
import { register } from './register'
import { stayGuest } from './stay-guest'
import { type Browser, expect, type Page, test } from './test'

/**
 * Here exact works on plain strings only. A regular expression ignores it, so /^Add gift/ also
 * matches longer labels, and callers may need first().
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const sheet = (page: Page) => page.getByRole('dialog')
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })

test.beforeEach(({ page }) => stayGuest(page))

/** As when somebody comes back to the page. */
const readAgain = (page: Page) => page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')))

test('a form outlives a line that goes silent in the first minute, and its gift is saved once', async ({
  page,
}) => {
  // Installed before the gift list is opened, so that the page's timers run on the clock that
  // fastForward moves.
  await page.clock.install()
  await planFor(page, 'Mum')
  await page.goto('/christmas')
  await page.getByRole('link', { name: "Open Mum's Christmas gift list" }).click()
  await expect(page.getByRole('heading', { name: 'Mum', exact: true })).toBeVisible()
  // The browser believes that it is online.
  await page.route('**/backend/v1/**', (route) => route.abort())
  await button(page, /^Add gift/)
    .first()
    .click()
  await sheet(page).getByLabel('Name').fill('Enamel mugs')
  // What was read a moment ago isn't read again.
  await page.clock.fastForward(31_000)
  // Each attempt sends the event anew. The one-second limit ends an attempt that came to nothing,
  // instead of waiting long for a notice that this event won't bring.
  await expect(async () => {
    await readAgain(page)
    await expect(page.getByText('This may be out of date')).toBeAttached({ timeout: 1_000 })
  }).toPass()
  await expect(sheet(page).getByLabel('Name')).toHaveValue('Enamel mugs')

  await button(page, 'Add').click()
  await expect(sheet(page).getByRole('alert').first()).toContainText(
    "We couldn't confirm that this gift was saved",
  )
  await expect(toast(page, 'refresh')).toHaveCount(0)
  // From here nobody presses Add again. The form has to finish by itself once requests get
  // through, and the count of 1 rules out both a lost gift and a second copy.
  await page.unroute('**/backend/v1/**')
  await expect(sheet(page)).toBeHidden()
  await expect(
    page.getByRole('main').getByRole('button', { name: /^View details for Enamel mugs/ }),
  ).toHaveCount(1)
  await page.clock.fastForward(31_000)
  await expect(page.getByText('This may be out of date')).toBeHidden()
})

/**
 * Ids of what startPlan sets up. They are known only while a test runs, which is why the table of
 * forms holds functions of a Plan and not ready addresses.
 */
interface Plan {
  household: string
  mum: string
  teapot: string
  wedding: string
}

/**
 * This and the next two change data through ask, not through the open form, so a test follows them
 * with readAgain to make the page notice.
 */
const archiveMum = (page: Page, { mum }: Plan) =>
  ask(page, '/tables/rooms', { action: 'update', values: { archived: true }, where: { id: mum } })
const deleteTeapot = (page: Page, { teapot }: Plan) =>
  ask(page, '/tables/items', { action: 'delete', where: { id: teapot } })
const finishWedding = (page: Page, { household, wedding }: Plan) =>
  ask(page, '/procedures/finish_undated_upcoming_occasion', {
    _household_id: household,
    _occasion_id: wedding,
  })

/** Each form with its page, the button that opens it, a field, and how another device removes what it is about. */
const forms = [
  ['Edit gift', ({ teapot }: Plan) => `/gift/${teapot}`, 'Edit gift', 'Notes', deleteTeapot],
  ['Mark as bought', ({ teapot }: Plan) => `/gift/${teapot}`, 'Mark as bought', 'Price (£)', deleteTeapot],
  ['Add a gift', ({ mum }: Plan) => `/birthdays/person/${mum}`, /^Add gift/, 'Name', archiveMum],
  ['Edit person', ({ mum }: Plan) => `/birthdays/person/${mum}`, 'Edit person', 'Name', archiveMum],
  ['Add a gift', ({ wedding }: Plan) => `/occasion/${wedding}`, /^Add a gift to/, 'Name', finishWedding],
  [
    'Edit upcoming',
    ({ wedding }: Plan) => `/occasion/${wedding}`,
    'Edit occasion',
    'Occasion name',
    finishWedding,
  ],
] as const

// Tests are declared before any id exists, so the title takes its path from the function's source
// text: splitting at “/” gives “gift” for the teapot's address. This also keeps the two forms
// called “Add a gift” apart, as “birthdays” and “occasion”; Playwright refuses two tests with the
// same title in a file.
for (const [name, address, opener, field, remove] of forms) {
  test(`“${name}” at ${address.toString().split('/')[1]} stays when another device removes what it is about`, async ({
    page,
  }) => {
    const plan = await startPlan(page)
    await openPage(page, address(plan))
    await button(page, opener).first().click()
    // The value 42 suits text fields and the price field alike, so one test body serves every row.
    await sheet(page).getByLabel(field).fill('42')
    await remove(page, plan)
    // The wait starts before the event that causes the read. Started afterwards, it could miss a
    // quick answer and hang until the timeout.
    const read = page.waitForResponse(/\/tables\/(rooms|items|upcoming_occasions)$/)
    await readAgain(page)
    await read
    // The page follows what was read, and would take the form along.
    await page.waitForTimeout(1_000)
    await expect(sheet(page).getByLabel(field)).toHaveValue('42')
    await expect(sheet(page).getByRole('heading', { name })).toBeVisible()
    await sheet(page).getByRole('button', { name: 'Close' }).click()
    await expect(sheet(page)).toBeHidden()
  })
}

test('a form says that a number is too large or a year too early, and keeps what is typed', async ({
  page,
}) => {
  const { teapot } = await startPlan(page)
  await openPage(page, `/gift/${teapot}`)
  await button(page, 'Edit gift').click()
  // From the packaging.
  await sheet(page).getByLabel('Price (£)').fill('5012345678900')
  await button(page, 'Save changes').click()
  await expect(sheet(page).getByRole('alert').first()).toContainText('too long or too large')
  await expect(sheet(page).getByLabel('Price (£)')).toHaveValue('5012345678900')

  // The price is made acceptable first, so that the date is the only thing left for the form to
  // refuse.
  await sheet(page).getByLabel('Price (£)').fill('50')
  const reminder = sheet(page).getByLabel('Reminder date')
  // The date may be folded away. isVisible answers at once without waiting, so the button is
  // pressed only when the field isn't showing yet.
  if (!(await reminder.isVisible())) await button(page, /^More details/).click()
  // Year 27 is a complete date to the browser, so the refusal has to come from the form, which
  // then puts the focus on this field.
  await reminder.fill('0027-12-01')
  await button(page, 'Save changes').click()
  await expect(reminder).toBeFocused()
  await reminder.fill('2027-12-01')
  await button(page, 'Save changes').click()
  await expect(sheet(page)).toBeHidden()
})

test('a field tells that it has no room for all of what is pasted', async ({ page }) => {
  const { teapot } = await startPlan(page)
  await openPage(page, `/gift/${teapot}`)
  await button(page, 'Edit gift').click()
  const notes = sheet(page).getByLabel('Notes')
  await notes.fill('x'.repeat(3000))
  // Pasting over the selection swaps 3000 characters for the same 3000, so nothing is cut and no
  // message may appear. The paste after End would make 6000, and that one must be reported.
  await notes.press('ControlOrMeta+a')
  await notes.press('ControlOrMeta+c')
  await notes.press('ControlOrMeta+v')
  await notes.press('End')
  await expect(toast(page, 'Not all of that fits')).toHaveCount(0)
  await notes.press('ControlOrMeta+v')
  await expect(toast(page, 'Not all of that fits')).toBeVisible()
})

test('words typed in a page itself stay there when another device removes their person', async ({ page }) => {
  const plan = await startPlan(page)
  await openPage(page, `/birthdays/person/${plan.mum}`)
  await page.getByText('Quick notes').click()
  await button(page, 'Add note').click()
  await page.getByLabel("What's on your mind?").fill('Likes blue')
  await page.getByRole('region', { name: 'Traditions' }).getByRole('button', { name: /^Add/ }).click()
  await page.getByLabel('Tradition name').fill('Pancakes')
  // Two drafts are open at this point, a note and a tradition, and neither sits in a dialog. The
  // person they belong to goes away underneath both.
  await archiveMum(page, plan)
  const read = page.waitForResponse('**/tables/rooms')
  await readAgain(page)
  await read
  // Gives the page time to act on the answer. Checked straight away, the fields could still hold
  // their words just before the page dropped them.
  await page.waitForTimeout(1_000)
  await expect(page.getByLabel('Tradition name')).toHaveValue('Pancakes')
  await expect(page.getByLabel("What's on your mind?")).toHaveValue('Likes blue')
})

test('what is added on a bad line is there once, without a second press', async ({ page }) => {
  const { mum } = await startPlan(page)
  await openPage(page, `/birthdays/person/${mum}`)
  await button(page, 'Party planner').click()
  await button(page, 'Add expense').click()
  await page.getByLabel('Expense', { exact: true }).fill('Village hall')
  await page.getByLabel('Total cost').fill('40')
  const costs = '**/tables/birthday_party_expenses'
  await page.route(costs, loseAnswer)
  await button(page, 'Add to party').click()
  await expect(page.getByRole('alert')).toContainText('saved once your connection is back')
  await page.unroute(costs)
  // Nothing was pressed since the line came back, so this message has to come from the page's own
  // further attempt. The single heading below shows that trying again added no second expense.
  await expect(toast(page, 'Party cost added')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Village hall' })).toHaveCount(1)

  // An amount that waits for the line is saved too, whatever else is pressed meanwhile.
  await page.route(costs, (route) => route.abort())
  await page.getByLabel('Amount paid for Village hall').fill('0,5')
  await page.getByLabel('Amount paid for Village hall').press('Enter')
  await expect(page.getByRole('alert')).toContainText('saved once your connection is back')
  await button(page, 'Delete Village hall').click()
  await button(page, 'Cancel').click()
  await page.unroute(costs)
  // The comma in “0,5” is read as a decimal point: £0.50 of the £40 is paid and £39.50 stays due.
  // The amount also had to survive opening and cancelling the deletion.
  await expect(page.getByText('£0.50 paid · £39.50 due')).toBeVisible()
})

test('a sheet that is left while it saves closes no other, and tells when that failed', async ({ page }) => {
  await startPlan(page)
  await openPage(page, '/christmas')
  // Holds the resolver of the promise made last. A promise runs its function at once, so answer is
  // already set when the first request arrives, and it is set anew for the second half of the
  // test.
  let answer = () => {}
  const isLate = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/tables/rooms', async (route) => {
    // Only requests whose body mentions an insert are held back. Reads of the same table go on, so
    // the page stays usable while Jo is being saved.
    if (route.request().postData()?.includes('insert')) await isLate
    await route.continue()
  })
  const add = button(page, 'Add person to Christmas')
  await add.click()
  await sheet(page).getByLabel('Name').fill('Jo')
  await button(page, 'Add person').click()
  // Leaves the sheet while Jo's insert is still held. Its success then arrives with the next sheet
  // open, which must keep both its place and the name Alex.
  await button(page, 'Cancel').click()
  await expect(sheet(page)).toBeHidden()
  await add.click()
  await sheet(page).getByLabel('Name').fill('Alex')
  answer()
  await expect(toast(page, 'Jo added')).toBeVisible()
  await expect(sheet(page).getByLabel('Name')).toHaveValue('Alex')

  const isLost = new Promise<void>((resolve) => (answer = resolve))
  // Playwright asks the newest matching route first, so this one takes over without removing the
  // earlier one. It holds every request to the table, reads included, and breaks them all once
  // answer is called.
  await page.route('**/tables/rooms', (route) => isLost.then(() => route.abort()))
  await button(page, 'Add person').click()
  await button(page, 'Cancel').click()
  await expect(sheet(page)).toBeHidden()
  answer()
  await expect(toast(page, 'What you saved last may be missing')).toBeVisible()
})

test('an amount that two people enter says so, and the second press saves it', async ({ page }) => {
  const { mum } = await startPlan(page)
  await openPage(page, `/birthdays/person/${mum}`)
  await button(page, 'Party planner').click()
  const budget = page.getByLabel('Party budget', { exact: true }).last()
  const save = async (amount: string) => {
    await budget.fill(amount)
    await button(page, 'Save budget').click()
  }
  await save('50')
  await expect(toast(page, 'Party budget saved')).toBeVisible()
  // Typed but not saved: the page last saved 50, the field says 70, and the call below writes 60
  // to the same plan.
  await budget.fill('70')
  await ask(page, '/tables/birthday_plans', {
    action: 'update',
    values: { party_budget: 60 },
    where: { room_id: mum },
  })
  await readAgain(page)
  // The £60 proves that the page has read the other amount. Without this wait the press below
  // could come before the page knows of it.
  await expect(page.getByRole('definition').filter({ hasText: '£60' }).first()).toBeVisible()
  await expect(budget).toHaveValue('70')
  // This press only reports the conflict, in the field's description. The next one, made with the
  // 60 in view, puts 70 in its place.
  await button(page, 'Save budget').click()
  await expect(budget).toHaveAccessibleDescription(/it now says “60”/)
  await button(page, 'Save budget').click()
  await expect(page.getByRole('definition').filter({ hasText: '£70' }).first()).toBeVisible()
})

test('words for the assistant stay in view when it is out of reach', async ({ page }) => {
  const { household, mum } = await startPlan(page)
  // Two days back, so the birthday has just passed. The plan's year comes from this day too: a run
  // on 1 January needs the plan of the year before, for 30 December.
  const day = new Date(Date.now() - 2 * 86_400_000)
  const birthday = { birthday_day: day.getDate(), birthday_month: day.getMonth() + 1 }
  await ask(page, '/tables/rooms', { action: 'update', values: birthday, where: { id: mum } })
  const plan = { household_id: household, room_id: mum, year: day.getFullYear() }
  await ask(page, '/tables/birthday_plans', { action: 'insert', values: [plan], returning: ['id'] })
  await openPage(page, '/birthdays')
  await button(page, 'Add received gifts').click()
  await page.getByLabel('Birthday gifts received').fill('A kite from Tom')
  // Aborts server functions only; calls to tables and procedures still get through.
  await page.route('**/_serverFn/**', (route) => route.abort())
  await button(page, 'Organise this list').click()
  // Without an answer, rows to fill in by hand appear, and the original words must stay beside
  // them.
  await expect(page.getByLabel('Gift 1 received')).toBeVisible()
  await expect(page.getByLabel('What you typed')).toHaveValue('A kite from Tom')
  await button(page, 'Add another gift').click()
  await page.goBack()
  await expect(lostWords(page)).toContainText('A kite from Tom')
})

test('words in a panel of a page outlive Escape and Back, as those in a sheet do', async ({ page }) => {
  await startPlan(page)
  await register(page, 'tinsel and holly')
  for (const [path, opener, field] of [
    ['/my-events', 'Add', 'Event name'],
    ['/birthdays', 'Share plan', 'Collaborator email'],
  ] as const) {
    await openPage(page, path)
    await button(page, opener).click()
    await expect(page.getByLabel(field)).toBeVisible()
    // With nothing typed, Escape closes the panel. Once the field is filled, the same key has to
    // leave it open.
    await page.keyboard.press('Escape')
    await expect(page.getByLabel(field)).toBeHidden()
    await button(page, opener).click()
    await page.getByLabel(field).fill('pantomime@example.test')
    await page.keyboard.press('Escape')
    await expect(page.getByLabel(field)).toHaveValue('pantomime@example.test')
    await page.goBack()
    await expect(lostWords(page)).toContainText('pantomime@example.test')
    // Going back brings up the typed words while the address stays that of the page. The dialog is
    // closed below so that it can't cover the next round.
    await expect(page).toHaveURL(path)
    await lostWords(page).getByRole('button', { name: 'Close' }).click()
  }
})

/**
 * planFor has to come first, since the update finds Mum by name. Its returned row also gives the
 * household id that the wedding needs.
 */
async function startPlan(page: Page): Promise<Plan> {
  const { addBought } = await planFor(page, 'Mum')
  const birthday = { birthday_day: 14, birthday_month: 3 }
  const update = {
    action: 'update',
    values: birthday,
    where: { name: 'Mum' },
    returning: ['id', 'household_id'],
  }
  const [mum] = await ask<{ id: string; household_id: string }[]>(page, '/tables/rooms', update)
  const household = mum?.household_id ?? ''
  const insert = {
    action: 'insert',
    values: [{ household_id: household, name: 'Wedding', occasion_type: 'other', recurrence_rule: 'none' }],
    returning: ['id'],
  }
  const [wedding] = await ask<{ id: string }[]>(page, '/tables/upcoming_occasions', insert)
  // Despite the helper's name, this gift is still to be bought, which gives the “Mark as bought”
  // form something to work on.
  const teapot = await addBought('Teapot', { status: 'need_to_get', actual_price: null })
  return { household, mum: mum?.id ?? '', wedding: wedding?.id ?? '', teapot }
}

/**
 * Returns after the press without waiting for the outcome, so callers check for themselves where
 * the sign-in led.
 */
const signIn = async (page: Page, email: string, password: string) => {
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password').fill(password)
  await button(page, 'Sign in').click()
}

/**
 * Tests further up use this as well. That works because their bodies run only after the whole
 * module has been loaded.
 */
const lostWords = (page: Page) => page.getByRole('dialog', { name: 'What you typed is still here' })

/** Ends a member's sign-in by a new password on another device, while a gift is half typed. */
async function interrupt(page: Page, browser: Browser) {
  await planFor(page, 'Mum')
  const email = await register(page, 'tinsel and holly')
  await page.getByRole('link', { name: "Open Mum's Christmas gift list" }).click()
  await button(page, /^Add gift/)
    .first()
    .click()
  await sheet(page).getByLabel('Name').fill('Enamel mugs')

  // A new context has its own cookies and storage, so this is a second sign-in of the same member
  // and not another tab of the first.
  const laptop = await (await browser.newContext()).newPage()
  await openPage(laptop, '/login')
  await signIn(laptop, email, 'tinsel and holly')
  // Wait for the sign-in to finish, as the password change below is made with the laptop's
  // session.
  await expect(laptop).toHaveURL('/christmas')
  await ask(laptop, '/auth/update', { password: 'mistletoe and wine' })
  await readAgain(page)
  await expect(page).toHaveURL('/login')
  await expect(page.getByText('What you were typing is kept in this tab.')).toBeVisible()
  return email
}

test('words typed while a new password ends the sign-in go back to the same person', async ({
  page,
  browser,
}) => {
  const email = await interrupt(page, browser)
  await signIn(page, email, 'mistletoe and wine')
  await expect(lostWords(page)).toContainText('Enamel mugs')
  await lostWords(page).getByRole('button', { name: 'Close' }).click()
  // The words are handed back once: after the dialog was closed, a reload must not bring it up
  // again.
  await page.reload()
  await expect(page.getByRole('heading', { name: 'Mum', exact: true })).toBeVisible()
  await expect(lostWords(page)).toBeHidden()
})

test('nobody else who signs in there sees those words', async ({ page, browser }) => {
  // Registers in a separate context, so that the interrupted tab meets this account only when it
  // signs in below.
  const other = await (await browser.newContext()).newPage()
  const email = await register(other, 'robins and snow')
  await interrupt(page, browser)
  await signIn(page, email, 'robins and snow')
  await expect(page).toHaveURL('/christmas')
  // A hidden dialog isn't enough: the words must leave the tab's storage too. Polling allows for a
  // removal that comes shortly after the address has changed.
  await expect.poll(() => page.evaluate(() => JSON.stringify(sessionStorage))).not.toContain('Enamel mugs')
  await expect(lostWords(page)).toBeHidden()
})
