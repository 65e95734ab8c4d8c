/*
 * Writes the household's data as a dated JSON file of format version 7. It tries an indented text
 * first and a compact one without nulls second, takes the first that fits the size limit, and
 * reads that text back before returning the file. If neither fits, it throws a
 * BackupValidationError, whose message the export shows to the user.
 */
import { localDateString } from '~/app/core/calendar/local-date'
import type { BackupData } from './backup-data'
import { BACKUP_EXCLUDED_STATE, BACKUP_MAX_BYTES, BackupValidationError } from './backup-file'
import { readBackupText } from './read-backup-file'

/** The household as a file that can be restored: it was read back before anybody is told that it is there. */
export function writeBackup(data: BackupData, now = new Date()) {
  const document = backupDocument(data, now)
  const name = `tovera-backup-${localDateString(now)}.json`
  for (const text of [JSON.stringify(document, null, 2), JSON.stringify(document, withoutNulls)]) {
    const file = new File([text], name, { type: 'application/json' })
    // Measured on the file and not on the text, because the limit is in bytes: 'é' is one unit of
    // a string's length but two bytes in the file.
    if (file.size > BACKUP_MAX_BYTES) continue
    // Called only for what it may throw. An error here leaves writeBackup before the file is
    // returned, so nothing gets shared or downloaded.
    readBackupText(text)
    return file
  }
  throw new BackupValidationError(
    'This household is too large for one backup file of 10 MB. The spreadsheet still takes all of its gifts.',
  )
}

// Large households fit without them, and a reader takes a missing member for an empty one.
const withoutNulls = (_key: string, value: unknown) => (value === null ? undefined : value)

/**
 * The members are listed one by one, so a new part of BackupData reaches the backup only once it
 * is added here. The table names must stay those that validateBackupTables looks up, since it
 * finds each table by its name.
 */
const backupDocument = (data: BackupData, now: Date) => ({
  format: 'tovera-backup',
  version: 7,
  exported_at: now.toISOString(),
  recovery: {
    mode: 'additive-new-household',
    exact_file_replay_protected: true,
    price_watches: 'Re-enable price watches after recovery against the current verified catalogue.',
    excluded_state: BACKUP_EXCLUDED_STATE,
  },
  household: { name: data.household?.name },
  christmas_settings: data.christmas_settings,
  birthday_settings: data.birthday_settings,
  rooms: data.rooms,
  items: data.items,
  birthday_plans: data.birthday_plans,
  birthday_party_expenses: data.birthday_party_expenses,
  received_gifts: data.received_gifts,
  traditions: data.traditions,
  tradition_occurrences: data.tradition_occurrences,
  gift_memory_prompt_dismissals: data.gift_memory_prompt_dismissals,
  personal_wishlist_items: data.personal_wishlist_items,
  planning_drafts: data.planning_drafts,
})
