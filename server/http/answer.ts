import { authEndpoints } from '../auth/endpoints'
import { backupEndpoints } from '../backup/endpoints'
import { dataEndpoints } from '../data/endpoints'
import { fileEndpoints } from '../files/endpoints'
import type { Service } from '../service'
import { backendPath } from './backend-path'
import type { Endpoints } from './endpoint'
import { headersForOrigin } from './origin'
import { refusal, refusalToTell } from './refusal'

/** All that the backend answers, one line for each area. */
const endpoints: Endpoints = {
  ...authEndpoints,
  // Before the procedures of the database, as it is called like one of them.
  ...backupEndpoints,
  ...dataEndpoints,
  ...fileEndpoints,
}

/** Answers one request to the backend. Whatever goes wrong becomes a refusal; its cause stays in the log. */
export async function answer(request: Request, service: Service): Promise<Response> {
  let headers: Record<string, string> = {}
  let response: Response
  try {
    headers = headersForOrigin(request, service.settings)
    response =
      request.method === 'OPTIONS' ? new Response(null, { status: 204 }) : await dispatch(request, service)
  } catch (error) {
    const { message, code, details, status = 500 } = refusalToTell(error)
    response = Response.json({ message, code, details }, { status })
  }
  for (const [name, value] of Object.entries({ 'x-content-type-options': 'nosniff', ...headers })) {
    response.headers.set(name, value)
  }
  if (!response.headers.has('cache-control')) response.headers.set('cache-control', 'no-store')
  return response
}

function dispatch(request: Request, service: Service) {
  const path = new URL(request.url).pathname.slice(backendPath.length)
  for (const { method, pattern, endpoint } of routes) {
    const match = method === request.method && pattern.exec(path)
    if (match) return endpoint(request, service, match.groups ?? {})
  }
  throw refusal('address_unknown')
}

const routes = Object.entries(endpoints).map(([route, endpoint]) => {
  const [method, path = ''] = route.split(' ')
  return { method, endpoint, pattern: new RegExp(`^${path.replace(/:(\w+)/g, '(?<$1>[^/]+)')}$`) }
})
