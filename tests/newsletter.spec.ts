/*
 * Follows a newsletter subscription from the form to the mail, the confirmation and the way out
 * again. The links are read from the outbox the server leaves its mails in, and a press on the
 * page they open is what counts. Ticking the box while registering and the invitation on the
 * search page are two further ways in, the latter tested on a clock that the test moves on.
 */
import { readFile } from 'node:fs/promises'
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { linksMailedTo, mailsSentTo } from './outbox'
import { newAddress } from './register'
import { expect, test } from './test'

const outbox = { DATA_DIR: 'test-results/data' }

test('a newsletter begins and ends with a press, not with opening a link', async ({ page, request }) => {
  const email = newAddress()
  await openPage(page, '/newsletter')
  const address = page.getByLabel('Email address for the newsletter')
  await address.fill('cara@gmail')
  const subscribe = page.getByRole('button', { name: 'Subscribe' })
  await expect(subscribe).toBeDisabled()
  await page.getByRole('checkbox').check()
  // The button waits for the box alone, so cara@gmail gets this far and is refused only on the
  // press.
  await subscribe.click()
  await expect(address).toBeFocused()
  await expect(address).toHaveAccessibleDescription(/^Enter a complete email address/)
  await address.fill(email)
  // On a line that comes back, one press is enough.
  await page.route('**/_serverFn/**', (route) => route.abort(), { times: 1 })
  // The alert and then the inbox message both follow from this one press: the first request is cut
  // off, the next one isn't.
  await subscribe.click()
  await expect(page.getByRole('alert')).toHaveText("We couldn't save your subscription. Please try again.")
  await expect(page.getByText(/^Check your inbox/)).toBeVisible()
  await expect(page.getByRole('checkbox')).not.toBeChecked()

  const [confirming = ''] = await linksMailedTo(email, outbox)
  const [mail = ''] = await mailsSentTo(email, outbox)
  // The link has to fill a line of its own, from http to the end, with unsubscribe= somewhere in
  // it.
  const ending = mail.match(/^http\S+unsubscribe=\S+$/m)?.[0] ?? ''
  // Fetched without a press, as a mail program may do before anybody reads the mail. The page must
  // still ask for both decisions afterwards.
  for (const link of [confirming, ending]) expect((await request.get(link)).ok()).toBe(true)

  await openPage(page, confirming)
  await expect(page).toHaveURL('/newsletter')
  await page.getByRole('button', { name: 'Confirm subscription' }).click()
  await expect(page.getByText('You’re subscribed to the Tovera newsletter.')).toBeVisible()
  await page.reload()
  await expect(subscribe).toBeVisible()

  await openPage(page, ending)
  await page.getByRole('button', { name: 'Unsubscribe from newsletter' }).click()
  await expect(page.getByText(/^You’re unsubscribed/)).toBeVisible()
})

test('the box ticked while registering needs no second link', async ({ page }) => {
  const email = newAddress()
  await openPage(page, '/register')
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  await page.getByLabel('Email address').fill(email)
  await page.getByLabel('Password', { exact: true }).fill('tinsel and holly')
  await page.getByRole('checkbox').check()
  await page.getByRole('button', { name: 'Create account' }).click()
  const [link = ''] = await linksMailedTo(email, outbox)
  await page.goto(link)
  await page.getByRole('button', { name: /^Yes, open my/ }).click()
  await expect(page).toHaveURL('/christmas')

  await openPage(page, '/settings-export-my-data')
  // Waited for from before the press, or the download could begin unnoticed.
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Export my data' }).click()
  const { account } = JSON.parse(await readFile(await (await download).path(), 'utf8'))
  // The length of the array has to match too: one subscription, already valid though no newsletter
  // link was opened.
  expect(account.newsletter_subscribers).toMatchObject([{ email, status: 'subscribed' }])
})

test('people who look for gifts are invited once they have looked around', async ({ page }) => {
  // Comes before the page loads, so that its timers run on this clock and can be moved on.
  await page.clock.install()
  await page.goto('/search')
  const invitation = page.getByRole('complementary', { name: 'Newsletter invitation' })
  await expect(page.getByRole('navigation', { name: 'Primary navigation' })).toBeVisible()
  await page.waitForLoadState('networkidle')
  await page.clock.fastForward(40_000)
  await expect(invitation).toBeHidden()
  // Its time begins once its code is there.
  await expect(async () => {
    // When the wait began isn't known, so each try adds ten seconds and then gives the page one
    // real second to show the invitation.
    await page.clock.fastForward(10_000)
    await expect(invitation).toBeVisible({ timeout: 1_000 })
  }).toPass()
  expect(await barriers(page)).toEqual([])
  await invitation.getByRole('button', { name: 'Maybe later' }).click()
  await expect(invitation).toBeHidden()

  // Emptied, so a 'Maybe later' kept for this session alone would be forgotten. Even a whole
  // minute must then bring nothing.
  await page.evaluate(() => sessionStorage.clear())
  await page.reload()
  await expect(page.getByRole('navigation', { name: 'Primary navigation' })).toBeVisible()
  await page.waitForLoadState('networkidle')
  await page.clock.fastForward(60_000)
  await expect(invitation).toBeHidden()
})
