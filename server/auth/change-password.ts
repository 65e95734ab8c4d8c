import type { Query } from '../database/database'
import { refusal } from '../http/refusal'
import type { Service } from '../service'
import { keysOf } from './caller'
import { cookiesOf } from './cookies'
import { hashOf } from './keys'
import { passwordNotice } from './links/mails'
import { hashPassword, metadataWithPassword, passwordMatches } from './passwords'
import type { Proof } from './sign-in'
import { tellOwner } from './tell-owner'

/**
 * Changes the password of whoever proved in the last minutes that the account is theirs: a borrowed tablet that is
 * still signed in is no proof. Where there is no other way in yet, the first password may be chosen at any time.
 */
export async function changePassword(request: Request, service: Service, password: string) {
  const owner = await service.database.transaction((query) => ownerOf(query, request))
  if (!owner) throw refusal('session_not_found')
  if (owner.has_way_in && !owner.is_fresh) throw refusal('fresh_proof_needed')
  if (owner.password_hash && (await passwordMatches(password, owner.password_hash)))
    throw refusal('same_password')

  const passwordHash = await hashPassword(password)
  await service.database.transaction(async (query) => {
    await query(`update users set password_hash = $2, metadata = ${metadataWithPassword} where id = $1`, [
      owner.user_id,
      passwordHash,
    ])
    // Whoever changes a password, or asks for a link to set one, may be locking somebody out.
    if (owner.password_hash || owner.proof === 'reset') await endOtherWaysIn(query, owner, request)
  })
  if (owner.password_hash || !owner.is_fresh) tellOwner(passwordNotice, owner.email, request, service)
}

interface Owner {
  user_id: string
  sign_in_id: string
  email: string
  password_hash: string | null
  proof: Proof | null
  is_fresh: boolean
  has_way_in: boolean
}

async function ownerOf(query: Query, request: Request) {
  const keys = keysOf(request)
  if (!keys) return
  const [owner] = await query<Owner>(
    `select users.id as user_id, sign_ins.id as sign_in_id, email, password_hash, proof,
       proof is not null and sign_ins.created_at > now() - interval '10 minutes' as is_fresh,
       password_hash is not null or exists (select from identities where user_id = users.id) as has_way_in
     from sign_ins join users on users.id = sign_ins.user_id
     where cookie_hash = any($1) and key_hash = $2 and expires_at > now() and not is_anonymous`,
    [keys.cookies.map(hashOf), hashOf(keys.key)],
  )
  return owner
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
