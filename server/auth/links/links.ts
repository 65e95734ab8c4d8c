import type { Query } from '../../database/database'
import { refusal } from '../../http/refusal'
import { hashOf, newKey } from '../keys'

/** What opening a link does, waiting until then. */
export interface Link {
  purpose: 'confirm' | 'reset' | 'provider'
  /** Null for a new account, which begins when its link is opened. */
  userId: string | null
  email?: string
  passwordHash?: string
  metadata?: Record<string, unknown>
  redirectTo: string
  /** Of the key of the browser that asked. A provider's link opens nowhere else. */
  deviceHash?: Uint8Array
}

const minutes = { confirm: 24 * 60, reset: 60, provider: 2 }

/**
 * The address of a page that spends a new one-time code by a request of its own, since mail scanners open every
 * link. The code stands behind the hash sign, which no server log sees.
 */
export async function newLink(query: Query, link: Link) {
  const code = newKey()
  await query(
    `insert into link_codes (code_hash, purpose, user_id, email, password_hash, metadata, redirect_to, device_hash, expires_at)
     values ($1, $2, $3, $4, $5, $6, $7, $8, now() + make_interval(mins => $9))`,
    [
      hashOf(code),
      link.purpose,
      link.userId,
      link.email,
      link.passwordHash,
      JSON.stringify(link.metadata ?? {}),
      link.redirectTo,
      link.deviceHash,
      minutes[link.purpose],
    ],
  )
  return new URL(`/auth/link#${code}`, link.redirectTo).href
}

/** Whether a link has opened its account in this browser a moment ago, which may not have heard the answer. */
export const hasJustOpened = (device: string) =>
  `coalesce(opened_by = ${device} and used_at > now() - interval '5 minutes', false)`

/** What the code opens: once, but for the browser that has just done so. */
export async function spendLink(query: Query, code: string, deviceKey?: string) {
  const [link] = await query<SpentLink>(
    `update link_codes set used_at = coalesce(used_at, now())
     where code_hash = $1 and (purpose <> 'provider' or device_hash = $2)
       and case
         when used_at is null then expires_at > now()
         else ${hasJustOpened('$2')}
       end
     returning purpose, user_id, email, password_hash, metadata, redirect_to,
       coalesce(device_hash = $2, false) as is_from_this_device, opened_by is not null as is_repeated`,
    [hashOf(code), deviceKey && hashOf(deviceKey)],
  )
  if (link) return link
  const [spent] = await query<{ used: boolean }>(
    'select used_at is not null as used from link_codes where code_hash = $1',
    [hashOf(code)],
  )
  throw refusal(!spent ? 'link_unknown' : spent.used ? 'link_used' : 'link_expired')
}

/** Notes which account a link has opened, and where. */
export async function noteOpened(query: Query, code: string, userId: string, deviceKey?: string) {
  await query('update link_codes set user_id = $2, opened_by = $3 where code_hash = $1', [
    hashOf(code),
    userId,
    deviceKey && hashOf(deviceKey),
  ])
}

/**
 * Whether the reader of a link that opens nothing any more may have a new one, given the `link` and its `account`: one
 * that opens the account of their address, or one like the old.
 */
export const canBeRenewed = `(link.purpose <> 'provider' and (
  exists (select from users where email = link.email)
  or (link.used_at is null and coalesce(account.is_anonymous, true))))`

export interface SpentLink {
  purpose: Link['purpose']
  user_id: string | null
  email: string | null
  password_hash: string | null
  metadata: Record<string, unknown>
  redirect_to: string
  is_from_this_device: boolean
  /** It has opened the account in this browser a moment ago. */
  is_repeated: boolean
}
