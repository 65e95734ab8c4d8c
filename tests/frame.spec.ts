/*
 * Tests what surrounds every page: the tabs, the events dialog, the question about similar gifts,
 * and how they share the browser's history. An open dialog is expected to take one step of Back
 * before the page does, so several tests go back twice and check dialog and address in turn.
 * Others drive the frame by keyboard or raw touch events, or change storage from a second tab of
 * the same context. Small helpers find the tabs and the dialog, so the tests depend on their
 * accessible names.
 */
import { barriers, whatHidesFocus } from './accessibility'
import { forgetSignIn } from './kept-key'
import { planFor } from './planned-gifts'
import { expect, type Page, test } from './test'

const tab = (page: Page, name: string) =>
  page.getByRole('navigation', { name: 'Primary navigation' }).getByRole('button', { name })
const openEvents = (page: Page) => page.getByRole('button', { name: 'Open events list' })
const events = (page: Page) => page.getByRole('dialog', { name: 'Events navigation' })

test('Back closes the events first and leaves the page second', async ({ page }) => {
  await page.goto('/all-plans')
  await tab(page, 'Shops').click()
  await expect(page).toHaveURL('/shops')
  await openEvents(page).click()
  await expect(events(page)).toBeVisible()
  // The first step back only closes the dialog and the address stays. The second one leaves the
  // page.
  await page.goBack()
  await expect(events(page)).toBeHidden()
  await expect(page).toHaveURL('/shops')
  await page.goBack()
  await expect(page).toHaveURL('/all-plans')
})

test('the events that are asked for while a page is on its way open over it', async ({ page }) => {
  let send = () => {}
  const isAwaited = new Promise<void>((resolve) => {
    send = resolve
  })
  // Holds the code of the shops page until send is called, so the events are asked for while the
  // change of page is still pending.
  await page.route('**/assets/deals-*.js', (route) => isAwaited.then(() => route.continue()))
  await page.goto('/all-plans')
  await tab(page, 'Shops').click()
  await openEvents(page).click()
  send()
  // The open dialog hides the page beneath from assistive technology, so the heading is only found
  // with hidden elements included. It proves that the page did arrive under the dialog.
  await expect(page.getByRole('heading', { level: 1, includeHidden: true })).toHaveText(
    'Shop for something lovely',
  )
  await expect(events(page)).toBeVisible()
})

test('a keyboard alone opens the events and leads to a planner in its colours', async ({ page }) => {
  await page.goto('/all-plans')
  await openEvents(page).press('Enter')
  await expect(events(page)).toContainText('No other events yet.')
  await page.keyboard.press('Escape')
  // Closing has to give the focus back to the button, or somebody without a mouse would lose their
  // place.
  await expect(openEvents(page)).toBeFocused()

  await openEvents(page).press('Enter')
  await events(page).getByRole('link', { name: 'Birthdays' }).press('Enter')
  await expect(page).toHaveURL('/birthdays')
  await expect(events(page)).toBeHidden()
  await expect(page.locator('[data-planner-theme]')).toHaveAttribute('data-planner-theme', 'birthday')
  await tab(page, 'Plans').press('Enter')
  await expect(page).toHaveURL('/all-plans')
  // The overview has no colours of its own to switch to here: it keeps those of the planner
  // visited last.
  await expect(page.locator('[data-planner-theme]')).toHaveAttribute('data-planner-theme', 'birthday')
})

test('Account opens where it was left', async ({ page }) => {
  await page.goto('/notification-settings')
  await expect(tab(page, 'Account')).toHaveAttribute('aria-current', 'page')
  await tab(page, 'Plans').click()
  await expect(tab(page, 'Plans')).toHaveAttribute('aria-current', 'page')
  // Coming from another tab, Account returns to the page left there. Pressed again while already
  // in Account, it goes to the settings.
  await tab(page, 'Account').click()
  await expect(page).toHaveURL('/notification-settings')
  await tab(page, 'Account').click()
  await expect(page).toHaveURL('/settings')
})

test('a swipe from the left edge opens the events, one back closes them', async ({ page, hasTouch }) => {
  test.skip(!hasTouch)
  await page.goto('/all-plans')
  // Said by the frame once it listens.
  await expect(page.locator('html')).toHaveAttribute('data-gift-display', 'medium')
  // Starts 20 pixels from the edge and moves right to open. The way back, from 300 to 100, starts
  // inside the dialog's side of the screen and closes it.
  await swipe(page, 20, 200)
  await expect(events(page)).toBeVisible()
  await swipe(page, 300, 100)
  await expect(events(page)).toBeHidden()

  // What scrolls a sideways list back opens nothing, until the list is at its beginning.
  await page.evaluate(() => {
    // The strip starts 300 pixels down and is at least 200 high, so the swipe at 400 lands on it.
    // With touch-action none the browser doesn't scroll it by itself, and the touches keep
    // reaching the page.
    document.body.insertAdjacentHTML(
      'beforeend',
      `<div id="sideways" style="position: fixed; inset: 300px 0 auto; overflow-x: auto; touch-action: none">
         <p style="width: 2000px; height: 200px"></p>
       </div>`,
    )
    // Away from its beginning, the list could still scroll back, so the swipe belongs to it. At 0
    // the same swipe opens the events.
    document.getElementById('sideways')?.scrollTo(500, 0)
  })
  await swipe(page, 20, 200)
  await expect(events(page)).toBeHidden()
  await page.evaluate(() => document.getElementById('sideways')?.scrollTo(0, 0))
  await swipe(page, 20, 200)
  await expect(events(page)).toBeVisible()
})

test('after a reload with the events open, Back leaves the page at once', async ({ page }) => {
  // Puts a known page beneath in the history, for the last step back to arrive at.
  await page.goto('/login')
  await page.goto('/all-plans')
  await openEvents(page).click()
  await expect(events(page)).toBeVisible()
  await page.reload()
  // The state of a history entry outlives a reload, and with it the mark of a dialog that is no
  // longer open. The test goes on once the page has cleared it, as a leftover would cost an extra
  // step back.
  await page.waitForFunction(() => !history.state.__tovOverlayBackId)
  await openEvents(page).click()
  // Their code is fetched first: before that, Back has nothing to close.
  await expect(events(page)).toBeVisible()
  await page.goBack()
  await expect(events(page)).toBeHidden()
  await page.goBack()
  await expect(page).toHaveURL('/login')
})

test('the question about a similar gift waits for an answer, whatever lies beneath', async ({ page }) => {
  await page.goto('/all-plans')
  await openEvents(page).click()
  await expect(events(page)).toBeVisible()
  // Not awaited yet, because the promise stays open until the question is answered. Waiting here
  // would block the test before it could press anything.
  const decision = askAboutSimilarGift(page)
  const question = page.getByRole('alertdialog', { name: 'You may already have this saved' })
  await expect(question).toContainText('A similar gift is already saved: “Scarf”.')
  expect(await barriers(page)).toEqual([])
  await page.keyboard.press('Escape')
  // Neither Escape nor Back counts as an answer, and the events beneath must not be closed by them
  // either.
  await page.goBack()
  await expect(question).toBeVisible()
  await question.getByRole('button', { name: 'Use existing' }).click()
  // The answer comes through the respond function that was sent along with the event.
  expect(await decision).toBe('use_existing')

  await expect(question).toBeHidden()
  await expect(events(page)).toBeVisible()
  // The question takes its own step back first, which the browser needs a moment for.
  await page.waitForFunction(() => history.state.__tovOverlayBackId?.endsWith('-1'))
  await page.goBack()
  await expect(events(page)).toBeHidden()
  await expect(page).toHaveURL('/all-plans')
})

test('a calm view chosen in another tab calms this one too', async ({ page, context }) => {
  await page.goto('/all-plans')
  const html = page.locator('html')
  await expect(html).toHaveAttribute('data-gift-display', 'medium')
  await expect(html).not.toHaveAttribute('data-calm-view')
  const other = await context.newPage()
  // Any page of the same origin will do. The browser reports a change of storage to the other tabs
  // and not to the one that made it, so the change has to come from here.
  await other.goto('/login')
  await other.evaluate(() => localStorage.setItem('tovera:calm-view', 'true'))
  await expect(html).toHaveAttribute('data-calm-view', 'true')
})

test('signing out leaves nothing on another tab, nor on a page that Back brings up again', async ({
  page,
  context,
}) => {
  await page.goto('/all-plans')
  await expect(openEvents(page)).toBeVisible()
  const other = await context.newPage()
  await other.goto('/login')
  await forgetSignIn(other)
  await expect(page).toHaveURL('/login')

  await page.goto('/all-plans')
  await expect(openEvents(page)).toBeVisible()
  await forgetSignIn(page)
  // Imitates a page that the browser kept whole and shows again. Nothing is loaded in that case,
  // so this event is the page's occasion to notice that the sign-in is gone.
  await page.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })))
  await expect(page).toHaveURL('/login')
})

test('the keyboard never leads behind the tabs or the button for a batch', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  // Four gifts, to match the number on the button below.
  for (const name of ['Teapot', 'Mugs', 'Scarf', 'Candle']) await addBought(name)
  // So low that the list has to scroll, which is when focus could end up beneath the bars at the
  // bottom.
  await page.setViewportSize({ width: 390, height: 480 })
  await page.goto('/wrapping-mode')
  await page.getByRole('button', { name: 'Select all' }).press('Enter')
  await expect(page.getByRole('button', { name: 'Mark 4 gifts wrapped' })).toBeVisible()
  for (let press = 0; press < 14; press++) {
    await page.keyboard.press('Tab')
    // Asked repeatedly, since the page may still be scrolling to the new focus. Null means that
    // nothing covers it. Checking after every press catches a single covered element on the way.
    await expect.poll(() => whatHidesFocus(page)).toBeNull()
  }
})

test('the frame can be used by everyone, with and without the events', async ({ page }) => {
  await page.goto('/shops')
  await expect(tab(page, 'Plans')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await openEvents(page).click()
  // Waits for the dialog's content, so the check after it covers the finished events and not an
  // empty frame.
  await expect(events(page)).toContainText('No other events yet.')
  expect(await barriers(page)).toEqual([])
})

/**
 * Sends touches through the browser's own protocol, at a height of 400 pixels. From 20 to 200 the
 * finger passes 65, 110, 155 and 200, so the page sees a movement and not a jump.
 */
async function swipe(page: Page, from: number, to: number) {
  const touch = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints })
  await send('touchStart', [{ x: from, y: 400 }])
  for (const part of [0.25, 0.5, 0.75, 1]) await send('touchMove', [{ x: from + (to - from) * part, y: 400 }])
  // The list is empty because no finger is left on the screen.
  await send('touchEnd', [])
}

/** As every part of the system asks it before a gift is saved. */
const askAboutSimilarGift = (page: Page) =>
  page.evaluate(
    () =>
      new Promise((respond) => {
        // The promise's own resolve travels in the event. Whoever answers calls it, and the value
        // comes back to the test as the result of evaluate.
        const detail = {
          kind: 'gift',
          existingId: 'scarf',
          existingLabel: 'Scarf',
          highConfidence: false,
          respond,
        }
        dispatchEvent(new CustomEvent('tovera:duplicate-prevention', { detail, cancelable: true }))
      }),
  )
