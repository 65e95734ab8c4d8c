import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import { fail } from './install.js'

const builtFrom = 'dist/built-from'
const sources = ['app', 'server', 'public', 'package-lock.json', 'tsconfig.json', 'vite.config.ts']

/** Whether `dist` holds what the sources say now. */
export function isBuilt() {
  try {
    return readFileSync(builtFrom, 'utf8') === fingerprint()
  } catch {
    return false
  }
}

export async function build() {
  console.log('Building.')
  const sourcesNow = fingerprint()
  rmSync(builtFrom, { force: true })
  const { status } = spawnSync(
    process.execPath,
    ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'],
    {
      stdio: ['ignore', 'inherit', 'inherit'],
    },
  )
  if (status !== 0) fail('Tovera could not be built: see above.')
  await compressAssets('dist/client/assets')
  writeFileSync(builtFrom, sourcesNow)
}

function fingerprint() {
  const hash = createHash('sha256')
  for (const path of sources.filter(existsSync).flatMap(filesIn)) hash.update(path).update(readFileSync(path))
  return hash.digest('hex')
}

/** @param {string} path @returns {string[]} */
function filesIn(path) {
  if (path.includes('.')) return [path]
  return readdirSync(path, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !/\.(test|gen)\./.test(entry.name))
    .map((entry) => join(entry.parentPath, entry.name))
    .sort()
}

/** Compressed once and well, they travel smaller than when each request does it in haste. @param {string} folder */
async function compressAssets(folder) {
  const texts = readdirSync(folder).filter((name) => /\.(js|css|svg)$/.test(name))
  await Promise.all(
    texts.map(async (name) => {
      const path = join(folder, name)
      await writeFile(`${path}.br`, await promisify(brotliCompress)(await readFile(path)))
    }),
  )
}
