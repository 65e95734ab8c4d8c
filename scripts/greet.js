import { join, resolve } from 'node:path'

/**
 * Tells where Tovera answers and where it keeps things.
 * @param {import('../server/settings').Settings} settings
 * @param {number | string} port
 */
export function greet({ HOST, DATA_DIR, DATABASE_URL, SMTP_URL }, port) {
  const host = ['0.0.0.0', '::'].includes(HOST) ? 'localhost' : HOST
  const database = DATABASE_URL && new URL(DATABASE_URL)
  console.log(`
Tovera is ready: http://${host.includes(':') ? `[${host}]` : host}:${port}

  data   ${database ? `PostgreSQL, ${database.host}${database.pathname}` : resolve(DATA_DIR)}
  mails  ${SMTP_URL ? new URL(SMTP_URL).host : join(resolve(DATA_DIR), 'outbox')}

Ctrl+C ends it.`)
}
