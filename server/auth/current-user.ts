import type { Endpoint } from '../http/endpoint'
import { answerSignIn, renewSignIn } from './sign-in'

export const currentUser: Endpoint = async (request, service) => {
  const signIn = await service.database.transaction((query) => renewSignIn(query, request))
  return signIn ? answerSignIn(signIn, request, service.settings) : Response.json({ user: null })
}
