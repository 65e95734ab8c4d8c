/*
 * Deletes the sign-in on the server first, then empties both cookies, leaving the device cookie
 * alone.
 */
import type { Endpoint } from '../http/endpoint'
import { withCookies } from './cookies'
import { endSignIn } from './sign-in'

export const signOut: Endpoint = async (request, service) => {
  await service.database.asServer((query) => endSignIn(query, request))
  return withCookies(Response.json({}), request, { '': '', '-key': '' })
}
