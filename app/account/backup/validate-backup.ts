/*
 * Decides whether a parsed JSON value is a backup that can be restored, and sums it up as a
 * preview. Checks run from the outside in: format and version, then the shape of each table, then
 * its ids, then the single records and whom they point to. All of them report through refuse,
 * which throws, so the first problem found ends the work and is the one that gets told. The
 * document itself is passed on unchanged in the preview.
 */
import { cutText } from '~/app/core/text/cut-text'
import {
  BACKUP_EXCLUDED_STATE,
  BACKUP_TABLE_LIMITS,
  BACKUP_TABLES,
  type BackupPreview,
  type BackupRecord,
  type BackupTable,
  type BackupTables,
  BackupValidationError,
} from './backup-file'

/** Checks a parsed backup and says what is in it. The browser and the server read by the same rules. */
export function validateBackupDocument(document: unknown): BackupPreview {
  if (!isRecord(document)) return refuse('Backup must contain one JSON object.')
  if (document.format !== 'tovera-backup') return refuse('This is not a Tovera backup.')
  // A version written as a string counts too: '7' becomes 7, while 'seven' becomes NaN and is
  // refused below.
  const version = typeof document.version === 'string' ? Number(document.version) : document.version
  if (version !== 6 && version !== 7) {
    return refuse('This backup version is not supported by this app version.')
  }
  const tables = validateBackupTables(document, version)
  // Version 7 must bring a household name with text in it. Version 6 may lack one, and then the
  // name falls back to 'Recovered gifts'.
  const name = version === 7 ? householdNameOf(document) : earlierNameOf(document)
  return {
    backup: document,
    version,
    legacy: version === 6,
    householdName: cutText(name.trim(), 120) || 'Recovered gifts',
    counts: {
      people: tables.rooms.length,
      giftsAndExpenses: tables.items.length,
      birthdayPlans: tables.birthday_plans.length,
      receivedGifts: tables.received_gifts.length,
      traditions: tables.traditions.length,
      personalWishlistItems: tables.personal_wishlist_items.length,
    },
    excludedState: BACKUP_EXCLUDED_STATE,
  }
}

/**
 * Checks the household and both occasion settings, though only the name is returned; the settings
 * are looked at just for what would make them unusable.
 */
function householdNameOf({ household, christmas_settings, birthday_settings }: BackupRecord) {
  if (!isRecord(household) || typeof household.name !== 'string') {
    return refuse('Backup household details are missing.')
  }
  const name = text(household.name, 'Backup household name')
  if (!isRecord(christmas_settings) || !isRecord(birthday_settings)) {
    return refuse('Backup occasion settings are missing.')
  }
  wholeNumber(christmas_settings.active_year, 'Christmas active year')
  const mode = text(birthday_settings.last_mode, 'Birthday last mode')
  if (!isOccasion(mode)) refuse('Birthday last mode is invalid.')
  return name
}

/**
 * Version 6 keeps the name at the top level. An object gives an empty name, and so does null,
 * whose typeof is 'object'; a number such as 12 becomes '12'.
 */
const earlierNameOf = ({ household_name }: BackupRecord) =>
  typeof household_name === 'object' ? '' : storableText(String(household_name ?? ''))

export function validateBackupTables(document: BackupRecord, version: 6 | 7): BackupTables {
  // The order matters: a gift can only be checked against the people once the ids of all tables
  // are gathered, and ids can only be gathered from tables known to be arrays of objects.
  const tables = eachTable((table) => recordsOf(document, table, version))
  const ids = eachTable((table) => identifiersOf(tables[table], words[table]))
  for (const table of BACKUP_TABLES) {
    for (const record of tables[table]) tests[table](record, ids)
  }
  return tables
}

/**
 * Runs the work once for each name in BACKUP_TABLES, so the result has an entry for every table
 * and the cast holds.
 */
const eachTable = <Of>(work: (table: BackupTable) => Of) =>
  Object.fromEntries(BACKUP_TABLES.map((table) => [table, work(table)])) as Record<BackupTable, Of>

function recordsOf(document: BackupRecord, table: BackupTable, version: 6 | 7) {
  const isOptional = table === 'gift_memory_prompt_dismissals' || table === 'personal_wishlist_items'
  // Version 6 may leave out these two tables, which then count as empty. In version 7 a table that
  // is missing or null stays without an array and is refused on the next line.
  const records = document[table] ?? (version === 6 && isOptional ? [] : undefined)
  if (!Array.isArray(records)) return refuse(`Backup ${table} must be an array.`)
  if (records.length > BACKUP_TABLE_LIMITS[table]) refuse(`Backup ${table} contains too many records.`)
  return records.every(isRecord) ? records : refuse(`Backup ${table} contains an invalid record.`)
}

/**
 * Ids are trimmed before they are compared and stored. References go through identifier as well,
 * so spaces around either side don't break the match.
 */
function identifiersOf(records: BackupRecord[], word: string) {
  const ids = new Set<string>()
  for (const record of records) {
    const id = identifier(record.id, `${word} id`)
    if (ids.has(id)) refuse(`Backup contains a duplicate ${word} id.`)
    ids.add(id)
  }
  return ids
}

const words: Record<BackupTable, string> = {
  rooms: 'person',
  items: 'gift',
  birthday_plans: 'birthday plan',
  birthday_party_expenses: 'party expense',
  received_gifts: 'received gift',
  traditions: 'tradition',
  tradition_occurrences: 'tradition occurrence',
  gift_memory_prompt_dismissals: 'recommendation dismissal',
  personal_wishlist_items: 'Personal Wishlist item',
}

type Ids = Record<BackupTable, Set<string>>

/**
 * What a test returns is ignored; a record fails only by a throw. The ids of the other tables come
 * as the second argument, for the tests that follow references.
 */
const tests: Record<BackupTable, (record: BackupRecord, ids: Ids) => void> = {
  rooms: ({ name }) => text(name, 'Person name'),
  items(gift, { rooms }) {
    text(gift.name, 'Gift name')
    // Null when the gift names no primary person, which is allowed.
    const primary = person(gift.primary_room_id, 'Gift primary person', rooms)
    if (!Array.isArray(gift.room_ids)) return refuse('Every gift must include a room_ids array.')
    const people = new Set(gift.room_ids.map((id) => identifier(id, 'Gift person id')))
    // Three ids of which two are the same leave a set of two, and 2 < 3 refuses the gift. An empty
    // list passes, as long as no primary person is named.
    if (people.size < gift.room_ids.length) refuse('A gift contains duplicate people.')
    for (const id of people) if (!rooms.has(id)) refuse('A gift points to a missing person.')
    if (primary && !people.has(primary)) refuse('A gift primary person is missing from its recipient list.')
  },
  birthday_plans(plan, { rooms }) {
    person(plan.room_id, 'Birthday plan person', rooms)
    wholeNumber(plan.year, 'Birthday plan year')
  },
  birthday_party_expenses(expense, { rooms }) {
    person(expense.room_id, 'Party expense person', rooms)
    text(expense.name, 'Party expense name')
    wholeNumber(expense.year, 'Party expense year')
  },
  received_gifts(gift, { rooms }) {
    person(gift.room_id, 'Received gift person', rooms)
    text(gift.gift_name, 'Received gift name')
    wholeNumber(gift.birthday_year, 'Received gift year')
  },
  traditions(tradition, { rooms }) {
    const occasion = text(tradition.occasion, 'Tradition occasion')
    text(tradition.name, 'Tradition name')
    if (!isOccasion(occasion)) refuse('Tradition occasion is invalid.')
    const whose = person(tradition.room_id, 'Tradition person', rooms)
    // The occasion decides about the person: a birthday tradition must name one, and a Christmas
    // tradition must name none.
    if (occasion === 'birthday' && !whose) refuse('A Birthday tradition is missing its person.')
    if (occasion === 'christmas' && whose) refuse('A Christmas tradition cannot target one person.')
  },
  tradition_occurrences(kept, { traditions }) {
    if (!traditions.has(identifier(kept.tradition_id, 'Tradition occurrence tradition id'))) {
      refuse('A tradition occurrence points to a missing tradition.')
    }
    // Occurrences may lie as late as 9999, where the other years end at 2200.
    wholeNumber(kept.occasion_year, 'Tradition occurrence year', 9999)
  },
  gift_memory_prompt_dismissals(dismissal, { rooms }) {
    person(dismissal.room_id, 'Recommendation dismissal person', rooms)
    text(dismissal.suggestion, 'Recommendation dismissal suggestion')
    // May be empty, but has to be there as a string: null or a missing field is still refused.
    text(dismissal.field, 'Recommendation dismissal field', { mayBeBlank: true })
  },
  personal_wishlist_items: ({ name }) => text(name, 'Personal Wishlist item name'),
}

const uuid = /^[0-9a-f]{8}-[0-9a-f]{4}-[1-5][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i

function identifier(value: unknown, label: string) {
  const id = typeof value === 'string' ? value.trim() : ''
  return uuid.test(id) ? id : refuse(`${label} is not a valid identifier.`)
}

/** Whom a record names, if anybody. */
function person(value: unknown, label: string, people: Set<string>) {
  // These three mean nobody. A string of spaces doesn't: it goes on to identifier, is trimmed to
  // nothing and is refused.
  if (value === undefined || value === null || value === '') return null
  const id = identifier(value, label)
  return people.has(id) ? id : refuse(`${label} points to a missing person.`)
}

function text(value: unknown, label: string, { mayBeBlank = false } = {}) {
  // Cleaned before it is trimmed and judged, so a text of nothing but zero characters and spaces
  // counts as missing. Whole emoji stay, since with the u flag the pattern finds only unpaired
  // surrogates. The record keeps its own text; only the returned value is cleaned.
  const written = typeof value === 'string' ? storableText(value).trim() : null
  return written || (mayBeBlank && written === '') ? written : refuse(`${label} is missing required text.`)
}

/**
 * 2026 passes; the string '2026', 2026.5 and 1899 do not. Both ends of the range are included.
 */
function wholeNumber(value: unknown, label: string, latest = 2200) {
  const fits = typeof value === 'number' && Number.isInteger(value) && value >= 1900 && value <= latest
  if (!fits) refuse(`${label} is missing or invalid.`)
}

/** No database keeps zeros and halves of characters. */
export const storableText = (written: string) => written.replace(/\0|\p{Surrogate}/gu, '')

const isOccasion = (value: string) => value === 'christmas' || value === 'birthday'

/**
 * Arrays are ruled out by hand, because their typeof is 'object' as well.
 */
const isRecord = (value: unknown): value is BackupRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * The return type never lets a call stand where a value is expected, as in the last branch of a
 * conditional.
 */
function refuse(message: string): never {
  throw new BackupValidationError(message)
}
