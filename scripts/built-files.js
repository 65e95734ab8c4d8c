import { extname, join } from 'node:path'
import { staticMiddleware } from 'srvx/static'

/**
 * Answers with a file of the build, if it has one at this address.
 * @param {string} build
 * @returns {import('srvx').ServerMiddleware}
 */
export function builtFiles(build) {
  const options = { dir: join(build, 'client'), encodings: { br: '.br' } }
  // The name of an asset changes with its content. Everything else is asked for again each time.
  const assets = staticMiddleware({ ...options, maxAge: 31_536_000, immutable: true })
  const others = staticMiddleware({ ...options, maxAge: 0 })

  return async (request, next) => {
    const { pathname } = new URL(request.url)
    const file = await (pathname.startsWith('/assets/') ? assets : others)(request, () => nothing)
    if (file === nothing) return next()
    const type = types[extname(pathname)]
    if (type) file.headers.set('content-type', type)
    return file
  }
}

const nothing = new Response()

/** @type {Record<string, string>} */
const types = {
  '.webmanifest': 'application/manifest+json',
  '.apk': 'application/vnd.android.package-archive',
}
