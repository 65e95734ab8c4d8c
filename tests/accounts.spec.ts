/*
 * Follows accounts through the browser: begun as a guest, confirmed by mail, opened on other
 * devices, given a password, reset and signed out. Tests that need mail make up a fresh address,
 * read its links from the outbox and open them. Separate browser contexts play the other devices,
 * and a few helpers repeat the sign-in, the new password and the look at the list on whichever
 * device is passed in. The later tests look at the forms themselves, partly with answers that are
 * made up, cut off or withheld in the browser.
 */
import { randomUUID } from 'node:crypto'
import { openPage } from './open-page'
import { linksMailedTo } from './outbox'
import { type Browser, expect, type Page, test } from './test'

const outbox = { DATA_DIR: 'test-results/data' }
/**
 * A random address per test keeps its mail apart from that of other tests and earlier runs, which
 * matters because links are picked by their position among the mails to one address.
 */
const newAddress = () => `${randomUUID()}@example.test`
/**
 * A new context shares no cookies or local storage with the others, so the site meets it as a
 * device it has never seen.
 */
const anotherDevice = async (browser: Browser) => (await browser.newContext()).newPage()

/**
 * Stops at the click and waits for no outcome, because callers use it for refused sign-ins as well
 * as for good ones. Each caller has to await what it expects.
 */
const signIn = async (page: Page, email: string, password: string) => {
  await openPage(page, '/login')
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password').fill(password)
  await page.getByRole('button', { name: 'Sign in' }).click()
}

/**
 * Like signIn, this leaves the outcome to the caller: the reset test uses it once for a password
 * that is refused and once for one that is taken.
 */
const newPassword = async (page: Page, password: string) => {
  await page.getByLabel('New password').fill(password)
  await page.getByRole('button', { name: /^Save/ }).click()
}

/** Opening the plans shows who is on the list. */
const expectMum = async (page: Page) => {
  await expect(page).toHaveURL('/christmas')
  await expect(page.getByText('Mum', { exact: true })).toBeVisible()
}

// Three devices take part: page begins the list as a guest, phone opens the mailed link and sets
// the password, and laptop signs in with it. Each has to show Mum, who was typed only on the
// first.
test('a guest gives an address, opens the mail on another device, and finds everybody there', async ({
  page,
  browser,
}) => {
  const email = newAddress()
  await openPage(page, '/start')
  // The space in front and the capitals are deliberate. The mail is looked up below under the
  // plain lower-case address, so the form has to cope with both.
  await page.getByLabel('Your email address').fill(` ${email.toUpperCase()}`)
  await page.getByRole('button', { name: 'Email me my setup link' }).click()
  // The message has to take the focus, so that people with a keyboard or a screen reader land on
  // it.
  await expect(page.getByRole('status').filter({ hasText: 'Check your inbox' })).toBeFocused()
  await page.getByRole('button', { name: 'Add my first person' }).click()

  await page.getByLabel('Name').fill('Mum')
  // The budget of -1 is refused, and afterwards only the budget is typed again. Mum can appear in
  // the list only if the form kept the name through the refusal.
  await page.getByLabel('Typical budget (£) optional').fill('-1')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('alert')).toHaveText('Budget must be zero or more.')
  await page.getByLabel('Typical budget (£) optional').fill('50')
  await page.keyboard.press('Enter')
  await expectMum(page)

  const phone = await anotherDevice(browser)
  const [link = ''] = await linksMailedTo(email, outbox)
  await phone.goto(link)
  // Opening the link changes nothing on this device yet: it first says where the list was started,
  // and the button has to agree to it.
  await expect(phone.getByText('It was started on another device')).toBeVisible()
  await phone.getByRole('button', { name: 'Yes, open my list' }).click()
  await expect(phone.getByRole('heading', { name: 'Create your password' })).toBeVisible()
  await newPassword(phone, 'tinsel and holly')
  await expectMum(phone)

  const laptop = await anotherDevice(browser)
  await signIn(laptop, email, 'tinsel and holly')
  await expectMum(laptop)
  await laptop.getByRole('button', { name: 'Account' }).click()
  await expect(laptop.getByText(email)).toBeVisible()
  await laptop.getByRole('tab', { name: 'Features' }).click()
  await laptop.getByRole('link', { name: /^Returns/ }).click()
  await expect(laptop.getByRole('heading', { name: 'Returns', exact: true })).toBeVisible()
  await laptop.goBack()
  // The second click arrives while the first may still be signing out, and the device must end on
  // the sign-in page all the same.
  await laptop.getByRole('button', { name: 'Sign out' }).dblclick()
  await expect(laptop).toHaveURL('/login')
  await laptop.goto('/christmas')
  // The empty form is awaited first, because Mum would also count as hidden on a page that hasn't
  // loaded. Together the two lines show that this device starts afresh after signing out.
  await expect(laptop.getByLabel('Name')).toBeVisible()
  await expect(laptop.getByText('Mum', { exact: true })).toBeHidden()

  // Whoever began it may have been somebody else, so that device proves itself once.
  await page.reload()
  await expect(page).toHaveURL('/login')
  await expect(page.getByText(/^Your list is safe in your account/)).toBeVisible()
  await signIn(page, email, 'tinsel and holly')
  await expectMum(page)
  // With a session in place, the same form that sent the setup link at the start answers that the
  // lists are ready.
  await openPage(page, '/start')
  await page.getByLabel('Your email address').fill(email)
  await page.getByRole('button', { name: 'Email me my setup link' }).click()
  await expect(page.getByText("You're already signed in. Your saved gift lists are ready.")).toBeVisible()
})

test('whoever opens the mail on a phone goes on with that list on the laptop, and keeps the name typed there', async ({
  page: laptop,
  browser,
}) => {
  const email = newAddress()
  await openPage(laptop, '/start')
  await laptop.getByLabel('Your email address').fill(email)
  await laptop.getByRole('button', { name: 'Email me my setup link' }).click()
  await laptop.getByRole('button', { name: 'Add my first person' }).click()
  // Typed but not sent. The phone takes over the list while this form stands open, which is what
  // the rest of the test is about.
  await laptop.getByLabel('Name').fill('Grandma')

  const phone = await anotherDevice(browser)
  const [link = ''] = await linksMailedTo(email, outbox)
  await phone.goto(link)
  await phone.getByRole('button', { name: /^Yes, open my/ }).click()
  await newPassword(phone, 'tinsel and holly')
  await expect(phone).toHaveURL('/christmas')

  // Sending the form now leads to the sign-in instead of the list. Grandma isn't typed again, so
  // she shows up afterwards only if the name was kept across the sign-in.
  await laptop.getByRole('button', { name: 'Add person and continue' }).click()
  await expect(laptop).toHaveURL('/login')
  await signIn(laptop, email, 'tinsel and holly')
  await expect(laptop).toHaveURL('/christmas')
  await expect(laptop.getByText('Grandma')).toBeVisible()
})

test('a forgotten password is replaced through a link that works once', async ({ page, browser }) => {
  const email = newAddress()
  // The redirect has to survive the registration, the mail and the confirmation: the test ends
  // this part on /wishlist, not on /christmas.
  await openPage(page, '/register?redirect=/wishlist')
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  await page.getByLabel('Email address').fill(email)
  await page.getByLabel('Password', { exact: true }).fill('tinsel and holly')
  await page.getByRole('button', { name: 'Create account' }).click()
  await expect(page.getByText('Check your inbox to confirm your email address, then sign in.')).toBeVisible()

  const phone = await anotherDevice(browser)
  // The password is right, but the address isn't confirmed yet, so the answer asks for that and
  // doesn't call the password wrong.
  await signIn(phone, email, 'tinsel and holly')
  await expect(phone.getByRole('alert')).toHaveText(
    'Confirm your email using the link we sent, then sign in.',
  )
  const [confirmation = ''] = await linksMailedTo(email, outbox)
  await page.goto(confirmation)
  await page.getByRole('button', { name: 'Yes, open my account' }).click()
  await expect(page).toHaveURL('/wishlist')

  await openPage(phone, '/forgot-password')
  await phone.getByLabel('Email').fill(email)
  await phone.getByRole('button', { name: 'Send reset link' }).click()
  await expect(
    phone.getByText(`If an account exists for ${email}, a reset link is on its way.`),
  ).toBeVisible()
  // Two mails have gone to this address by now. The first held the confirmation used above, so the
  // reset link is the second one.
  const [, reset = ''] = await linksMailedTo(email, outbox, 2)
  await phone.goto(reset)
  await phone.getByRole('button', { name: 'Yes, choose a password' }).click()
  // This is the password the account already has, and it is refused. The form stays usable, so the
  // next attempt succeeds without another link.
  await newPassword(phone, 'tinsel and holly')
  await expect(phone.getByRole('alert')).toHaveText(
    "Choose a password you haven't used for this account before.",
  )
  await newPassword(phone, 'mistletoe and wine')
  await expect(phone).toHaveURL('/christmas')

  // A fresh device shows that the link is spent, that the old password no longer works and that
  // the new one does.
  const laptop = await anotherDevice(browser)
  await laptop.goto(reset)
  await expect(laptop.getByRole('alert')).toHaveText(/has been used already/)
  await signIn(laptop, email, 'tinsel and holly')
  await expect(laptop.getByRole('alert')).toHaveText(/^Email or password not recognised/)
  await signIn(laptop, email, 'mistletoe and wine')
  await expect(laptop).toHaveURL('/christmas')
})

test('a guest who chooses a password at once keeps their account', async ({ page }) => {
  const email = newAddress()
  await page.goto('/christmas')
  // Before the guest exists there is no entry, and getItem gives null. Reading '{}' instead makes
  // the id undefined, where parsing null would make .user throw.
  const guestId = () =>
    page.evaluate(() => JSON.parse(localStorage.getItem('tov.sign-in.v1') ?? '{}').user?.id)
  // The guest is created some time after the page has loaded, so the id is polled for before it is
  // noted.
  await expect.poll(guestId).toBeTruthy()
  const id = await guestId()

  await openPage(page, '/register')
  await expect(page.getByRole('link', { name: 'Continue as guest' })).toBeVisible()
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  await expect(page.getByRole('button', { name: 'Continue with Google' })).toBeHidden()
  await page.getByLabel('Email address').fill(email)
  await page.getByLabel('Password', { exact: true }).fill('tinsel and holly')
  // The ticked box is why the message below also speaks of a newsletter choice, which waits for
  // the address to be verified.
  await page.getByRole('checkbox').check()
  await page.getByRole('button', { name: 'Create account' }).click()
  await expect(page.getByRole('status').filter({ hasText: 'Almost there!' })).toHaveText(
    /Your existing list stays attached to this account\. Your newsletter choice will activate when you verify/,
  )
  const [link = ''] = await linksMailedTo(email, outbox)
  await page.goto(link)
  await page.getByRole('button', { name: 'Yes, open my list' }).click()
  await expect(page).toHaveURL('/christmas')
  // The same id before and after shows that the guest became the account. A new account with a
  // copied list would fail here.
  expect(await guestId()).toBe(id)
})

/**
 * Each entry names the form's labels, its button and the request it sends. The patterns cover the
 * whole URL, so the one ending in /auth/password doesn't catch /auth/password-reset.
 */
const forms = [
  {
    path: '/login',
    fields: ['Email', 'Password'],
    button: 'Sign in',
    address: '**/auth/password',
  },
  {
    path: '/forgot-password',
    fields: ['Email'],
    button: 'Send reset link',
    address: '**/auth/password-reset',
  },
  {
    path: '/register',
    fields: ['Your email address'],
    button: 'Email me my setup link',
    address: '**/auth/update',
  },
]

for (const { path, fields, button, address } of forms) {
  test(`${path} says why it failed, and keeps what was typed`, async ({ page }) => {
    await openPage(page, path)
    const entry = { Email: 'jo@example.co.uk', Password: 'stoneware teapot' }
    for (const label of fields) {
      // Any label other than Password gets the email address, which is how "Your email address" on
      // /register is filled too.
      await page.getByLabel(label).fill(label === 'Password' ? entry.Password : entry.Email)
    }
    const refusals = [
      { status: 429, code: 'over_request_rate_limit', text: /^Too many attempts\. Please wait/ },
      { status: 400, code: 'captcha_failed', text: /^We couldn't complete the security check/ },
    ]
    for (const { status, code, text } of refusals) {
      // The browser answers in the server's place, so no real limit has to be reached. For 429 the
      // alert must ask for patience, and for 400 with captcha_failed it must name the security
      // check.
      await page.route(address, (route) => route.fulfill({ status, json: { code, message: '' } }))
      await page.getByRole('button', { name: button }).click()
      await expect(page.getByRole('alert')).toHaveText(text)
      await page.unroute(address)
    }
    // An aborted request gets no answer at all, as when the connection drops, and this needs a
    // text of its own.
    await page.route(address, (route) => route.abort())
    await page.getByRole('button', { name: button }).click()
    await expect(page.getByRole('alert')).toHaveText('Check your connection and try again.')
    // By now three attempts have failed, with 429, with 400 and without an answer, and nothing was
    // typed again in between.
    for (const label of fields) await expect(page.getByLabel(label)).not.toHaveValue('')
  })
}

test('each sign-in page leads to the field that is refused, which says why', async ({ page }) => {
  const incomplete = /^Enter a complete email address/
  // Presses the button and expects the named field to have the focus, to be on screen and to carry
  // the reason as its accessible description, so that a screen reader reads it out with the field.
  const refused = async (button: string, label: string, reason: RegExp) => {
    await page.getByRole('button', { name: button, exact: true }).click()
    const field = page.getByLabel(label, { exact: true })
    await expect(field).toBeFocused()
    await expect(field).toBeInViewport()
    await expect(field).toHaveAccessibleDescription(reason)
  }
  await openPage(page, '/login')
  // Both fields are empty here, and the first one gets the focus. Once the email is filled in, the
  // same button leads on to the password.
  await refused('Sign in', 'Email', incomplete)
  await page.getByLabel('Email').fill('jo@example.co.uk')
  await refused('Sign in', 'Password', /^Enter your password\./)

  await openPage(page, '/forgot-password')
  await refused('Send reset link', 'Email', incomplete)

  await openPage(page, '/register')
  // Without a dot after the @ this counts as incomplete, although a browser's own check of email
  // fields would let it pass.
  await page.getByLabel('Your email address').fill('jo@example')
  await refused('Email me my setup link', 'Your email address', incomplete)
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  // The half-finished address moves along into the password form, where it is then completed.
  await expect(page.getByLabel('Email address')).toHaveValue('jo@example')
  await page.getByLabel('Email address').fill('jo@example.co.uk')
  await refused('Create account', 'Password', /^Choose a stronger password/)
  // Only the server knows all that others would guess.
  await page.getByLabel('Password', { exact: true }).fill('password1')
  await refused('Create account', 'Password', /most common passwords/)
})

test('whoever chooses a password while their link is on its way types no address again', async ({ page }) => {
  await openPage(page, '/register')
  await page.getByLabel('Your email address').fill('jo@example.co.uk')
  // A handler that does nothing leaves each request hanging, neither answered nor failed, so the
  // form stays in its waiting state. It is set after the page has opened, so that loading isn't
  // held up as well.
  await page.route('**/backend/**', () => {})
  await page.getByRole('button', { name: 'Email me my setup link' }).click()
  await expect(page.getByLabel('Your email address')).toBeDisabled()
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  await expect(page.getByLabel('Email address')).toHaveValue('jo@example.co.uk')
})

test('a password is chosen only after a mailed link, and a callback without a sign-in says so', async ({
  page,
}) => {
  await openPage(page, '/reset-password')
  await expect(page.getByText('Open this page from the reset link in your email to continue.')).toBeVisible()
  await page.goto('/auth/callback?redirect=/delete-account')
  await expect(page).toHaveURL('/login?redirect=%2Fdelete-account')
  // The clock has to be installed before the page opens, so that the page's own timers run on it.
  // Moving it by 4500 ms then fires whatever is due in that time without a real wait.
  await page.clock.install()
  await openPage(page, '/auth/callback?setup_password=1')
  await page.clock.runFor(4500)
  await expect(page.getByRole('alert')).toHaveText(/^We couldn't confirm that email link\./)
  await page.getByRole('link', { name: 'Request another setup link' }).click()
  await expect(page).toHaveURL('/register')
})
