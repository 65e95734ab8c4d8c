/*
 * Leaves two invitation tokens in session storage and checks that they lead nowhere while just a
 * guest is signed in. Once a member is, each page load follows one of them and its key disappears.
 * The household one goes first although it is stored second.
 */
import { member, signedInAs } from './signed-in-as'
import { expect, test } from './test'

const token = 'a1'.repeat(32)
const pending = { 'tov:pending-plan-collaboration-invite': token, 'tov:pending-household-invite': token }

test('invitations wait for an account, then open one after the other', async ({ page }) => {
  const waiting = () =>
    page
      .evaluate(() => Object.keys(sessionStorage).filter((name) => name.startsWith('tov:pending-')))
      // On its way to another page.
      .catch(() => null)
  // The server would say that it knows nobody of them.
  await page.context().route('**/_serverFn/**', (route) => route.abort())
  await page.goto('/terms')
  await page.evaluate((pending) => Object.assign(sessionStorage, pending), pending)
  // A second page of the same context shares cookies and local storage with the first, but not
  // session storage, so the tokens wait in the first page.
  const guest = await page.context().newPage()
  await signedInAs(guest, {})
  await guest.goto('/terms')
  await expect(page).toHaveURL('/terms')

  await signedInAs(page, member)
  await page.reload()
  await expect(page).toHaveURL(`/join-household/${token}`)
  await expect.poll(waiting).toEqual(['tov:pending-plan-collaboration-invite'])
  await expect(page).toHaveURL(`/join-household/${token}`)
  await page.goto('/terms')
  await expect(page).toHaveURL(`/plan-invite/${token}`)
  await expect.poll(waiting).toEqual([])
  await page.goto('/terms')
  await page.waitForLoadState('networkidle')
  await expect(page).toHaveURL('/terms')
})
