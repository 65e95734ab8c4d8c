/*
 * Several browser contexts act as the devices of different people around one shared occasion. Anna
 * plans a party and makes one-time links, and others redeem them by registering or signing in. The
 * tests then follow the access: who sees the plan and its changes, who is turned away, and how it
 * ends from either side. `planParty` must come before `invite`, which starts from the occasion
 * page that the former leaves open.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { addPeopleElsewhere, ask } from './planned-gifts'
import { fillInRegistration, newAddress, register } from './register'
import { stayGuest } from './stay-guest'
import { type Browser, expect, type Page, test } from './test'

/**
 * All accounts here share one password, so signing in takes just the address.
 */
const password = 'tinsel and holly'
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Without `exact`, a part of the heading's text is enough.
 */
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name })
const gift = (page: Page, name: string) => page.getByRole('button', { name: `View details for ${name}` })

/**
 * A new context has its own cookies and storage, so it knows nothing of accounts used in the
 * others.
 */
async function anotherDevice(browser: Browser) {
  const page = await (await browser.newContext()).newPage()
  await stayGuest(page)
  return page
}

async function signIn(page: Page, email: string) {
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await button(page, 'Sign in').click()
}

/** Anna has an account, and plans her grandmother's birthday party with a gift for her. */
async function planParty(anna: Page, occasion_date: string | null = `${new Date().getFullYear() + 1}-02-14`) {
  await stayGuest(anna)
  await register(anna, password)
  const { addBought, changeElsewhere } = await addPeopleElsewhere(anna, 'Grandma')
  const [party] = await ask<{ id: string }[]>(anna, '/tables/upcoming_occasions', {
    action: 'insert',
    values: [
      {
        household_id: await ask(anna, '/procedures/ensure_default_household'),
        name: "Grandma's 80th",
        occasion_date,
      },
    ],
    returning: ['id'],
  })
  const atParty = { occasion: 'custom', occasion_year: null, upcoming_occasion_id: party?.id } as const
  // Two radios at 45 each are why the gift is looked up as £90 later on.
  await addBought('Kitchen radio', { ...atParty, actual_price: 45, quantity: 2 })
  await openPage(anna, `/occasion/${party?.id}`)
  return { changeElsewhere }
}

/** Makes one more link, and answers the way to what it opens. */
async function invite(anna: Page) {
  await button(anna, 'Share').click()
  // The button is named differently once a link has been made, and the pattern takes either name.
  await button(anna, /^Create (single-use|another) link/).click()
  const made = anna.getByRole('region', { name: 'Your one-time link' })
  // The link is read off the dialog before it closes. The pattern keeps the path without the
  // origin, ready for `openPage`.
  const [link = ''] = (await made.innerText()).match(/\/occasion-invite\/[0-9a-f]{64}/) ?? []
  await button(anna, 'Close').click()
  return link
}

test('a cousin opens the party they are invited to, follows it and leaves it', async ({
  page: anna,
  browser,
}) => {
  const { changeElsewhere } = await planParty(anna)
  const link = await invite(anna)
  const cousin = await anotherDevice(browser)

  // A guest, who finds out here that an account is needed.
  await openPage(cousin, '/shared-wishlists')
  await expect(heading(cousin, 'Create an account to save shared plans')).toBeVisible()
  expect(await barriers(cousin)).toEqual([])
  await openPage(cousin, link)
  await expect(heading(cousin, 'An occasion plan was shared with you')).toBeVisible()
  expect(await barriers(cousin)).toEqual([])
  await cousin.getByRole('link', { name: 'Create account to view' }).click()
  const email = newAddress()
  // The link in the mail has to lead back to the invitation, since the next line expects the
  // shared occasion and not the usual start page.
  await fillInRegistration(cousin, email, password)
  await expect(cousin).toHaveURL(/\/shared-occasion\//)
  await expect(heading(cousin, "Grandma's 80th")).toBeVisible()
  expect(await barriers(cousin)).toEqual([])
  await gift(cousin, 'Kitchen radio, £90').click()
  // The `s` flag lets the dots run across line breaks, as the dialog's text covers several lines.
  await expect(cousin.getByRole('dialog')).toContainText(/Grandma.*£90.*Bought/s)
  expect(await barriers(cousin)).toEqual([])
  // Kept for later, to see whether somebody without access can open the page by its address.
  const address = cousin.url()

  // The change is made outside Anna's page, and the cousin sees it after loading the plan again.
  await changeElsewhere('Kitchen radio', { name: 'Garden radio' })
  await cousin.reload()
  await expect(gift(cousin, 'Garden radio, £90')).toBeVisible()

  // Nobody else can use the link, and a cancelled one opens nothing.
  const stranger = await anotherDevice(browser)
  // The cousin has used this link up, so the same path has to fail for the next person.
  await openPage(stranger, link)
  await expect(stranger.getByText('This one-time invitation has already been redeemed')).toBeVisible()
  const unused = await invite(anna)
  await button(anna, 'Share').click()
  // One line of access stands for the cousin. The second link, still unused, must not count as a
  // person.
  await expect(anna.getByText('Read-only access', { exact: true })).toHaveCount(1)
  expect(await barriers(anna)).toEqual([])
  await button(anna, 'Cancel').click()
  await button(anna, 'Cancel invitation').click()
  await expect(anna.getByText('Unused sharing link cancelled')).toBeVisible()
  await openPage(stranger, unused)
  await expect(stranger.getByText('This invitation could not be verified')).toBeVisible()
  // Knowing the address is not enough: a device that is not signed in is asked to do so.
  await openPage(stranger, new URL(address).pathname)
  await expect(heading(stranger, 'Sign in to view this saved occasion')).toBeVisible()

  // On another device they leave it, and it is gone on this one.
  const phone = await anotherDevice(browser)
  await openPage(phone, '/login')
  // The same account on a fresh device finds the plan, so access belongs to the account and not to
  // the browser that redeemed the link.
  await signIn(phone, email)
  await expect(phone).toHaveURL('/christmas')
  await openPage(phone, '/all-plans')
  await phone.getByRole('link', { name: "Grandma's 80th" }).click()
  await expect(gift(phone, 'Garden radio, £90')).toBeVisible()
  await openPage(phone, '/search')
  await phone.getByRole('searchbox').fill('80th')
  await expect(phone.getByRole('link', { name: /Grandma's 80th.*Shared with you/ })).toBeVisible()
  await openPage(phone, '/shared-wishlists')
  await button(phone, "Remove Grandma's 80th from shared plans").click()
  expect(await barriers(phone)).toEqual([])
  await button(phone, 'Remove access').click()
  await expect(phone.getByText("Grandma's 80th removed")).toBeVisible()
  await expect(heading(phone, 'Nothing shared with you yet')).toBeVisible()
  expect(await barriers(phone)).toEqual([])
  // The cousin's first device still shows the plan until it asks the server again.
  await cousin.reload()
  await expect(heading(cousin, 'This occasion isn’t available to this account')).toBeVisible()
  await anna.reload()
  await button(anna, 'Share').click()
  // Leaving has to show on the owner's side as well: the cousin is no longer listed.
  await expect(anna.getByText('Nobody else has access yet.')).toBeVisible()
})

test('whoever signs in while accepting finds the occasion, and its owner can take it back when it is over', async ({
  page: anna,
  browser,
}) => {
  await planParty(anna, null)
  const uncle = await anotherDevice(browser)
  // The account is made on one device and used on another, so the guest below has to sign in
  // rather than register.
  const email = await register(uncle, password)
  const guest = await anotherDevice(browser)
  await openPage(guest, '/christmas')
  await openPage(guest, await invite(anna))
  await guest.getByRole('link', { name: 'Sign in to view' }).click()
  // A plain sign-in ends at /christmas, as in the test above. Here it must return to the
  // invitation and accept it.
  await signIn(guest, email)
  await expect(guest).toHaveURL(/\/shared-occasion\//)
  await expect(gift(guest, 'Kitchen radio, £90')).toBeVisible()

  await button(anna, 'Finish occasion').click()
  // The page and the dialog each have a button of this name, so the search is kept within the
  // dialog.
  await anna.getByRole('alertdialog').getByRole('button', { name: 'Finish occasion' }).click()
  await expect(heading(anna, 'Who can still see this occasion')).toBeVisible()
  expect(await barriers(anna)).toEqual([])
  // The address of the invited account is part of the label, which ties the button to that one
  // person.
  await button(anna, `Remove ${email}`).click()
  await button(anna, 'Remove access').click()
  await expect(anna.getByText('Occasion access removed')).toBeVisible()
  // With its last person gone the whole section disappears.
  await expect(heading(anna, 'Who can still see this occasion')).toBeHidden()
  await guest.reload()
  // The guest is still signed in, so it is the withdrawn access that closes the page.
  await expect(heading(guest, 'This occasion isn’t available to this account')).toBeVisible()
  expect(await barriers(guest)).toEqual([])
})
