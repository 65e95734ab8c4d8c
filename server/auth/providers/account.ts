import type { Query } from '../../database/database'
import { refusal } from '../../http/refusal'
import type { SpentLink } from '../links/links'
import { metadataWithPassword } from '../passwords'

/** The account of somebody whom a provider vouches for: theirs already, or that of their address, or a new one. */
export async function accountFromProvider(query: Query, { user_id, email, metadata }: SpentLink) {
  const identity = [metadata.provider, metadata.subject]
  const [known] = await query<{ user_id: string }>(
    'select user_id from identities where provider = $1 and subject = $2',
    identity,
  )
  if (known) return known.user_id
  if (!email) throw refusal('provider_email_unproven')
  const [user] = await query<{ id: string }>(
    `with found as (select id from users where email = $1),
     guest as (
       update users set email = $1, is_anonymous = false, metadata = ${metadataWithPassword}
       where id = $2 and is_anonymous and not exists (select from found) returning id
     ),
     newcomer as (
       insert into users (email, is_anonymous)
       select $1, false where not exists (select from found union all select from guest) returning id
     )
     select id from found union all select id from guest union all select id from newcomer`,
    [email, user_id],
  )
  await query('insert into identities (provider, subject, user_id) values ($1, $2, $3)', [
    ...identity,
    user?.id,
  ])
  return user?.id
}
