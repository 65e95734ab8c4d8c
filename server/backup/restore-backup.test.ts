/*
 * Runs restores of made-up backups against a test database and looks at what is stored afterwards.
 * Nearly every test calls `restoreBackup` directly, so the checks of the endpoint are met only
 * where a request goes through `answer`. Reads through `asOwner` also find households that are
 * still unfinished, while `does` shows what that person gets to see. The same account cannot
 * restore the same text twice, so a test that repeats a restore has to change something in it,
 * such as `exported_at`. Some tests compare row counts of whole tables, so nothing else may write
 * between two counts.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { damagedBackups, emptyBackup, requestWith, smallBackup } from '~/tests/damaged-backups'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner } from '~/tests/household'
import { startSignIn } from '../auth/sign-in'
import { answer } from '../http/answer'
import { readSettings } from '../settings'
import { restoreBackup } from './restore-backup'
import { restoredColumns } from './restored-columns'

type Person = Awaited<ReturnType<typeof somebody>>

/**
 * Goes past the endpoint: no account is asked for, no attempt is counted and no turn is waited
 * for.
 */
const restore = async (person: Person, document: unknown) =>
  restoreBackup(await testDatabase(), person.id, requestWith(JSON.stringify(document)))

/** How many rows everything has that a restore could touch. */
const stored = () =>
  asOwner(async (query) => {
    const counts: Record<string, number> = {}
    for (const table of ['households', 'backup_restores', ...Object.keys(restoredColumns)]) {
      // A table name cannot be a query parameter, so it is written into the text. The names come
      // from this list and the keys of `restoredColumns`, never from a backup.
      const [row] = await query<{ rows: number }>(`select count(*)::integer as rows from ${table}`)
      counts[table] = row?.rows ?? -1
    }
    return counts
  })

// Households and receipts are counted too, so a refusal that came only after `begin` had stored
// something would show here.
test('no damaged file leaves anything behind, whoever sends it past the page', async () => {
  const person = await somebody()
  const before = await stored()
  for (const [sentence, document] of damagedBackups)
    await expect(restore(person, document)).rejects.toThrow(sentence)
  expect(await stored()).toEqual(before)
})

test('a backup makes one household for each account', async () => {
  const [person, other] = [await somebody(), await somebody()]
  const backup = smallBackup()
  // All four may pass the look for an earlier receipt in `begin`, since none has been written yet.
  // The insert in `finish` then lets one through and the others find it taken, leaving their
  // unfinished households behind. Which one wins is open, hence the sorting.
  const tries = await Promise.allSettled([1, 2, 3, 4].map(() => restore(person, backup)))
  expect(tries.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected', 'rejected', 'rejected'])
  await expect(restore(person, backup)).rejects.toMatchObject({ code: 'backup_restore_already_restored' })
  // The digest is looked up together with the user, so the same text is still new for another
  // account.
  expect(await restore(other, backup)).toMatchObject({ ok: true, household_name: 'Home', backup_version: 7 })
})

test('a wish that was changed since the backup comes back once', async () => {
  const person = await somebody()
  const backup = smallBackup()
  await restore(person, backup)
  const change = `update personal_wishlist_items set price = 12, notes = 'The red one' where user_id = $1`
  await asOwner((query) => query(change, [person.id]))
  // Another export time gives the text another digest. Without it the restore would be refused
  // before any wish was compared.
  await restore(person, { ...backup, exported_at: '2026-03-05T10:00:00.000Z' })
  const wishes = 'select name, notes from personal_wishlist_items where user_id = $1'
  // The stored and the restored Kite share name and address, so both get place 1 and count as a
  // pair: nothing is inserted, and the changed notes stay.
  expect(await asOwner((query) => query(wishes, [person.id]))).toEqual([
    { name: 'Kite', notes: 'The red one' },
  ])
})

test('of wishes that are called the same, exactly those that are gone come back', async () => {
  const person = await somebody()
  const wish = (notes: string) => ({ id: randomUUID(), name: 'Socks', notes })
  const personal_wishlist_items = ['red', 'blue', 'green', 'green'].map(wish)
  const backup = { ...emptyBackup(), personal_wishlist_items }
  await restore(person, backup)
  const wishes = () =>
    person
      .does((query) => query<{ notes: string }>('select notes from personal_wishlist_items order by notes'))
      .then((rows) => rows.map(({ notes }) => notes))
  // With red gone, the backup's blue and two greens match stored ones and take places 1 to 3, so
  // red gets place 4, finds no partner and comes back. With red and both greens gone, blue pairs
  // at place 1 and the other three return. The last round deletes nothing, so all four pair up.
  // The index gives each round its own export time, 10 to 12 o'clock.
  for (const [hour, gone] of [`notes = 'red'`, `notes in ('red', 'green')`, 'false'].entries()) {
    await person.does((query) => query(`delete from personal_wishlist_items where ${gone}`))
    await restore(person, { ...backup, exported_at: `2026-03-05T1${hour}:00:00.000Z` })
    expect(await wishes()).toEqual(['blue', 'green', 'green', 'red'])
  }
})

test('only somebody with an account may send a backup, and not without end', async () => {
  const service = { settings: readSettings({}), database: await testDatabase() }
  const send = async (person: Person | null, text: string) => {
    const signIn = person && (await asOwner((query) => startSignIn(query, person.id)))
    const request = new Request('http://localhost:3000/backend/v1/procedures/restore_tovera_backup', {
      method: 'POST',
      headers: signIn ? { authorization: `Bearer ${signIn.cookie}.${signIn.key}` } : {},
      body: JSON.stringify({ _backup_text: text }),
    })
    const { code, ok, message } = await (await answer(request, service)).json()
    // Refusals carry a code and a finished restore has `ok`, so each answer comes down to one
    // value to compare.
    return code ?? ok ?? message
  }
  const [person, guest] = [await somebody(), await somebody({ guest: true })]
  const text = JSON.stringify(smallBackup())
  expect(await send(null, text)).toBe('session_not_found')
  expect(await send(guest, text)).toBe('backup_restore_registered_account_required')
  expect(await send(person, text)).toBe(true)
  expect(await send(person, text)).toBe('backup_restore_already_restored')
  expect(await send(person, '{')).toBe('backup_invalid')
  // Each of these letters takes two bytes in UTF-8, which makes 12 million. The request still gets
  // through, and it is the reading of the backup that refuses it.
  expect(await send(person, 'é'.repeat(6_000_000))).toBe('backup_invalid')
  expect(await send(person, 'x'.repeat(22_000_000))).toBe('request_too_large')
  // Attempts are counted before the body is read, so failures count as well, even the one that was
  // too large. Five were made above and five follow here, which makes the next one the eleventh.
  // The guest was turned away before any counting.
  for (let tries = 5; tries < 10; tries++) await send(person, '{')
  expect(await send(person, '{')).toBe('over_request_rate_limit')
})

/** As the job does some hours from now. */
const removeLeftovers = async (hoursLater: number) => {
  const remove = `select access.remove_unfinished_households(now() + $1 * interval '1 hour') as more`
  // The function says whether more is left to remove, so it is called until it says no.
  while ((await asOwner((query) => query<{ more: boolean }>(remove, [hoursLater])))[0]?.more);
}

test('a restore that breaks off is seen by nobody, can be tried again, and is cleared away', async () => {
  const person = await somebody()
  const backup = smallBackup()
  // Households left unfinished earlier, as by the simultaneous restores above, must go first.
  // Otherwise the clearing below would take them too, and the counts would end up lower than
  // `before`.
  await removeLeftovers(3)
  const before = await stored()
  const owned = () =>
    person.does((query) =>
      query(`select household_name, (select count(*)::integer from api.items) as gifts
        from api.list_my_households() where household_id in (select access.my_own_household_ids())`),
    )
  // The wishes come last.
  await asOwner((query) =>
    query(`alter table personal_wishlist_items add constraint broken check (name <> 'Kite') not valid`),
  )
  // As `not valid`, the constraint ignores wishes stored earlier, which may include a Kite, but
  // still checks new ones. So the restore fails in `finish`, after all its parts have been stored.
  await expect(restore(person, backup)).rejects.toThrow('broken')
  await asOwner((query) => query('alter table personal_wishlist_items drop constraint broken'))
  expect((await stored()).items).toBe((before.items ?? 0) + 1)
  expect(await owned()).toEqual([])
  // One hour on, the unfinished household is still too young to be removed; three hours on, it
  // goes.
  await removeLeftovers(1)
  expect(await stored()).not.toEqual(before)
  await removeLeftovers(3)
  expect(await stored()).toEqual(before)

  // The failed attempt left no receipt, so the same text is accepted again. Once finished, the
  // household outlasts the clearing.
  await restore(person, backup)
  await removeLeftovers(3)
  expect(await owned()).toEqual([{ household_name: 'Home', gifts: 1 }])
})

test('whatever a hand-made file says where nobody looks, it comes back without harm', async () => {
  const [person, stranger] = [await somebody(), await somebody()]
  const photo = `${randomUUID()}/${stranger.id}--${randomUUID()}.jpg`
  // Each is awkward in its own way: Postgres text holds neither a zero character nor half a
  // surrogate pair, 30 February is no date, and 2 ** 53 lies just beyond the safe integers.
  const oddValues: unknown[] = [
    ...['javascript:alert(1)', 'data:text/html,x', 'https://a:b@c.example/', 'x\0y', '\ud800', '', ' '],
    ...[`gift-photo:${photo}`, `receipt-photo:${photo}`, stranger.id, "'; drop table items; --"],
    ...['0000-01-01', '2026-02-30', '9999-12-31T23:59:59Z', '2026-12-01T24:00:00Z', '2026-02-30T10:00:00Z'],
    ...['2026-12-01T10:00:60Z', '2026-12-01T10:00:00+99:00', '-infinity', 'NaN'],
    ...[
      '0027-12-01',
      'é'.repeat(20_000),
      ['x'.repeat(30_000)],
      Array(200).fill('x'),
      { a: '"'.repeat(4000) },
    ],
    ...[-1, -0, 1.5, 1e308, 1e-300, 1 / 3e7, 2 ** 53, 999_999_999_999.99, true, null],
    ...[[], [null], [[['a']]], ['\0'], {}, { a: 1 }, { '\0': '\0' }, { toString: 1 }, ['sage']],
  ]
  // Asked of the database, so that a column added later is tried without a change here.
  const columns = await asOwner((query) =>
    query<{ table: string; column: string }>(
      `select table_name as table, column_name as column from information_schema.columns
       where table_schema = 'public' and table_name = any ($1)`,
      [Object.keys(restoredColumns)],
    ),
  )
  for (const value of oddValues) {
    const backup = smallBackup()
    const odd = (table: string) =>
      Object.fromEntries(columns.filter((each) => each.table === table).map(({ column }) => [column, value]))
    const settings = { household_name: value, onboarding_completed: value }
    const withOdd = Object.fromEntries(
      Object.keys(restoredColumns).map((table) => [
        table,
        (backup[table] as object[]).map((record) => ({ ...odd(table), ...record })),
      ]),
    )
    const document = { ...backup, ...withOdd, christmas_settings: { ...settings, active_year: 1950 } }
    await restore(person, document).catch((error) =>
      expect.fail(`${JSON.stringify(value)}: ${error.message}`),
    )
  }
  // Looks for script, data and photo addresses, for sign-in details before an @, and for gifts
  // marked as private to somebody else.
  const dangerous = await asOwner((query) =>
    query(
      `select gift.* from items gift join households on households.id = household_id
       where owner_user_id = $1
         and (concat_ws(' ', retailer_url, source_url, image, receipt_image, images::text) ~ 'javascript|photo:|data:|@'
           or private_owner_user_id <> $1)`,
      [person.id],
    ),
  )
  expect(dangerous).toEqual([])
  expect(await stranger.does((query) => query('select * from api.items'))).toEqual([])
})

test('an older backup starts with the settings of a new household, and endless nesting does no harm', async () => {
  const person = await somebody()
  const { household, christmas_settings, birthday_settings, ...older } = smallBackup()
  const deep = 1_000_000
  // The nesting is put into the finished text, since `JSON.stringify` would run out of stack on
  // arrays a million deep.
  const text = JSON.stringify({ ...older, version: 6 }).replace(
    /}$/,
    `,"more":${'['.repeat(deep)}${']'.repeat(deep)}}`,
  )
  const restored = await restoreBackup(await testDatabase(), person.id, requestWith(text))
  expect(restored).toMatchObject({ household_name: 'Recovered gifts', backup_version: 6 })
  const settings = await asOwner((query) =>
    query(
      `select last_mode, active_year >= 2026 as is_present
       from christmas_settings join birthday_settings using (household_id) where household_id = $1`,
      [restored.household_id],
    ),
  )
  expect(settings).toEqual([{ last_mode: 'christmas', is_present: true }])
})

test('people whose ids differ in their capitals stay apart, and the primary one comes first', async () => {
  const person = await somebody()
  // Ends in a letter, so that its capitals surely differ. As a Postgres `uuid` both spellings
  // would be the same value.
  const id = randomUUID().replace(/.$/, 'a')
  const { household_id } = await restore(person, {
    ...emptyBackup(),
    rooms: [
      { id, name: 'Ann' },
      { id: ` ${id.toUpperCase()}`, name: 'Bo', deletion_pending: true },
    ],
    items: [{ id, name: 'Scarf', room_ids: [id, id.toUpperCase()], primary_room_id: id.toUpperCase() }],
  })
  const people = await person.does((query) =>
    query(
      `select name, is_primary, archived, deletion_pending
       from public.item_recipients recipient join api.rooms on rooms.id = room_id
       where recipient.household_id = $1 order by position`,
      [household_id],
    ),
  )
  // Bo is listed second but is the primary one, so he takes position 1. His pending deletion comes
  // back as archived.
  expect(people).toEqual([
    { name: 'Bo', is_primary: true, archived: true, deletion_pending: false },
    { name: 'Ann', is_primary: false, archived: false, deletion_pending: false },
  ])
})

test('gifts for a whole club come back for all of its members', async () => {
  const person = await somebody()
  const rooms = Array.from({ length: 200 }, () => ({ id: randomUUID(), name: 'Ann' }))
  const room_ids = rooms.map(({ id }) => id)
  // Each gift counts as 201 rows, itself and its people. A part with room for 500 goes to 299, 98
  // and then -103, so it takes three gifts, and the 201 gifts make 67 parts.
  const items = Array.from({ length: 201 }, () => ({ id: randomUUID(), name: 'Scarf', room_ids }))
  const { household_id } = await restore(person, { ...emptyBackup(), rooms, items })
  const [kept] = await asOwner((query) =>
    query(
      `select count(distinct item_id)::integer as gifts, count(distinct room_id)::integer as people,
         count(*)::integer as recipients
       from item_recipients where household_id = $1`,
      [household_id],
    ),
  )
  expect(kept).toEqual({ gifts: 201, people: 200, recipients: 40_200 })
})

test('every column of what is restored comes back, or is known to be made anew', async () => {
  const made = [
    'id',
    'household_id',
    'room_id',
    'user_id',
    'tradition_id',
    'created_by_user_id',
    'updated_at',
  ]
  const anew: Record<string, string[]> = {
    rooms: ['archived', 'deletion_pending', 'deleted_at', 'delete_after'],
    items: [
      ...['private_owner_user_id', 'purchased_through_link'],
      // Gifts of other occasions are in no backup, and claims and co-planners stay behind.
      ...['upcoming_occasion_id', 'wishlist_item_id', 'once_for', 'added_by_user_id'],
    ],
    birthday_plans: ['created_at'],
    tradition_occurrences: ['completed_by_user_id'],
    personal_wishlist_items: ['created_at'],
  }
  const columns = await asOwner((query) =>
    query<{ table: keyof typeof restoredColumns; column: string }>(
      `select table_name as table, column_name as column from information_schema.columns
       where table_schema = 'public' and table_name = any ($1)`,
      [Object.keys(restoredColumns)],
    ),
  )
  // A new column fails here until it is either restored or listed above, for all tables or for its
  // own.
  const forgotten = columns.filter(
    ({ table, column }) =>
      !(column in restoredColumns[table]) && !made.includes(column) && !anew[table]?.includes(column),
  )
  expect(forgotten, 'Add the column to server/backup/restored-columns.ts').toEqual([])
})
