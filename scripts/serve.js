import { join, resolve } from 'node:path'
import { serve as listen } from 'srvx'
import { builtFiles } from './built-files.js'
import { fail } from './install.js'

/** Serves what was built until somebody ends it. The database is ready before anyone is let in. */
export async function serve() {
  const { default: app, service } = await import(new URL('../dist/server/server.js', import.meta.url).href)
  const { settings, database } = await service().catch(refuse)

  const server = listen({
    port: settings.PORT,
    hostname: settings.HOST,
    middleware: [builtFiles],
    fetch: app.fetch,
    trustProxy: settings.TRUSTED_PROXIES.includes('*') || ['127.0.0.1', '::1', ...settings.TRUSTED_PROXIES],
    silent: true,
    gracefulShutdown: false,
  })
  await server.ready().catch(async (error) => {
    await database.close()
    refuse(error, settings)
  })
  greet(settings, new URL(server.url ?? '').port)

  endWith(async () => {
    setTimeout(() => server.close(true), 5_000)
    await server.close()
    await database.close()
    process.exit()
  })
}

/** @param {() => void} end */
function endWith(end) {
  const endOnce = () => {
    clearInterval(watch)
    end()
    end = () => {}
  }
  process.on('SIGINT', endOnce)
  process.on('SIGTERM', endOnce)
  // Asked to end, npm ends its shell, and the shell forgets to tell us.
  const parent = process.ppid
  const watch = setInterval(() => {
    if (process.env.npm_lifecycle_event && process.ppid !== parent) endOnce()
  }, 500)
}

/** @param {NodeJS.ErrnoException} error @param {{ PORT: number, HOST: string }} [settings] @returns {never} */
function refuse(error, settings) {
  if (error.code === 'EADDRINUSE') {
    fail(
      `Port ${settings?.PORT} is taken by another program. End it, or choose another port: PORT=3001 npm start`,
    )
  }
  fail(`Tovera could not start. ${error.message}`)
}

/** @param {Record<string, any>} settings @param {string} port */
function greet({ HOST, DATA_DIR, DATABASE_URL, SMTP_URL }, port) {
  const host = ['0.0.0.0', '::'].includes(HOST) ? 'localhost' : HOST
  const database = DATABASE_URL && new URL(DATABASE_URL)
  console.log(`
Tovera is ready: http://${host.includes(':') ? `[${host}]` : host}:${port}

  data   ${database ? `PostgreSQL, ${database.host}${database.pathname}` : resolve(DATA_DIR)}
  mails  ${SMTP_URL ? new URL(SMTP_URL).host : join(resolve(DATA_DIR), 'outbox')}

Ctrl+C ends it.`)
}
