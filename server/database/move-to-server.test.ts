import { execFileSync } from 'node:child_process'
import { openAsBlob } from 'node:fs'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeAll, describe, expect, inject, onTestFinished, test } from 'vitest'
import { findPostgres } from '~/scripts/postgres.js'
import { testDatabase } from '~/tests/database'
import { everything, tableNames } from '~/tests/everything'
import { addressOfNewDatabase, newPostgresDatabase } from '~/tests/postgres'
import { nameEventAccounts } from '../my-events/accounts'
import { readSettings } from '../settings'
import type { Database } from './database'
import { openEmbeddedDatabase } from './embedded'
import { migrate } from './migrate'
import { copyEverything, moveToServer } from './move-to-server'
import { openDatabase } from './open-database'
import { openPostgresDatabase } from './postgres'

const server = inject('postgres') ?? ''

describe.runIf(server)('whatever people keep', { timeout: 60_000 }, () => {
  beforeAll(async () => void (await everything()))

  test('moves between a folder and a server as it is', async () => {
    const first = await testDatabase()
    const inFolder = await openEmbeddedDatabase(await openAsBlob(inject('embedded')))
    const onServer = await newPostgresDatabase(server)
    await copyEverything(first, inFolder)
    await nameEventAccounts(onServer, ['anna@example.test'])
    await copyEverything(inFolder, onServer)
    expect(await rowsOf(onServer)).toEqual(await rowsOf(first))

    // There it goes on: a changed gift gets a new revision, and what is counted a new number.
    await onServer.asServer(async (query) => {
      const revisions = () => query('select id, updated_at from items order by id')
      const before = await revisions()
      await query(`update items set name = 'Found again'`)
      expect(await revisions()).not.toEqual(before)
      await query(`insert into growth_events (type) values ('guest_created')`)
    })

    await expect(copyEverything(inFolder, onServer)).rejects.toThrow('in use already')
    await Promise.all([inFolder.close(), onServer.close()])
  })

  test('leaves a folder that says where it went', async () => {
    const DATA_DIR = await mkdtemp(join(tmpdir(), 'tovera-'))
    onTestFinished(() => rm(DATA_DIR, { recursive: true }))
    await (await openDatabase({ DATA_DIR })).close()
    const settings = readSettings({ DATA_DIR, DATABASE_URL: 'postgres://tovera:hush@db.example/gifts' })
    const database = await newPostgresDatabase(server)
    const move = () => moveToServer([], { settings, database })
    await move()
    for (const again of [move, () => openDatabase({ DATA_DIR })]) {
      const refusal = await again().then(() => '', String)
      expect(refusal).toContain('PostgreSQL server at db.example/gifts.')
      expect(refusal).not.toContain('hush')
    }
    await database.close()
  })

  test('comes back from a backup', async () => {
    const first = await testDatabase()
    const [here] = await first.asServer((query) =>
      query<{ name: string }>('select current_database() as name'),
    )
    const address = await addressOfNewDatabase(server)
    const programs = findPostgres() ?? ''
    const source = `postgres://tovera@${encodeURIComponent(server)}/${here?.name}`
    const backup = execFileSync(join(programs, 'pg_dump'), ['--no-owner', source], { maxBuffer: 100_000_000 })
    execFileSync(join(programs, 'psql'), ['--set=ON_ERROR_STOP=1', '--quiet', address], { input: backup })
    const restored = openPostgresDatabase(address)
    await migrate(restored)
    expect(await rowsOf(restored)).toEqual(await rowsOf(first))
    await restored.close()
  })
})

/** All rows of a database, by table. */
const rowsOf = (database: Database) =>
  database.asServer(async (query) => {
    const rows: Record<string, unknown> = {}
    for (const table of await tableNames(query))
      if (table !== 'applied_scripts')
        rows[table] = await query(`select * from ${table} kept order by kept::text`)
    return rows
  })
