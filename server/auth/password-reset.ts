/*
 * Takes an address, checks the request, and answers with an empty object while the lookup and the
 * mail go on in the background. Whatever can refuse a request runs before that point, so a refusal
 * depends on the request and not on the account.
 */
import { z } from 'zod'
import { BOT_CHECK_ACTIONS } from '~/app/auth/bot-check/actions'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { send } from '../mail/send'
import type { Service } from '../service'
import { countAttempt } from './attempts'
import { insistOnBotCheck } from './bot-check'
import { captchaToken, deviceKey, emailAddress } from './entry'
import { hashOf } from './keys'
import { newLink } from './links/links'
import { passwordMail } from './links/mails'
import { insistOnOwnPage } from './return-address'

const entrySchema = z.object({
  email: emailAddress,
  redirectTo: z.string(),
  captchaToken,
  deviceKey: deviceKey.optional(),
})

/** Answers before it looks for the account, so that neither words nor time tell whether there is one. */
export const sendPasswordReset: Endpoint = async (request, service) => {
  const { email, redirectTo, ...entry } = await jsonBody(request, entrySchema)
  insistOnOwnPage(redirectTo, service.settings)
  await insistOnBotCheck(entry.captchaToken, BOT_CHECK_ACTIONS.passwordReset, service.settings)
  await countAttempt(request, service, 'password-reset', email)
  // Without a device key the link carries no device hash.
  const deviceHash = entry.deviceKey ? hashOf(entry.deviceKey) : undefined
  // Not awaited on purpose. The catch has to stay, since a rejection that nobody handles ends a
  // Node.js process by default.
  mailLink(service, { email, redirectTo, deviceHash }).catch((error: Error) =>
    console.error('A reset mail was not sent:', error.stack),
  )
  return Response.json({})
}

async function mailLink(
  service: Service,
  asked: { email: string; redirectTo: string; deviceHash?: Uint8Array },
) {
  const { email } = asked
  // With no account for the address, user is undefined, so no link is made and no mail goes out.
  const link = await service.database.asServer(async (query) => {
    const [user] = await query<{ id: string }>('select id from users where email = $1', [email])
    return user && newLink(query, { purpose: 'reset', userId: user.id, ...asked })
  })
  if (link) await send(passwordMail(email, link), service.settings)
}
