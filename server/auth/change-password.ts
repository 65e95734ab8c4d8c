import type { Query } from '../database/database'
import { refusal } from '../http/refusal'
import type { Service } from '../service'
import { cookiesOf } from './cookies'
import { hashOf } from './keys'
import { passwordNotice } from './links/mails'
import type { Owner } from './owner'
import { hashPassword, metadataWithPassword, passwordMatches } from './passwords'
import { tellOwner } from './tell-owner'

export async function changePassword(request: Request, service: Service, owner: Owner, password: string) {
  if (!owner.email) throw refusal('session_not_found')
  if (owner.password_hash && (await passwordMatches(password, owner.password_hash)))
    throw refusal('same_password')

  const passwordHash = await hashPassword(password)
  await service.database.asServer(async (query) => {
    await query(`update users set password_hash = $2, metadata = ${metadataWithPassword} where id = $1`, [
      owner.user_id,
      passwordHash,
    ])
    // Whoever changes a password, or asks for a link to set one, may be locking somebody out.
    if (owner.password_hash || owner.proof === 'reset') await endOtherWaysIn(query, owner, request)
  })
  if (owner.password_hash || !owner.is_fresh) tellOwner(passwordNotice, owner.email, request, service)
}

async function endOtherWaysIn(query: Query, { user_id, sign_in_id }: Owner, request: Request) {
  await query('delete from sign_ins where user_id = $1 and id <> $2', [user_id, sign_in_id])
  await query('delete from known_devices where user_id = $1 and device_hash <> all($2)', [
    user_id,
    cookiesOf(request, '-device').map(hashOf),
  ])
  await query('delete from connected_apps where user_id = $1', [user_id])
  await query(`update link_codes set used_at = now() where user_id = $1 and used_at is null`, [user_id])
}
