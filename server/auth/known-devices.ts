import type { Query } from '../database/database'
import { cookieDays, cookiesOf } from './cookies'
import { hashOf, newKey } from './keys'

/** Notes that this browser was signed in to an account, and answers the mark it is known by. */
export async function rememberDevice(query: Query, request: Request, userId: string) {
  const device = cookiesOf(request, '-device')[0] ?? newKey()
  await query(
    `insert into known_devices (user_id, device_hash, expires_at)
     values ($1, $2, now() + make_interval(days => $3))
     on conflict (user_id, device_hash) do update set expires_at = excluded.expires_at`,
    [userId, hashOf(device), cookieDays],
  )
  return device
}

/** The mark of a browser that was signed in to the account of this address before. */
export async function knownDevice(query: Query, request: Request, email: string) {
  const devices = cookiesOf(request, '-device')
  if (devices.length === 0) return
  const [known] = await query<{ device: string }>(
    `select encode(device_hash, 'hex') as device from known_devices
     where device_hash = any($1) and expires_at > now()
       and user_id = (select id from users where email = $2)`,
    [devices.map(hashOf), email],
  )
  return known?.device
}
