import type { Query } from '../database/database'
import { metadataToChoosePassword, metadataWithPassword } from './passwords'

interface NewAccount {
  email: string | null
  passwordHash?: string | null
  /** Of somebody who was no guest; a guest's own stays. */
  metadata?: Record<string, unknown>
  /** Somebody with another way in needs no password. */
  choosesPassword: boolean
}

/** Whose account somebody has opened. */
export interface Opened {
  userId: string
  /** Its address was confirmed by that. Until now it was a guest's, or there was none. */
  isNew: boolean
}

/** Makes an account of a guest's list for whoever has confirmed their address, or else begins an empty one. */
export async function beginAccount(
  query: Query,
  guestId: string | null,
  { email, passwordHash, metadata = {}, choosesPassword }: NewAccount,
): Promise<Opened> {
  const [user] = await query<{ id: string }>(
    // Held, since somebody else may be confirming an address for the same list.
    `with guest as (select id, metadata from users where id = $1 and is_anonymous for update)
     insert into users (id, email, is_anonymous, password_hash, metadata)
     select id, $2, false, $3, ${choosesPassword ? metadataToChoosePassword : metadataWithPassword}
     from (
       select coalesce(guest.id, gen_random_uuid()) as id, coalesce(guest.metadata, $4) as metadata
       from (select) one left join guest on true
     ) beginner
     on conflict (id) do update set
       email = excluded.email, is_anonymous = false, password_hash = excluded.password_hash, metadata = excluded.metadata
     returning id`,
    [guestId, email, passwordHash ?? null, JSON.stringify(metadata)],
  )
  if (!user) throw new Error('No account was begun')
  return { userId: user.id, isNew: true }
}
