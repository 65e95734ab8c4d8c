import { gzipSync } from 'node:zlib'

/**
 * How many bytes of compressed JavaScript a page loads first: what its document names, and what that imports.
 * @param {(address: string) => Promise<string>} read @param {string} path
 */
export async function firstScripts(read, path) {
  const scripts = new Set((await read(path)).match(/\/assets\/[^"\s]+\.js/g))
  let bytes = 0
  // Scripts that are added on the way have their turn too.
  for (const script of scripts) {
    const code = await read(script)
    bytes += gzipSync(code).length
    for (const [, name] of code.matchAll(/(?:from|import)\s*"\.\/([^"]+\.js)"/g)) {
      scripts.add(`/assets/${name}`)
    }
  }
  return bytes
}
