/*
 * Opens real connections that never read, and waits for the check that runs each second to end the
 * oldest. Two answers make 40 million bytes, which is allowed; the third makes 60 million.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { expect, onTestFinished, test } from 'vitest'
import { dropUnreadAnswers } from './unread-answers'

test('of too many answers that nobody reads, the first are dropped', async () => {
  const server = createServer((_, answer) => answer.end(Buffer.alloc(20_000_000)))
  dropUnreadAnswers(server, 50_000_000)
  await once(server.listen(0, '127.0.0.1'), 'listening')
  onTestFinished(() => server.closeAllConnections())
  const { port } = server.address() as AddressInfo
  const asks = async () => {
    const reader = connect(port, '127.0.0.1').pause()
    reader.write('GET / HTTP/1.1\r\nhost: localhost\r\n\r\n')
    // Waiting for the request before the next connection opens settles which one is first.
    const [{ socket }] = await once(server, 'request')
    return { isDropped: () => socket.destroyed }
  }
  const first = await asks()
  const others = [await asks(), await asks()]
  await expect.poll(first.isDropped, { timeout: 10_000 }).toBe(true)
  expect(others.map(({ isDropped }) => isDropped())).toEqual([false, false])
})
