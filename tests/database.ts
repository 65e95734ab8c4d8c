import { randomUUID } from 'node:crypto'
import { openAsBlob } from 'node:fs'
import { inject } from 'vitest'
import { asCaller } from '~/server/database/as-caller'
import type { Database, Query } from '~/server/database/database'
import { openEmbeddedDatabase } from '~/server/database/embedded'
import { newPostgresDatabase } from './postgres'

let shared: Promise<Database> | undefined

/** One prepared database for each test file. */
export function testDatabase() {
  const server = inject('postgres')
  shared ??= server ? newPostgresDatabase(server) : openAsBlob(inject('embedded')).then(openEmbeddedDatabase)
  return shared
}

/** Somebody with an account, who can do what a signed-in user can do. */
export async function somebody(about: { guest?: boolean } = {}) {
  const database = await testDatabase()
  const id = randomUUID()
  await database.transaction((query) =>
    query('insert into users (id, email, is_anonymous) values ($1, $2, $3)', [
      id,
      about.guest ? null : `${id}@example.test`,
      about.guest ?? false,
    ]),
  )
  return {
    id,
    email: `${id}@example.test`,
    /** Runs the work with this person's rights. */
    does: <T>(work: (query: Query) => Promise<T>) => asCaller(database, id, work),
  }
}
