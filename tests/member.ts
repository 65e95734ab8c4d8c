import { randomUUID } from 'node:crypto'
import type { BrowserContext } from '@playwright/test'
import { hashOf } from '~/server/auth/keys'
import type { Query } from '~/server/database/database'

type Member = Awaited<ReturnType<typeof addMember>>

/** Somebody with an account and a sign-in on it, in the database of a server that is yet to start. */
export async function addMember(query: Query, name = 'anna') {
  const [id, cookie, key] = [randomUUID(), randomUUID(), randomUUID()]
  const email = `${name}@example.test`
  await query('insert into users (id, email, is_anonymous) values ($1, $2, false)', [id, email])
  await query(
    `insert into sign_ins (user_id, cookie_hash, key_hash, expires_at) values ($1, $2, $3, now() + interval '1 day')`,
    [id, hashOf(cookie), hashOf(key)],
  )
  const user = { id, email, is_anonymous: false, user_metadata: {} }
  return { id, cookie, key, user: { ...user, created_at: '2026-01-01', last_sign_in_at: '2026-01-01' } }
}

/** Signs them in wherever this browser goes on that server. */
export async function signIn(context: BrowserContext, address: string, { cookie, key, user }: Member) {
  const { port } = new URL(address)
  await context.addCookies([{ name: `tovera-${port}`, value: cookie, url: address }])
  await context.addInitScript(
    (kept) => localStorage.setItem('tov.sign-in.v1', kept),
    JSON.stringify({ key, user }),
  )
}
