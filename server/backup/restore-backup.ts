import { BackendError } from '~/app/core/backend/backend-error'
import { call } from '../database/call'
import type { Database, Query } from '../database/database'
import { refusal } from '../http/refusal'
import type { Part } from './household-parts'
import { readBackup } from './read-backup'
import type { ReadBackup } from './reading-thread'

/**
 * Makes a further household of a backup, with everything that was in it. It is stored in parts, so that others are
 * answered in between, and nobody sees it before it is whole.
 */
export async function restoreBackup(database: Database, userId: string, body: Uint8Array) {
  const read = await readBackup({ body, userId })
  if ('refused' in read) throw new BackendError(read.refused, { code: 'backup_invalid', status: 400 })
  await database.asServer((query) => begin(query, userId, read))
  for (const part of read.parts) await database.asServer((query) => add(query, part))
  // Or the first pages would be planned for an empty household, and take seconds.
  if (read.counts.items > 1000) {
    for (const table of ['rooms', 'items', 'item_recipients'])
      await database.asServer((query) => query(`analyze ${table}`))
  }
  await database.asServer((query) => finish(query, userId, read))
  const { id, name, version, counts } = read
  return { ok: true, household_id: id, household_name: name, backup_version: version, counts }
}

async function begin(query: Query, userId: string, read: ReadBackup) {
  const { digest, id, name, christmas, birthday, weight } = read
  const [earlier] = await query('select from backup_restores where user_id = $1 and digest = $2', [
    userId,
    digest,
  ])
  if (earlier) throw refusal('backup_restore_already_restored')
  await call(query, 'access.insist_on_room', {
    account: userId,
    added: weight,
    reason: 'no_room_for_backup',
  })
  await call(query, 'access.keep_long_texts')
  await query('insert into households (id, name, owner_user_id, unfinished) values ($1, $2, $3, true)', [
    id,
    name,
    userId,
  ])
  await query(
    `update christmas_settings
     set active_year = coalesce($2, active_year), household_name = $3, onboarding_completed = $4
     where household_id = $1`,
    [id, christmas.active_year, christmas.household_name, christmas.onboarding_completed],
  )
  await query('update birthday_settings set last_mode = $2 where household_id = $1', [id, birthday.last_mode])
}

/** Lets the owner in, and adds the wishes, which belong to no household. */
async function finish(query: Query, userId: string, { digest, id, wishes }: ReadBackup) {
  // Whoever sends the same text at the same moment, from another tab, waits here and finds it taken.
  const [receipt] = await query(
    'insert into backup_restores (user_id, digest) values ($1, $2) on conflict do nothing returning user_id',
    [userId, digest],
  )
  if (!receipt) throw refusal('backup_restore_already_restored')
  for (const part of wishes) await add(query, part)
  const [whole] = await query(
    `update households set unfinished = false where id = $1 and created_at > now() - interval '1 hour' returning id`,
    [id],
  )
  // Where the machine slept meanwhile, some of it may have been removed.
  if (!whole) throw refusal('57014')
}

async function add(query: Query, { table, columns, rows }: Part) {
  const values = columns.map((column) =>
    column === 'created_at' || column === 'completed_at' ? `coalesce(${column}, now())` : column,
  )
  await call(query, 'access.keep_long_texts')
  const given = table === 'personal_wishlist_items' ? newWishes : `select * from ${listed(table)}`
  // Of two plans for the same birthday the first is kept.
  await query(
    `insert into ${table} (${columns})
     select ${values} from (${given}) given on conflict do nothing`,
    [rows],
  )
  // Together with the gifts, which would change once more if their people came later.
  if (table === 'items') await query(addRecipients, [rows])
}

const addRecipients = `
  insert into item_recipients (household_id, item_id, room_id, position, is_primary)
  select household_id, id, person, place, place = 1
  from json_to_recordset($1::text::json) gift (household_id uuid, id uuid, people uuid[])
  cross join unnest(people) with ordinality listed (person, place)`

const listed = (table: Part['table']) => `json_populate_recordset(null::${table}, $1::text::json)`

/**
 * A second copy of a wish would be bought a second time, also where its price or notes changed meanwhile. But each that
 * is there stands for one of the backup's only: of two that are called the same, one may be gone. Those alike come first.
 */
const newWishes = `
  with given as (select * from ${listed('personal_wishlist_items')}),
  wishes as (
    select *, false as is_known from given
    union all select *, true from personal_wishlist_items where user_id in (select user_id from given)
  ),
  compared as (
    select *, bool_or(is_known) over alike and not bool_and(is_known) over alike as is_same
    from wishes window alike as (partition by name, product_url, price, notes)
  ),
  placed as (
    select *, row_number() over (partition by is_known, name, product_url order by is_same desc) as place
    from compared
  ),
  paired as (select *, count(*) over (partition by name, product_url, place) as wishes from placed)
  select * from paired where wishes = 1 and not is_known`
