import { randomUUID } from 'node:crypto'
import { mkdir, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { createTransport } from 'nodemailer'
import type SMTPConnection from 'nodemailer/lib/smtp-connection'
import { refusal } from '../http/refusal'
import type { Settings } from '../settings'

export interface Mail {
  to: string
  subject: string
  text: string
  html: string
}

/**
 * Sends one mail through the mail server of the settings, or puts it into the outbox when there is none.
 * Mails carry links that sign people in, so nothing of them may reach a log.
 */
export async function send(mail: Mail, settings: MailSettings) {
  if (settings.SMTP_URL) {
    await createTransport({ url: settings.SMTP_URL, ...patience })
      .sendMail({ from: settings.MAIL_FROM, ...mail })
      .catch(tellWithoutAddress)
  } else {
    await keep(mail, settings.MAIL_FROM, outboxOf(settings))
  }
}

export const outboxOf = (settings: Pick<Settings, 'DATA_DIR'>) => join(settings.DATA_DIR, 'outbox')

type MailSettings = Pick<Settings, 'SMTP_URL' | 'MAIL_FROM' | 'DATA_DIR'>

// Somebody waits for the answer.
const patience = { connectionTimeout: 10_000, greetingTimeout: 10_000, socketTimeout: 20_000 }

/** What a mail server answers repeats the address that it refuses: only its number may reach a log. */
function tellWithoutAddress(error: SMTPConnection.SMTPError): never {
  const [reply] = error.response?.match(/^\d{3}([ -]\d\.\d+\.\d+)?/) ?? []
  if (!reply && error.command === 'CONN')
    throw new Error(`The mail server can't be reached: ${error.message}`)
  if (!reply) throw error
  const told = `The mail server answered ${error.command} with ${reply}.`
  if (error.command !== 'RCPT TO' || !nobodyThere.test(reply)) throw new Error(told)
  console.error(told)
  throw refusal('email_address_invalid')
}

/** Where servers say more than 550, it can also mean that they don't take mails from us. */
const nobodyThere = /^55[013](.5\.(1\.([1-6]|10)|2\.1))?$/

async function keep({ to, subject, text, html }: Mail, from: string, outbox: string) {
  const { message } = await createTransport({
    streamTransport: true,
    buffer: true,
    newline: 'unix',
  }).sendMail({
    from,
    to,
    subject,
    // Left as it is, so that links can be copied from the file in any editor.
    text: {
      raw: `Content-Type: text/plain; charset=utf-8\nContent-Transfer-Encoding: 8bit\n\n${text}`,
    },
    html,
  })
  await mkdir(outbox, { recursive: true, mode: 0o700 })
  const name = `${new Date().toISOString().replaceAll(':', '.')}-${randomUUID().slice(0, 8)}`
  // Whoever watches the folder meets whole mails only.
  await writeFile(join(outbox, `${name}.part`), message, { mode: 0o600 })
  await rename(join(outbox, `${name}.part`), join(outbox, `${name}.eml`))
}
