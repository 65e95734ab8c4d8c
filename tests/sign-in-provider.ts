/*
 * Runs a small OpenID Connect provider on a free local port. The authorize step keeps the
 * visitor's query under a one-time code and redirects back with it, and the token step trades that
 * code for a signed identity token. Handlers return a string for a redirect and an object for
 * JSON, and the server at the end turns either into a response.
 */
import { createHash, generateKeyPairSync, randomUUID, sign } from 'node:crypto'
import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'

/** Google or Microsoft in small: everybody who arrives is the person given, and agrees at once. */
export async function signInProvider(person: Record<string, unknown>) {
  const { privateKey, publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
  const asked = new Map<string, URLSearchParams>()
  // Known only once the port is, so the handlers read it at each request rather than when they are
  // built.
  let issuer = ''

  const answers: Record<string, (request: IncomingMessage, url: URL) => Promise<object | string>> = {
    '/.well-known/openid-configuration': async () => ({
      issuer,
      authorization_endpoint: `${issuer}/authorize`,
      token_endpoint: `${issuer}/token`,
      jwks_uri: `${issuer}/keys`,
    }),
    '/keys': async () => ({ keys: [{ ...publicKey.export({ format: 'jwk' }), alg: 'RS256', kid: 'one' }] }),
    '/authorize': async (_request, { searchParams }) => {
      const code = randomUUID()
      asked.set(code, searchParams)
      return `${searchParams.get('redirect_uri')}?${new URLSearchParams({ code, state: searchParams.get('state') ?? '' })}`
    },
    '/token': async (request) => {
      const form = new URLSearchParams(await text(request))
      const visit = asked.get(form.get('code') ?? '')
      // Removed before the check, so a code is spent even when its verifier turns out wrong.
      asked.delete(form.get('code') ?? '')
      // The verifier's SHA-256 in base64url must equal the challenge sent to the authorize step. A
      // visit without a challenge is refused too, since null equals no hash.
      const challenge = createHash('sha256')
        .update(form.get('code_verifier') ?? '')
        .digest('base64url')
      if (!visit || visit.get('code_challenge') !== challenge) return { error: 'invalid_grant' }
      const now = Math.floor(Date.now() / 1000)
      const claims = {
        iss: issuer,
        aud: visit.get('client_id'),
        nonce: visit.get('nonce'),
        iat: now,
        exp: now + 60,
      }
      // The person comes last, so a test can override any standard claim, such as `exp`.
      return { access_token: 'x', token_type: 'bearer', id_token: signed({ ...claims, ...person }) }
    },
  }
  const signed = (claims: object) => {
    const body = [{ alg: 'RS256', kid: 'one' }, claims]
      .map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'))
      .join('.')
    // The signature covers exactly the joined text, so header and claims must not be encoded
    // again.
    return `${body}.${sign('sha256', Buffer.from(body), privateKey).toString('base64url')}`
  }

  const server = createServer(async (request, response) => {
    const url = new URL(request.url ?? '', issuer)
    const answer = (await answers[url.pathname]?.(request, url)) ?? { error: 'not_found' }
    if (typeof answer === 'string') response.writeHead(302, { location: answer }).end()
    else
      response
        .writeHead('error' in answer ? 400 : 200, { 'content-type': 'application/json' })
        .end(JSON.stringify(answer))
  })
  // Port 0 lets the system choose, and the address can be read only after listening has begun.
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready))
  const { port } = server.address() as AddressInfo
  issuer = `http://127.0.0.1:${port}`
  return { issuer, close: () => server.close() }
}
