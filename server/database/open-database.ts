import { join } from 'node:path'
import type { Settings } from '../settings'
import type { Database, DatabaseUnavailable } from './database'
import { openEmbeddedDatabase } from './embedded'
import { migrate } from './migrate'
import { insistOnUnmoved } from './moved-folder'
import { type Answer, ownFolder } from './own-folder'
import { openPostgresDatabase } from './postgres'
import { giveRoomBack, putRoomAside } from './room-on-disk'

/**
 * The database that the settings name, up to date. Once the embedded one can't go on, as on a full disk, it says
 * so to `stopped`, and the process should end. Other processes can't open it too, but ask through `answer`.
 */
export async function openDatabase(
  { DATABASE_URL, DATA_DIR }: Pick<Settings, 'DATABASE_URL' | 'DATA_DIR'>,
  stopped?: (reason: DatabaseUnavailable) => void,
  answer?: Answer,
): Promise<Database> {
  const database = DATABASE_URL
    ? openPostgresDatabase(DATABASE_URL)
    : await openOwnDatabase(DATA_DIR, stopped, answer)
  await migrate(database)
  return database
}

async function openOwnDatabase(
  folder: string,
  stopped?: (reason: DatabaseUnavailable) => void,
  answer?: Answer,
) {
  await insistOnUnmoved(folder)
  const place = join(folder, 'database')
  await giveRoomBack(place)
  const letGo = await ownFolder(folder, answer)
  const database = await openEmbeddedDatabase(place, stopped)
  void putRoomAside(place)
  return { ...database, close: () => database.close().finally(letGo) }
}
