import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

/**
 * How many bytes of compressed JavaScript a page loads first: what its document names, and what that imports.
 * @param {Awaited<ReturnType<typeof import('./builds.js').buildTovera>>} build @param {string} path
 */
export async function firstScripts({ answer, client }, path) {
  const document = await (await answer(path)).text()
  const scripts = new Set(document.match(/\/assets\/[\w.-]+\.js/g))
  let bytes = 0
  // Scripts that are added on the way have their turn too.
  for (const script of scripts) {
    const code = readFileSync(join(client, script))
    bytes += gzipSync(code).length
    for (const [, name] of code.toString().matchAll(/(?:from|import)\s*"\.\/([\w.-]+\.js)"/g)) {
      scripts.add(`/assets/${name}`)
    }
  }
  return bytes
}
