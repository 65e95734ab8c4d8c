/*
 * Drives the app's PIN lock in a browser that passes for the Android app. onAndroid installs a
 * fake AppSecurity plugin ahead of the page's own scripts; its state lives in localStorage, so it
 * outlasts reloads and is shared by the pages of one context. The tests steer the fake through the
 * keys 'phone-locked-out', 'phone-fails' and 'finger', then check what the page shows. onAndroid
 * has to run before the navigation that should meet the lock.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { register } from './register'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const guide = '/guides/christmas-gift-planner'
const publicPage = (page: Page) =>
  page.getByRole('heading', { name: 'Every present, for everyone on your list.' })
const lockScreen = (page: Page) => page.getByRole('dialog', { name: 'Unlock Tovera' })

/** Puts the Android app's side in place, as all pages of a phone find it. It keeps its PIN like the app does. */
async function onAndroid(page: Page, pin = '') {
  // This function is sent to the browser and runs there on every navigation, so it can't use
  // anything from this module: the PIN reaches it as an argument.
  await page.context().addInitScript((first) => {
    // Stored values are spread last and win over the starting ones. After a change to 654321 a
    // reload still finds 654321, although the script runs again with its first argument.
    const read = () => ({
      pin: first,
      biometric: false,
      ...JSON.parse(localStorage.getItem('phone') ?? '{}'),
    })
    const keep = (change: object) => localStorage.setItem('phone', JSON.stringify({ ...read(), ...change }))
    // Milliseconds, handed back unchanged as retryAfterMs. Anything but 0 makes matches refuse
    // even the right PIN, and nothing counts down: a test ends the lockout by storing '0'.
    const lockedOut = () => Number(localStorage.getItem('phone-locked-out') ?? 0)
    const matches = (entry?: string) => !lockedOut() && entry === read().pin
    const AppSecurity = {
      getStatus: async () => {
        if (localStorage.getItem('phone-fails')) throw new Error('keystore')
        const { pin, biometric } = read()
        return { pinEnabled: pin !== '', biometricAvailable: true, biometricEnabled: biometric }
      },
      // While no PIN is set, the stored one and the default currentPin are both '', so the first
      // PIN needs no proof. Later changes need the current one.
      setPin: async ({ pin, currentPin = '' }: { pin: string; currentPin?: string }) => {
        const saved = matches(currentPin)
        if (saved) keep({ pin })
        return { saved, retryAfterMs: lockedOut() }
      },
      verifyPin: async ({ pin }: { pin: string }) => ({ verified: matches(pin), retryAfterMs: lockedOut() }),
      setBiometricEnabled: async ({ enabled, pin }: { enabled: boolean; pin?: string }) => {
        // Turning biometrics off needs no PIN, turning them on does. The answer is the stored
        // state, so a refused request reports what was there before.
        if (!enabled || matches(pin)) keep({ biometric: enabled })
        return { enabled: read().biometric, retryAfterMs: lockedOut() }
      },
      // A missing or empty 'finger' means success; other text makes the attempt fail and becomes
      // its reason.
      authenticateBiometric: async () => ({
        authenticated: !localStorage.getItem('finger'),
        reason: localStorage.getItem('finger') ?? undefined,
      }),
      clearLock: async ({ pin }: { pin: string }) => {
        const cleared = matches(pin)
        if (cleared) keep({ pin: '', biometric: false })
        return { cleared, retryAfterMs: lockedOut() }
      },
    }
    globalThis.ToveraAppShell = { platform: 'android', native: true, plugins: { AppSecurity } }
  }, pin)
}

/**
 * Needs a page of the app to be open already, because localStorage belongs to the origin of the
 * current page.
 */
const phone = (page: Page, name: string, value: string) =>
  page.evaluate(([name, value]) => localStorage.setItem(name, value), [name, value] as const)

async function unlock(page: Page, pin: string) {
  await page.getByLabel('PIN').fill(pin)
  await button(page, 'Unlock with PIN').click()
}

/** Away and back; phones may stop the timers meanwhile. */
async function leaveFor(page: Page, ms: number) {
  const show = (state: string) =>
    page.evaluate((state) => {
      // The browser's own visibilityState can't be assigned, so a property on document itself
      // hides it. It must be configurable, or the second call, for 'visible', would throw.
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  const now = await page.evaluate(() => Date.now())
  // The clock is frozen before the page is hidden, so the time away is exactly ms, however slow
  // the steps are. Only the date jumps; timers keep their real pace, so a lock that waited for a
  // five-minute timer would not show up here.
  await page.clock.setFixedTime(now)
  await show('hidden')
  await page.clock.setFixedTime(now + ms)
  await show('visible')
}

test('a phone handed to a child shows nothing of the page until the PIN is entered', async ({ page }) => {
  await onAndroid(page, '12345')
  for (const path of ['/', '/christmas', guide]) {
    await page.goto(path)
    await expect(lockScreen(page)).toBeVisible()
    // Being covered by the lock is not enough: the page's content must be absent from the body
    // altogether.
    await expect(page.locator('body > :not(script, .wrapped-screen)')).toHaveCount(0)
  }
  await expect(page.getByLabel('PIN')).toBeFocused()
  expect(await barriers(page)).toEqual([])

  await page.getByLabel('PIN').pressSequentially('12a3')
  await expect(button(page, 'Unlock with PIN')).toBeDisabled()
  await unlock(page, '99999')
  await expect(page.getByRole('alert')).toHaveText("That PIN didn't match. Please try again.")
  // 29,001 ms must be announced as 30 seconds: 29.001 is rounded up, so nobody is told to come
  // back too early.
  await phone(page, 'phone-locked-out', '29001')
  await button(page, 'Unlock with PIN').click()
  await expect(page.getByRole('alert')).toHaveText('Too many PIN attempts. Try again in 30 seconds.')
  await phone(page, 'phone-locked-out', '0')
  await unlock(page, '12345')
  await expect(publicPage(page)).toBeVisible()

  // Unlocking counts for one loaded document only: neither a second page of the same context nor a
  // reload of the unlocked one inherits it.
  const second = await page.context().newPage()
  await second.goto(guide)
  await expect(lockScreen(second)).toBeVisible()
  await page.reload()
  await expect(lockScreen(page)).toBeVisible()
})

test('what the server wrote never stands in a locked document, however slow the scripts are', async ({
  page,
}) => {
  await onAndroid(page, '123456')
  // The handler never answers, so these scripts stay pending for the whole test. That is why goto
  // waits only for 'commit': the load event might never come.
  await page.route(/\/assets\/.*\.js/, () => {})
  await page.goto(guide, { waitUntil: 'commit' })
  await expect(page.locator('html[style]')).toBeAttached()
  // A count of zero would also hold for a document that has barely begun to arrive. Waiting until
  // parsing is over makes the check cover all the HTML the server sent.
  await page.waitForFunction(() => document.readyState !== 'loading')
  await expect(page.locator('body > :not(script)')).toHaveCount(0)
})

test('it locks again after five minutes away, not sooner', async ({ page }) => {
  await onAndroid(page, '123456')
  await page.goto(guide)
  await unlock(page, '123456')
  const shown = publicPage(page)
  await expect(shown).toBeVisible()
  // Five minutes are 300,000 ms. One millisecond less keeps the page open, and exactly 300,000
  // already locks it.
  await leaveFor(page, 299_999)
  await expect(shown).toBeVisible()
  await leaveFor(page, 300_000)
  await expect(lockScreen(page)).toBeVisible()
  await expect(shown).toHaveCount(0)
})

test('a check that fails hides the app and can be repeated', async ({ page }) => {
  await onAndroid(page)
  await page.goto(guide)
  await expect(publicPage(page)).toBeVisible()
  // Makes getStatus throw. No PIN is set here, but the app can't know that, so it has to hide the
  // page instead of taking the failure for "no lock".
  await phone(page, 'phone-fails', '1')
  await page.reload()
  const check = page.getByRole('alertdialog', { name: 'Privacy check needs retrying' })
  await expect(check).toBeVisible()
  expect(await barriers(page)).toEqual([])
  // The failure is still in place, so this retry must end at the same dialog; only the one after
  // removeItem may open the page.
  await button(page, 'Retry privacy check').click()
  await expect(check).toBeVisible()
  await page.evaluate(() => localStorage.removeItem('phone-fails'))
  await button(page, 'Retry privacy check').click()
  await expect(publicPage(page)).toBeVisible()
})

test('another account can be chosen without the PIN, and then meets the lock', async ({ page }) => {
  // Registering comes before onAndroid, so the lock doesn't stand in its way.
  const email = await register(page, 'tinsel and holly')
  await onAndroid(page, '123456')
  await page.goto('/christmas')
  await button(page, 'Use a different account').click()
  await button(page, 'Cancel').click()
  await button(page, 'Use a different account').click()
  await button(page, 'Sign out').click()
  await expect(page).toHaveURL('/login')
  await page.getByLabel('Email').fill(email)
  await page.getByLabel('Password', { exact: true }).fill('tinsel and holly')
  await button(page, 'Sign in').click()
  await expect(lockScreen(page)).toBeVisible()
  await unlock(page, '123456')
  await expect(page).toHaveURL('/christmas')
  await expect(page.getByRole('dialog', { name: 'Start with one person' })).toBeVisible()
})

test('the lock is turned on, changed and turned off in the Android app', async ({ page }) => {
  await onAndroid(page)
  await openPage(page, '/privacy-lock')
  // Finds the form by its button, as labels like 'Current PIN' occur in more than one form. That
  // form may hold just one button, or the click fails as ambiguous. Fields not named keep what
  // they had.
  const choose = async (names: Record<string, string>, press: string) => {
    const form = page.locator('form', { has: button(page, press) })
    for (const [name, pin] of Object.entries(names)) await form.getByLabel(name, { exact: true }).fill(pin)
    await form.getByRole('button').click()
  }
  const error = page.getByRole('alert')
  // Five digits are too few for a new PIN, though the lock screen takes an existing one of that
  // length, as the first test shows.
  await choose({ 'New PIN': '12345', 'Confirm PIN': '12345' }, 'Turn on privacy lock')
  await expect(error).toHaveText('Choose a 6–8 digit PIN.')
  await expect(page.getByLabel('New PIN', { exact: true })).toBeFocused()
  await choose({ 'New PIN': '123456', 'Confirm PIN': '123457' }, 'Turn on privacy lock')
  await expect(error).toHaveText("Those PINs don't match.")
  // Only the confirmation is corrected, so this also shows that the refused form kept 123456 as
  // its new PIN.
  await choose({ 'Confirm PIN': '123456' }, 'Turn on privacy lock')
  await expect(page.getByRole('heading', { name: 'Privacy lock is on' })).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await button(page, 'Turn on biometric unlock').click()
  await expect(error).toHaveText('Enter your current PIN before turning on biometric unlock.')
  await page.getByRole('region', { name: 'Biometric unlock' }).getByLabel('Current PIN').fill('123456')
  await button(page, 'Turn on biometric unlock').click()
  await expect(page.getByText('Biometric unlock is on. Your PIN remains the fallback.')).toBeVisible()

  const change = { 'Current PIN': '1234', 'New PIN': '654321', 'Confirm new PIN': '654321' }
  await choose(change, 'Change PIN')
  await expect(error).toHaveText("That current PIN didn't match. Please try again.")
  await choose({ 'Current PIN': '123456' }, 'Change PIN')
  await expect(page.getByText('Your privacy-lock PIN was changed.')).toBeVisible()

  // The PIN is now in the fake's storage, so the reload brings up the lock even though onAndroid
  // was given none.
  await page.reload()
  // A 'Cancelled' attempt must pass without an alert, while a 'timeout' has to be explained.
  await phone(page, 'finger', 'Cancelled')
  await button(page, 'Unlock with biometric').click()
  await expect(error).toHaveCount(0)
  await phone(page, 'finger', 'timeout')
  await button(page, 'Unlock with biometric').click()
  await expect(error).toHaveText("Biometric unlock wasn't completed. You can use your PIN instead.")
  await phone(page, 'finger', '')
  await button(page, 'Unlock with biometric').click()

  await choose({ 'Current PIN': '654321' }, 'Turn off privacy lock')
  await expect(page.getByText('The extra Android privacy lock is off.')).toBeVisible()
  await page.reload()
  await expect(page.getByRole('heading', { name: 'Privacy lock is off' })).toBeVisible()
})

test('a browser is told that the lock is for the Android app', async ({ page }) => {
  await openPage(page, '/settings')
  await page.getByRole('link', { name: 'PIN & biometric lock' }).click()
  await expect(
    page.getByRole('heading', { name: 'Extra device lock is currently Android-only' }),
  ).toBeVisible()
  expect(await barriers(page)).toEqual([])
})
