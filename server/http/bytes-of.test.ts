/*
 * Tries `bytesOf` with bodies that are too large, never end, come in crumbs or break off. The
 * first test goes through a real server and a raw socket, since it is about what happens on the
 * connection; the others pass made-up bodies straight in.
 */
import { once } from 'node:events'
import { connect } from 'node:net'
import { serve } from 'srvx'
import { expect, onTestFinished, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { readSettings } from '../settings'
import { answer } from './answer'
import { bytesOf } from './bytes-of'

test('a refused request leaves its connection free for the next visitor', async () => {
  const service = { settings: readSettings({}), database: await testDatabase() }
  const server = serve({ port: 0, hostname: '127.0.0.1', silent: true, fetch: (r) => answer(r, service) })
  await server.ready()
  onTestFinished(() => server.close(true))
  const { port } = new URL(server.url ?? '')
  const connection = connect(Number(port), '127.0.0.1').setEncoding('utf8')
  let answers = ''
  connection.on('data', (part) => {
    answers += part
  })
  const statuses = () => [...answers.matchAll(/HTTP\/1\.1 (\d+)/g)].map(([, status]) => status)

  const size = 4_000_000
  connection.write(
    `POST /backend/v1/oauth/token HTTP/1.1\r\nhost: localhost\r\ncontent-length: ${size}\r\n\r\n${'x'.repeat(size)}`,
  )
  await once(connection, 'data')
  expect(statuses()).toEqual(['413'])
  // Sent on the same connection. Had the rest of the refused body been left unread, this request
  // would wait behind it.
  connection.write('GET /backend/v1/nothing HTTP/1.1\r\nhost: localhost\r\n\r\n')
  await expect.poll(statuses, { timeout: 30_000 }).toEqual(['413', '404'])
})

test('of bodies that never end, those that began first are refused before they fill the memory', async () => {
  const part = new Uint8Array(10_000_000)
  const endings: (() => void)[] = []
  const answers: Promise<number | string>[] = []
  for (let begun = 0; begun < 32; begun++) {
    await new Promise<void>((heard) => {
      const body = (async function* () {
        yield part
        // Reached when the reader asks for a second piece, so the first is already kept. That
        // makes the bodies begin strictly one after the other.
        heard()
        await new Promise<void>((end) => endings.push(end))
      })()
      answers.push(
        bytesOf({ body }, 2 * part.length).then(
          (bytes) => bytes.length,
          ({ code }) => code,
        ),
      )
    })
  }
  for (const end of endings) end()
  // The limit for all bodies together is 300,000,000 bytes. The 31st brings them to 310,000,000
  // and pushes out the first; the 32nd does the same to the second.
  expect(await Promise.all(answers)).toEqual(['53', '53', ...Array(30).fill(part.length)])
})

test('a body is not heard byte by byte', async () => {
  let heard = 0
  const sent = async function* (size: number) {
    for (heard = 0; heard < 90_000; heard += size) yield new Uint8Array(size)
  }
  expect(await bytesOf({ body: sent(500) }, 100_000)).toHaveLength(90_000)
  // Single bytes are cut off at piece 1,006, the first above 1,000 + 1,006 / 200. In pieces of
  // 500, the whole body takes only 180.
  await expect(bytesOf({ body: sent(1) }, 100_000)).rejects.toMatchObject({ code: 'request_malformed' })
  expect(heard).toBeLessThan(2_000)
})

test('a visitor who leaves in the middle is no failure of ours', async () => {
  const body = new ReadableStream({ start: (controller) => controller.error(new Error('aborted')) })
  await expect(bytesOf({ body }, 10)).rejects.toMatchObject({ status: 499 })
})
