/*
 * Replaces the password of an owner who has an address and has shown proof, and refuses the one
 * already in use. Hashing comes before the transaction, so no lock is held meanwhile; inside it,
 * the user's row is locked before the sign-in is looked up again.
 */
import { refusal } from '../http/refusal'
import type { Service } from '../service'
import { holdAlone } from './hold-alone'
import { passwordNotice } from './links/mails'
import { insistOnProof, type Owner, ownerOf } from './owner'
import { hashPassword, metadataWithPassword, passwordMatches } from './passwords'
import { tellOwner } from './tell-owner'

export async function changePassword(request: Request, service: Service, owner: Owner, password: string) {
  if (!owner.email) throw refusal('session_not_found')
  insistOnProof(owner)
  if (owner.password_hash && (await passwordMatches(password, owner.password_hash)))
    throw refusal('same_password')

  const passwordHash = await hashPassword(password)
  await service.database.asServer(async (query) => {
    // Another device may have put this one out while the password was hashed.
    await query('select from users where id = $1 for update', [owner.user_id])
    await ownerOf(query, request)
    await query(`update users set password_hash = $2, metadata = ${metadataWithPassword} where id = $1`, [
      owner.user_id,
      passwordHash,
    ])
    await holdAlone(query, request, owner.user_id, owner.sign_in_id)
  })
  // Comes after the transaction, so a failed change announces nothing. A first password set from a
  // fresh sign-in sends no notice.
  if (owner.password_hash || !owner.is_fresh) tellOwner(passwordNotice, owner.email, request, service)
}
