import type { Server } from 'node:http'
import type { Socket } from 'node:net'

/** In bytes, of all together: the longest answer has ten million. */
const usualMost = 300_000_000

/**
 * An answer stays in memory until it is read, and somebody could ask for thousands and read none. When there are too
 * many, those connections end that have waited longest.
 */
export function dropUnreadAnswers(server: Server, most = usualMost) {
  const open = new Set<Socket>()
  // In the order in which they began to wait.
  const waiting = new Set<Socket>()
  server.on('connection', (socket) => {
    open.add(socket)
    socket.once('close', () => [open, waiting].map((sockets) => sockets.delete(socket)))
  })
  setInterval(() => {
    let unread = 0
    for (const socket of open) {
      unread += socket.writableLength
      if (socket.writableLength > 0) waiting.add(socket)
      else waiting.delete(socket)
    }
    for (const socket of waiting) {
      if (unread <= most) break
      unread -= socket.writableLength
      socket.destroy()
    }
  }, 1_000).unref()
}
