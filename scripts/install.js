import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { fail } from './fail.js'

/** Installs the packages that the lock file names, unless they are all there. */
export function install() {
  if (isInstalled()) return
  console.log('Installing packages. This is needed once.')
  const { status } = spawnSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', {
    shell: true,
    stdio: ['ignore', 'inherit', 'inherit'],
  })
  if (status !== 0) fail('The packages could not be installed: see above.')
}

function isInstalled() {
  const installed = packagesIn('node_modules/.package-lock.json')
  return Object.entries(packagesIn('package-lock.json')).every(
    // The top entry is Tovera itself. Optional packages are for one kind of machine each.
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  )
}

/** @param {string} lockFile @returns {Record<string, { version: string, optional?: boolean }>} */
function packagesIn(lockFile) {
  try {
    return JSON.parse(readFileSync(lockFile, 'utf8')).packages
  } catch {
    return {}
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) install()
