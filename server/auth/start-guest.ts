import { z } from 'zod'
import { BOT_CHECK_ACTIONS } from '~/app/auth/bot-check/actions'
import type { Query } from '../database/database'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { countAttempt } from './attempts'
import { insistOnBotCheck } from './bot-check'
import { cookiesOf } from './cookies'
import { captchaToken } from './entry'
import { answerSignIn, renewSignIn, startSignIn } from './sign-in'

/** Starts a guest, or goes on with the one whose list waits on this device. */
export const startGuest: Endpoint = async (request, service) => {
  const entry = await jsonBody(request, z.object({ captchaToken }))
  await insistOnBotCheck(entry.captchaToken, BOT_CHECK_ACTIONS.anonymous, service.settings)
  await countAttempt(request, service, 'guest')
  const signIn = await service.database.transaction(
    async (query) => (await waitingGuest(query, request)) ?? (await newGuest(query)),
  )
  return answerSignIn(signIn, request, service.settings)
}

async function waitingGuest(query: Query, request: Request) {
  const [key] = cookiesOf(request, '-guest')
  // Shown in the way of the phone shells, which have both halves in one.
  const headers = { authorization: `Bearer ${key}` }
  const signIn = key ? await renewSignIn(query, new Request(request.url, { headers })) : null
  return signIn && { ...signIn, guest: '' }
}

async function newGuest(query: Query) {
  const [guest] = await query<{ id: string }>('insert into users default values returning id')
  return startSignIn(query, guest?.id ?? '')
}
