import { mkdir, rename, rm } from 'node:fs/promises'
import { PGlite } from '@electric-sql/pglite'
import { inFolder } from './synced-folder'

/** Makes an empty database, which is in its place only once it is whole: half of one could never be opened. */
export async function makeFolder(place: string) {
  const unfinished = `${place}-unfinished`
  await rm(unfinished, { recursive: true, force: true })
  await mkdir(unfinished, { recursive: true, mode: 0o700 })
  const pglite = await PGlite.create(inFolder(unfinished))
  await pglite.close()
  await rename(unfinished, place)
}
