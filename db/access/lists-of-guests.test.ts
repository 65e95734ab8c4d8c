/*
 * Follows what a guest planned into the account they sign in to. withList gives a person a
 * household, bring moves the guest's over to the account, and households reads as that person what
 * they have then. Two tests compare the database's own catalog with access.ties_to_accounts(), so
 * that a new table or unique index can't be forgotten. The others check names, photos, purchases
 * and saves that run at the same time.
 */
import { randomUUID } from 'node:crypto'
import { expect, inject, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner } from '~/tests/household'

type Person = Awaited<ReturnType<typeof somebody>>

const households = (person: Person) =>
  person.does((query) =>
    query<{ household_id: string; household_name: string }>('select * from api.list_my_households()'),
  )

/** Somebody's list, with a gift for Mum when they have planned anything. */
async function withList(person: Person, about: { started?: string; empty?: boolean } = {}) {
  const [home] = await person.does((query) =>
    query<{ id: string }>('select api.ensure_default_household() as id'),
  )
  const id = home?.id ?? ''
  const mum = randomUUID()
  // The start is set because a moved list may be named after it. The room is what makes a list
  // count as planned: without one, it is not kept beside the account's own.
  await asOwner(async (query) => {
    if (about.started) await query('update households set created_at = $2 where id = $1', [id, about.started])
    if (!about.empty)
      await query(`insert into rooms (id, household_id, name) values ($2, $1, 'Mum')`, [id, mum])
  })
  return { id, mum }
}

/**
 * The order matters: first the guest who goes, then the account that stays.
 */
const bring = (guest: Person, account: Person) =>
  asOwner((query) => query('select access.bring_guest($1, $2)', [guest.id, account.id]))

test('every table that names an account says what becomes of it when a guest signs in', async () => {
  // Reads each foreign key to users from the catalog, one row for each column. Both queries sort
  // alike because toEqual compares lists in order.
  const naming = await asOwner((query) =>
    query(`
      select conrelid::regclass::text as tied, attname::text as by_column
      from pg_constraint join pg_attribute on attrelid = conrelid and attnum = any (conkey)
      where confrelid = 'users'::regclass and contype = 'f'
      order by 1, 2`),
  )
  const known = await asOwner((query) =>
    query('select tied, by_column from access.ties_to_accounts() order by 1, 2'),
  )
  expect(known, 'Add the table to access.ties_to_accounts()').toEqual(naming)
})

test('nothing that moves can be there for the account already, or nobody could sign in', async () => {
  // Moving a row writes the account's id where the guest's was. Under a unique index on that
  // column alone, an account that already has such a row would make the move fail, so an index
  // like that is listed here. One that also covers household_id is not.
  const inTheWay = await asOwner((query) =>
    query(`
      select tied, by_column, indexrelid::regclass::text as unique_by
      from access.ties_to_accounts()
      join pg_attribute person on person.attrelid = tied::regclass and person.attname = by_column
      join pg_index on indrelid = tied::regclass and indisunique and person.attnum = any (indkey)
      where moves and tied <> 'households' and not exists (
        -- One for each household can't be in the way: the guest's household is new to the account.
        select from pg_attribute home
        where home.attrelid = indrelid and home.attnum = any (indkey) and home.attname = 'household_id')`),
  )
  expect(inTheWay).toEqual([])
})

test("a guest's list becomes one more of the account they sign in to, with all that hangs on it", async () => {
  const [guest, member] = await Promise.all([somebody({ guest: true }), somebody()])
  const own = await withList(member)
  // Late in the evening on purpose: one hour further east it is already 19 December, while the
  // name below has to say the 18th.
  const list = await withList(guest, { started: '2026-12-18 23:42+00' })
  const photo = `${list.id}/${guest.id}--${randomUUID()}.png`
  await guest.does((query) =>
    query(`insert into gift_files (path, content_type, bytes) values ($1, 'image/png', 'png')`, [photo]),
  )
  const [scarf] = await guest.does((query) =>
    query<{ id: string }>('select api.create_item_with_recipients_atomic($1, $2, $3) as id', [
      list.id,
      { name: 'Scarf', image: `gift-photo:${photo}` },
      [list.mum],
    ]),
  )
  // Buying is done as the guest, so that there is a purchase in their name which has to pass to
  // the account.
  await guest.does((query) => query(`update items set status = 'bought' where id = $1`, [scarf?.id]))

  await bring(guest, member)
  // Signing in may be repeated. All that follows is checked after the second call, so it must
  // neither fail nor add another list.
  await bring(guest, member)
  expect(await households(member)).toMatchObject([
    { household_id: own.id, household_name: 'My Christmas', owner_email: member.email },
    { household_id: list.id, household_name: 'List from 18 December 2026', owner_email: member.email },
  ])
  // Read as the member, so it also shows that they may see all this. Each gift is paired with each
  // member of the list and each file they can see: a membership left over from the guest would
  // give a second row.
  const seen = await member.does((query) =>
    query(
      `select name, path, member_email
       from items join household_members using (household_id) join lateral (select path from gift_files) file on true
       where household_id = $1`,
      [list.id],
    ),
  )
  expect(seen).toEqual([{ name: 'Scarf', path: photo, member_email: member.email }])
  expect(
    await asOwner((query) =>
      query('select item_id from gift_purchases where buyer_user_id = $1', [member.id]),
    ),
  ).toEqual([{ item_id: scarf?.id }])
  expect(await asOwner((query) => query('select from users where id = $1', [guest.id]))).toEqual([])
})

test('lists of one day are told apart, and an empty one leaves nothing behind', async () => {
  const member = await somebody()
  await withList(member)
  const started = '2026-12-19 18:42+00'
  // One after another, because the names depend on what is there already: the first list gets the
  // day, the second of that day also its time, 18:42. The third guest planned nothing, so no
  // fourth household appears.
  for (const about of [{ started }, { started }, { empty: true }]) {
    const guest = await somebody({ guest: true })
    await withList(guest, about)
    await bring(guest, member)
  }
  expect((await households(member)).map((list) => list.household_name)).toEqual([
    'My Christmas',
    'List from 19 December 2026',
    'List from 19 December 2026, 18:42',
  ])
})

test.each([
  ['that is new', false],
  ['without anything planned', true],
])('an account %s opens with the list', async (_what, hasHousehold) => {
  const [guest, member] = await Promise.all([somebody({ guest: true }), somebody()])
  if (hasHousehold) await withList(member, { empty: true })
  const list = await withList(guest)
  // What the server notes about every household counts for nothing.
  await asOwner((query) => query('select access.finish_plans(now())'))
  await bring(guest, member)
  // Exactly one household is expected, so an empty one that the account had makes way, and the
  // guest's list keeps the plain name instead of one with a date.
  expect(await households(member)).toMatchObject([
    { household_id: list.id, household_name: 'My Christmas', member_role: 'owner' },
  ])
})

test('an account never goes into another', async () => {
  const [one, other] = await Promise.all([somebody(), somebody()])
  await withList(one)
  // The first one is no guest here. The call still has to succeed quietly, and each keeps the
  // households they had.
  await bring(one, other)
  expect(await households(one)).toHaveLength(1)
  expect(await households(other)).toHaveLength(0)
})

test.runIf(inject('postgres'))('nothing is lost that another tab saves while the list moves', async () => {
  const [guest, member] = await Promise.all([somebody({ guest: true }), somebody()])
  await withList(member)
  const { id, mum } = await withList(guest)
  const save = (place: number) =>
    guest.does((query) =>
      query('select api.create_item_with_recipients_atomic($1, $2, $3)', [
        id,
        { name: `Gift ${place}`, status: 'bought' },
        [mum],
      ]),
    )
  // Some are refused while the others still wait: that is heard at once, or it counts as a failure of the test.
  const saving = Promise.allSettled(Array.from({ length: 60 }, (_, place) => save(place)))
  // Two calls at once, as well as the 60 saves, so that the move also competes with itself.
  const signingIn = [bring(guest, member), bring(guest, member)]
  await Promise.all(signingIn)
  // A save may be refused, but one that was confirmed must be found again. If 45 of 60 were
  // fulfilled, the member has to see exactly 45 gifts. At least one is required, or comparing 0
  // with 0 would prove nothing.
  const saved = (await saving).filter(({ status }) => status === 'fulfilled')
  expect(saved.length).toBeGreaterThan(0)
  const gifts = await member.does((query) => query('select from api.items where household_id = $1', [id]))
  expect(gifts).toHaveLength(saved.length)
  expect(await households(member)).toHaveLength(2)
})
