import { z } from 'zod'
import type { User } from '~/app/core/backend/user'
import type { Query } from '../database/database'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { refusal } from '../http/refusal'
import { send } from '../mail/send'
import type { Service } from '../service'
import { countAttempt } from './attempts'
import { callerOf, keysOf } from './caller'
import { emailAddress, metadata } from './entry'
import { hashOf } from './keys'
import { newLink } from './links/links'
import { confirmationMail } from './links/mails'
import { hashPassword, insistOnStrength, metadataWithPassword, passwordMatches } from './passwords'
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
 * Changes the signed-in user. A new address, and a password that comes with it, wait until the mailed link is
 * opened; so a guest stays one until then.
 */
export const updateUser: Endpoint = async (request, service) => {
  const change = await jsonBody(request, changeSchema)
  const { userId } = await callerOf(request, service)
  if (!userId) throw refusal('session_not_found')
  if (change.password !== undefined) insistOnStrength(change.password)

  if (change.email) await mailConfirmation(request, service, userId, { ...change, email: change.email })
  else if (change.password) await changePassword(request, service, userId, change.password)

  const [row] = await service.database.transaction((query) =>
    query<{ user: User }>(
      `update users set metadata = metadata || $2 where id = $1 returning ${userRecord} as user`,
      [userId, JSON.stringify(change.metadata ?? {})],
    ),
  )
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
  const link = await service.database.transaction(async (query) => {
    await insistOnFreeAddress(query, email)
    return newLink(query, { purpose: 'confirm', userId, email, passwordHash, redirectTo })
  })
  await send(confirmationMail(email, link), service.settings)
}

async function changePassword(request: Request, service: Service, userId: string, password: string) {
  const [user] = await service.database.transaction((query) =>
    query<{ password_hash: string | null }>(
      'select password_hash from users where id = $1 and not is_anonymous',
      [userId],
    ),
  )
  if (!user) throw refusal('session_not_found')
  if (user.password_hash && (await passwordMatches(password, user.password_hash)))
    throw refusal('same_password')
  const passwordHash = await hashPassword(password)
  await service.database.transaction(async (query) => {
    await query(`update users set password_hash = $2, metadata = ${metadataWithPassword} where id = $1`, [
      userId,
      passwordHash,
    ])
    // Whoever changes a password may be locking somebody out.
    if (user.password_hash) await endOtherWaysIn(query, userId, keysOf(request)?.key ?? '')
  })
}

async function endOtherWaysIn(query: Query, userId: string, key: string) {
  await query('delete from sign_ins where user_id = $1 and key_hash <> $2', [userId, hashOf(key)])
  await query('delete from connected_apps where user_id = $1', [userId])
  await query(`update link_codes set used_at = now() where user_id = $1 and used_at is null`, [userId])
}
