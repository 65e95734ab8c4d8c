import { access, constants, mkdir } from 'node:fs/promises'
import { resolve } from 'node:path'
import type { Settings } from './settings'

/** Makes sure of the folder before anybody's data, mail or photo depends on it. */
export async function ensureDataFolder({ DATA_DIR, DATABASE_URL, SIGNING_KEY, SMTP_URL }: Settings) {
  if (DATABASE_URL && SIGNING_KEY && SMTP_URL) return
  try {
    await mkdir(DATA_DIR, { recursive: true })
    await access(DATA_DIR, constants.W_OK)
  } catch {
    throw new Error(`${resolve(DATA_DIR)} can't be written. Name another folder with DATA_DIR.`)
  }
}
