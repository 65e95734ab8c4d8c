import type { Server } from 'node:http'

/** Where a request wasn't heard to its end, the next one on its connection would wait behind the rest of it. */
export function hangUpOnHalfHeard(server: Server) {
  server.on('request', (request, answer) => {
    const { socket } = request
    answer.once('finish', () => {
      if (request.destroyed && !request.complete) socket.destroySoon()
    })
  })
}
