import { answerCommand } from './commands/run-command'
import { ensureDataFolder } from './data-folder'
import type { Database } from './database/database'
import { openDatabase } from './database/open-database'
import { nameEventAccounts } from './my-events/accounts'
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
  await ensureDataFolder(settings)
  const database = await openDatabase(settings, endBecause, async (question) =>
    answerCommand(question, await service()),
  )
  await nameEventAccounts(database, settings.MY_EVENTS_ACCOUNTS)
  return { settings, database }
}

/** Those who wait for an answer still get one. */
function endBecause(reason: Error) {
  console.error(
    `\n${reason.message}\nAll that was saved is safe. Make room on the disk, or see that its files are yours, then start again.\n`,
  )
  setTimeout(() => process.exit(1), 1_000)
}
