/*
 * Trades a one-time code or a refresh token for a new pair of tokens, and deletes access that an
 * application gives back. `exchangeToken` checks the application, picks the exchange by grant type
 * and makes the pair; the exchange checks and spends what was brought in one statement, and
 * reports whether anything matched. The database gets hashes only, so the tokens themselves exist
 * nowhere but in the response.
 */
import type { Query } from '../../database/database'
import { bytesOf } from '../../http/bytes-of'
import type { Endpoint } from '../../http/endpoint'
import { hashOf, newKey } from '../keys'

/** Gives an application its tokens, for a code or for the token that renews them. */
export const exchangeToken: Endpoint = async (request, { database, settings }) => {
  const form = await formOf(request)
  const appId = form.get('client_id') ?? ''
  if (!settings.CONNECTED_APPS.some(({ id }) => id === appId)) return problem('invalid_client', 401)
  const exchange = exchanges[form.get('grant_type') ?? '']
  if (!exchange) return problem('unsupported_grant_type')
  const tokens = { access: newKey(), refresh: newKey() }
  const isGiven = await database.asServer((query) =>
    exchange(query, appId, form, [hashOf(tokens.access), hashOf(tokens.refresh)]),
  )
  // Exchanges return false instead of throwing, since a rollback would also undo the deletion they
  // make on failure.
  if (!isGiven) return problem('invalid_grant')
  return Response.json({
    access_token: tokens.access,
    token_type: 'Bearer',
    expires_in: 3600,
    refresh_token: tokens.refresh,
  })
}

/** Ends an application's access. As the standard asks, an unknown token is no error. */
export const endAccess: Endpoint = async (request, { database }) => {
  const form = await formOf(request)
  await database.asServer((query) =>
    query('delete from connected_apps where app_id = $1 and (access_hash = $2 or refresh_hash = $2)', [
      form.get('client_id'),
      hashOf(form.get('token') ?? ''),
    ]),
  )
  return new Response()
}

const formOf = async (request: Request) => new URLSearchParams((await bytesOf(request, 10_000)).toString())

type Exchange = (
  query: Query,
  appId: string,
  form: URLSearchParams,
  newHashes: [access: Uint8Array, refresh: Uint8Array],
) => Promise<boolean>

/** What is brought a second time was stolen at one end: then the access it gave ends. */
const exchanges: Record<string, Exchange> = {
  async authorization_code(query, appId, form, newHashes) {
    const codeHash = hashOf(form.get('code') ?? '')
    // Has to equal the S256 challenge sent with the request, so `hashOf` must remain SHA-256: its
    // 32 bytes give the 43 characters that `problemWith` insists on.
    const challenge = hashOf(form.get('code_verifier') ?? '').toString('base64url')
    // Spending and giving are one statement. Of two redemptions at once, the second finds
    // `code_hash` already null, and so inserts nothing.
    const given = await query(
      `with spent as (
         update app_requests set code_hash = null
         where code_hash = $1 and app_id = $2 and return_address = $3 and code_challenge = $4
           and code_expires_at > now()
         returning user_id, app_id
       )
       insert into connected_apps
         (user_id, app_id, code_hash, access_hash, refresh_hash, access_expires_at, expires_at)
       select user_id, app_id, $1, $5, $6, ${lifetimes} from spent
       returning id`,
      [codeHash, appId, form.get('redirect_uri'), challenge, ...newHashes],
    )
    // A code that was never redeemed has no row here, so a wrong verifier or a late arrival ends
    // nothing.
    if (given.length === 0) await query('delete from connected_apps where code_hash = $1', [codeHash])
    return given.length > 0
  },

  async refresh_token(query, appId, form, newHashes) {
    const refreshHash = hashOf(form.get('refresh_token') ?? '')
    // The right-hand sides see the old row, so `spent_refresh_hash` takes the token just brought
    // while `refresh_hash` takes the new one.
    const renewed = await query(
      `update connected_apps
       set spent_refresh_hash = refresh_hash, access_hash = $3, refresh_hash = $4,
         (access_expires_at, expires_at) = row(${lifetimes})
       where refresh_hash = $1 and app_id = $2 and expires_at > now()
       returning id`,
      [refreshHash, appId, ...newHashes],
    )
    if (renewed.length === 0)
      await query('delete from connected_apps where spent_refresh_hash = $1', [refreshHash])
    return renewed.length > 0
  },
}

/** An hour for the access itself; an application that isn't used for 90 days has to ask again. */
const lifetimes = `now() + interval '1 hour', now() + interval '90 days'`

const problem = (error: string, status = 400) => Response.json({ error }, { status })
