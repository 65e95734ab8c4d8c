import { relative } from 'node:path'
import { fail, install } from './install.js'

install()
const { createServer, isRunnableDevEnvironment, runnerImport } = await import('vite')

const { module } = await runnerImport('./server/settings.ts', { configFile: false, logLevel: 'error' })
const { PORT, HOST } = module.readSettings()
const vite = await createServer({ server: { port: PORT, host: HOST, strictPort: true } })
const { ssr } = vite.environments
if (!ssr || !isRunnableDevEnvironment(ssr))
  fail('The server side needs an environment that runs in this process.')
const { service } = await ssr.runner.import('/server/service.ts')
const { migrate } = await ssr.runner.import('/server/database/migrate.ts')
const { database } = await service()
await vite.listen()
vite.printUrls()

vite.watcher.add(['db/access', 'db/api'])
vite.watcher.on('all', async (_event, path) => {
  if (!/^db.(access|api).*\.sql$/.test(relative('.', path))) return
  await migrate(database).then(
    () => console.log('The rules of the database are applied again.'),
    (/** @type {Error} */ error) => console.error(error.message),
  )
})
