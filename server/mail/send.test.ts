import { mkdtemp, readdir, readFile } from 'node:fs/promises'
import { type AddressInfo, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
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

test('with a mail server, a mail is handed over, and a refusal is not taken for success', async () => {
  const server = await mailServer({ refuses: 'nobody@example.org' })
  const settings = { DATA_DIR: 'unused', MAIL_FROM: 'hello@example.org', SMTP_URL: server.url }

  await send(mail, settings)
  expect(server.received).toContain('RCPT TO:<anna@example.org>')
  expect(server.received).toContain('Subject: Confirm your address')
  await expect(send({ ...mail, to: 'nobody@example.org' }, settings)).rejects.toThrow('550')
  server.close()
})

/** Says yes to every line but one, as much of the protocol as a sender needs. */
async function mailServer({ refuses }: { refuses: string }) {
  const received: string[] = []
  let inMail = false
  const server = createServer((socket) => {
    socket.write('220 ready\r\n')
    socket.on('data', (chunk) => {
      for (const line of chunk.toString().split('\r\n').filter(Boolean)) {
        received.push(line)
        if (inMail && line !== '.') continue
        inMail = line === 'DATA'
        socket.write(
          inMail ? '354 go on\r\n' : line.includes(refuses) ? '550 unknown here\r\n' : '250 yes\r\n',
        )
      }
    })
  })
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready))
  const { port } = server.address() as AddressInfo
  return { url: `smtp://127.0.0.1:${port}`, received, close: () => server.close() }
}
