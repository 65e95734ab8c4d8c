import { callerOf, keysOf } from '../auth/caller'
import type { Service } from '../service'
import { bytesOf } from './bytes-of'
import { networkOf } from './networks'
import { readJson } from './read-json'
import { refusal } from './refusal'

/** A screenshot on its way to a server function takes 1.3 MB. */
const limit = 2_000_000
/** Our pages know a dozen. For 25,000, which fit into an address, the framework takes a quarter of a second. */
const mostParameters = 1_000

/**
 * The same request with its whole body, for the framework: it would read whatever a stranger sends, and keep it.
 */
export async function heardOut(request: Request, service: Service) {
  if (request.url.split('&', mostParameters).length === mostParameters) throw refusal('request_too_large')
  if (!request.body) return request
  const body = await bytesOf(request, limit, async () => {
    if (!(await callerOf(request, service)).userId) throw refusal('sign_in_needed')
  })
  const { url, method, signal } = request
  const headers = new Headers(request.headers)
  if (body.length > 0 || headers.get('content-type')?.includes('json')) {
    // The framework would take anything else for a failure of ours, and spend seconds on a long form.
    readJson(body)
    headers.set('content-type', 'application/json')
  }
  const heard = new Request(url, { method, headers, signal, body })
  return Object.assign(heard, { ip: 'ip' in request ? request.ip : undefined })
}

/** Tells those who ask apart, without looking up who they are. */
export const nameOfCaller = (request: Request) =>
  keysOf(request)?.key ?? request.headers.get('authorization') ?? networkOf(request)
