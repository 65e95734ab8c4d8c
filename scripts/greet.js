import { join, resolve } from 'node:path'

/** Where all is kept, for whoever runs it. @param {import('../server/settings').Settings} settings */
export function dataPlace({ DATA_DIR, DATABASE_URL }) {
  const database = DATABASE_URL && new URL(DATABASE_URL)
  return database ? `PostgreSQL, ${database.host}${database.pathname}` : resolve(DATA_DIR)
}

/**
 * Tells where Tovera answers and where it keeps things.
 * @param {import('../server/settings').Settings} settings
 * @param {number | string} port
 */
export function greet(settings, port) {
  const { HOST, DATA_DIR, SMTP_URL } = settings
  const host = ['0.0.0.0', '::'].includes(HOST) ? 'localhost' : HOST
  console.log(`
Tovera is ready: http://${host.includes(':') ? `[${host}]` : host}:${port}

  data   ${dataPlace(settings)}
  mails  ${SMTP_URL ? new URL(SMTP_URL).host : join(resolve(DATA_DIR), 'outbox')}

Ctrl+C ends it.`)
}
