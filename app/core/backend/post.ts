import { publicConfig } from '../configuration/public-config'
import { BackendError } from './backend-error'
import { keptKey } from './kept-sign-in'

/** Sends one request to the backend, as the signed-in user, and returns what it answers. */
export async function post<Answer>(path: string, body: unknown = {}, signal?: AbortSignal): Promise<Answer> {
  const key = keptKey()
  const response = await fetch(publicConfig().backendUrl + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...(key && { 'x-tovera-key': key }) },
    credentials: 'same-origin',
    body: JSON.stringify(body),
    signal,
  })
  const answer = await response.json().catch(() => null)
  if (response.ok) return answer
  const { message = 'The server could not answer.', code, details } = answer ?? {}
  throw new BackendError(message, { code, details, status: response.status })
}
