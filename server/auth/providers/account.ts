/*
 * Turns a spent provider link into an account, trying the stored identity first, then the email
 * address, then a new account. Each path without a stored identity ends by saving one.
 */
import type { Query } from '../../database/database'
import { refusal } from '../../http/refusal'
import { beginAccount, type Opened } from '../begin-account'
import type { SpentLink } from '../links/links'

/** The account of somebody whom a provider vouches for: theirs already, or that of their address, or a new one. */
export async function accountFromProvider(
  query: Query,
  { user_id, email, metadata }: SpentLink,
): Promise<Opened> {
  const identity = [metadata.provider, metadata.subject]
  const [known] = await query<{ user_id: string }>(
    'select user_id from identities where provider = $1 and subject = $2',
    identity,
  )
  // A known identity needs no email, so somebody whose address has changed at the provider still
  // reaches the same account.
  if (known) return { userId: known.user_id, isNew: false }
  if (!email) throw refusal('provider_email_unproven')
  const [theirs] = await query<{ id: string }>('select id from users where email = $1', [email])
  const opened = theirs
    ? { userId: theirs.id, isNew: false }
    : await beginAccount(query, user_id, { email, choosesPassword: false })
  // From the next visit on, this row answers the first query.
  await query('insert into identities (provider, subject, user_id) values ($1, $2, $3)', [
    ...identity,
    opened.userId,
  ])
  return opened
}
