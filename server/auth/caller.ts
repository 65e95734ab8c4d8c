import type { Query } from '../database/database'
import type { Service } from '../service'
import { cookiesOf } from './cookies'
import { hashOf } from './keys'

/** Who sends this request, told by both halves of their key: null for a visitor without a sign-in. */
export const callerOf = (request: Request, { database }: Service) =>
  database.asServer((query) => findCaller(query, request))

/** The same within a transaction that goes on to do what the request asks. */
export async function findCaller(query: Query, request: Request): Promise<{ userId: string | null }> {
  const [signIn] = await query<{ user_id: string }>(
    'select user_id from sign_ins where cookie_hash = any($1) and key_hash = $2 and expires_at > now()',
    hashesOf(request),
  )
  return { userId: signIn?.user_id ?? null }
}

/** By which a request's sign-in is found: the first as a list, since there can be several cookies. */
export function hashesOf(request: Request) {
  const { cookies = [], key = '' } = keysOf(request) ?? {}
  return [cookies.map(hashOf), hashOf(key)]
}

/** The two halves that a browser sends apart and a phone shell sends together. */
export function keysOf(request: Request) {
  const [, cookie, rest] = request.headers.get('authorization')?.match(/^Bearer ([\w-]+)\.([\w-]+)$/) ?? []
  if (cookie && rest) return { cookies: [cookie], key: rest }
  const key = request.headers.get('x-tovera-key')
  const cookies = cookiesOf(request, '')
  return key && cookies.length > 0 ? { cookies, key } : null
}
