import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { setTimeout } from 'node:timers/promises'
import { outboxOf } from '~/server/mail/send'

/** The links mailed to somebody, newest last; waits until there are as many as expected. */
export async function linksMailedTo(email: string, settings: { DATA_DIR: string }, expected = 1) {
  const mails = await mailsSentTo(email, settings, expected)
  return mails.map((text) => text.match(/^https?:\S+$/m)?.[0] ?? 'a mail without a link')
}

/** The mails themselves, in the same way. */
export async function mailsSentTo(email: string, settings: { DATA_DIR: string }, expected = 1) {
  for (let tries = 0; tries < 600; tries++) {
    const mails = await mailsIn(outboxOf(settings), email)
    if (mails.length >= expected) return mails
    await setTimeout(50)
  }
  throw new Error(`Fewer than ${expected} mails to ${email}`)
}

/** What the newest link mailed to somebody is opened with. */
export async function codeMailedTo(email: string, settings: { DATA_DIR: string }, expected = 1) {
  const links = await linksMailedTo(email, settings, expected)
  return { code: new URL(links.at(-1) ?? '').hash.slice(1) }
}

async function mailsIn(outbox: string, email: string) {
  const names = await readdir(outbox).catch(() => [])
  const mails = names.filter((name) => name.endsWith('.eml')).sort()
  const texts = await Promise.all(mails.map((name) => readFile(join(outbox, name), 'utf8')))
  return texts.filter((text) => text.includes(`To: ${email}\n`))
}
