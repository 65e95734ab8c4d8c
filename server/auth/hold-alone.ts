import type { Query } from '../database/database'
import { endApps } from './connected-apps/end-apps'
import { cookiesOf } from './cookies'
import { hashOf } from './keys'

/**
 * Leaves an account to whoever has just confirmed its address or chosen its password. Somebody else may have begun it,
 * or be in it: their sign-ins, their applications and all that is still on its way to one of these end.
 */
export async function holdAlone(query: Query, request: Request, userId: string, signInId?: string) {
  await query('select access.end_sign_ins($1, $2)', [userId, signInId])
  await query('delete from known_devices where user_id = $1 and device_hash <> all($2)', [
    userId,
    cookiesOf(request, '-device').map(hashOf),
  ])
  await endApps(query, userId)
  await query(
    `update link_codes set used_at = coalesce(used_at, now()), opened_by = null
     where user_id = $1 or email = (select email from users where id = $1)`,
    [userId],
  )
}
