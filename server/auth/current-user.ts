import type { Query } from '../database/database'
import type { Endpoint } from '../http/endpoint'
import { hashesOf } from './caller'
import { cookiesOf } from './cookies'
import { answerSignIn, renewSignIn } from './sign-in'

export const currentUser: Endpoint = async (request, service) => {
  const signIn = await service.database.asServer((query) => renewSignIn(query, request))
  if (signIn) return answerSignIn(signIn, request, service.settings)
  const became = await service.database.asServer((query) => whatBecameOf(query, request))
  return Response.json({ user: null, wasMember: cookiesOf(request, '-device').length > 0, ...became })
}

/** Whether what this sign-in opened is in an account now, or was deleted with one. A guest's own is simply gone. */
async function whatBecameOf(query: Query, request: Request) {
  const [, key] = hashesOf(request)
  const [became] = await query(
    `select user_id is null as "isDeleted", user_id is not null as "isInAccount"
     from ended_sign_ins where key_hash = $1`,
    [key],
  )
  return became ?? { isDeleted: false, isInAccount: false }
}
