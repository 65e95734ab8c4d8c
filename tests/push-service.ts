/*
 * An HTTP server on a free local port plays both halves of the exchange: a signed assertion posted
 * to /token buys a bearer token, and that token opens the send address. An accepted message lands
 * in `pushed`, even when the answer is 404 because its token is in `gone`. `settings` carries the
 * address and private key that a sender needs, and the caller has to call `end` when done.
 */
import { createVerify, generateKeyPairSync } from 'node:crypto'
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'

/** Stands in for the service that hands notifications to phones. It opens only to the server with its key. */
export async function startPushService() {
  const key = generateKeyPairSync('rsa', { modulusLength: 2048 })
  const pushed: { token: string; data: object }[] = []
  /** Phones that are no more. */
  const gone = new Set<string>()

  const isSigned = (assertion = '') => {
    // The signature covers the first two parts with the dot between them, so they are joined again
    // just as they came.
    const [head, claims, signature = ''] = assertion.split('.')
    return createVerify('RSA-SHA256')
      .update(`${head}.${claims}`)
      .verify(key.publicKey, signature, 'base64url')
  }
  const server = createServer(async (request, response) => {
    const sent = await text(request)
    if (request.url === '/token') {
      const isKnown = isSigned(new URLSearchParams(sent).get('assertion') ?? '')
      return response.end(JSON.stringify(isKnown ? { access_token: 'open sesame' } : {}))
    }
    const isOpen = request.headers.authorization === 'Bearer open sesame'
    if (!isOpen || request.url !== '/v1/projects/tovera/messages:send') return response.writeHead(403).end()
    const { message } = JSON.parse(sent)
    pushed.push(message)
    response.writeHead(gone.has(message.token) ? 404 : 200).end('{}')
  })
  // Port 0 lets the system pick a free port, which can be read once the server listens.
  await once(server.listen(0, 'localhost'), 'listening')
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`
  return {
    pushed,
    gone,
    settings: {
      FIREBASE_ORIGIN: origin,
      FIREBASE_CREDENTIAL: JSON.stringify({
        project_id: 'tovera',
        client_email: 'server@tovera.example',
        private_key: key.privateKey.export({ type: 'pkcs8', format: 'pem' }),
        token_uri: `${origin}/token`,
      }),
    },
    end: () => server.close(),
  }
}
