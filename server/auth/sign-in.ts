import type { User } from '~/app/core/backend/user'
import type { Query } from '../database/database'
import { isFromShell } from '../http/origin'
import type { Settings } from '../settings'
import { hashOf, newKey } from './keys'

/** A guest has no other way back to their list, so a sign-in lasts as long as browsers allow. */
const days = 400

export interface NewSignIn {
  cookie: string
  key: string
  user: User
}

/** Signs somebody in with a new pair of keys, each of no use without the other. */
export async function startSignIn(query: Query, userId: string): Promise<NewSignIn> {
  const cookie = newKey()
  const key = newKey()
  await query(
    `insert into sign_ins (user_id, cookie_hash, key_hash, expires_at)
     values ($1, $2, $3, now() + make_interval(days => $4))`,
    [userId, hashOf(cookie), hashOf(key), days],
  )
  const [row] = await query<{ user: User }>(
    `update users set last_sign_in_at = now() where id = $1 returning ${userRecord} as user`,
    [userId],
  )
  if (!row) throw new Error('Nobody to sign in')
  return { cookie, key, user: row.user }
}

/** The signed-in user, whose sign-in lasts the full time again from now on. */
export async function renewSignIn(query: Query, keys: { cookies: string[]; key: string }) {
  const [row] = await query<{ cookie_hash: Uint8Array; user: User }>(
    `update sign_ins set last_used_at = now(), expires_at = now() + make_interval(days => $3)
     from users
     where users.id = user_id and cookie_hash = any($1) and key_hash = $2 and expires_at > now()
     returning cookie_hash, ${userRecord} as user`,
    [keys.cookies.map(hashOf), hashOf(keys.key), days],
  )
  const cookie = row && keys.cookies.find((candidate) => hashOf(candidate).equals(row.cookie_hash))
  return row && cookie ? { cookie, key: keys.key, user: row.user } : null
}

/** Gives a browser the cookie half apart; a phone shell, which has no cookies here, gets both in one. */
export function answerSignIn(
  { cookie, key, user }: NewSignIn,
  request: Request,
  settings: Settings,
  more: Record<string, unknown> = {},
) {
  return isFromShell(request, settings)
    ? Response.json({ ...more, key: `${cookie}.${key}`, user })
    : Response.json(
        { ...more, key, user },
        { headers: { 'set-cookie': cookieFor(request, cookie, days * 86_400) } },
      )
}

export const forgetCookie = (request: Request) => ({ 'set-cookie': cookieFor(request, '', 0) })

/** The user as pages know them. Postgres writes the times. */
export const userRecord = `json_build_object(
  'id', users.id, 'email', users.email, 'is_anonymous', users.is_anonymous, 'created_at', users.created_at,
  'last_sign_in_at', users.last_sign_in_at, 'user_metadata', users.metadata)`

/** The page's own address tells whether it came over https, also behind a proxy that ends the encryption. */
function cookieFor(request: Request, value: string, seconds: number) {
  const page = new URL(request.headers.get('origin') ?? request.url)
  const rules = `Path=/; HttpOnly; SameSite=Lax; Max-Age=${seconds}`
  if (page.protocol === 'https:') return `__Host-tovera=${value}; ${rules}; Secure`
  // Browsers share cookies between the ports of one machine, and two copies of Tovera may run there.
  return `tovera-${page.port || 80}=${value}; ${rules}`
}
