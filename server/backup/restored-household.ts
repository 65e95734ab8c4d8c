import { randomUUID } from 'node:crypto'
import {
  BACKUP_TABLES,
  type BackupRecord,
  type BackupTable,
  type BackupTables,
} from '~/app/account/backup/backup-file'
import { readBackupText } from '~/app/account/backup/read-backup-file'
import { validateBackupTables } from '~/app/account/backup/validate-backup'
import { cutText } from '~/app/core/text/cut-text'
import { longestIn } from '~/app/ui/fields/limits'
import { longestRestored, restoredColumns, restoredSettings } from './restored-columns'

export type Row = Record<string, unknown>

/** The household that a backup describes, as new rows of this account. Throws what the reader has against the file. */
export function restoredHousehold(written: string, userId: string) {
  const { backup, version, householdName } = readBackupText(written)
  const tables = validateBackupTables(backup, version)
  const household_id = randomUUID()
  const [personId, traditionId] = [newIds(), newIds()]

  const restored = (table: BackupTable, work: (record: BackupRecord) => Row): Row[] =>
    tables[table].map((record) => Object.assign(keptOf(record, restoredColumns[table]), work(record)))
  /** In a file these may name nobody. Here they belong to somebody. */
  const ofPeople = (table: BackupTable) =>
    restored(table, ({ room_id }) => ({ household_id, room_id: room_id ? personId(room_id) : null })).filter(
      ({ room_id }) => room_id,
    )

  const present = Date.now()
  const rows: [table: BackupTable, rows: Row[]][] = [
    [
      'rooms',
      restored('rooms', ({ id, archived, deletion_pending }) => ({
        id: personId(id),
        household_id,
        // Whoever was about to be deleted isn't deleted right after coming back.
        archived: archived === true || deletion_pending === true,
      })),
    ],
    [
      'items',
      restored('items', (gift) => ({
        id: randomUUID(),
        household_id,
        private_owner_user_id: gift.private_owner_user_id ? userId : null,
        // The name may have come from the family link: then it is for the household's owner alone.
        purchased_through_link: typeof gift.purchased_by_other_name === 'string',
        people: peopleOf(gift).map(personId),
      })),
    ],
    ['birthday_plans', ofPeople('birthday_plans')],
    ['birthday_party_expenses', ofPeople('birthday_party_expenses')],
    ['received_gifts', ofPeople('received_gifts')],
    [
      'traditions',
      restored('traditions', ({ id, room_id }) => ({
        id: traditionId(id),
        household_id,
        room_id: room_id ? personId(room_id) : null,
        created_by_user_id: userId,
      })),
    ],
    [
      'tradition_occurrences',
      restored('tradition_occurrences', ({ tradition_id }) => ({ tradition_id: traditionId(tradition_id) })),
    ],
    ['gift_memory_prompt_dismissals', ofPeople('gift_memory_prompt_dismissals')],
  ]
  const wishes = restored('personal_wishlist_items', () => ({ user_id: userId })).map((wish, place) => ({
    ...wish,
    // The file has them in their order, the newest first, but without their times.
    created_at: new Date(present - place).toISOString(),
  }))
  return {
    id: household_id,
    name: cutText(householdName, longestIn('name')),
    version,
    christmas: keptOf(backup.christmas_settings, restoredSettings.christmas_settings),
    birthday: keptOf(backup.birthday_settings, restoredSettings.birthday_settings),
    rows,
    wishes,
    counts: countsOf(tables),
  }
}

/** A plain loop, and nothing where there is nothing: all else would take several times as long for twenty thousand gifts. */
function keptOf(record: unknown, columns: Record<string, (value: unknown) => unknown>) {
  const given: Row = Object(record)
  const row: Row = {}
  for (const column in columns) {
    const value = columns[column]?.(given[column]) ?? null
    if (value !== null) row[column] = typeof value === 'string' ? cutText(value, longestRestored) : value
  }
  return row
}

const countsOf = (tables: BackupTables) =>
  Object.fromEntries(BACKUP_TABLES.map((table) => [table, tables[table].length])) as Record<
    BackupTable,
    number
  >

/** The primary person first. */
function peopleOf({ room_ids, primary_room_id }: BackupRecord) {
  const people = Array.isArray(room_ids) ? room_ids.map(trimmed) : []
  return [...new Set(primary_room_id ? [trimmed(primary_room_id), ...people] : people)]
}

/** One new id for each old one. Old ones that differ only in their capitals belong to two people. */
function newIds() {
  const known = new Map<string, string>()
  return (old: unknown) => {
    const id = known.get(trimmed(old)) ?? randomUUID()
    known.set(trimmed(old), id)
    return id
  }
}

const trimmed = (id: unknown) => String(id).trim()
