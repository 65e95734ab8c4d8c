/*
 * Calls the authentication endpoints directly, with no network between, while keeping cookies and
 * a key as a browser would. `asks` builds a request from the current state, hands it to the
 * endpoint and stores what comes back, so the order of calls matters: each one sends what the
 * earlier ones left.
 */
import type { BackendError } from '~/app/core/backend/backend-error'
import type { User } from '~/app/core/backend/user'
import { authEndpoints } from '~/server/auth/endpoints'
import type { Service } from '~/server/service'

type Answer = { key?: string; user?: User | null; [more: string]: unknown }

/** Somebody's browser, as the server meets it: it keeps the cookie, and its pages keep the key. */
export function visitor(service: Service, from: { address?: string; origin?: string } = {}) {
  const { address = '127.0.0.1', origin = 'http://localhost:3000' } = from
  const cookies = new Map<string, string>()
  // `key` and `cookies` can be read or changed by a test between two calls. A key with a dot is
  // sent as a bearer token, any other in its own header.
  const device = {
    key: '',
    cookies,
    request: (path: string, body: unknown = {}) =>
      Object.assign(
        new Request(`http://localhost:3000${path}`, {
          method: 'POST',
          headers: {
            origin,
            'content-type': 'application/json',
            cookie: [...cookies].map(([name, value]) => `${name}=${value}`).join('; '),
            ...(device.key.includes('.')
              ? { authorization: `Bearer ${device.key}` }
              : { 'x-tovera-key': device.key }),
          },
          body: JSON.stringify(body),
        }),
        { ip: address },
      ),
    async asks(path: string, body?: unknown): Promise<Answer> {
      const address: keyof typeof authEndpoints = `POST /auth/${path}`
      // The status isn't looked at here: a refusal reaches the caller when the endpoint throws,
      // which is what `refusal` relies on.
      const response = await authEndpoints[address]?.(device.request(`/auth/${path}`, body), service, {})
      if (!response) throw new Error(`Nothing answers ${address}`)
      for (const cookie of response.headers.getSetCookie()) {
        // From `a=1; Path=/` this keeps `a` and `1`. An empty value, as in `a=; Max-Age=0`,
        // removes the cookie.
        const [, name = '', value] = cookie.match(/^([^=]+)=([^;]*)/) ?? []
        if (value) cookies.set(name, value)
        else cookies.delete(name)
      }
      const answer: Answer = await response.json()
      // A key in the answer comes before the one in the cookie, and with neither the device keeps
      // the key it had.
      device.key = answer.key ?? cookies.get('tovera-key-3000') ?? device.key
      return answer
    },
    /** The code of the refusal, or nothing when the request succeeds. */
    refusal: (path: string, body?: unknown) =>
      device.asks(path, body).then(
        () => undefined,
        (error: BackendError) => error.code,
      ),
  }
  return device
}
