import { createHash } from 'node:crypto'
import { setImmediate } from 'node:timers/promises'
import { BACKUP_TABLE_LIMITS } from '~/app/account/backup/backup-file'
import { refuseTooLarge } from '~/app/account/backup/read-backup-file'
import type { Database, Query } from '../database/database'
import { refusal } from '../http/refusal'
import { restoredColumns } from './restored-columns'
import { type RestoredHousehold, type Row, restoredHousehold } from './restored-household'

/** Makes a further household of a backup, with everything that was in it, or nothing. */
export async function restoreBackup(database: Database, userId: string, written: string) {
  refuseTooLarge(Buffer.byteLength(written))
  const household = restoredHousehold(written, userId)
  const digest = createHash('sha256').update(written).digest()
  await database.asServer((query) => store(query, userId, digest, household))
  const { id, name, version, counts } = household
  return { ok: true, household_id: id, household_name: name, backup_version: version, counts }
}

async function store(query: Query, userId: string, digest: Buffer, household: RestoredHousehold) {
  // Whoever sends the same text at the same moment, from another tab, waits here and finds it taken.
  const [receipt] = await query(
    'insert into backup_restores (user_id, digest) values ($1, $2) on conflict do nothing returning user_id',
    [userId, digest],
  )
  if (!receipt) throw refusal('backup_restore_already_restored')

  const { id, name, christmas, birthday } = household
  await query('insert into households (id, name, owner_user_id) values ($1, $2, $3)', [id, name, userId])
  await query(
    `update christmas_settings
     set active_year = coalesce($2, active_year), household_name = $3, onboarding_completed = $4
     where household_id = $1`,
    [id, christmas.active_year, christmas.household_name, christmas.onboarding_completed],
  )
  await query('update birthday_settings set last_mode = $2 where household_id = $1', [id, birthday.last_mode])
  for (const [table, rows] of household.rows) {
    for (let at = 0; at < rows.length; at += atOnce) {
      await add(query, table, rows.slice(at, at + atOnce))
      // The embedded database works in this process: whoever needs no database is answered in between.
      await setImmediate()
    }
  }
  // Or the first pages would be planned for an empty household, and take seconds.
  if (household.rows.some(([, rows]) => rows.length > 1000)) {
    await query('analyze rooms, items, item_recipients')
  }
}

/** All wishes fit in, which are compared with those that were there before. */
const atOnce = BACKUP_TABLE_LIMITS.personal_wishlist_items

async function add(query: Query, table: string, rows: Row[]) {
  if (!rows[0]) return
  // Rows leave out what they have nothing for, and every one has what is made anew.
  const columns = Object.keys({ ...restored[table], ...rows[0] })
  const values = columns.map((column) =>
    column === 'created_at' || column === 'completed_at' ? `coalesce(${column}, now())` : column,
  )
  // Of two plans for the same birthday the first is kept.
  await query(
    `insert into ${table} (${columns})
     select ${values} from json_populate_recordset(null::${table}, $1::text::json) given
     where ${isNew[table] ?? true} on conflict do nothing`,
    [JSON.stringify(rows)],
  )
}

const restored: Record<string, object> = restoredColumns

/** A second copy of a wish would be bought a second time. */
const isNew: Record<string, string> = {
  personal_wishlist_items: `not exists (
    select from personal_wishlist_items known
    where known.user_id = given.user_id and known.name = given.name and known.selected_options = given.selected_options
      and (known.price, known.product_url, known.notes, known.retailer_name, known.brand)
        is not distinct from (given.price, given.product_url, given.notes, given.retailer_name, given.brand))`,
}
