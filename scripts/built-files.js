import { extname } from 'node:path'
import { fileURLToPath } from 'node:url'
import { staticMiddleware } from 'srvx/static'

const dir = fileURLToPath(new URL('../dist/client', import.meta.url))
const options = { dir, encodings: { br: '.br' } }

// The name of an asset changes with its content. Everything else is asked for again each time.
const assets = staticMiddleware({ ...options, maxAge: 31_536_000, immutable: true })
const others = staticMiddleware({ ...options, maxAge: 0 })

/** Answers with a file of the build, if it has one at this address. @type {import('srvx').ServerMiddleware} */
export const builtFiles = async (request, next) => {
  const { pathname } = new URL(request.url)
  const file = await (pathname.startsWith('/assets/') ? assets : others)(request, () => nothing)
  if (file === nothing) return next()
  const type = types[extname(pathname)]
  if (type) file.headers.set('content-type', type)
  file.headers.set('x-content-type-options', 'nosniff')
  return file
}

const nothing = new Response()

/** @type {Record<string, string>} */
const types = {
  '.webmanifest': 'application/manifest+json',
  '.apk': 'application/vnd.android.package-archive',
}
