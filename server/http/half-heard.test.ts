/*
 * Sends a body in single bytes over a raw socket and expects two things: the refusal arrives, and
 * the server then closes the connection.
 */
import { once } from 'node:events'
import { Server } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { text } from 'node:stream/consumers'
import { serve } from 'srvx'
import { expect, onTestFinished, test } from 'vitest'
import { bytesOf } from './bytes-of'
import { hangUpOnHalfHeard } from './half-heard'

test('whoever sends a body byte by byte is answered, and then hung up on', async () => {
  const server = serve({
    port: 0,
    hostname: '127.0.0.1',
    silent: true,
    fetch: (request) =>
      bytesOf(request, 100_000).then(
        () => new Response('heard'),
        ({ code }) => new Response(code),
      ),
  })
  await server.ready()
  onTestFinished(() => server.close(true))
  if (!(server.node?.server instanceof Server)) throw new Error('This is another server.')
  // Turns off the server's own timeout for idle connections, so that it can't be what ends this
  // one.
  server.node.server.keepAliveTimeout = 0
  hangUpOnHalfHeard(server.node.server)

  const sender = connect((server.node.server.address() as AddressInfo).port, '127.0.0.1')
  await once(sender, 'connect')
  sender.write('POST / HTTP/1.1\r\nhost: localhost\r\ntransfer-encoding: chunked\r\n\r\n')
  // Twice as many pieces as `bytesOf` puts up with at this size, and no closing chunk, so the body
  // never ends by itself.
  sender.write('1\r\na\r\n'.repeat(2_000))
  // `text` resolves only once the connection has ended, so this line also proves the hanging up.
  expect(await text(sender)).toContain('request_malformed')
})
