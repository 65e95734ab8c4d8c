import type { Endpoint } from '../../http/endpoint'
import { jsonBody } from '../../http/json-body'
import { hashOf } from '../keys'
import { linkCode } from './about-link'

/** Ends a link that its reader never asked for. Whoever did, perhaps mistyping an address, keeps all they have. */
export const endLink: Endpoint = async (request, service) => {
  const { code } = await jsonBody(request, linkCode)
  await service.database.asServer((query) =>
    query('update link_codes set used_at = now() where code_hash = $1 and used_at is null', [hashOf(code)]),
  )
  return Response.json({})
}
