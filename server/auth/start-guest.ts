import { z } from 'zod'
import { BOT_CHECK_ACTIONS } from '~/app/auth/bot-check/actions'
import type { User } from '~/app/core/backend/user'
import type { Query } from '../database/database'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { countAttempt } from './attempts'
import { insistOnBotCheck } from './bot-check'
import { cookiesOf } from './cookies'
import { captchaToken } from './entry'
import { hashOf } from './keys'
import { answerSignIn, type NewSignIn, renewSignIn, startSignIn } from './sign-in'

/** Starts a guest, or goes on with the one whose list waits on this device. */
export const startGuest: Endpoint = async (request, service) => {
  const entry = await jsonBody(request, z.object({ captchaToken }))
  await insistOnBotCheck(entry.captchaToken, BOT_CHECK_ACTIONS.anonymous, service.settings)
  await countAttempt(request, service, 'guest')
  const signIn = await service.database.asServer(
    async (query) => (await waitingGuest(query, request)) ?? (await newGuest(query)),
  )
  return answerSignIn(signIn, request, service.settings)
}

async function waitingGuest(query: Query, request: Request): Promise<NewSignIn | null> {
  const [keys] = cookiesOf(request, '-guest')
  if (!keys) return null
  // Shown in the way of the phone shells, which have both halves in one.
  const headers = { authorization: `Bearer ${keys}` }
  const signIn = await renewSignIn(query, new Request(request.url, { headers }))
  if (signIn) return { ...signIn, guest: '' }
  // Their list may be in an account by now. With their old key, the device is told so, and asks them to sign in.
  const [cookie = '', key = ''] = keys.split('.')
  const [moved] = await query<{ user: User }>(
    `select json_build_object(
       'id', user_id, 'email', null, 'is_anonymous', true, 'created_at', now(), 'last_sign_in_at', now(),
       'user_metadata', json_build_object()) as user
     from ended_sign_ins where key_hash = $1 and user_id is not null`,
    [hashOf(key)],
  )
  return moved ? { cookie, key, user: moved.user, guest: '' } : null
}

async function newGuest(query: Query) {
  const [guest] = await query<{ id: string }>('insert into users default values returning id')
  return startSignIn(query, guest?.id ?? '')
}
