/*
 * Writes a signed-in user straight into the database and hands the matching secrets to a browser,
 * so a test can skip the sign-in page. addAccount stores only hashes of cookie and key but returns
 * the plain values, which signIn then places in the browser context.
 */
import { randomUUID } from 'node:crypto'
import type { BrowserContext } from '@playwright/test'
import { hashOf } from '~/server/auth/keys'
import type { Query } from '~/server/database/database'

export type PreparedAccount = Awaited<ReturnType<typeof addAccount>>

/** Somebody in a database that is being filled, signed in already. */
export async function addAccount(query: Query, email: string) {
  const [id, cookie, key] = [randomUUID(), randomUUID(), randomUUID()]
  await query('insert into users (id, email, is_anonymous) values ($1, $2, false)', [id, email])
  await query(
    `insert into sign_ins (user_id, cookie_hash, key_hash, expires_at) values ($1, $2, $3, now() + interval '1 day')`,
    [id, hashOf(cookie), hashOf(key)],
  )
  const user = { id, email, is_anonymous: false, user_metadata: {} }
  return { id, cookie, key, user: { ...user, created_at: '2026-01-01', last_sign_in_at: '2026-01-01' } }
}

/** Gives a browser their sign-in at the server of that database. */
export async function signIn(
  context: BrowserContext,
  address: string,
  { cookie, key, user }: PreparedAccount,
) {
  const { port } = new URL(address)
  // Browsers don't separate cookies by port, so the port in the name keeps sign-ins at several
  // local servers apart.
  await context.addCookies([{ name: `tovera-${port}`, value: cookie, url: address }])
  // Runs before the scripts of pages loaded from now on, so call signIn before opening the page.
  await context.addInitScript(
    (kept) => localStorage.setItem('tov.sign-in.v1', kept),
    JSON.stringify({ key, user }),
  )
}
