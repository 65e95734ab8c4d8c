import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import {
  accessSync,
  constants,
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
} from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import { basename, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import { fail } from './fail.js'
import { install } from './install.js'

const sources = [
  'app',
  'server',
  'public',
  'package-lock.json',
  'tsconfig.json',
  'vite.config.ts',
  'scripts/calls-later.js',
  'scripts/chunks.js',
  'scripts/compiled-first.js',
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
    ifAllowed(() => utimesSync(folder, new Date(), new Date()))
    return folder
  }
  if (!ifAllowed(() => accessSync('.', constants.W_OK)))
    fail(
      'This version of Tovera is not built yet. Run `npm run build` as somebody who may write to its folder.',
    )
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

/** Keeps this build and the one before it, whatever was used today, and those that servers run on or may run on. */
export function removeOldBuilds(folder = 'dist') {
  const builds = readdirSync(folder).map((name) => {
    const path = join(folder, name)
    return { path, used: statSync(path).mtimeMs }
  })
  const newestFirst = builds.sort((a, b) => b.used - a.used)
  const old = newestFirst.slice(2).filter((build) => build.used < Date.now() - 86_400_000)
  if (old.length === 0) return
  const { stdout } = spawnSync('ps', ['-A', '-ww', '-o', 'args='], { encoding: 'utf8' })
  // Small containers have none, or one that knows less.
  if (!stdout) return
  for (const { path } of old)
    if (!stdout.includes(serverOn(path))) ifAllowed(() => rmSync(path, { recursive: true, force: true }))
}

/** What a server calls itself among the processes of the machine, so that its build is kept. @param {string} build */
export const serverOn = (build) => `tovera ${basename(build)}`

/** Does what only the owner of these files may do, and says whether it was allowed. @param {() => void} change */
function ifAllowed(change) {
  try {
    change()
    return true
  } catch {
    return false
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  process.env.NODE_ENV = 'production'
  install()
  await build()
}
