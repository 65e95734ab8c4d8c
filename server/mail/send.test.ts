import { mkdtemp, readdir, readFile } from 'node:fs/promises'
import { type AddressInfo, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { outboxOf, send } from './send'

const link = `https://example.org/auth/callback?token=${'k'.repeat(64)}&redirect=%2Fwishlist`
const mail = {
  to: 'anna@example.org',
  subject: 'Confirm your address',
  text: `Hello Zoë,\n${link}`,
  html: `<a href="${link}">Confirm</a>`,
}

test('without a mail server, a mail waits in the outbox with its link ready to copy', async () => {
  const settings = {
    DATA_DIR: await mkdtemp(join(tmpdir(), 'tovera-')),
    MAIL_FROM: 'Tovera <hello@example.org>',
  }
  await send(mail, settings)
  await send(mail, settings)

  const files = await readdir(outboxOf(settings))
  expect(files).toEqual([expect.stringMatching(/\.eml$/), expect.stringMatching(/\.eml$/)])
  const kept = await readFile(join(outboxOf(settings), String(files[0])), 'utf8')
  expect(kept).toContain('To: anna@example.org')
  expect(kept).toContain(mail.text)
})

test('with a mail server, a mail is handed over', async () => {
  const server = await mailServer()
  await send(mail, { DATA_DIR: 'unused', MAIL_FROM: 'hello@example.org', SMTP_URL: server.url })
  expect(server.received).toContain('RCPT TO:<anna@example.org>')
  expect(server.received).toContain('Subject: Confirm your address')
  server.close()
})

test.each([
  ['550 5.1.1 <anna@example.org>: unknown here', 'This is an invalid email address.'],
  ['550-anna@example.org\r\n550 is gone', 'This is an invalid email address.'],
  ['550 5.7.1 <anna@example.org>: we relay nothing', 'answered RCPT TO with 550 5.7.1'],
  ['451 4.3.0 <anna@example.org>: try later', 'answered RCPT TO with 451 4.3.0'],
])('a mail server that says "%s" is not taken for one that agrees', async (reply, told) => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const server = await mailServer({ refuses: 'TO:<anna', reply })
  const sending = send(mail, { DATA_DIR: 'unused', MAIL_FROM: 'hello@example.org', SMTP_URL: server.url })
  const error = await sending.catch((error) => error)
  expect(error.message).toContain(told)
  expect([error.stack, ...log.mock.calls.flat()].join()).not.toContain('anna')
  log.mockRestore()
  server.close()
})

test('a mail server that nobody reaches is named as the reason', async () => {
  const server = await mailServer()
  server.close()
  const settings = { DATA_DIR: 'unused', MAIL_FROM: 'hello@example.org', SMTP_URL: server.url }
  await expect(send(mail, settings)).rejects.toThrow("The mail server can't be reached: connect ECONNREFUSED")
})

/** Says yes to every line but one, as much of the protocol as a sender needs. */
async function mailServer({ refuses = 'nothing', reply = '' } = {}) {
  const received: string[] = []
  let inMail = false
  const server = createServer((socket) => {
    socket.write('220 ready\r\n')
    socket.on('data', (chunk) => {
      for (const line of chunk.toString().split('\r\n').filter(Boolean)) {
        received.push(line)
        if (inMail && line !== '.') continue
        inMail = line === 'DATA'
        socket.write(`${inMail ? '354 go on' : line.includes(refuses) ? reply : '250 yes'}\r\n`)
      }
    })
  })
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready))
  const { port } = server.address() as AddressInfo
  return { url: `smtp://127.0.0.1:${port}`, received, close: () => server.close() }
}
