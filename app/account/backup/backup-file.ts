/** The most records a backup may hold of each kind. */
export const BACKUP_TABLE_LIMITS = {
  rooms: 2_000,
  items: 20_000,
  birthday_plans: 5_000,
  birthday_party_expenses: 10_000,
  received_gifts: 10_000,
  traditions: 5_000,
  tradition_occurrences: 20_000,
  gift_memory_prompt_dismissals: 20_000,
  personal_wishlist_items: 5_000,
} as const

export type BackupTable = keyof typeof BACKUP_TABLE_LIMITS

export const BACKUP_TABLES = Object.keys(BACKUP_TABLE_LIMITS) as BackupTable[]

export const BACKUP_MAX_BYTES = 10 * 1024 * 1024

export type BackupRecord = Record<string, unknown>
export type BackupTables = Record<BackupTable, BackupRecord[]>

/** What a restored household starts without. */
export const BACKUP_EXCLUDED_STATE = [
  'co-planner memberships and household invitations',
  'public share links and capability tokens',
  'recipient visibility exclusions tied to old household-member IDs',
  'Secret Santa assignments',
  'household gift-claim coordination',
  'Personal Wishlist sharing, invites and claims',
  'live-alert and push-device state',
  'server inactivity-nudge opt-in (re-enable it deliberately after recovery)',
  'price-watch catalogue bindings (re-enable watches after restore)',
  'product catalogue, price observations, caches, telemetry, rate limits and background-job state',
  'private gift photo files (internal photo references are ignored during recovery; re-add photos after recovery)',
  'provider-level database backups or point-in-time recovery configuration',
]

/** What people would miss most, said before they rely on a backup. */
export const BACKUP_LEAVES_OUT =
  "A backup doesn't hold weddings and other occasions with their gifts, Quick notes about people, or your days out."

export interface BackupPreview {
  /** The document exactly as it was read. */
  backup: BackupRecord
  version: 6 | 7
  /** Of version 6, which knew less. */
  legacy: boolean
  householdName: string
  counts: {
    people: number
    giftsAndExpenses: number
    birthdayPlans: number
    receivedGifts: number
    traditions: number
    personalWishlistItems: number
  }
  excludedState: string[]
}

/** What is wrong with a file, in a sentence for whoever chose it. */
export class BackupValidationError extends Error {
  override name = 'BackupValidationError'
}
