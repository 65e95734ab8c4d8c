import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { serve as listen } from 'srvx'
import { serverOn } from './build.js'
import { builtFiles } from './built-files.js'
import { refuseToStart } from './fail.js'
import { greet } from './greet.js'

/**
 * Serves a build until somebody ends it. The database is ready before anyone is let in.
 * @param {string} build
 */
export async function serve(build) {
  process.title = serverOn(build)
  const entry = pathToFileURL(resolve(build, 'server/server.js')).href
  const {
    default: app,
    service,
    dropUnreadAnswers,
    hangUpOnHalfHeard,
    keepDoingJobs,
    keepReadingFeeds,
    refuseEndlessHosts,
    visitorAddress,
    withSecurityHeaders,
  } = await import(entry)
  const { settings, database } = await service().catch(refuseToStart)

  const trustsAll = settings.TRUSTED_PROXIES.includes('*')
  const server = listen({
    port: settings.PORT,
    hostname: settings.HOST,
    middleware: [
      async (request, next) => {
        // What visitors say of themselves would count otherwise.
        if (trustsAll) Object.defineProperty(request, 'ip', { value: visitorAddress(request) ?? request.ip })
        return withSecurityHeaders(await next(), request)
      },
      builtFiles(build),
    ],
    fetch: app.fetch,
    trustProxy: trustsAll || ['127.0.0.1', '::1', ...settings.TRUSTED_PROXIES],
    node: {
      // Phones put all of a shared text into the address.
      maxHeaderSize: 131_072,
      // A proxy in front has to be the first to close a connection, or a request may meet its end. Most do in two minutes.
      keepAliveTimeout: 130_000,
    },
    silent: true,
    gracefulShutdown: false,
  })
  await server.ready().catch(async (error) => {
    await database.close()
    refuseToStart(error)
  })
  refuseEndlessHosts(server.node?.server)
  hangUpOnHalfHeard(server.node?.server)
  dropUnreadAnswers(server.node?.server)
  keepDoingJobs(database)
  keepReadingFeeds({ settings, database })
  greet(settings, new URL(server.url ?? '').port)

  whenAskedToEnd(async () => {
    setTimeout(() => server.close(true), 5_000)
    // A database that has gone silent would be waited for without end.
    setTimeout(() => process.exit(), 8_000)
    await server.close()
    await database.close()
    process.exit()
  })
}

/** @param {() => void} end */
function whenAskedToEnd(end) {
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
