import type { Database } from './database/database'
import { openEmbeddedDatabase } from './database/embedded'
import { migrate } from './database/migrate'
import { openPostgresDatabase } from './database/postgres'
import { readSettings, type Settings } from './settings'

/** What every request to the backend can use: opened once for each process. */
export interface Service {
  settings: Settings
  database: Database
}

declare global {
  // Modules are loaded again while developing; what they opened stays.
  var toveraService: Promise<Service> | undefined
}

export function service() {
  globalThis.toveraService ??= open()
  return globalThis.toveraService
}

async function open(): Promise<Service> {
  const settings = readSettings()
  const database = settings.DATABASE_URL
    ? openPostgresDatabase(settings.DATABASE_URL)
    : await openEmbeddedDatabase(`${settings.DATA_DIR}/database`)
  await migrate(database)
  return { settings, database }
}
