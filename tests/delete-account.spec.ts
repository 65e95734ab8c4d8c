/*
 * Follows the deletion of an account from the form to what other devices notice. The first test
 * uses three devices: `anna` leaves, `ben` has joined her household, and `phone` is signed in to
 * her account. Gift, invitation and second sign-in have to be in place before she leaves, as the
 * later checks look at what becomes of them. The second test is about who gets to the form: a
 * guest doesn't, a member who has just registered does, and after a while the same member must
 * sign in again.
 */
import { barriers } from './accessibility'
import { anotherDevice, invite, joinAsNewcomer } from './joining'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { addPeopleElsewhere } from './planned-gifts'
import { newAddress, register } from './register'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const password = 'tinsel and holly'
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name })

/**
 * Doesn't wait for an outcome, so that callers can expect either a successful sign-in or, after
 * the deletion, an alert.
 */
async function signIn(page: Page, email: string) {
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password').fill(password)
  await button(page, 'Sign in').click()
}

test('a member leaves for good, on all devices, also when the answer gets lost', async ({
  page: anna,
  browser,
}) => {
  const email = await register(anna, password)
  const { addBought } = await addPeopleElsewhere(anna, 'Nan')
  const scarf = await addBought('Scarf')
  await openPage(anna, '/household')
  const [ben, phone] = [await anotherDevice(browser), await anotherDevice(browser)]
  const bensAddress = newAddress()
  await joinAsNewcomer(ben, await invite(anna, bensAddress), bensAddress, password)
  // The clock has to be installed before the page opens, so that the page's timers run on it and
  // can be moved forward later.
  await phone.clock.install()
  await openPage(phone, '/login')
  await signIn(phone, email)
  await expect(phone.getByText('Nan', { exact: true })).toBeVisible()

  await openPage(anna, '/settings')
  await anna.getByRole('link', { name: 'Delete my account' }).click()
  await expect(heading(anna, 'Delete account permanently')).toBeVisible()
  expect(await barriers(anna)).toEqual([])
  const leave = button(anna, 'Permanently delete my account')
  // The address may differ in case and have a space in front, but the confirming word must match
  // exactly: `delete` leaves the button disabled.
  await anna.getByLabel('Type your account email').fill(` ${email.toUpperCase()}`)
  await anna.getByLabel('Type DELETE to confirm').fill('delete')
  await expect(leave).toBeDisabled()
  await anna.getByLabel('Type DELETE to confirm').fill('DELETE')
  // The first attempt fails for want of a connection. It must leave the form usable, because the
  // same button is pressed again further down.
  await anna.context().setOffline(true)
  await leave.click()
  await expect(anna.getByRole('alert')).toContainText("We couldn't delete your account just now.")
  await anna.context().setOffline(false)

  // Ben is in the middle of a change, and hasn't heard yet.
  await ben.route('**/get_planning_change_version', (route) => route.abort())
  await openPage(ben, `/gift/${scarf}`)
  await button(ben, 'Edit gift').click()
  await ben.getByLabel('Notes').fill('The red one')

  await anna.route('**/_serverFn/**', loseAnswer)
  await leave.click()
  await expect(anna).toHaveURL('/register')
  // Puts local storage and the cookies that scripts can read into one string, so that a single
  // pattern finds leftovers of the account. `HttpOnly` cookies don't show up in `document.cookie`.
  const kept = await anna.evaluate(() => JSON.stringify([{ ...localStorage }, document.cookie]))
  expect(kept).not.toMatch(/tov\.sign-in|offline-planning|active-household|ended-sign-in|@example|tovera-key/)
  await anna.goBack()
  await expect(heading(anna, 'Delete account permanently')).toBeHidden()

  await button(ben, 'Save changes').click()
  await expect(heading(ben, "This gift isn't here anymore")).toBeVisible()
  await expect(ben.getByText("You don't plan in the shared household any more")).toBeVisible()
  // The phone asks every half minute what is new.
  await phone.clock.fastForward(31_000)
  await expect(phone).toHaveURL('/register')
  await openPage(phone, '/login')
  await signIn(phone, email)
  // The same address and password worked on this phone before, so the alert shows that the account
  // is gone.
  await expect(phone.getByRole('alert')).toBeVisible()
})

test('only a member who has just signed in gets to the form', async ({ page }) => {
  await stayGuest(page)
  await openPage(page, '/delete-account')
  await expect(heading(page, "You're using guest mode")).toBeVisible()
  expect(await barriers(page)).toEqual([])

  const email = await register(page, password)
  // The clock of this device is half an hour fast.
  await page.clock.install({ time: Date.now() + 30 * 60_000 })
  await openPage(page, '/delete-account')
  await expect(heading(page, 'Delete account permanently')).toBeVisible()
  // Starting half an hour fast must not count against the member, but eleven minutes passing on
  // the page must. The expired sign-in shows once something is typed.
  await page.clock.fastForward(11 * 60_000)
  await page.getByLabel('Type DELETE to confirm').fill('D')
  await expect(heading(page, 'Sign in again to delete your account')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('link', { name: 'Sign in again' }).click()
  await expect(page).toHaveURL('/login?redirect=%2Fdelete-account')
  await page.clock.setSystemTime(Date.now())
  await signIn(page, email)
  await expect(page).toHaveURL('/delete-account')
  await expect(heading(page, 'Delete account permanently')).toBeVisible()
})
