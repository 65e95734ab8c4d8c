/*
 * Shows somebody signed in which application asks for access, takes their yes or no, and tells the
 * browser where to go next. The endpoints share `withRequest`, which looks up the caller before
 * and after the work within one transaction. The state lives in `app_requests`: `user_id` is null
 * until somebody decides, and from then on the request answers to that person alone, until it
 * expires.
 */
import { z } from 'zod'
import type { Query } from '../../database/database'
import type { Endpoint } from '../../http/endpoint'
import { jsonBody } from '../../http/json-body'
import { refusal } from '../../http/refusal'
import { findCaller } from '../caller'
import { hashOf, newKey } from '../keys'
import { withAnswer } from './ask-for-access'

const entrySchema = z.object({ authorization_id: z.string().max(2048) })

/** Which application asks. Once decided, the way back to it instead, for whoever decided. */
export const requestDetails: Endpoint = (request, service) =>
  withRequest(request, service, async (query, id, userId) => {
    const [asked] = await query<AppRequest>(
      `select * from app_requests
       where id_hash = $1 and expires_at > now() and (user_id is null or user_id = $2)`,
      [id, userId],
    )
    if (!asked) throw refusal('authorization_unknown')
    if (asked.user_id) return wayBack(query, asked)
    const app = service.settings.CONNECTED_APPS.find((app) => app.id === asked.app_id)
    // Without a name in the settings, or without the application itself, `name` is undefined and
    // the JSON holds an empty `client`.
    return { client: { name: app?.name } }
  })

export const approve: Endpoint = (request, service) => decide(request, service, true)
export const deny: Endpoint = (request, service) => decide(request, service, false)

const decide = (request: Request, service: Parameters<Endpoint>[1], approved: boolean) =>
  withRequest(request, service, async (query, id, userId) => {
    // Check and change are one statement, so of two people deciding at once only one gets the row.
    // Turning an approval into a denial matches nothing either.
    const [decided] = await query<AppRequest>(
      `update app_requests set user_id = $2, approved = $3
       where id_hash = $1 and expires_at > now()
         -- The same again, since the answer may have got lost.
         and (user_id is null or (user_id, approved) = ($2, $3))
       returning *`,
      [id, userId, approved],
    )
    if (!decided) throw refusal('authorization_unknown')
    return wayBack(query, decided)
  })

interface AppRequest {
  id_hash: Uint8Array
  app_id: string
  return_address: string
  state: string | null
  user_id: string | null
  approved: boolean | null
}

async function withRequest(
  request: Request,
  service: Parameters<Endpoint>[1],
  work: (query: Query, id: Uint8Array, userId: string) => Promise<object>,
) {
  const { authorization_id } = await jsonBody(request, entrySchema)
  const answer = await service.database.asServer(async (query) => {
    const insistOnCaller = async () => {
      const { userId } = await findCaller(query, request)
      if (!userId) throw refusal('session_not_found')
      return userId
    }
    const answer = await work(query, hashOf(authorization_id), await insistOnCaller())
    // The account's owner may have put this device out meanwhile, and its applications.
    await insistOnCaller()
    return answer
  })
  return Response.json(answer)
}

/** Back to the application: with a new one-time code, or with the refusal. */
async function wayBack(query: Query, { id_hash, return_address, state, approved }: AppRequest) {
  if (!approved) return { redirect_url: withAnswer(return_address, { error: 'access_denied', state }) }
  // Every approved way back overwrites `code_hash`, so an earlier code that wasn't redeemed stops
  // working. Only the hash is kept; the code itself leaves in the address.
  const code = newKey()
  await query(
    `update app_requests set code_hash = $2, code_expires_at = now() + interval '1 minute' where id_hash = $1`,
    [id_hash, hashOf(code)],
  )
  return { redirect_url: withAnswer(return_address, { code, state }) }
}
