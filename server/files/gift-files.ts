import { asCaller } from '../database/as-caller'
import { call } from '../database/call'
import type { Database } from '../database/database'
import type { Service } from '../service'
import { addressSigner } from './signed-address'

/** Where the caller can load gifts' files for a while, by path; without those that aren't theirs to see. */
export async function addressesOfGiftFiles(paths: string[], userId: string, { database, settings }: Service) {
  const files = await asCaller(database, userId, (query) =>
    query<{ path: string; id: string }>('select path, id from gift_files where path = any($1)', [paths]),
  )
  const addressOf = await addressSigner(settings)
  return new Map(files.map(({ path, id }) => [path, addressOf(id)]))
}

/** Removes a file that no gift carries any more, if the caller may. */
export async function removeGiftFileIfUnused(path: string, userId: string, database: Database) {
  const outcome = await asCaller(database, userId, (query) =>
    call(query, 'access.remove_unused_gift_file', { _path: path }),
  )
  return { ok: outcome !== null, removed: outcome?.removed === true, inUse: outcome?.in_use === true }
}
