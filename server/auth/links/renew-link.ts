import type { Query } from '../../database/database'
import type { Endpoint } from '../../http/endpoint'
import { jsonBody } from '../../http/json-body'
import { refusal } from '../../http/refusal'
import { send } from '../../mail/send'
import { countAttempt } from '../attempts'
import { hashOf } from '../keys'
import { linkCode } from './about-link'
import { canBeRenewed, type Link, newLink, type SpentLink } from './links'
import { confirmationMail, passwordMail } from './mails'

/** Mails a new link to the address of one that opens nothing any more: only its reader can ask for that. */
export const renewLink: Endpoint = async (request, service) => {
  const { code } = await jsonBody(request, linkCode)
  const old = await service.database.asServer((query) => findLink(query, code))
  await countAttempt(request, service, 'password-reset', old.email)
  const mail = await service.database.asServer((query) => mailAgain(query, old))
  await send(mail, service.settings)
  return Response.json({})
}

type OldLink = SpentLink & { email: string; device_hash: Uint8Array | null }

async function findLink(query: Query, code: string) {
  const [link] = await query<OldLink>(
    `select purpose, user_id, link.email, link.password_hash, link.metadata, redirect_to, device_hash
     from link_codes link left join users account on account.id = user_id
     where code_hash = $1 and ${canBeRenewed}`,
    [hashOf(code)],
  )
  if (!link) throw refusal('link_unknown')
  return link
}

/** Asks again for what the old link was for. Where the address has an account by now, the new one opens that. */
async function mailAgain(query: Query, old: OldLink) {
  const [account] = await query<{ id: string }>('select id from users where email = $1', [old.email])
  if (account) {
    const redirectTo = new URL('/reset-password', old.redirect_to).href
    const link: Link = { purpose: 'reset', userId: account.id, email: old.email, redirectTo }
    return passwordMail(old.email, await newLink(query, link))
  }
  const link = await newLink(query, {
    purpose: 'confirm',
    userId: old.user_id,
    email: old.email,
    passwordHash: old.password_hash ?? undefined,
    metadata: old.metadata,
    redirectTo: old.redirect_to,
    deviceHash: old.device_hash ?? undefined,
  })
  return confirmationMail(old.email, link)
}
