import { z } from 'zod'
import type { Query } from '../database/database'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { refusal } from '../http/refusal'
import { type SpentLink, spendLink } from './links'
import { addressNotice } from './mails'
import { metadataWithPassword } from './passwords'
import { accountFromProvider } from './providers/account'
import { answerSignIn, signInWithProof } from './sign-in'
import { tellOwner } from './tell-owner'

const entrySchema = z.object({ code: z.string().max(100), deviceKey: z.string().max(100).optional() })

/** Spends the code of a link, does what was waiting for it, and signs in whoever opened it. */
export const openLink: Endpoint = async (request, service) => {
  const { code, deviceKey } = await jsonBody(request, entrySchema)
  const { signIn, redirectTo, earlierAddress } = await service.database.transaction(async (query) => {
    const link = await spendLink(query, code, deviceKey)
    const [earlier] = await query<{ email: string | null }>('select email from users where id = $1', [
      link.user_id,
    ])
    const userId = await accountBehind[link.purpose](query, link)
    if (!userId) throw refusal('link_expired')
    const signIn = await signInWithProof(query, request, userId, link.purpose)
    return { signIn, redirectTo: link.redirect_to, earlierAddress: earlier?.email }
  })
  if (earlierAddress && earlierAddress !== signIn.user.email)
    tellOwner(addressNotice, earlierAddress, request, service)
  return answerSignIn(signIn, request, service.settings, { redirectTo })
}

const accountBehind = {
  confirm: confirmAddress,
  reset: async (_query: Query, link: SpentLink) => link.user_id,
  provider: accountFromProvider,
}

/** Gives the address to the account that asked for it, unless another one has it by now. */
async function confirmAddress(query: Query, { user_id, email, password_hash, metadata }: SpentLink) {
  const taken = await query('select from users where email = $1 and id is distinct from $2', [email, user_id])
  if (taken.length > 0) throw refusal('user_already_exists')
  const [user] = user_id
    ? await query<{ id: string }>(
        `update users set email = $2, is_anonymous = false, password_hash = coalesce($3, password_hash),
           metadata = case when $3 is null then metadata else ${metadataWithPassword} end
         where id = $1 returning id`,
        [user_id, email, password_hash],
      )
    : await query<{ id: string }>(
        `insert into users (email, is_anonymous, password_hash, metadata)
         values ($1, false, $2, $3) returning id`,
        [email, password_hash, JSON.stringify(metadata)],
      )
  // No other link may replace this password later, nor let in whoever reads the mail of an earlier address.
  await query(
    'update link_codes set used_at = now() where used_at is null and (email = $1 or user_id = $2)',
    [email, user?.id],
  )
  return user?.id
}
