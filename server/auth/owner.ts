import type { Query } from '../database/database'
import { refusal } from '../http/refusal'
import { hashesOf } from './caller'
import type { Proof } from './sign-in'

/** Whoever changes their account, and how they proved that it is theirs. */
export interface Owner {
  user_id: string
  sign_in_id: string
  /** Null for a guest. */
  email: string | null
  password_hash: string | null
  proof: Proof | null
  is_fresh: boolean
  has_way_in: boolean
}

export async function ownerOf(query: Query, request: Request) {
  const [owner] = await query<Owner>(
    `select users.id as user_id, sign_ins.id as sign_in_id, email, password_hash, proof,
       proof is not null and sign_ins.created_at > now() - interval '10 minutes' as is_fresh,
       password_hash is not null or exists (select from identities where user_id = users.id) as has_way_in
     from sign_ins join users on users.id = sign_ins.user_id
     where cookie_hash = any($1) and key_hash = $2 and expires_at > now()`,
    hashesOf(request),
  )
  if (!owner) throw refusal('session_not_found')
  return owner
}

/**
 * Lets only those change the password who proved in the last minutes that the account is theirs: a borrowed tablet that
 * is still signed in is no proof. The first one can wait: until then only whoever confirmed the address is signed in.
 */
export function insistOnProof({ has_way_in, is_fresh }: Owner) {
  if (has_way_in && !is_fresh) throw refusal('fresh_proof_needed')
}
