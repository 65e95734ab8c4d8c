/*
 * Runs the app for development: install() comes first, then Vite serves the pages and loads the
 * server's own TypeScript into this process. The database is opened before the port, and jobs and
 * feeds start only once the port is held.
 */
import { relative } from 'node:path'
import { refuseToStart } from './fail.js'
import { greet } from './greet.js'
import { install } from './install.js'

install()
/**
 * Vite is one of the packages that install() may have to fetch, so a static import, resolved
 * before any line runs, would fail on a fresh checkout.
 */
const { createServer, runnerImport } = await import('vite')
await develop().catch(refuseToStart)

async function develop() {
  const { module } = await runnerImport('./server/settings.ts', { configFile: false, logLevel: 'error' })
  const settings = module.readSettings()
  const vite = await createServer({
    // With headers that Vite sets for other sites, Node.js would let only the last of our cookies through.
    server: { port: settings.PORT, host: settings.HOST, strictPort: true, cors: false },
  })
  const { service } = await vite.ssrLoadModule('/server/service.ts')
  const { keepDoingJobs } = await vite.ssrLoadModule('/server/jobs/jobs.ts')
  const { keepReadingFeeds } = await vite.ssrLoadModule('/server/products/daily-feeds.ts')
  const { migrate } = await vite.ssrLoadModule('/server/database/migrate.ts')
  const opened = await service()
  const { database } = opened
  await vite.listen()
  keepDoingJobs(database)
  keepReadingFeeds(opened)
  greet(settings, settings.PORT)

  vite.watcher.add(['db/access', 'db/api'])
  vite.watcher.on('all', async (_event, path) => {
    if (!/^db.(access|api).*\.sql$/.test(relative('.', path))) return
    await migrate(database).then(
      () => console.log('The rules of the database are applied again.'),
      (/** @type {Error} */ error) => console.error(error.message),
    )
  })
}
