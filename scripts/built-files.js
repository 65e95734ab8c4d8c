import { readdirSync } from 'node:fs'
import { dirname, extname, join } from 'node:path'
import { staticMiddleware } from 'srvx/static'

/**
 * Answers with a file of the build, if it has one at this address.
 * @param {string} build
 * @returns {import('srvx').ServerMiddleware}
 */
export function builtFiles(build) {
  /** @param {string} folder @param {{ maxAge: number, immutable?: boolean }} caching */
  const filesOf = (folder, caching) =>
    staticMiddleware({ dir: join(folder, 'client'), encodings: { br: '.br' }, ...caching })
  // The name of an asset changes with its content. Everything else is asked for again each time. A page that was
  // opened before an update still asks for assets of its own build.
  const builds = new Set([build, ...readdirSync(dirname(build)).map((name) => join(dirname(build), name))])
  const assets = [...builds].map((folder) => filesOf(folder, { maxAge: 31_536_000, immutable: true }))
  const others = [filesOf(build, { maxAge: 0 })]

  return async (request, next) => {
    const { pathname } = new URL(request.url)
    let file = nothing
    for (const find of pathname.startsWith('/assets/') ? assets : others) {
      file = await find(request, () => nothing)
      if (file !== nothing) break
    }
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
