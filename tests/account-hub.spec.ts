/*
 * Walks the account page twice against a server of its own: once as a signed-in owner and once as
 * a guest. The start function fills the database before the browser opens, so what the owner sees
 * follows from those rows. The owner's part changes them step by step, by ending an app's access,
 * unsubscribing and subscribing again, and so its order matters. The guest comes last, in a
 * separate browser context on the same server.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { startOwnServer } from './own-server'
import { addAccount, signIn } from './prepared-account'
import { stayGuest } from './stay-guest'
import { expect, test } from './test'

const email = 'anna@example.test'
const apps = [{ id: 'notes', name: 'Notes', returnAddresses: ['https://notes.example/'] }]
const start = () =>
  startOwnServer(
    (database) =>
      database.asServer(async (query) => {
        const owner = await addAccount(query, email)
        await query(`insert into operators (user_id, role) values ($1, 'owner')`, [owner.id])
        await query(
          `insert into newsletter_subscribers (email, status, source) values ($1, 'subscribed', 'account')`,
          [email],
        )
        // The app_id has to equal the id in apps. Access runs out at now() while the connection
        // lasts another day, and the page is still expected to offer its end.
        await query(
          `insert into connected_apps (
           user_id, app_id, code_hash, access_hash, refresh_hash, access_expires_at, expires_at)
         values ($1, 'notes', 'code', 'access', 'refresh', now(), now() + interval '1 day')`,
          [owner.id],
        )
        return owner
      }),
    { CONNECTED_APPS: JSON.stringify(apps) },
  )

test('the account page knows who is there, and what they get by email', async ({ page, browser }) => {
  const server = await start()
  const settings = `${server.address}/settings`
  // Without exact, "Subscribe" would also match "Unsubscribe", as names are otherwise compared by
  // part and without regard to case.
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const privacyRequests = { name: 'Owner privacy requests' }
  try {
    await signIn(page.context(), server.address, server.filled)
    await openPage(page, settings)
    await expect(page.getByText(`You are subscribed as ${email}.`)).toBeVisible()
    await expect(page.getByRole('link', privacyRequests)).toBeVisible()
    expect(await barriers(page)).toEqual([])
    await button('End access of Notes').click()
    await expect(page.getByText("Notes can't reach your plans any more")).toBeVisible()
    // Notes was the one connected app, so the heading goes with it.
    await expect(page.getByRole('heading', { name: 'Connected apps' })).toBeHidden()
    await button('Unsubscribe').click()
    await expect(page.getByText("You're unsubscribed. You can opt in again whenever you want.")).toBeVisible()
    await page.getByRole('checkbox', { name: /^Yes, send me/ }).check()
    await button('Subscribe').click()
    await expect(page.getByText('A confirmation link was sent previously.')).toBeVisible()
    await expect(page.getByText('Check your inbox, and confirm')).toBeVisible()
    await page.getByRole('tab', { name: 'Features' }).click()

    const guest = await (await browser.newContext()).newPage()
    await stayGuest(guest)
    await openPage(guest, settings)
    await expect(guest.getByRole('button', { name: 'Subscribe' })).toBeVisible()
    await expect(guest.getByRole('link', { name: 'Export my data' })).toBeVisible()
    // toBeHidden also passes for what hasn't been drawn yet, so the visible checks above have to
    // come first.
    for (const hidden of [
      guest.getByRole('link', privacyRequests),
      guest.getByText(/^Sign out|Delete my acc/),
    ])
      await expect(hidden).toBeHidden()
  } finally {
    // Runs after a failed expectation too, so no server is left behind.
    await server.end()
  }
})
