/*
 * The dialog that asks guests to make an account is tested for when it may appear and when it must
 * hold back. Saving is imitated by writing the guest's progress to local storage and sending the
 * event that announces it. The first test follows the prompt through dismissal and into a later
 * tab, and the second keeps it waiting behind typing and another dialog.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { signedInAs } from './signed-in-as'
import { expect, type Page, test } from './test'

const prompt = (page: Page) => page.getByRole('dialog', { name: 'Keep your gift lists safe 🎁' })

const guestSavedMore = (page: Page) =>
  page.evaluate(() => {
    // A missing entry counts as 0, so the first call stores 2 and the next one 4.
    const count = Number(localStorage.getItem('tov.guest.progress.v1.anna')) + 2
    localStorage.setItem('tov.guest.progress.v1.anna', `${count}`)
    localStorage.setItem('tov.guest.progressActions.v1.anna', '["person_saved","gift_saved"]')
    // A window gets no storage event for its own writes, so the page is told by this one.
    dispatchEvent(new CustomEvent('tov:guest-progress'))
  })

test('guests are asked to keep their lists once there is something to keep', async ({ page }) => {
  await signedInAs(page, { created_at: new Date().toISOString() })
  await openPage(page, '/terms')
  await expect(prompt(page)).toBeHidden()
  await guestSavedMore(page)
  await expect(prompt(page)).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.keyboard.press('Escape')
  await expect(prompt(page)).toBeHidden()
  await guestSavedMore(page)
  // A check for something hidden passes at once. The pause gives a wrongly shown prompt time to
  // appear.
  await page.waitForTimeout(1000)
  await expect(prompt(page)).toBeHidden()

  // A new tab shares the local storage but starts with its own session storage. The prompt shows
  // here without any further saving.
  const laterTab = await page.context().newPage()
  await signedInAs(laterTab, { created_at: new Date().toISOString() })
  await openPage(laterTab, '/terms')
  await prompt(laterTab).getByRole('button', { name: 'Create my free account' }).click()
  await expect(laterTab).toHaveURL('/register')
  await expect(prompt(laterTab)).toBeHidden()
})

test('the question waits for somebody who is typing or answering another, and no key meant for the page answers it', async ({
  page,
}) => {
  await signedInAs(page, { created_at: new Date().toISOString() })
  await openPage(page, '/terms')
  await page.evaluate(() => document.querySelector('main')?.append(document.createElement('textarea')))
  await page.locator('textarea').pressSequentially('Socks for')
  await guestSavedMore(page)
  await page.waitForTimeout(1000)
  await expect(prompt(page)).toBeHidden()
  // The other dialog is there before the text field loses focus, so there is no moment in between
  // with nothing to wait for.
  await page.evaluate(() => {
    const asked = document.createElement('div')
    asked.role = 'alertdialog'
    document.body.append(asked)
  })
  await page.locator('textarea').blur()
  await page.waitForTimeout(1000)
  await expect(prompt(page)).toBeHidden()
  await page.evaluate(() => document.querySelector('[role=alertdialog]')?.remove())
  await expect(prompt(page)).toBeVisible()
  // Somebody still typing may hit these keys as the prompt opens. They must neither close it nor
  // lead to the registration page.
  await page.keyboard.press('Enter')
  await page.keyboard.press('Space')
  await expect(prompt(page)).toBeVisible()
  await expect(page).toHaveURL('/terms')
})
