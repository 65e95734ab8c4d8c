/*
 * Fills lists, accounts and invitations beyond what the database allows, and checks which writes
 * it then refuses, with which detail, and what still goes through. Bulk rows are put straight into
 * the tables with asOwner, while the small writes under test mostly run as the person through the
 * api schema. A list that was filled in bulk may not count as full at once, so fill keeps adding
 * people until one is refused. The last test asks the catalog which tables have no such limit.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { restoreBackup } from '~/server/backup/restore-backup'
import { requestWith, smallBackup } from '~/tests/damaged-backups'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner } from '~/tests/household'

type Person = Awaited<ReturnType<typeof somebody>>

/** Somebody's household with one person. */
async function planner({ guest = false } = {}) {
  const who = await somebody({ guest })
  const [home] = await who.does((query) =>
    query<{ id: string }>('select api.ensure_default_household() as id'),
  )
  const household = home?.id ?? ''
  const mum = await addPerson(who, household)
  return { ...who, household, mum }
}

/**
 * Inserts as the person and not as the owner of the tables, so the promise rejects when there is
 * no room. Each person is called Mum, whatever the variable that holds the id is called.
 */
async function addPerson(who: Person, household: string) {
  const id = randomUUID()
  await who.does((query) =>
    query(`insert into api.rooms (id, household_id, name) values ($1, $2, 'Mum')`, [id, household]),
  )
  return id
}

/**
 * Puts the same text into three columns, so 5000 characters make the row 15,000 longer. Gives the
 * names of the rows that were changed.
 */
const write = (who: Person, id: string, characters: number) =>
  who.does((query) =>
    query(
      `update api.rooms set (notes, likes, dislikes) = (select text, text, text from repeat('x', $2) text)
       where id = $1 returning name`,
      [id, characters],
    ),
  )

/** Fills a guest's list with people, and adds more until that is noticed. */
async function fill(guest: Awaited<ReturnType<typeof planner>>) {
  await asOwner((query) =>
    query(`insert into rooms (household_id, name) select $1, 'Friend' from generate_series(1, 1000)`, [
      guest.household,
    ]),
  )
  // Turns any refusal into true without looking at its reason, which is why the tests check the
  // detail with a call of their own. A try that succeeds leaves one more person behind.
  const isNoticed = () =>
    addPerson(guest, guest.household).then(
      () => false,
      () => true,
    )
  // The condition does all the work. After 300 tries the loop ends without an error, and the
  // expectation that follows in the test is what fails then.
  for (let tries = 0; tries < 300 && !(await isNoticed()); tries++);
}

const restored = async (who: Person) =>
  restoreBackup(await testDatabase(), who.id, requestWith(JSON.stringify(smallBackup())))

test('whoever holds too much can read, change and delete it, but adds nothing until there is room', async () => {
  const guest = await planner({ guest: true })
  // Has to come before fill, because nobody can be added afterwards.
  const dad = await addPerson(guest, guest.household)
  const full = { detail: 'no_room_for_guest' }
  await fill(guest)
  await expect(addPerson(guest, guest.household)).rejects.toMatchObject(full)
  // A change that makes a row much longer counts like an addition: three times 5000 characters are
  // refused, and three times 500 go through in the same full list.
  await expect(write(guest, dad, 5000)).rejects.toMatchObject(full)
  expect(await write(guest, dad, 500)).toEqual([{ name: 'Mum' }])
  const gift = (people: string[]) =>
    guest.does((query) =>
      query(`select api.create_item_with_recipients_atomic($1, '{"name": "Scarf"}', $2)`, [
        guest.household,
        people,
      ]),
    )
  await expect(gift([])).rejects.toMatchObject(full)

  // Only Mum and Dad are left. The gift after this is expected to succeed at the first try, so
  // room that was made has to count at once.
  await asOwner((query) => query(`delete from rooms where id <> all ($1)`, [[guest.mum, dad]]))
  await gift([guest.mum, dad])
  await fill(guest)
  await expect(gift([])).rejects.toMatchObject(full)
  // There is one gift, for Mum and Dad, and it goes to Dad alone. That has to work in a full list,
  // since it adds nobody to the gift.
  const handedOver = await guest.does((query) =>
    query(
      `select api.update_item_with_recipients_checked(id, '{}', array[$1]::uuid[], updated_at) from api.items`,
      [dad],
    ),
  )
  expect(handedOver).toHaveLength(1)
  // With an account there is more room.
  await asOwner((query) =>
    query(`update users set is_anonymous = false, email = $2 where id = $1`, [guest.id, guest.email]),
  )
  // The list is as full as it was when the last gift was refused. Only the user has changed, from
  // a guest to an account with an address.
  await gift([guest.mum])
})

test('a household whose texts fill an account is not put together for one answer', async () => {
  const anna = await planner()
  // Each gift has 5000 characters of notes and as many of description. 100 gifts hold a million
  // characters, and the 6100 at the end hold 61 million.
  const addGifts = (count: number) =>
    asOwner((query) =>
      query(
        `insert into items (household_id, name, notes, description)
         select $1, 'Scarf', text, text from generate_series(1, $2), repeat('x', 5000) text`,
        [anna.household, count],
      ),
    )
  const takesAll = () =>
    anna.does((query) =>
      query(`select json_array_length(api.get_household_data($1)->'items') as gifts`, [anna.household]),
    )
  await addGifts(100)
  expect(await takesAll()).toEqual([{ gifts: 100 }])
  await addGifts(6000)
  // 54000 is the code of PostgreSQL for a program limit that is exceeded. The household is refused
  // as a whole, not answered with a part of its gifts.
  await expect(takesAll()).rejects.toMatchObject({ code: '54000' })
})

test('invitations fill an account with everybody whom they name', async () => {
  const host = await planner()
  await asOwner(async (query) => {
    // Each of the 201 invitations names Mum 1000 times, which makes 201,000 entries although she
    // is only one person. The number in the hashed text keeps the hashes different from each
    // other.
    await query(
      `insert into shares (kind, owner_user_id, household_id, plan_kind, permission_level, room_ids, email, token_hash,
         expires_at)
       select 'plan', $1, $2, 'christmas', 1, array_fill($3::text::uuid, array[1000]), 'friend' || number || '@example.test',
         sha256(convert_to($3 || ' ' || number, 'UTF8')), now() + interval '1 day'
       from generate_series(1, 201) number`,
      [host.id, host.household, host.mum],
    )
    // Puts the account among the full ones directly, instead of adding people until that is
    // noticed.
    await query('insert into full_accounts values ($1)', [host.id])
  })
  await expect(addPerson(host, host.household)).rejects.toMatchObject({ detail: 'no_room' })
  await asOwner((query) => query('delete from shares where owner_user_id = $1', [host.id]))
  // Nothing here takes the account out of full_accounts, so an entry there must not outlast the
  // room that deleting the invitations has made.
  await addPerson(host, host.household)
})

test('a backup or the list of a guest that would be too much is refused as a whole', async () => {
  const [guest, account] = [await planner({ guest: true }), await planner()]
  const bring = () => asOwner((query) => query('select access.bring_guest($1, $2)', [guest.id, account.id]))
  const households = () =>
    asOwner((query) => query('select id from households where owner_user_id = $1', [account.id]))
  // Together with Mum that makes 19,999 people. The guest's list has just one person, and even
  // that is too much.
  await asOwner((query) =>
    query(
      `insert into rooms (household_id, name) select $1, 'Guest ' || number from generate_series(1, 19998) number`,
      [account.household],
    ),
  )
  await expect(restored(account)).rejects.toMatchObject({ detail: 'no_room_for_backup' })
  await expect(bring()).rejects.toMatchObject({ detail: 'no_room_for_list' })
  // Neither attempt may leave a household behind, so what was refused has to be undone completely.
  expect(await households()).toEqual([{ id: account.household }])

  // Each underscore stands for exactly one character, so this removes Guest 100 to Guest 199. That
  // is 100 people, and 19,899 remain.
  await asOwner((query) =>
    query(`delete from rooms where household_id = $1 and name like 'Guest 1__'`, [account.household]),
  )
  await restored(account)
  await bring()
  // Backup and guest's list come in beside the household that was there, and don't replace it.
  expect(await households()).toHaveLength(3)
})

test('nobody can add to a table without end', async () => {
  // Finds ordinary tables into which tovera_member may insert at least one column and which lack
  // the trigger look_for_room. A new table of that sort fails the test until it gets the trigger
  // or is added below with its reason.
  const unlimited = await asOwner((query) =>
    query<{ name: string }>(`
      select relname as name from pg_class
      where relnamespace = 'public'::regnamespace and relkind = 'r'
        and has_any_column_privilege('tovera_member', oid, 'insert')
        and not exists (select from pg_trigger where tgrelid = pg_class.oid and tgname = 'look_for_room')
      order by relname`),
  )
  expect(
    unlimited.map(({ name }) => name),
    'Add the table to room-for-all.sql',
  ).toEqual([
    // So many an hour from each network.
    'analytics_events',
    'client_error_events',
    // Three for each gift.
    'item_responsibilities',
  ])
})
