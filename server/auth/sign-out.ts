import type { Endpoint } from '../http/endpoint'
import { keysOf } from './caller'
import { hashOf } from './keys'
import { forgetCookie } from './sign-in'

export const signOut: Endpoint = async (request, service) => {
  const keys = keysOf(request)
  if (!keys) return Response.json({})
  await service.database.transaction((query) =>
    query('delete from sign_ins where cookie_hash = any($1) and key_hash = $2', [
      keys.cookies.map(hashOf),
      hashOf(keys.key),
    ]),
  )
  return Response.json({}, { headers: forgetCookie(request) })
}
