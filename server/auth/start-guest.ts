import { z } from 'zod'
import { BOT_CHECK_ACTIONS } from '~/app/auth/bot-check/actions'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { countAttempt } from './attempts'
import { insistOnBotCheck } from './bot-check'
import { captchaToken } from './entry'
import { answerSignIn, startSignIn } from './sign-in'

export const startGuest: Endpoint = async (request, service) => {
  const entry = await jsonBody(request, z.object({ captchaToken }))
  await insistOnBotCheck(entry.captchaToken, BOT_CHECK_ACTIONS.anonymous, service.settings)
  await countAttempt(request, service, 'guest')
  const signIn = await service.database.asServer(async (query) => {
    const [guest] = await query<{ id: string }>('insert into users default values returning id')
    return startSignIn(query, guest?.id ?? '')
  })
  return answerSignIn(signIn, request, service.settings)
}
