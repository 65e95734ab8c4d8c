import type { Endpoint } from '../../http/endpoint'
import { leadTo } from '../../http/lead-to'
import { countAttempt } from '../attempts'
import { hashOf, newKey } from '../keys'

/** Where an application sends its user to. They go on to the page that asks for their permission. */
export const askForAccess: Endpoint = async (request, service) => {
  const asked = new URL(request.url).searchParams
  const app = service.settings.CONNECTED_APPS.find(({ id }) => id === asked.get('client_id'))
  const returnAddress = asked.get('redirect_uri') ?? ''
  // Nobody is sent on to an address that isn't the application's own.
  if (!app?.returnAddresses.includes(returnAddress)) return leadTo('/oauth/consent')

  const state = asked.get('state')
  const error = problemWith(asked)
  if (error) return leadTo(withAnswer(returnAddress, { error, state }))

  await countAttempt(request, service, 'connect-app')
  const id = newKey()
  await service.database.asServer((query) =>
    query(
      `insert into app_requests (id_hash, app_id, return_address, state, code_challenge, expires_at)
       values ($1, $2, $3, $4, $5, now() + interval '10 minutes')`,
      [hashOf(id), app.id, returnAddress, state, asked.get('code_challenge')],
    ),
  )
  return leadTo(`/oauth/consent?authorization_id=${id}`)
}

function problemWith(asked: URLSearchParams) {
  if (asked.get('response_type') !== 'code') return 'unsupported_response_type'
  const isProtected =
    asked.get('code_challenge_method') === 'S256' && /^[\w-]{43}$/.test(asked.get('code_challenge') ?? '')
  return isProtected ? null : 'invalid_request'
}

/** The application's return address with our answer, whatever its query holds already. */
export function withAnswer(returnAddress: string, answer: Record<string, string | null>) {
  const address = new URL(returnAddress)
  for (const [name, value] of Object.entries(answer)) {
    if (value !== null) address.searchParams.set(name, value)
  }
  return address.href
}
