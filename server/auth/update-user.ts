import { z } from 'zod'
import type { User } from '~/app/core/backend/user'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { refusal } from '../http/refusal'
import { send } from '../mail/send'
import type { Service } from '../service'
import { countAttempt } from './attempts'
import { changePassword } from './change-password'
import { emailAddress, metadata } from './entry'
import { newLink } from './links/links'
import { confirmationMail } from './links/mails'
import { ownerOf } from './owner'
import { hashPassword, insistOnStrength } from './passwords'
import { insistOnOwnPage } from './return-address'
import { userRecord } from './sign-in'
import { insistOnFreeAddress } from './sign-up'

const changeSchema = z.object({
  email: emailAddress.optional(),
  password: z.string().optional(),
  metadata,
  redirectTo: z.string().optional(),
})

/**
 * Changes the signed-in user. A guest's address, and a password that comes with it, wait until the mailed link is
 * opened; once confirmed, the address stays.
 */
export const updateUser: Endpoint = async (request, service) => {
  const change = await jsonBody(request, changeSchema)
  const owner = await service.database.asServer((query) => ownerOf(query, request))
  if (change.password !== undefined) insistOnStrength(change.password)

  if (change.email) {
    if (owner.email) throw refusal('user_already_exists')
    await mailConfirmation(request, service, owner.user_id, { ...change, email: change.email })
  } else if (change.password) await changePassword(request, service, owner, change.password)

  const [row] = await service.database.asServer((query) =>
    query<{ user: User }>(
      // Whoever plans along reads their name in it: it must not grow with every change. And meanwhile the list may have
      // become the account of somebody else.
      `update users set metadata = metadata || $2
       where id = $1 and email is not distinct from $3 and length((metadata || $2)::text) <= 20000
       returning ${userRecord} as user`,
      [owner.user_id, JSON.stringify(change.metadata ?? {}), owner.email],
    ),
  )
  if (!row) throw refusal('request_too_large')
  return Response.json(row)
}

async function mailConfirmation(
  request: Request,
  service: Service,
  userId: string,
  { email, password, redirectTo = '' }: { email: string; password?: string; redirectTo?: string },
) {
  insistOnOwnPage(redirectTo, service.settings)
  await countAttempt(request, service, 'sign-up', email)
  const passwordHash = password && (await hashPassword(password))
  const link = await service.database.asServer(async (query) => {
    await insistOnFreeAddress(query, email)
    // An address that was mistyped must not open this list, nor get another link to it.
    await query(
      'update link_codes set used_at = now() where user_id = $1 and email <> $2 and used_at is null',
      [userId, email],
    )
    return newLink(query, { purpose: 'confirm', userId, email, passwordHash, redirectTo })
  })
  await send(confirmationMail(email, link), service.settings)
}
