import type { Endpoint } from '../http/endpoint'
import { findCaller } from './caller'
import { withCookies } from './cookies'
import { endSignIn } from './sign-in'

export const signOut: Endpoint = async (request, service) => {
  await service.database.transaction(async (query) => {
    const { userId } = await findCaller(query, request)
    // Whoever comes next to a shared device finds the link in its history.
    await query('update link_codes set opened_by = null where user_id = $1', [userId])
    await endSignIn(query, request)
  })
  return withCookies(Response.json({}), request, { '': '', '-key': '' })
}
