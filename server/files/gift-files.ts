import { asCaller } from '../database/as-caller'
import type { Database } from '../database/database'
import { signedAddress } from './signed-address'

/** Where the caller can load a gift's file for a while, or null when it isn't theirs to see. */
export async function addressOfGiftFile(path: string, userId: string, database: Database) {
  const [file] = await asCaller(database, userId, (query) =>
    query<{ id: string }>('select id from gift_files where path = $1', [path]),
  )
  return file ? signedAddress(file.id, database) : null
}

/** Removes a file that no gift carries any more, if the caller may. */
export async function removeGiftFileIfUnused(path: string, userId: string, database: Database) {
  const [outcome] = await asCaller(database, userId, (query) =>
    query<{ removed: boolean; inUse: boolean }>(
      'select removed, in_use as "inUse" from access.remove_unused_gift_file($1)',
      [path],
    ),
  )
  return outcome ? { ok: true, ...outcome } : { ok: false, removed: false, inUse: false }
}
