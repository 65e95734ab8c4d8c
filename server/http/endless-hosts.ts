import type { IncomingMessage, Server } from 'node:http'
import { hasEndlessHost } from '~/app/core/navigation/web-address'

/** What listens reads the host of each request as an address, before anything of ours is asked. */
export function refuseEndlessHosts(server: Server) {
  server.prependListener('request', (request) => {
    // No address at all is refused right away.
    if (hostsOf(request).some(hasEndlessHost)) request.url = ':'
  })
}

function hostsOf({ url = '', headers }: IncomingMessage) {
  // Usually a path. As a whole address, it names the host once more.
  const address = url.startsWith('/') ? '' : url
  return [address, headers.host ?? '', ...`${headers['x-forwarded-host'] ?? ''}`.split(',')]
}
