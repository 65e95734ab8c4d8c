import type { Query } from '../database/database'
import type { Endpoint } from '../http/endpoint'
import { hashesOf } from './caller'
import { cookiesOf } from './cookies'
import { answerSignIn, renewSignIn } from './sign-in'

export const currentUser: Endpoint = async (request, service) => {
  const signIn = await service.database.asServer((query) => renewSignIn(query, request))
  if (signIn) return answerSignIn(signIn, request, service.settings)
  const isDeleted = await service.database.asServer((query) => belongedToDeletedAccount(query, request))
  return Response.json({ user: null, wasMember: cookiesOf(request, '-device').length > 0, isDeleted })
}

async function belongedToDeletedAccount(query: Query, request: Request) {
  const [, key] = hashesOf(request)
  return (await query('select from deleted_sign_ins where key_hash = $1', [key])).length > 0
}
