import { z } from 'zod'
import { BOT_CHECK_ACTIONS } from '~/app/auth/bot-check/actions'
import type { Endpoint } from '../http/endpoint'
import { jsonBody } from '../http/json-body'
import { refusal } from '../http/refusal'
import { countAttempt } from './attempts'
import { insistOnBotCheck } from './bot-check'
import { captchaToken, emailAddress, leavesList } from './entry'
import { passwordMatches } from './passwords'
import { answerSignIn, signInWithProof } from './sign-in'

const entrySchema = z.object({
  email: emailAddress,
  password: z.string().max(1000),
  captchaToken,
  leavesList,
})

export const signInWithPassword: Endpoint = async (request, service) => {
  const { email, password, ...entry } = await jsonBody(request, entrySchema)
  await insistOnBotCheck(entry.captchaToken, BOT_CHECK_ACTIONS.login, service.settings)
  await countAttempt(request, service, 'password', email)

  const [account] = await service.database.asServer((query) => query<Account>(accountOf, [email]))
  // One comparison whatever was found: neither the answer nor its time tells who has an account.
  if (!(await passwordMatches(password, account?.password_hash))) throw refusal('invalid_credentials')
  if (!account?.user_id) throw refusal('email_not_confirmed')

  const { user_id, password_hash } = account
  const signIn = await service.database.asServer(async (query) => {
    const signIn = await signInWithProof(query, request, user_id, 'password', {
      leavesList: entry.leavesList,
    })
    // While it was compared, the owner may have chosen a new one.
    const [still] = await query('select from users where id = $1 and password_hash = $2', [
      user_id,
      password_hash,
    ])
    if (!still) throw refusal('invalid_credentials')
    return signIn
  })
  return answerSignIn(signIn, request, service.settings)
}

interface Account {
  /** Null while the address waits to be confirmed. */
  user_id: string | null
  password_hash: string
}

/** An account with a password, else the newest one that waits for its mailed link to be opened. */
const accountOf = `
  select id as user_id, password_hash from users
  where email = $1 and not is_anonymous and password_hash is not null
  union all
  (select null, password_hash from link_codes
   where email = $1 and password_hash is not null and used_at is null
     and not exists (select from users where email = $1)
   order by created_at desc limit 1)
  limit 1`
