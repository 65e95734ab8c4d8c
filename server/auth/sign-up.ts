/*
 * Takes a wish for an account and mails a link, without writing any user yet. Checks that need
 * nobody else come first, then the bot check and the count of attempts, and only then the costly
 * hash, so a refused request never causes one. The hash and the metadata are handed to the link.
 */
import { z } from 'zod'
import { BOT_CHECK_ACTIONS } from '~/app/auth/bot-check/actions'
import type { Query } from '../database/database'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { refusal } from '../http/refusal'
import { send } from '../mail/send'
import { countAttempt } from './attempts'
import { insistOnBotCheck } from './bot-check'
import { captchaToken, deviceKey, emailAddress, metadata } from './entry'
import { hashOf } from './keys'
import { newLink } from './links/links'
import { confirmationMail } from './links/mails'
import { hashPassword, insistOnStrength } from './passwords'
import { insistOnOwnPage } from './return-address'

const entrySchema = z.object({
  email: emailAddress,
  password: z.string(),
  redirectTo: z.string(),
  metadata,
  captchaToken,
  deviceKey: deviceKey.optional(),
})

/** Mails a link. The account begins when it is opened. */
export const signUp: Endpoint = async (request, service) => {
  const { email, password, redirectTo, ...entry } = await jsonBody(request, entrySchema)
  insistOnOwnPage(redirectTo, service.settings)
  insistOnStrength(password)
  await insistOnBotCheck(entry.captchaToken, BOT_CHECK_ACTIONS.signup, service.settings)
  await countAttempt(request, service, 'sign-up', email)
  const passwordHash = await hashPassword(password)
  const link = await service.database.asServer(async (query) => {
    // Comes before the link is made, so a taken address gets neither a link nor a mail.
    await insistOnFreeAddress(query, email)
    return newLink(query, {
      purpose: 'confirm',
      userId: null,
      email,
      passwordHash,
      metadata: entry.metadata,
      redirectTo,
      deviceHash: entry.deviceKey ? hashOf(entry.deviceKey) : undefined,
    })
  })
  await send(confirmationMail(email, link), service.settings)
  return Response.json({})
}

/**
 * Guests who add an address pass through here too. The comparison is exact, so callers must hand
 * in the address as emailAddress leaves it.
 */
export async function insistOnFreeAddress(query: Query, email: string) {
  if (!z.email().max(254).safeParse(email).success) throw refusal('email_address_invalid')
  // Selects no columns, as the number of rows is all that matters.
  const taken = await query('select from users where email = $1', [email])
  if (taken.length > 0) throw refusal('user_already_exists')
}
