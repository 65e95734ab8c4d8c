import type { Query } from '../../database/database'
import type { Endpoint } from '../../http/endpoint'
import { jsonBody } from '../../http/json-body'
import { refusal } from '../../http/refusal'
import { findCaller } from '../caller'
import { deviceKey } from '../entry'
import { metadataToChoosePassword, metadataWithPassword } from '../passwords'
import { accountFromProvider } from '../providers/account'
import { answerSignIn, signInWithProof } from '../sign-in'
import { tellOwner } from '../tell-owner'
import { linkCode } from './about-link'
import { type SpentLink, spendLink } from './links'
import { addressNotice } from './mails'

const entrySchema = linkCode.extend({ deviceKey: deviceKey.optional() })

/** Spends the code of a link, does what was waiting for it, and signs in whoever opened it. */
export const openLink: Endpoint = async (request, service) => {
  const { code, deviceKey } = await jsonBody(request, entrySchema)
  const { signIn, redirectTo, earlierAddress } = await service.database.asServer(async (query) => {
    const link = await spendLink(query, code, deviceKey)
    const [earlier] = await query<{ email: string | null }>('select email from users where id = $1', [
      link.user_id,
    ])
    const { userId: callerId } = await findCaller(query, request)
    const isFromHere = link.is_from_this_device || (callerId !== null && callerId === link.user_id)
    const userId = await accountBehind[link.purpose](query, link, isFromHere)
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

/**
 * Gives the address to the account that asked for it, unless another one has it by now. A password that came with it
 * counts only where it was chosen: anybody can ask for an account with somebody else's address.
 */
async function confirmAddress(
  query: Query,
  { user_id, email, password_hash, metadata }: SpentLink,
  isFromHere: boolean,
) {
  const taken = await query('select from users where email = $1 and id is distinct from $2', [email, user_id])
  if (taken.length > 0) throw refusal('user_already_exists')
  const chosen = isFromHere ? password_hash : null
  const toChoose = password_hash !== null && !isFromHere
  const [user] = await query<{ id: string }>(
    user_id
      ? `update users set email = $2, is_anonymous = false, password_hash = coalesce($3, password_hash),
           metadata = case
             when $3 is not null then ${metadataWithPassword}
             when $4 and password_hash is null then ${metadataToChoosePassword}
             else metadata
           end
         where id = $1 returning id`
      : `insert into users (email, is_anonymous, password_hash, metadata)
         select $2, false, $3, case when $4 then ${metadataToChoosePassword} else metadata end
         from (select $1::jsonb as metadata) given
         returning id`,
    [user_id ?? JSON.stringify(metadata), email, chosen, toChoose],
  )
  // No other link may replace this password later, nor let in whoever reads the mail of an earlier address.
  await query(
    'update link_codes set used_at = now() where used_at is null and (email = $1 or user_id = $2)',
    [email, user?.id],
  )
  return user?.id
}
