import { randomUUID } from 'node:crypto'
import { openAsBlob } from 'node:fs'
import { expect, inject } from 'vitest'
import { asCaller } from '~/server/database/as-caller'
import type { Database, Query } from '~/server/database/database'
import { openEmbeddedDatabase } from '~/server/database/embedded'
import { newPostgresDatabase } from './postgres'

let kept: { file?: string; prepared: Promise<Prepared> } | undefined

/** A prepared database without rows for each test file. */
export async function testDatabase() {
  const file = expect.getState().testPath
  if (!kept || kept.file !== file) kept = { file, prepared: emptied(kept?.prepared) }
  return (await kept.prepared).database
}

interface Prepared extends State {
  database: Database
}

interface State {
  /** Rises with every table, function and rule that is added. */
  newest: string
  /** The tables that never held a row. */
  empty: string
}

/** Emptying the database of the file before takes a tenth of the time of another one. */
async function emptied(before?: Promise<Prepared>): Promise<Prepared> {
  const last = await before?.catch(() => undefined)
  if (last && (await stateOf(last.database)).newest === last.newest) {
    await last.database.asServer((query) => query(`truncate ${last.empty}`))
    return last
  }
  await last?.database.close()
  const server = inject('postgres')
  const database = await (server
    ? newPostgresDatabase(server)
    : openAsBlob(inject('embedded')).then(openEmbeddedDatabase))
  return { database, ...(await stateOf(database)) }
}

async function stateOf(database: Database) {
  const [state] = await database.asServer((query) =>
    query<State>(`
      select max(oid) as newest, (
        select string_agg(oid::regclass::text, ', ')
        from pg_class
        where relnamespace = 'public'::regnamespace and relkind = 'r' and pg_relation_size(oid) = 0) as empty
      from (select oid from pg_class union all select oid from pg_proc union all select oid from pg_policy) parts`),
  )
  return state ?? expect.fail()
}

/** Somebody with an account, who can do what a signed-in user can do. */
export async function somebody(about: { guest?: boolean } = {}) {
  const database = await testDatabase()
  const id = randomUUID()
  await database.asServer((query) =>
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
