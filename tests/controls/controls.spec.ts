/*
 * Drives the gallery of shared controls in a real browser and checks what a person would notice:
 * history, focus, presses, toasts, small screens and contrast. Before each test the browser goes
 * from the other page to the gallery, which gives Back a known place to land. Several tests rely
 * on texts that the gallery writes to the console, so those messages are part of the agreement
 * between the two.
 */
import { expect, type Locator, type Page, test } from '@playwright/test'
import { barriers, whatHidesFocus } from '../accessibility'

// Relative addresses such as `/login` resolve against this, so the variable must be set before the
// tests start.
test.use({ baseURL: process.env.CONTROLS_ADDRESS })

// Starting at `/login` and following the link leaves one entry behind the gallery. Opened
// directly, the gallery would have no page of the app for Back to return to.
test.beforeEach(async ({ page }) => {
  await page.goto('/login')
  await page.getByRole('link', { name: 'Controls' }).click()
})

const sheet = (page: Page) => page.getByRole('dialog', { name: 'Add a gift' })
async function openSheet(page: Page) {
  // The gallery has more buttons with this name. The last one in the document opens the sheet, so
  // a sample button added further down would break this.
  await page.getByRole('button', { name: 'Add gift' }).last().click()
  await expect(sheet(page)).toBeVisible()
}
const expectAnotherPage = (page: Page) =>
  expect(page.getByRole('heading', { name: 'Another page' })).toBeVisible()

test('Back closes a sheet first and leaves the page second', async ({ page }) => {
  await openSheet(page)
  await expect(sheet(page)).toBeVisible()
  // The first Back is used up by the sheet, so the address stays `/`. Only the second one reaches
  // the page before it.
  await page.goBack()
  await expect(sheet(page)).toBeHidden()
  await expect(page).toHaveURL('/')
  await page.goBack()
  await expectAnotherPage(page)
})

test('a sheet closed by its button leaves nothing for Back to undo', async ({ page }) => {
  await openSheet(page)
  await sheet(page).getByRole('button', { name: 'Close' }).click()
  await expect(sheet(page)).toBeHidden()
  // Nobody presses Back in the moment that the browser takes to leave the entry of the sheet.
  await page.waitForFunction(() => !history.state?.__tovOverlayBackId)
  await page.goBack()
  await expectAnotherPage(page)
})

test('Back closes the innermost overlay and leaves the page beneath alone', async ({ page }) => {
  const loads: string[] = []
  // The gallery logs a line whenever its route loads. Listening starts after the first load, so
  // the list stays empty only if closing the overlays does not load the route again.
  page.on('console', (message) => loads.push(message.text()))
  await openSheet(page)
  await sheet(page).getByLabel('Name').fill('Wool socks')
  await page.getByRole('button', { name: 'Delete gift' }).click()
  const question = page.getByRole('alertdialog', { name: 'Delete this gift?' })
  // Waiting for the focus also makes sure that the question is fully open before Back is pressed.
  await expect(question.getByRole('button', { name: 'Cancel' })).toBeFocused()
  await page.goBack()
  await expect(question).toBeHidden()
  // The typed name shows that the sheet beneath was left as it was, and not closed and opened
  // again.
  await expect(sheet(page).getByLabel('Name')).toHaveValue('Wool socks')
  await page.goBack()
  await expect(sheet(page)).toBeHidden()
  expect(loads).toEqual([])
})

test('a sheet that is saving stays until it is done', async ({ page }) => {
  await openSheet(page)
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await page.goBack()
  await expect(page.getByRole('button', { name: 'Saving, please finish before closing' })).toBeDisabled()
  // A second Back is needed to show that the first did not use up what holds the sheet open.
  await page.goBack()
  await expect(sheet(page)).toBeVisible()
  await expect(page).toHaveURL('/')
})

test('pressed twice, a button leaves open what it opened, and presses nothing there', async ({
  page,
  hasTouch,
}) => {
  // Nobody has seen what opened while time stands still.
  await page.clock.install()
  // The reload lets the page start with the installed clock, so its timers are under the control
  // of the test from the beginning.
  await page.reload()
  await page.clock.pauseAt(Date.now() + 60_000)
  // Presses at fixed coordinates, not on the element. The second press therefore lands on whatever
  // has appeared under the pointer, which is what the test is about.
  const pressTwice = async (button: Locator) => {
    await button.scrollIntoViewIfNeeded()
    // Eight pixels in from the corner is still on the button. An element without a box would give
    // 0 and 0, and the press would land at 8, 8.
    const { x = 0, y = 0 } = (await button.boundingBox()) ?? {}
    if (!hasTouch) return page.mouse.dblclick(x + 8, y + 8)
    for (const _tap of ['first', 'second']) await page.touchscreen.tap(x + 8, y + 8)
  }
  // `Delete gift` must follow `Add gift`, since its button is reached through the sheet that stays
  // open for it.
  const openers = [
    ['First person', page.getByRole('dialog', { name: 'Start with one person' })],
    ['Person options', page.getByRole('menu')],
    ['Privacy', page.getByRole('dialog', { name: 'Privacy' })],
    ['More details', page.getByText('Kept out of sight')],
    ['Add gift', sheet(page)],
    ['Delete gift', page.getByRole('alertdialog')],
  ] as const
  // An overlay that is fading out is still in the document with this state, and could otherwise
  // catch the next press.
  const closing = page.locator('[data-state=closed]:is([role=menu], [role=dialog])')
  for (const [name, opened] of openers) {
    // Gives the focus back once it is gone, which takes real time.
    await expect(closing).toHaveCount(0)
    // Page time only moves through these calls. The one before the press lets the last overlay
    // settle, and the one after it lets the new overlay finish opening.
    await page.clock.runFor(1_000)
    await pressTwice(page.getByText(name, { exact: true }).last())
    await page.clock.runFor(1_000)
    await expect(opened, name).toBeVisible()
    // The last one is in the sheet.
    if (name !== 'Add gift') await page.keyboard.press('Escape')
  }
})

test('a press elsewhere counts at once, and one in the same place a moment later', async ({ page }) => {
  await openSheet(page)
  // Nobody presses within the frame that shows it.
  await page.waitForTimeout(100)
  // This point is outside the sheet and away from the button that opened it, so no waiting is
  // needed for it to count.
  await page.mouse.click(5, 5)
  await expect(sheet(page)).toBeHidden()
  const menuButton = page.getByRole('button', { name: 'Person options' })
  await menuButton.click()
  await expect(page.getByRole('menu')).toBeVisible()
  // The next press hits the very spot that opened the menu, so it has to come late enough to be
  // taken as a press of its own.
  await page.waitForTimeout(600)
  await menuButton.click()
  await expect(page.getByRole('menu')).toBeHidden()
})

test('a page opened from an overlay takes its place in the history', async ({ page }) => {
  await page.getByRole('button', { name: 'Events' }).click()
  await page.getByRole('link', { name: 'Another page' }).click()
  await expectAnotherPage(page)
  await page.goBack()
  await expect(page.getByRole('button', { name: 'Events' })).toBeVisible()
  // The mark is cleared some time after the gallery is back, hence the polling. An entry that kept
  // it would still stand for an overlay that is gone.
  await expect.poll(() => page.evaluate(() => history.state.__tovOverlayBackId)).toBeUndefined()
  await page.goForward()
  await expectAnotherPage(page)
  // The entries are now other page, gallery, other page. Two steps back from the last must end on
  // the first, and an entry left over from the overlay would make this stop at the gallery.
  await page.goBack()
  await page.goBack()
  await expectAnotherPage(page)
})

test('a page opened while overlays are still closing stays open', async ({ page }) => {
  await openSheet(page)
  await page.getByRole('button', { name: 'Delete gift' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete gift' }).click()
  await expectAnotherPage(page)
  // Closing two overlays may still step through the history after the new page shows. The pause
  // gives a late step time to happen, so that the address check would catch it.
  await page.waitForTimeout(300)
  await expect(page).toHaveURL('/login')
})

test('a keyboard alone opens, fills in and leaves a dialog', async ({ page }) => {
  const trigger = page.getByRole('button', { name: 'First person', exact: true })
  await trigger.press('Enter')
  const dialog = page.getByRole('dialog', { name: 'Start with one person' })
  // `Name` comes twice because Tab on the last control has to lead round to the first. The Tab
  // after the final check moves on once more, which does not matter to Escape.
  for (const control of ['Name', 'Add person', 'Close', 'Name']) {
    // A field is found by its label and a button by its role, and `or` lets one loop serve both.
    await expect(dialog.getByLabel(control).or(dialog.getByRole('button', { name: control }))).toBeFocused()
    await page.keyboard.press('Tab')
  }
  await page.keyboard.press('Escape')
  await expect(dialog).toBeHidden()
  await expect(trigger).toBeFocused()
})

test('a menu is walked with the arrow keys', async ({ page }) => {
  await page.getByRole('button', { name: 'Person options' }).press('Enter')
  await expect(page.getByRole('menuitem', { name: 'Edit person' })).toBeFocused()
  await page.keyboard.press('ArrowDown')
  await expect(page.getByRole('menuitem', { name: 'Delete' })).toBeFocused()
  await page.keyboard.press('Enter')
  await expect(page.getByText('Person deleted')).toBeVisible()
})

test('a menu stays open when its key is held, and Back closes it', async ({ page }) => {
  await page.getByRole('button', { name: 'Person options' }).focus()
  // What is down already comes as held.
  for (const _press of ['first', 'held', 'held']) await page.keyboard.down('Enter')
  await page.keyboard.up('Enter')
  await expect(page.getByRole('menuitem', { name: 'Edit person' })).toBeFocused()
  // The menu must have its own step in the history, or this would leave the gallery and the
  // address below would differ.
  await page.goBack()
  await expect(page.getByRole('menu')).toBeHidden()
  await expect(page).toHaveURL('/')
})

test('a toast is read out, and the keyboard reaches its action, also from an open sheet', async ({
  page,
}) => {
  await page.getByRole('button', { name: 'Show toasts' }).click()
  const toasts = page.getByRole('region', { name: /Notifications/ })
  await expect(toasts).toHaveAttribute('aria-live', 'polite')
  await expect(toasts.getByText('Your saved information is unchanged.')).toBeVisible()
  await openSheet(page)
  await page.keyboard.press('Alt+t')
  for (const _place of ['newer toast', 'older toast', 'its button']) await page.keyboard.press('Tab')
  await expect(toasts.getByRole('button', { name: 'Undo' })).toBeFocused()
  await page.keyboard.press('Enter')
  await expect(toasts.getByText('Back to buy')).toBeVisible()
  // Once the action is done, the focus has to return to the field in the sheet and not fall back
  // to the page beneath.
  await expect(sheet(page).getByLabel('Name')).toBeFocused()
})

test('of two toasts the newer lies in front, until they are touched', async ({ page }) => {
  await page.getByRole('button', { name: 'Show toasts' }).click()
  const older = page.getByRole('listitem').filter({ hasText: 'Marked as bought' })
  const newer = page.getByRole('listitem').filter({ hasText: "That didn't work" })
  // Positive while the older toast starts lower on the screen than the newer. With tops at 620 and
  // 600 the gap is 20, which counts as stacked. Above 50 they lie apart.
  const gap = async () => (await topOf(older)) - (await topOf(newer))
  await expect.poll(gap).toBeGreaterThan(0)
  expect(await gap()).toBeLessThan(30)
  await newer.hover()
  await expect.poll(gap).toBeGreaterThan(50)
  // Playwright only clicks what is not covered, so this also proves that the older toast can be
  // reached once they are spread.
  await older.getByRole('button', { name: 'Undo' }).click()
})

/**
 * A toast that is not drawn counts as lying at 0, so read both only while both are on the screen.
 */
const topOf = async (toast: Locator) => (await toast.boundingBox())?.y ?? 0

test('the keyboard never leads behind the title or the buttons of a sheet', async ({ page }) => {
  // A low window leaves too little room for the whole form, so controls have to scroll past the
  // title and the buttons.
  await page.setViewportSize({ width: 390, height: 480 })
  await openSheet(page)
  await expect(sheet(page)).toBeVisible()
  for (const key of ['Tab', 'Shift+Tab']) {
    // Twelve presses forward and twelve back, each checked on its own. Polling allows for
    // scrolling that follows the focus.
    for (let press = 0; press < 12; press++) {
      await page.keyboard.press(key)
      await expect.poll(() => whatHidesFocus(page), key).toBeNull()
    }
  }
})

test('a sheet keeps its buttons above the on-screen keyboard', async ({ page }) => {
  await openSheet(page)
  const add = sheet(page).getByRole('button', { name: 'Add', exact: true })
  await add.waitFor()
  const { height } = page.viewportSize() ?? { height: 0 }
  // No test browser has such a keyboard. This is what it does to the page.
  await page.evaluate((seen) => {
    // An own property hides the built-in getter of the viewport. Nothing really changed size, so
    // the event has to be sent by hand, and only after the new height is in place.
    Object.defineProperty(visualViewport, 'height', { configurable: true, value: seen })
    visualViewport?.dispatchEvent(new Event('resize'))
  }, height - 300)
  const bottom = async () => {
    const box = await add.boundingBox()
    return box && box.y + box.height
  }
  // With a window 800 high, the button must end above 500, where the pretended keyboard begins.
  await expect.poll(bottom).toBeLessThan(height - 300)
  await expect(sheet(page).getByRole('button', { name: 'Close' })).toBeInViewport()
})

test('zoomed in to 400 %, all of a sheet can be reached', async ({ page }) => {
  // A window of 1280 by 1024 zoomed to 400 % leaves a quarter each way, which is 320 by 256.
  await page.setViewportSize({ width: 320, height: 256 })
  await openSheet(page)
  await sheet(page).getByLabel('Brand').fill('Denby')
  // The ratio of 1 asks for the whole field to be visible, not just an edge of it.
  await expect(sheet(page).getByLabel('Brand')).toBeInViewport({ ratio: 1 })
  await sheet(page).getByRole('button', { name: 'Close' }).click()
  await expect(sheet(page)).toBeHidden()
})

test('high contrast keeps apart what is on and what is off', async ({ page }) => {
  // Forced colours replace the backgrounds that a stylesheet sets, so states told apart by
  // background alone can come out the same.
  await page.emulateMedia({ forcedColors: 'active' })
  const ground = (selector: string) =>
    page
      .locator(selector)
      .first()
      .evaluate((element) => getComputedStyle(element).backgroundColor)
  expect(await ground('.ribbon > *')).not.toBe(await ground('.ribbon'))
  expect(await ground('.status-switch [aria-pressed="true"]')).not.toBe(
    await ground('.status-switch [aria-pressed="false"]'),
  )
  // `auto` leaves the drawing to the browser, which keeps the tick visible in the forced colours.
  await expect(page.getByRole('checkbox').first()).toHaveCSS('appearance', 'auto')
})

test('the controls can be used by everyone, open or closed', async ({ page }) => {
  expect(await barriers(page)).toEqual([])
  for (const overlay of ['Add gift', 'First person', 'Events', 'Person options', 'Show toasts']) {
    await page.getByRole('button', { name: overlay }).last().click()
    expect(await barriers(page), overlay).toEqual([])
    await page.keyboard.press('Escape')
  }
})

test('two presses at once do one thing, and after a failure the next press works', async ({ page }) => {
  const button = page.getByRole('button', { name: 'Wrap', exact: true })
  for (const tries of [1, 2]) {
    // The wait begins before the clicks so that the message cannot slip by. The number is exact:
    // if both clicks of the first round counted, the text would say 2 and this would time out.
    const failure = page.waitForEvent('console', (message) => message.text() === `tried ${tries} times`)
    // Both clicks run in one script inside the page, closer together than two separate commands
    // could be.
    await button.evaluate((button: HTMLButtonElement) => {
      button.click()
      button.click()
    })
    await failure
    // The button is disabled while busy, so the next round may only start once it is enabled
    // again.
    await expect(button).toBeEnabled()
  }
})
