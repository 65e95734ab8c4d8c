/*
 * Checks which list is open when guest lists, accounts, tabs and mailed links meet on one or more
 * devices. A typical journey plans a list as a guest, registers by a link read from the test's own
 * mail folder, and goes on from a second browser context. `onTheList` tells lists apart by the
 * people on them, so each list in a test gets names of its own.
 */
import { randomUUID } from 'node:crypto'
import { barriers } from './accessibility'
import { keptKey } from './kept-key'
import { openPage } from './open-page'
import { linksMailedTo } from './outbox'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { type Browser, expect, type Page, test } from './test'

const password = 'tinsel and holly'
/**
 * `expected` is the number of links that the address should have by then. The count includes
 * earlier mails, so a second mail is asked for with 2.
 */
const mailsTo = (email: string, expected = 1) =>
  linksMailedTo(email, { DATA_DIR: 'test-results/data' }, expected)

/**
 * A new context shares no cookies or storage with the first, which makes it a separate device. A
 * second page in the same context would only be another tab.
 */
async function anotherDevice(browser: Browser) {
  const page = await (await browser.newContext()).newPage()
  await stayGuest(page)
  return page
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const onTheList = (page: Page, name: string) =>
  page.getByRole('link', { name: `Open ${name}'s Christmas gift list` })

/** Makes the guest of this page a member, and reads the mail right there. */
async function register(page: Page) {
  // A fresh address for each registration keeps its mails apart from those of other tests.
  const email = `${randomUUID()}@example.test`
  await openPage(page, '/register')
  await button(page, 'Prefer to create your password now?').click()
  await page.getByLabel('Email address').fill(email)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await button(page, 'Create account').click()
  const [link = ''] = await mailsTo(email)
  await page.goto(link)
  await expect(page.getByText("It's the list on this device")).toBeVisible()
  await button(page, 'Yes, open my list').click()
  await expect(page).toHaveURL('/christmas')
  return email
}

/**
 * Expects the sign-in page to be open already, so that a test can change something on it first.
 */
async function signIn(page: Page, email: string) {
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password').fill(password)
  await button(page, 'Sign in').click()
}

// Covers only the `page` that a test is given. Other devices get the same from `anotherDevice`.
test.beforeEach(({ page }) => stayGuest(page))

test('a guest with a list signs in to an old account and finds both lists', async ({ page, browser }) => {
  const { addBought } = await planFor(page, 'Mum')
  const gift = await addBought('Teapot')
  const email = await register(page)

  const phone = await anotherDevice(browser)
  await planFor(phone, 'Grandad', 'Nan')
  await openPage(phone, '/login')
  await signIn(phone, email)
  await expect(onTheList(phone, 'Mum')).toBeVisible()
  // Something that hasn't loaded counts as hidden, too, so Mum has to be visible first.
  await expect(onTheList(phone, 'Nan')).toBeHidden()

  const whichList = phone.getByRole('region', { name: 'Which list is open' })
  expect(await barriers(phone)).toEqual([])
  // Each row holds the list that is open, the button to press and a person on the list that
  // follows. The account's list comes first, and after three presses the phone's own one with Nan
  // is open, which the reload below has to keep.
  for (const [seen, other, who] of [
    ['My Christmas is open', /^Open List from/, 'Nan'],
    [/List from .* is open/, 'Open My Christmas', 'Mum'],
    ['My Christmas is open', /^Open List from/, 'Nan'],
  ] as const) {
    await expect(whichList).toContainText(seen)
    await whichList.getByRole('button', { name: other }).click()
    await expect(onTheList(phone, who)).toBeVisible()
  }
  await expect(onTheList(phone, 'Mum')).toBeHidden()
  await phone.reload()
  await expect(onTheList(phone, 'Grandad')).toBeVisible()

  // Another tab keeps the list that somebody may be typing into.
  const tab = await phone.context().newPage()
  await openPage(tab, '/household')
  await tab.getByRole('button', { name: 'My Christmas Switch' }).click()
  await expect(onTheList(tab, 'Mum')).toBeVisible()
  await phone.reload()
  await expect(onTheList(phone, 'Grandad')).toBeVisible()

  // A link leads to a gift of the other list.
  await phone.goto(`/gift/${gift}`)
  await button(phone, 'Open that plan').click()
  await expect(phone.getByText('For Mum')).toBeVisible()
})

test("somebody else's list stays on a shared tablet, and is back after signing out", async ({
  page,
  browser,
}) => {
  await planFor(page, 'Leo')
  const email = await register(page)
  const tablet = await anotherDevice(browser)
  await planFor(tablet, 'Mum')
  await openPage(tablet, '/login')
  const comes = tablet.getByRole('checkbox', { name: 'The list on this device comes along' })
  // Leaves the guest's list on the tablet instead of taking it into the account, which is what it
  // takes to find it again later.
  await comes.uncheck()
  await expect(tablet.getByText(/^1 person\. It stays here/)).toBeVisible()
  expect(await barriers(tablet)).toEqual([])
  await signIn(tablet, email)
  await expect(onTheList(tablet, 'Leo')).toBeVisible()
  await tablet.goto('/settings')
  await button(tablet, 'Sign out').click()
  await expect(tablet).toHaveURL('/login')
  // Opened after signing out: the guest's own list is back, not the account's and not an empty
  // one.
  await tablet.goto('/christmas')
  await expect(onTheList(tablet, 'Mum')).toBeVisible()
})

test("an attacker's link names its list and leaves the reader's alone", async ({ page, browser }) => {
  const email = `${randomUUID()}@example.test`
  const attacker = await anotherDevice(browser)
  await planFor(attacker, 'Bait')
  await openPage(attacker, '/register')
  await attacker.getByLabel('Your email address').fill(email)
  await button(attacker, 'Email me my setup link').click()
  // The mail goes to the reader's address, but the list behind the link is the one planned on the
  // other device.
  const [link = ''] = await mailsTo(email)

  await planFor(page, 'Mum', 'Dad')
  await page.goto(link)
  await expect(page.getByRole('heading', { name: 'Is this your list?' })).toBeVisible()
  await expect(page.getByText(email)).toBeVisible()
  // One person is Bait. The reader's own list has two, so this count can't be theirs.
  await expect(page.getByText(/^Christmas \d+ · 1 person$/)).toBeVisible()
  await expect(page.getByText('The list on this device comes along')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await button(page, "This wasn't me").click()
  await expect(page.getByRole('heading', { name: 'Thanks for telling us' })).toBeVisible()

  // Refusing the link costs nobody a list: each browser still shows its own.
  for (const [reader, name] of [
    [page, 'Dad'],
    [attacker, 'Bait'],
  ] as const) {
    await reader.goto('/christmas')
    await expect(onTheList(reader, name)).toBeVisible()
  }
  await openPage(attacker, '/register')
  // The refused registration is over, and the other device can go on as a guest.
  await expect(attacker.getByRole('link', { name: 'Continue as guest' })).toBeVisible()
})

test('a member whose sign-in ended signs in again, and comes back to their page', async ({
  page,
  browser,
}) => {
  await planFor(page, 'Mum')
  const email = await register(page)
  await onTheList(page, 'Mum').click()
  await expect(page).toHaveURL(/\/person\//)
  const person = page.url()

  const laptop = await anotherDevice(browser)
  await openPage(laptop, '/forgot-password')
  await laptop.getByLabel('Email').fill(email)
  await button(laptop, 'Send reset link').click()
  // The first link is the one from registering, so the second is the reset.
  const [, reset = ''] = await mailsTo(email, 2)
  await laptop.goto(reset)
  await button(laptop, 'Yes, choose a password').click()
  // The password is changed on the laptop, which ends the sign-in on the first device. That one
  // learns of it at its next reload.
  await laptop.getByLabel('New password').fill('mistletoe and wine')
  await button(laptop, 'Save new password').click()
  await expect(onTheList(laptop, 'Mum')).toBeVisible()

  await page.reload()
  await expect(page).toHaveURL('/login')
  await expect(page.getByLabel('Email')).toHaveValue(email)
  // Some take it for a page to register on, and would go on with the list of a new guest.
  await openPage(page, '/register')
  await page.getByLabel('Your email address').fill(email)
  await button(page, 'Email me my setup link').click()
  await expect(page.getByRole('alert')).toHaveText(/^This email may already have an account/)
  // Registering with a known address was refused, and this must not have started a new guest's
  // list: the page still leads to the sign-in.
  await page.goto('/christmas')
  await expect(page).toHaveURL('/login')
  await page.goto(person)
  await expect(page).toHaveURL('/login')
  await page.getByLabel('Password').fill('mistletoe and wine')
  await button(page, 'Sign in').click()
  // The page asked for before signing in is opened afterwards, rather than the start page.
  await expect(page).toHaveURL(person)
})

test('a guest whose sign-in is gone starts anew, without a page full of errors', async ({
  page,
  request,
}) => {
  await planFor(page, 'Mum')
  await page.reload()
  await expect(onTheList(page, 'Mum')).toBeVisible()
  const cookies = await page.context().cookies()
  const cookie = cookies.map(({ name, value }) => `${name}=${value}`).join('; ')
  // `request` keeps cookies apart from the page's, so both halves of the sign-in are copied over
  // by hand.
  const headers = { cookie, 'x-tovera-key': await keptKey(page) }
  // Signing out behind the page's back leaves it with a cookie and key that are no longer
  // accepted, as the reload then finds.
  await expect(await request.post('/backend/v1/auth/sign-out', { headers })).toBeOK()
  await page.reload()
  await expect(page.getByRole('dialog', { name: /^Start with one person/ })).toBeVisible()
})

for (const place of ['in the same tab', 'on another device']) {
  test(`an invitation waits through a mailed link opened ${place}`, async ({ page, browser }) => {
    // 32 times two characters make a token of 64.
    const token = 'b2'.repeat(32)
    await planFor(page, 'Mum')
    // The function runs in the browser and can't see the test's variables, so the token is handed
    // over. `sessionStorage` belongs to this tab.
    await page.evaluate((token) => sessionStorage.setItem('tov:pending-household-invite', token), token)
    const email = `${randomUUID()}@example.test`
    await openPage(page, '/register')
    await page.getByLabel('Your email address').fill(email)
    await button(page, 'Email me my setup link').click()
    const [link = ''] = await mailsTo(email)
    // On another device that storage is empty, so there the token has to arrive by another way
    // than the tab.
    const reader = place === 'on another device' ? await anotherDevice(browser) : page
    await reader.goto(link)
    await button(reader, 'Yes, open my list').click()
    await reader.getByLabel('New password').fill(password)
    await button(reader, 'Save password and open my list').click()
    // In both cases the waiting invitation is opened after the password is saved, with the same
    // token as before.
    await expect(reader).toHaveURL(`/join-household/${token}`)
  })
}
