import { publicConfig } from '../configuration/public-config'
import { fetchWithin } from '../network/fetch-within'
import { BackendError, noConnection } from './backend-error'
import { signInHeaders } from './kept-sign-in'
import { tellUnknown } from './unknown-caller'

/**
 * Sends one request to the backend, as the signed-in user, and returns what it answers. A file goes as it is. With
 * `keepalive` it arrives also when the page is left meanwhile.
 */
export async function post<Answer>(
  path: string,
  body: unknown = {},
  { signal, keepalive }: Pick<RequestInit, 'signal' | 'keepalive'> = {},
): Promise<Answer> {
  const isFile = body instanceof Blob
  const sent = isFile ? body : JSON.stringify(body)
  const request: RequestInit = {
    method: 'POST',
    headers: { 'content-type': isFile ? body.type : 'application/json', ...signInHeaders() },
    credentials: 'same-origin',
    body: sent,
    signal,
    keepalive,
  }
  try {
    // A photo or a backup takes its time on a weak signal.
    const patience = typeof sent === 'string' ? 30_000 + sent.length / 20 : 120_000
    const response = await fetchWithin(patience)(publicConfig().backendUrl + path, request)
    const answer = await response.json()
    if (response.ok) return answer
    if (response.status === 401) tellUnknown()
    throw new BackendError(answer.message, { ...answer, status: response.status })
  } catch (error) {
    const isGivenUp = signal?.aborted && signal.reason?.name !== 'TimeoutError'
    throw error instanceof BackendError || isGivenUp ? error : noConnection()
  }
}
