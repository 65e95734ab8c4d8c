import { randomBytes } from 'node:crypto'
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Settings } from '../settings'

/**
 * What addresses of files are signed with: the setting, else a file beside the database and never in it, so that a
 * copy of the database signs nothing.
 */
export function signingKey({ SIGNING_KEY, DATA_DIR }: Pick<Settings, 'SIGNING_KEY' | 'DATA_DIR'>) {
  if (SIGNING_KEY) return SIGNING_KEY
  const key = keys.get(DATA_DIR) ?? keyIn(DATA_DIR)
  keys.set(DATA_DIR, key)
  key.catch(() => keys.delete(DATA_DIR))
  return key
}

const keys = new Map<string, Promise<string>>()

async function keyIn(folder: string) {
  const path = join(folder, 'signing-key')
  const kept = await readFile(path, 'utf8').catch(() => '')
  if (kept.length === 64) return kept
  await mkdir(folder, { recursive: true })
  // Under its name only when it is whole: with an empty key, anybody could sign.
  await writeFile(`${path}.part`, randomBytes(32).toString('hex'), { mode: 0o600 })
  await rename(`${path}.part`, path)
  return readFile(path, 'utf8')
}
