import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { PGlite } from '@electric-sql/pglite'
import type { TestProject } from 'vitest/node'
import { openEmbeddedDatabase } from '~/server/database/embedded'
import { migrate } from '~/server/database/migrate'

declare module 'vitest' {
  interface ProvidedContext {
    /** The file with a prepared database. */
    embedded: string
  }
}

/** Prepares one database for all tests to copy: making each anew takes several times as long. */
export default async function prepareDatabase(project: TestProject) {
  const folder = await mkdtemp(join(tmpdir(), 'tovera-tests-'))
  const database = await openEmbeddedDatabase(join(folder, 'database'))
  await migrate(database)
  await database.close()

  const pglite = await PGlite.create(join(folder, 'database'))
  const copy = join(folder, 'copy.tar')
  await writeFile(copy, (await pglite.dumpDataDir('none')).stream())
  await pglite.close()
  project.provide('embedded', copy)
  return () => rm(folder, { recursive: true })
}
