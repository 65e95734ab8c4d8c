import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, utimesSync } from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import { fail } from './fail.js'

const sources = [
  'app',
  'server',
  'public',
  'package-lock.json',
  'tsconfig.json',
  'vite.config.ts',
  'scripts/chunks.js',
  'scripts/single-icons.js',
  'scripts/threads.js',
  'scripts/whole-imports.js',
]

/**
 * The folder with the sources as they are now, built: each state of them has a folder of its own, so that a
 * running server keeps what it serves.
 */
export async function build() {
  const folder = join('dist', fingerprint())
  if (existsSync(folder)) {
    utimesSync(folder, new Date(), new Date())
    return folder
  }
  console.log('Building.')
  const unfinished = `${folder}-${process.pid}`
  const vite = ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn', '--outDir', unfinished]
  const { status } = spawnSync(process.execPath, vite, { stdio: ['ignore', 'inherit', 'inherit'] })
  if (status !== 0) fail('Tovera could not be built: see above.')
  await compress(join(unfinished, 'client/assets'))
  // Another start may have been faster.
  if (!existsSync(folder)) renameSync(unfinished, folder)
  removeOldBuilds()
  return folder
}

function fingerprint() {
  const hash = createHash('sha256')
  for (const path of sources.filter(existsSync).flatMap(filesIn)) hash.update(path).update(readFileSync(path))
  return hash.digest('hex').slice(0, 12)
}

/** @param {string} path @returns {string[]} */
function filesIn(path) {
  if (statSync(path).isFile()) return [path]
  return readdirSync(path, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !/\.(test|gen)\./.test(entry.name))
    .map((entry) => join(entry.parentPath, entry.name))
    .sort()
}

/**
 * Compressed well and once, assets travel smaller than when each request does it in haste.
 * @param {string} assets
 */
export async function compress(assets) {
  const texts = readdirSync(assets).filter((name) => /\.(js|css|svg)$/.test(name))
  await Promise.all(
    texts.map(async (name) => {
      const path = join(assets, name)
      await writeFile(`${path}.br`, await promisify(brotliCompress)(await readFile(path)))
    }),
  )
}

/** Keeps this build and the one before it, and whatever was used today: a server may be running on it. */
function removeOldBuilds() {
  const builds = readdirSync('dist').map((name) => ({
    path: join('dist', name),
    used: statSync(join('dist', name)).mtimeMs,
  }))
  const newestFirst = builds.sort((a, b) => b.used - a.used)
  const old = newestFirst.slice(2).filter((build) => build.used < Date.now() - 86_400_000)
  for (const { path } of old) rmSync(path, { recursive: true, force: true })
}
