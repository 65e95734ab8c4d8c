import type { Database } from './database/database'
import { openEmbeddedDatabase } from './database/embedded'
import { migrate } from './database/migrate'
import { openPostgresDatabase } from './database/postgres'
import { publicConfigOf } from './public-config'
import { readSettings, type Settings } from './settings'

/** What every request to the backend can use. */
export interface Service {
  settings: Settings
  database: Database
}

declare global {
  // Development loads modules again, but the database must stay open and be opened only once.
  var toveraService: Promise<Service> | undefined
}

/** Opened once for each process. */
export function service() {
  globalThis.toveraService ??= open()
  return globalThis.toveraService
}

async function open(): Promise<Service> {
  const settings = readSettings()
  globalThis.__TOV_PUBLIC_CONFIG__ = publicConfigOf(settings)
  const database = settings.DATABASE_URL
    ? openPostgresDatabase(settings.DATABASE_URL)
    : await openEmbeddedDatabase(`${settings.DATA_DIR}/database`)
  await migrate(database)
  return { settings, database }
}
