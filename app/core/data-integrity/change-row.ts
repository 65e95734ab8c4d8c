import { gone } from '../backend/backend-error'
import { readRows, updateRows } from '../backend/data'
import type { Tables } from '../backend/tables'
import { dataIntegrityConflict } from './data-integrity'

/**
 * Changes a row, if it still is as it was last seen. What somebody else has done already, or a try whose answer got
 * lost, counts as done.
 */
export async function changeRow<T extends keyof Tables & string>(
  table: T,
  patch: Partial<Tables[T]>,
  seen: { id: string; updated_at: string },
  resource: string,
) {
  let failure: unknown
  const [changed] = await updateRows(table, patch, seen).catch((error) => {
    failure = error
    return []
  })
  if (changed) return changed
  const found = await readRows(table, { where: { id: seen.id } }).catch(() => null)
  if (found?.length === 0) throw gone()
  const latest = found?.[0]
  if (latest && Reflect.get(latest, 'updated_at') !== seen.updated_at && holds(latest, patch)) return latest
  throw failure ?? dataIntegrityConflict(resource)
}

const holds = (row: object, patch: object) =>
  Object.entries(patch).every(
    ([field, value]) => JSON.stringify(Reflect.get(row, field)) === JSON.stringify(value),
  )
