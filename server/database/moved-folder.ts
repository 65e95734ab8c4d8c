import { readFile, writeFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'

const noteIn = (folder: string) => join(resolve(folder), 'moved-to')

/** What the folder holds is from now on an old copy. */
export function noteMove(folder: string, address: string) {
  const { host, pathname } = new URL(address)
  return writeFile(noteIn(folder), `${host}${pathname}\n`)
}

/** People would go on in the old copy, and miss what was saved since. */
export async function insistOnUnmoved(folder: string) {
  const place = await readFile(noteIn(folder), 'utf8').catch(() => '')
  if (!place) return
  throw new Error(
    `Everything in ${resolve(folder)} was moved to the PostgreSQL server at ${place.trim()}. Name it in DATABASE_URL, also in .env, so that every start finds it. To go back to the old copy, delete ${noteIn(folder)}.`,
  )
}
