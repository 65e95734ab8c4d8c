import type { User } from '~/app/core/backend/user'
import type { Query } from '../database/database'
import { isFromShell } from '../http/origin'
import type { Settings } from '../settings'
import { bringGuest } from './bring-guest'
import { hashesOf, keysOf } from './caller'
import { cookieDays, withCookies } from './cookies'
import { holdAlone } from './hold-alone'
import { hashOf, newKey } from './keys'
import { rememberDevice } from './known-devices'

export interface NewSignIn {
  cookie: string
  key: string
  user: User
  /** Marks the browser of somebody with an account. */
  device?: string
  /** The key of a guest whose list waits on this device; empty once they are back. */
  guest?: string
}

/** How somebody shows who they are: with their password, through a mailed link, or with a provider. */
export type Proof = 'password' | 'confirm' | 'reset' | 'provider'

/**
 * Signs in somebody who has proven who they are, with what they planned here as a guest. What this browser held until
 * now opens nothing any more, and for a new account neither does anything else. A list that isn't theirs waits here.
 */
export async function signInWithProof(
  query: Query,
  request: Request,
  userId: string,
  proof: Proof,
  { isNew = false, leavesList = false } = {},
) {
  const guest = leavesList ? await guestOnDevice(query, request) : undefined
  if (!guest) await bringGuest(query, request, userId)
  if (isNew) await holdAlone(query, request, userId)
  if (!guest) await endSignIn(query, request)
  const device = await rememberDevice(query, request, userId)
  return { ...(await startSignIn(query, userId, proof)), device, guest }
}

/** Both halves of a guest's key. A phone shell has nowhere to put them aside. */
async function guestOnDevice(query: Query, request: Request) {
  const signIn = request.headers.has('authorization') ? null : await renewSignIn(query, request)
  return signIn?.user.is_anonymous ? `${signIn.cookie}.${signIn.key}` : undefined
}

/**
 * Signs somebody in with a new pair of keys, each of no use without the other. A guest has no other way back to
 * their list, so it lasts as long as the cookies.
 */
export async function startSignIn(query: Query, userId: string, proof?: Proof): Promise<NewSignIn> {
  const cookie = newKey()
  const key = newKey()
  await query(
    `insert into sign_ins (user_id, cookie_hash, key_hash, proof, expires_at)
     values ($1, $2, $3, $4, now() + make_interval(days => $5))`,
    [userId, hashOf(cookie), hashOf(key), proof, cookieDays],
  )
  const [row] = await query<{ user: User }>(
    `update users set last_sign_in_at = now() where id = $1 returning ${userRecord} as user`,
    [userId],
  )
  if (!row) throw new Error('Nobody to sign in')
  return { cookie, key, user: row.user }
}

/** The signed-in user, whose sign-in lasts the full time again from now on. */
export async function renewSignIn(query: Query, request: Request): Promise<NewSignIn | null> {
  const keys = keysOf(request)
  if (!keys) return null
  const [row] = await query<{ cookie_hash: Uint8Array; user: User }>(
    `update sign_ins set last_used_at = now(), expires_at = now() + make_interval(days => $3)
     from users
     where users.id = user_id and cookie_hash = any($1) and key_hash = $2 and expires_at > now()
     returning cookie_hash, ${userRecord} as user`,
    [...hashesOf(request), cookieDays],
  )
  const cookie = row && keys.cookies.find((candidate) => hashOf(candidate).equals(row.cookie_hash))
  return row && cookie ? { cookie, key: keys.key, user: row.user } : null
}

/** Ends the sign-in that a request comes with. */
export async function endSignIn(query: Query, request: Request) {
  await query('delete from sign_ins where cookie_hash = any($1) and key_hash = $2', hashesOf(request))
}

/** Gives a browser each half in a cookie of its own; a phone shell, which has no cookies here, gets both in one. */
export function answerSignIn(
  { cookie, key, user, device, guest }: NewSignIn,
  request: Request,
  settings: Settings,
  more: Record<string, unknown> = {},
) {
  return isFromShell(request, settings)
    ? Response.json({ ...more, key: `${cookie}.${key}`, user })
    : withCookies(Response.json({ ...more, user }), request, {
        '': cookie,
        '-key': key,
        ...(device && { '-device': device }),
        ...(guest !== undefined && { '-guest': guest }),
      })
}

/** The user as pages know them. Postgres writes the times. */
export const userRecord = `json_build_object(
  'id', users.id, 'email', users.email, 'is_anonymous', users.is_anonymous, 'created_at', users.created_at,
  'last_sign_in_at', users.last_sign_in_at, 'user_metadata', users.metadata)`
