/*
 * Follows a household from its creation to its end: the default one made on demand, which one
 * planning opens with, what its list entry says it holds, and what goes when an account is
 * deleted. People act through the API under their own sign-in, while asOwner prepares states that
 * the API isn't asked for and looks at the tables directly. The last test goes to the tables
 * alone, to show that the rules on stored values hold whichever way a row comes in.
 */
import { expect, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner, household } from '~/tests/household'

test('somebody new has one household, however many tabs ask for it at once, and keeps it', async () => {
  const guest = await somebody({ guest: true })
  const ask = async () => {
    const [row] = await guest.does((query) =>
      query<{ id: string }>('select api.ensure_default_household() as id'),
    )
    return row?.id
  }
  // Twenty calls start together, and the other 19 must name the same household as the first. A
  // plain look-then-insert would let several of them find nothing and create one each.
  const [id, ...same] = await Promise.all(Array.from({ length: 20 }, ask))
  expect(new Set(same)).toEqual(new Set([id]))

  // As a restored backup does.
  const [restored] = await asOwner((query) =>
    query<{ id: string }>(
      `insert into households (name, owner_user_id) values ('Recovered gifts', $1) returning id`,
      [guest.id],
    ),
  )
  // A second household with the same owner doesn't change which one is the default.
  expect(await ask()).toBe(id)
  const mine = (select: string) => guest.does((query) => query(select))
  expect(await mine('select household_id, member_role, owner_email from api.list_my_households()')).toEqual([
    { household_id: id, member_role: 'owner', owner_email: null },
    { household_id: restored?.id, member_role: 'owner', owner_email: null },
  ])
  // A select without columns still returns one empty row per match, which is all that a count
  // needs.
  expect(await mine('select from api.profiles')).toHaveLength(1)
  // The inner join gives two rows only if both households have both kinds of settings, including
  // the one inserted by plain SQL.
  expect(
    await mine('select from api.christmas_settings join api.birthday_settings using (household_id)'),
  ).toHaveLength(2)
})

test('planning opens where this device left it, else in my own household, or the only one I was let into', async () => {
  const { id, ben } = await household()
  const opened = (last: string | null) => ben.calls('open_planning', { _last_household_id: last })
  // Ben's own household is listed first, then the one he plans along with.
  const spaces = [{ member_role: 'owner' }, { household_id: id, member_role: 'co_planner' }]
  expect(await opened(id)).toMatchObject({
    household: { id, name: 'My Christmas' },
    christmas_settings: { household_id: id, onboarding_completed: false },
    birthday_settings: { household_id: id },
    profile: { user_id: ben.id },
    spaces,
  })

  const own = await ben.calls<string>('ensure_default_household')
  const { id: elsewhere } = await household()
  // No memory, a value that isn't an id and a household he doesn't belong to are all passed over
  // without an error. His own household is still empty, so the one he was let into opens.
  for (const last of [null, 'gone', elsewhere])
    expect(await opened(last)).toMatchObject({ household: { id }, spaces })
  // What the device remembers wins even while that household is empty.
  expect(await opened(own)).toMatchObject({ household: { id: own } })
  // With a person in it, his own household becomes the choice when nothing is remembered.
  await asOwner((query) => query(`insert into rooms (household_id, name) values ($1, 'Nan')`, [own]))
  expect(await opened(null)).toMatchObject({ household: { id: own } })
})

test('a list without people says where there is something to see', async () => {
  const { id, anna } = await household()
  await asOwner((query) => query('delete from rooms where household_id = $1', [id]))
  const holds = () => anna.does((query) => query('select holds from api.list_my_households()'))
  expect(await holds()).toEqual([{ holds: 'nothing' }])
  // The gifts pile up, so the order of the rows matters: the stash has to outrank the expenses
  // already there, and ideas have to outrank both.
  for (const [gift, holding] of [
    [{ status: 'bought', is_extra_expense: true }, 'expenses'],
    [{ status: 'bought', is_stash: true }, 'stash'],
    [{ status: 'inspiration', is_stash: true }, 'ideas'],
  ] as const) {
    await anna.adds(gift)
    expect(await holds()).toEqual([{ holds: holding }])
  }
})

test('an account goes with all that is its own, and leaves what others have', async () => {
  const { id, anna, ben, mum } = await household()
  const shared = await ben.adds({ name: 'Scarf', status: 'need_to_get' }, [mum])
  await ben.adds({ name: 'Album', private: true }, [mum])
  // Ben also holds a claim on the gift that stays, so deleting him must clear the claim without
  // taking the gift along.
  await ben.calls('claim_household_gift', { _item_id: shared.id })
  await asOwner((query) => query('delete from users where id = $1', [ben.id]))
  expect(await anna.gifts()).toMatchObject([{ id: shared.id, name: 'Scarf' }])
  // Anna's list can't tell whether the private album is deleted or merely hidden from her, so the
  // rows themselves are counted.
  expect(await asOwner((query) => query('select from items where household_id = $1', [id]))).toHaveLength(1)

  // Anna owns the household, so it goes with her account, although Cleo is still in it.
  await asOwner((query) => query('delete from users where id = $1', [anna.id]))
  expect(await asOwner((query) => query('select from households where id = $1', [id]))).toEqual([])
})

test('members know each other by the address they sign in with', async () => {
  const { id, anna, ben } = await household()
  // Only the account's address changes. Ben must see the new one, so the address from the time of
  // joining won't do.
  await asOwner((query) => query(`update users set email = 'new-' || email where id = $1`, [anna.id]))
  const members = await ben.does((query) =>
    query('select role, member_email from api.household_members where household_id = $1 and user_id = $2', [
      id,
      anna.id,
    ]),
  )
  expect(members).toEqual([{ role: 'owner', member_email: `new-${anna.email}` }])
})

// The names consist of blanks beyond the plain space, such as a no-break space or a byte order
// mark, which a default trim in Postgres leaves in place. The id has valid uuid syntax but version
// digit 6, and NaN is a value that numeric accepts and sorts above all numbers, so a lower limit
// alone wouldn't stop it.
test.each([
  ['a person without a name', `insert into rooms (household_id, name) values ($1, E' \\u00a0\\t')`],
  ['a gift without a name', `insert into items (household_id, name) values ($1, E'\\u2003\\ufeff')`],
  ['a household without a name', `update households set name = '' where id = $1`],
  [
    'an id that backups do not know',
    `insert into rooms (household_id, name, id) values ($1, 'Mum', '11111111-1111-6111-8111-111111111111')`,
  ],
  ['a budget without an end', `insert into rooms (household_id, name, budget) values ($1, 'Mum', 'NaN')`],
])('nothing is stored that a backup could not bring back, such as %s', async (_what, statement) => {
  const { id } = await household()
  // 23514 is the Postgres code for a violated check constraint. A syntax or type error has another
  // code, so a broken statement can't pass for a refusal.
  await expect(asOwner((query) => query(statement, [id]))).rejects.toMatchObject({ code: '23514' })
})
