import type { Endpoint } from '../http/endpoint'
import { keysOf } from './caller'
import { answerSignIn, renewSignIn } from './sign-in'

export const currentUser: Endpoint = async (request, service) => {
  const keys = keysOf(request)
  const signIn = keys && (await service.database.transaction((query) => renewSignIn(query, keys)))
  return signIn ? answerSignIn(signIn, request, service.settings) : Response.json({ user: null })
}
