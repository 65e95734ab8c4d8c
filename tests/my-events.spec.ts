/*
 * Takes the event planner through a family's bookings before payday, two tabs saving at once,
 * reminders on a phone and a guest who gets none of it. One helper fills the form, another saves
 * it and waits for the event's card, and from then on the card, found by its name, is where a test
 * goes on. The steps within a test build on one another: prices, deadlines and the set clock
 * decide the sums and lists that come later. Routes cut requests off or lose their answers, and
 * hold only for the tab they were set on.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { register } from './register'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * The name matches in part, so 'Panto' finds the card both before and after it is renamed to
 * 'Pantomime'.
 */
const card = (page: Page, name: string) => page.getByRole('article', { name })
/**
 * Taken from the real clock of the test run. The page gets its own time set from it, so the dates
 * keep their order whatever year it is.
 */
const year = new Date().getFullYear()

interface DayOut {
  name: string
  date?: string
  deadline?: string
  price?: string
  people?: string
}

/**
 * Whatever isn't given is emptied, so nothing stays from an earlier filling. Only the number of
 * people keeps what the form has.
 */
async function typeEvent(page: Page, { name, date = '', deadline = '', price = '', people }: DayOut) {
  await page.getByLabel('Event name').fill(name)
  await page.getByLabel('Event date').fill(date)
  await page.getByLabel('Book by (if known)').fill(deadline)
  await page.getByLabel('Price per person (£)').fill(price)
  if (people) await page.getByLabel('Number attending').fill(people)
}

async function addEvent(page: Page, event: DayOut) {
  await typeEvent(page, event)
  await button(page, 'Save event').click()
  // The message names no event and would fit an earlier one too, so the card with this name has to
  // follow.
  await expect(page.getByText('Event saved.')).toBeVisible()
  await expect(card(page, event.name)).toBeVisible()
}

test('before payday a family sees what to book now, moves what can wait, and pays the deposit', async ({
  page,
}) => {
  await register(page, 'tinsel and holly')
  // Only the date stands still, timers go on. On 24 November a deadline of the 20th is over, while
  // one of 8 January leaves time for another payday.
  await page.clock.setFixedTime(`${year}-11-24T10:00`)
  await openPage(page, '/all-plans')
  await page.getByRole('link', { name: 'My Events' }).click()
  await expect(page.getByText('No events saved yet')).toBeVisible()

  await button(page, 'Add').click()
  await button(page, 'Save event').click()
  await expect(page.getByRole('alert')).toHaveText('Add an event name or a link.')
  await typeEvent(page, { name: 'Lanterns', price: '21.50', people: '4' })
  await expect(page.getByText('£86.00')).toBeVisible()
  await page.getByLabel('Remember this event every year').check()
  await addEvent(page, {
    name: 'Lanterns',
    date: `${year}-12-12`,
    deadline: `${year}-11-20`,
    price: '21.50',
    people: '4',
  })
  // Lanterns alone is to come back next year. With this left ticked, the count of one undated
  // event at the end would not hold.
  await page.getByLabel('Remember this event every year').uncheck()
  await addEvent(page, { name: 'Steam train', date: `${year}-12-06`, price: '18.50' })
  const [january, deadline] = [`${year + 1}-01-23`, `${year + 1}-01-08`]
  await addEvent(page, { name: 'Ceilidh', date: january, deadline, price: '9' })
  await button(page, 'Booked').click()
  await expect(page.getByRole('heading', { name: 'Booked events' })).toBeInViewport()
  await button(page, 'Home').click()
  await button(page, 'Close').click()
  expect(await barriers(page)).toEqual([])

  await button(page, 'To Book').click()
  const payday = page.getByRole('region', { name: 'Your payday bookings' })
  // Of the three events, Lanterns alone has a deadline that is already over, by four days.
  await expect(payday.getByText('Must book now (1)')).toBeVisible()
  await payday.getByLabel('Budget for this payday (£)').fill('90.123')
  await payday.getByLabel('Budget for this payday (£)').press('Enter')
  await expect(payday.getByRole('alert')).toHaveText('Enter a valid budget in pounds, such as 90.00.')
  await payday.getByLabel('Budget for this payday (£)').fill('170')
  await button(page, 'Save budget').click()
  await expect(button(page, 'Confirm moving Ceilidh to next payday')).toHaveText('Approve: book next month')
  await button(page, 'Confirm moving Ceilidh to next payday').click()
  await expect(payday.getByText('Can wait until next payday (0)')).toBeVisible()
  await expect(payday.getByLabel('Budget for this payday (£)')).toHaveValue('170.00')

  // Looked up anew at each use, so it finds the card in the list, in the calendar and again in the
  // new year.
  const lanterns = card(page, 'Lanterns')
  await lanterns.getByRole('button', { name: 'Tickets, payments and extra costs' }).click()
  await lanterns.getByRole('button', { name: 'Add ticket category' }).click()
  await expect(lanterns.getByText('This replaces the one price for all (4 × £21.50).')).toBeVisible()
  await lanterns.getByRole('button', { name: 'Add payment/refund' }).click()
  await lanterns.getByLabel('Amount (£)').fill('£30')
  await lanterns.getByRole('button', { name: 'Save payment' }).click()
  // With the status it starts with, a payment needs a due date, so the first try stops there.
  // Marked as paid it is saved without one, and the amount is read in spite of its pound sign:
  // £86.00 less £30.00 leaves £56.00.
  await expect(lanterns.getByLabel('Due date')).toBeFocused()
  await lanterns.getByLabel('Payment status').selectOption('Paid or refunded')
  await lanterns.getByRole('button', { name: 'Save payment' }).click()
  await expect(lanterns.getByText('£56.00')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  // Half a date is asked for, not saved as none.
  await lanterns.getByRole('button', { name: 'Edit dates' }).click()
  // The key goes to whatever has the focus, which is one part of the event date, and empties that
  // part alone.
  await page.keyboard.press('Delete')
  await lanterns.getByRole('button', { name: 'Save changes' }).click()
  await expect(lanterns.getByLabel('Event date')).toBeFocused()
  await lanterns.getByRole('button', { name: 'Cancel' }).click()

  // With the keyboard alone: the question takes the focus, and the next event does once this one has left.
  await expect(button(page, 'Mark as booked').first()).toHaveAccessibleDescription('Steam train')
  await lanterns.getByRole('button', { name: 'Mark as booked' }).press('Enter')
  await expect(page.getByRole('group', { name: 'Have you booked this event?' })).toBeFocused()
  await page.keyboard.press('Escape')
  await expect(lanterns.getByRole('button', { name: 'Mark as booked' })).toBeFocused()
  // Works only because Escape gave the focus back to the button: this opens the question a second
  // time.
  await page.keyboard.press('Enter')
  await lanterns.getByRole('button', { name: 'Confirm booked' }).press('Enter')
  await expect(lanterns).toBeHidden()
  // By date the order is 6 December, 12 December, 23 January, so Ceilidh comes after Lanterns.
  await expect(card(page, 'Ceilidh')).toBeFocused()

  await button(page, 'Calendar').click()
  await expect(page.getByRole('heading', { name: `6 December ${year} (1)` })).toBeVisible()
  await button(page, `12 December ${year}, 1 event, 1 booked, 0 to book`).click()
  await expect(lanterns.getByText('Booked', { exact: true })).toBeVisible()
  expect(await barriers(page)).toEqual([])

  // The page stays open into the new year: what comes every year is there again, with nothing confirmed.
  await page.clock.setFixedTime(`${year + 1}-01-01T00:01`)
  // Fixing the clock sends the page no event. This one is what coming back to the window would
  // send.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await page.getByText('Events without a confirmed date (1)').click()
  await expect(lanterns.getByText('Date to confirm')).toBeVisible()
})

test('two tabs, an answer that got lost, and two presses in a second leave one event', async ({
  page,
  context,
}) => {
  await register(page, 'tinsel and holly')
  await openPage(page, '/my-events?url=https://example.org/panto&title=Panto')
  await expect(page.getByLabel('Event or booking links')).toHaveValue('https://example.org/panto')
  const full = { status: 409, json: { code: 'P0001', message: 'Your account is full.' } }
  await page.route('**/procedures/my_events_quick_save', (route) => route.fulfill(full), { times: 1 })
  await button(page, 'Save event').click()
  await expect(page.getByRole('alert')).toHaveText('Your account is full.')
  // The saving gets through but its answer doesn't, and reading the events is cut off as well. So
  // the page can neither know nor check whether the event was saved.
  await page.route('**/procedures/my_events_quick_save', loseAnswer)
  await page.route('**/tables/my_event_occurrences', (route) => route.abort())
  await button(page, 'Save event').dblclick()
  await expect(page.getByText("We couldn't confirm that this was saved")).toBeVisible()
  // The page finds out by itself.
  await page.unroute('**/tables/my_event_occurrences')
  await expect(page.getByText('Event saved.')).toBeVisible()
  await expect(card(page, 'Panto')).toHaveCount(1)

  // Shares the account through the context, but none of the routes set on the first tab.
  const tab = await context.newPage()
  await openPage(tab, '/my-events?url=https://example.org/circus&title=Circus')
  await button(tab, 'Save event').click()
  await expect(tab.getByText('Event saved.')).toBeVisible()
  // Opened again, the page doesn't offer the same event once more.
  await tab.reload()
  await expect(card(tab, 'Circus')).toBeVisible()
  await expect(tab.getByLabel('Event name')).toBeHidden()
  const book = async (page: Page) => {
    await card(page, 'Panto').getByRole('button', { name: 'Mark as booked' }).click()
    await card(page, 'Panto').getByRole('button', { name: 'Confirm booked' }).click()
  }
  await book(tab)
  await expect(card(tab, 'Panto').getByText('Booked', { exact: true })).toBeVisible()
  // The first tab still offers to book what the other has booked by now. Doing it twice has to end
  // as booked in both.
  await book(page)
  await expect(card(page, 'Panto').getByText('Booked', { exact: true })).toBeVisible()
  await page.route('**/tables/my_event_occurrences', loseAnswer, { times: 1 })
  await card(page, 'Panto').getByRole('button', { name: 'Move back to To Book' }).click()
  await card(page, 'Panto').getByRole('button', { name: 'Confirm To Book' }).click()
  await expect(card(page, 'Panto').getByRole('button', { name: 'Mark as booked' })).toBeVisible()
  await book(page)
  await card(page, 'Panto').getByRole('button', { name: 'Edit name' }).click()
  await page.getByRole('textbox', { name: 'Event name' }).last().fill('Pantomime')
  await card(page, 'Panto').getByRole('button', { name: 'Save changes' }).click()
  await expect(card(page, 'Pantomime').getByText('Booked', { exact: true })).toBeVisible()

  // Both note what was paid. Whoever comes second keeps what is typed, though the costs can't be read anew just then.
  await tab.reload()
  for (const device of [page, tab]) {
    // A card still called Panto would not be found by the longer name, so the tab had to be loaded
    // again first. Both forms are filled before either is saved, which leaves the second save
    // working from costs that are out of date.
    const panto = card(device, 'Pantomime')
    await panto.getByRole('button', { name: 'Tickets, payments and extra costs' }).click()
    await panto.getByLabel('Payment status').selectOption('Paid or refunded')
    await panto.getByLabel('Amount (£)').fill('30')
  }
  await tab.route('**/procedures/add_my_event_payment', loseAnswer)
  // With the first look at the payments cut off too, the tab has to look again before it can show
  // this one, and then show it once.
  await tab.route('**/tables/my_event_payments', (route) => route.abort(), { times: 1 })
  await button(tab, 'Save payment').click()
  await expect(card(tab, 'Pantomime').getByText(/it is looked for and saved/)).toBeVisible()
  await expect(card(tab, 'Pantomime').getByLabel('Amount (£)')).toHaveValue('')
  await expect(card(tab, 'Pantomime').getByText('£30.00 · confirmed')).toHaveCount(1)
  // Once to look for this payment, then to read them all.
  await page.route('**/tables/my_event_payments', (route) => route.abort(), { times: 2 })
  // Nothing holds this request back, but the other tab's £30 is there already. The amount stays in
  // the box for its owner to decide on.
  await button(page, 'Save payment').click()
  await expect(card(page, 'Pantomime').getByText(/What you typed is still here/)).toBeVisible()
  await expect(card(page, 'Pantomime').getByLabel('Amount (£)')).toHaveValue('30')
  await page.route('**/procedures/add_my_event_payment', (route) => route.abort())
  await button(page, 'Save payment').click()
  // A locator, not an element already found, so it can be asked first for being there and then for
  // being gone.
  const promise = card(page, 'Pantomime').getByText(/it is looked for and saved/)
  await expect(promise).toBeVisible()
  // What is typed by then is saved by nobody but its owner.
  await card(page, 'Pantomime').getByLabel('Amount (£)').fill('35')
  // The promise was made for £30. With £35 in the box it is withdrawn.
  await expect(promise).toBeHidden()
})

test('a phone reminds of events once it was told to and may', async ({ page }) => {
  await register(page, 'tinsel and holly')
  // Runs before the page's own scripts at each load, so it has to be added before the page opens.
  // The function is carried over as text and can use nothing from the test around it.
  await page.addInitScript(() => {
    // Taken from the end: the first request gets 'denied', the second finds the list empty and
    // gets 'granted'.
    const answers = ['denied']
    const LocalNotifications = {
      checkPermission: async () => ({ display: 'granted' }),
      requestPermission: async () => ({ display: answers.pop() ?? 'granted' }),
      schedule: async ({ notifications }: { notifications: unknown[] }) => {
        // The test can't see into this function, so the count is left on the html element and read
        // there as data-reminders.
        document.documentElement.dataset.reminders = String(notifications.length)
      },
    }
    globalThis.ToveraAppShell = { platform: 'android', native: true, plugins: { LocalNotifications } }
  })
  await openPage(page, '/my-events')
  await button(page, 'Enable Android reminders').click()
  await expect(page.getByText('Android notification permission was not granted.')).toBeVisible()
  await button(page, 'Enable Android reminders').click()
  await expect(page.getByText('Android reminders enabled. 1 reminder(s) scheduled.')).toBeVisible()
  await expect(page.locator('html')).toHaveAttribute('data-reminders', '1')
  await button(page, 'Turn off event reminders').click()
  await expect(page.getByText('Event reminders switched off on this device.')).toBeVisible()
})

test('guests plan no events, and who could not be checked may ask again', async ({ page }) => {
  await openPage(page, '/my-events')
  await expect(page.getByText('My Events is not enabled for this account.')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await register(page, 'tinsel and holly')
  await page.route('**/procedures/my_events_is_enabled', (route) => route.abort())
  await openPage(page, '/my-events')
  // A check that failed is no refusal: the message differs from the one a guest gets, and there is
  // a button to ask again.
  await expect(page.getByText("Couldn't verify access right now.")).toBeVisible()
  await page.unroute('**/procedures/my_events_is_enabled')
  await button(page, 'Retry access check').click()
  await expect(page.getByText('No events saved yet')).toBeVisible()
})
