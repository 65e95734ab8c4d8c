import type { Query } from '../../database/database'
import type { Endpoint } from '../../http/endpoint'
import { jsonBody } from '../../http/json-body'
import { refusal } from '../../http/refusal'
import { beginAccount, type Opened } from '../begin-account'
import { findCaller } from '../caller'
import { leavesList } from '../entry'
import { accountFromProvider } from '../providers/account'
import { answerSignIn, signInWithProof } from '../sign-in'
import { linkAndDevice } from './about-link'
import { noteOpened, type SpentLink, spendLink } from './links'

const entrySchema = linkAndDevice.extend({ leavesList })

/** Spends the code of a link, does what was waiting for it, and signs in whoever opened it. */
export const openLink: Endpoint = async (request, service) => {
  const { code, deviceKey, leavesList } = await jsonBody(request, entrySchema)
  const { signIn, redirectTo } = await service.database.asServer(async (query) => {
    const link = await spendLink(query, code, deviceKey)
    const { userId, isNew } = await accountBehind(query, link, request, leavesList)
    const signIn = await signInWithProof(query, request, userId, link.purpose, { isNew, leavesList })
    await noteOpened(query, code, userId, deviceKey)
    return { signIn, redirectTo: link.redirect_to }
  })
  return answerSignIn(signIn, request, service.settings, { redirectTo })
}

async function accountBehind(
  query: Query,
  link: SpentLink,
  request: Request,
  leavesList?: boolean,
): Promise<Opened> {
  if (link.purpose === 'reset' || link.is_repeated) {
    if (!link.user_id) throw refusal('link_expired')
    return { userId: link.user_id, isNew: false }
  }
  if (link.purpose === 'provider') {
    return accountFromProvider(query, leavesList ? { ...link, user_id: null } : link)
  }
  const { userId } = await findCaller(query, request)
  const isFromHere = link.is_from_this_device || (userId !== null && userId === link.user_id)
  return confirmAddress(query, link, isFromHere)
}

/**
 * Anybody can ask for an account with somebody else's address. So what was chosen with it, such as a password, a name or
 * the newsletter, counts only where it was chosen, and family links made elsewhere get a new address.
 */
async function confirmAddress(query: Query, link: SpentLink, isFromHere: boolean) {
  const taken = await query('select from users where email = $1', [link.email])
  if (taken.length > 0) throw refusal('user_already_exists')
  if (isFromHere) {
    const { password_hash: passwordHash } = link
    return beginAccount(query, link.user_id, { ...link, passwordHash, choosesPassword: !passwordHash })
  }
  await query(`update users set metadata = '{}' where id = $1 and is_anonymous`, [link.user_id])
  const opened = await beginAccount(query, link.user_id, { email: link.email, choosesPassword: true })
  await query('select access.renew_family_links($1)', [opened.userId])
  return opened
}
