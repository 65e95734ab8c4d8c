import type { ListInShort } from '~/app/auth/list-on-device/list-on-device'
import type { Endpoint } from '../http/endpoint'
import { findCaller } from './caller'

/** What a guest has planned on this device: before somebody signs in there, they hear what becomes of it. */
export const listHere: Endpoint = async (request, service) => {
  const [guest] = await service.database.asServer(async (query) => {
    const { userId } = await findCaller(query, request)
    return query<{ list: ListInShort | null }>(
      'select access.list_in_short(id) as list from users where id = $1 and is_anonymous',
      [userId],
    )
  })
  return Response.json({ list: guest?.list ?? null })
}
