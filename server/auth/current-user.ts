import type { Endpoint } from '../http/endpoint'
import { cookiesOf } from './cookies'
import { answerSignIn, renewSignIn } from './sign-in'

export const currentUser: Endpoint = async (request, service) => {
  const signIn = await service.database.transaction((query) => renewSignIn(query, request))
  if (signIn) return answerSignIn(signIn, request, service.settings)
  return Response.json({ user: null, wasMember: cookiesOf(request, '-device').length > 0 })
}
