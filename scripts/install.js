import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { fail } from './fail.js'

/** Installs the packages that the lock file names, unless they are all there. */
export function install() {
  const [major = 0, minor = 0] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19)) {
    fail(`Tovera needs Node.js 20.19 or newer. This is ${process.versions.node}.`)
  }
  if (isInstalled()) return
  console.log('Installing packages. This is needed once.')
  const { status } = spawnSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', {
    shell: true,
    stdio: ['ignore', 'inherit', 'inherit'],
  })
  if (status !== 0) fail('The packages could not be installed: see above.')
}

function isInstalled() {
  const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8'))
  // The entry without a path is Tovera itself. Optional packages are for one kind of machine each.
  return Object.keys(packages).every(
    (path) => !path || packages[path].optional || packages[path].version === versionIn(path),
  )
}

/** @param {string} folder */
function versionIn(folder) {
  try {
    return JSON.parse(readFileSync(`${folder}/package.json`, 'utf8')).version
  } catch {
    return null
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) install()
