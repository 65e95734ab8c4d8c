/*
 * Builds backup documents for tests: an empty one, a small one with a record in each table, and a
 * list of damaged ones, each paired with the message expected for it. Most damaged ones take the
 * small backup and change one thing: `saying` alters columns in one table's records, `other`
 * replaces top-level keys and `twice` repeats a record. The tables of labels multiply these into
 * cases for each table or column. The list is built once, when the module loads, with random ids,
 * so no test can count on a particular id.
 */
import { randomUUID } from 'node:crypto'
import { BACKUP_TABLES, type BackupTable } from '~/app/account/backup/backup-file'

/**
 * Values are `unknown`, so that wrong types can be put into a record without a cast.
 */
type Rec = Record<string, unknown>
export type Backup = Rec & Record<BackupTable, Rec[]>

/**
 * A function and not a constant, so that each caller gets arrays and objects of its own and can
 * change them without touching another test's.
 */
export const emptyBackup = (): Backup => ({
  format: 'tovera-backup',
  version: 7,
  household: { name: 'Home' },
  christmas_settings: { active_year: 2026 },
  birthday_settings: { last_mode: 'birthday' },
  rooms: [],
  items: [],
  birthday_plans: [],
  birthday_party_expenses: [],
  received_gifts: [],
  traditions: [],
  tradition_occurrences: [],
  gift_memory_prompt_dismissals: [],
  personal_wishlist_items: [],
})

/** As the page sends it. */
export const requestWith = (backup: string) => Buffer.from(JSON.stringify({ _backup_text: backup }))

/** One record of each kind, with no more than a reader asks for. */
export function smallBackup(): Backup {
  // These two ids are what other records point to: `mum` for the person, `walk` for the tradition.
  // They are made first because both sides of each reference need the same value.
  const [mum, walk] = [randomUUID(), randomUUID()]
  // `ofMum` is spread into several records, which therefore share an id as well as a person. Ids
  // repeat between tables but not within one, as each table has a single record. The tradition
  // sets `id` after the spread, so that `walk` wins and its occurrence finds it.
  const [id, ofMum] = [randomUUID(), { id: randomUUID(), room_id: mum }]
  return {
    ...emptyBackup(),
    rooms: [{ id: mum, name: 'Mum' }],
    items: [{ id, name: 'Scarf', room_ids: [mum], primary_room_id: mum }],
    birthday_plans: [{ ...ofMum, year: 2026 }],
    birthday_party_expenses: [{ ...ofMum, year: 2026, name: 'Cake' }],
    received_gifts: [{ ...ofMum, birthday_year: 2025, gift_name: 'Mug' }],
    traditions: [{ ...ofMum, id: walk, name: 'A walk', occasion: 'birthday' }],
    tradition_occurrences: [{ id, tradition_id: walk, occasion_year: 2025 }],
    gift_memory_prompt_dismissals: [{ ...ofMum, field: '', suggestion: 'A mug' }],
    personal_wishlist_items: [{ id, name: 'Kite' }],
  }
}

/**
 * What messages about ids call a record of each table. The words go into the expected sentences
 * letter for letter, capitals included. The `Record` type makes the compiler ask for a word when a
 * table is added.
 */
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
/**
 * Columns that must hold text, with the label that opens the message. Seven bad values are tried
 * on each of the eight rows, which makes 56 cases. Whitespace alone, a NUL character and half a
 * surrogate pair count as missing text, just like `null`.
 */
const texts: [table: BackupTable, column: string, label: string][] = [
  ['rooms', 'name', 'Person name'],
  ['items', 'name', 'Gift name'],
  ['birthday_party_expenses', 'name', 'Party expense name'],
  ['received_gifts', 'gift_name', 'Received gift name'],
  ['traditions', 'occasion', 'Tradition occasion'],
  ['traditions', 'name', 'Tradition name'],
  ['gift_memory_prompt_dismissals', 'suggestion', 'Recommendation dismissal suggestion'],
  ['personal_wishlist_items', 'name', 'Personal Wishlist item name'],
]
/**
 * Columns that must hold a year. The six bad values cover an absent year, a year as text, a
 * fraction and both ends of the range: 1899 is too early and 10,000 too late. 1e308 is a whole
 * number to JavaScript, so only the range can rule it out.
 */
const years: typeof texts = [
  ['birthday_plans', 'year', 'Birthday plan year'],
  ['birthday_party_expenses', 'year', 'Party expense year'],
  ['received_gifts', 'birthday_year', 'Received gift year'],
  ['tradition_occurrences', 'occasion_year', 'Tradition occurrence year'],
]
/**
 * Columns that point to a person. Each is tried with 7, which is no identifier, and with a fresh
 * random id, which is well formed but belongs to nobody. For a gift that random id is also absent
 * from `room_ids`, so the expected message requires looking up the person before comparing with
 * the recipients.
 */
const people: typeof texts = [
  ['items', 'primary_room_id', 'Gift primary person'],
  ['birthday_plans', 'room_id', 'Birthday plan person'],
  ['birthday_party_expenses', 'room_id', 'Party expense person'],
  ['received_gifts', 'room_id', 'Received gift person'],
  ['traditions', 'room_id', 'Tradition person'],
  ['gift_memory_prompt_dismissals', 'room_id', 'Recommendation dismissal person'],
]

/** A small backup whose record of this table says something else. */
const saying = (table: BackupTable, said: Rec) => {
  // `said` is spread last, so its values win, `undefined` included. Such a key disappears once the
  // document is turned into JSON, which makes it a missing column and not a `null` one.
  const backup = smallBackup()
  return { ...backup, [table]: backup[table].map((record) => ({ ...record, ...said })) }
}
/**
 * Replaces whole top-level keys and merges nothing: `household: { name: 7 }` leaves no other
 * household details. In the case of 20,001 zeros the records are invalid too, so the expected
 * message requires counting them before looking at them.
 */
const other = (changes: Rec) => ({ ...smallBackup(), ...changes })
const twice = (table: BackupTable) => {
  const [record = {}] = smallBackup()[table]
  // The second id is padded with spaces, so a duplicate is found only if ids are trimmed before
  // they are compared. The record comes from a different small backup than the other tables, so
  // references between them don't match. The duplicate therefore has to be reported before
  // references are checked.
  return other({ ...smallBackup(), [table]: [record, { ...record, id: ` ${record.id} ` }] })
}

/** Files that nobody can restore, each with what its reader is told. */
export const damagedBackups: [sentence: string, document: unknown][] = [
  ...[null, [], 'text', 7].map((document): [string, unknown] => [
    'Backup must contain one JSON object.',
    document,
  ]),
  ['This is not a Tovera backup.', {}],
  ['This is not a Tovera backup.', other({ format: ['tovera-backup'] })],
  ...[8, 5, '6.5', null, [7], true, 'seven'].map((version): [string, unknown] => [
    'This backup version is not supported by this app version.',
    other({ version }),
  ]),
  ...BACKUP_TABLES.flatMap((table): [string, unknown][] => [
    [`Backup ${table} must be an array.`, other({ [table]: undefined })],
    [`Backup ${table} must be an array.`, other({ [table]: { length: 1 } })],
    [`Backup ${table} contains too many records.`, other({ [table]: Array(20_001).fill(0) })],
    [`Backup ${table} contains an invalid record.`, other({ [table]: [null] })],
    [`Backup ${table} contains an invalid record.`, other({ [table]: [[]] })],
    [`${words[table]} id is not a valid identifier.`, saying(table, { id: `${randomUUID()}'; --` })],
    [`${words[table]} id is not a valid identifier.`, saying(table, { id: [randomUUID()] })],
    [
      `${words[table]} id is not a valid identifier.`,
      saying(table, { id: '01234567-0123-6123-8123-0123456789ab' }),
    ],
    [`Backup contains a duplicate ${words[table]} id.`, twice(table)],
  ]),
  ...texts.flatMap(([table, column, label]) =>
    [undefined, null, ' \t', 7, ['a'], '\0', '\ud800'].map((value): [string, unknown] => [
      `${label} is missing required text.`,
      saying(table, { [column]: value }),
    ]),
  ),
  ...years.flatMap(([table, column, label]) =>
    [undefined, '2026', 2026.5, 1899, 10_000, 1e308].map((value): [string, unknown] => [
      `${label} is missing or invalid.`,
      saying(table, { [column]: value }),
    ]),
  ),
  ...people.flatMap(([table, column, label]): [string, unknown][] => [
    [`${label} is not a valid identifier.`, saying(table, { [column]: 7 })],
    [`${label} points to a missing person.`, saying(table, { [column]: randomUUID() })],
  ]),
  ['Every gift must include a room_ids array.', saying('items', { room_ids: undefined })],
  ['Gift person id is not a valid identifier.', saying('items', { room_ids: [null] })],
  ['A gift points to a missing person.', saying('items', { room_ids: [randomUUID()] })],
  ['A gift primary person is missing from its recipient list.', saying('items', { room_ids: [] })],
  ['Tradition occasion is invalid.', saying('traditions', { occasion: 'easter' })],
  ['A Birthday tradition is missing its person.', saying('traditions', { room_id: null })],
  ['A Christmas tradition cannot target one person.', saying('traditions', { occasion: 'christmas' })],
  [
    'A tradition occurrence points to a missing tradition.',
    saying('tradition_occurrences', { tradition_id: randomUUID() }),
  ],
  [
    'Recommendation dismissal field is missing required text.',
    saying('gift_memory_prompt_dismissals', { field: null }),
  ],
  ['Backup household details are missing.', other({ household: { name: 7 } })],
  ['Backup household name is missing required text.', other({ household: { name: ' ' } })],
  ['Backup occasion settings are missing.', other({ birthday_settings: null })],
  ['Christmas active year is missing or invalid.', other({ christmas_settings: {} })],
  ['Birthday last mode is missing required text.', other({ birthday_settings: {} })],
  ['Birthday last mode is invalid.', other({ birthday_settings: { last_mode: 'easter' } })],
]
