/*
 * Checks who can read, change and learn of what in a household, mostly by running the same query
 * as different callers and comparing the answers. `plan` sets up one household with gifts for Mum,
 * for Dad, for both and one private to Ben, and returns `as`, which runs work with the rights of a
 * named caller. Dad is kept from Cleo throughout, so most cases turn on whether she can see or
 * infer anything about him. Further tests cover shared plans, gifts for nobody yet, and the
 * database's own catalog.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { asCaller } from '~/server/database/as-caller'
import type { Query } from '~/server/database/database'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner, household, recipients } from '~/tests/household'
import { shareChristmas } from '~/tests/shares'

/**
 * A stranger plans in another household, a guest is somebody with a guest account, and a visitor
 * has no user id at all.
 */
type Caller = 'anna' | 'ben' | 'cleo' | 'stranger' | 'guest' | 'visitor'

/** Anna's plan with a gift for each person, one for both, one that Ben keeps to himself, and everybody around it. */
async function plan() {
  const home = await household()
  const { id, anna, ben, mum, dad } = home
  await anna.adds({ name: 'Scarf' }, [mum])
  await anna.adds({ name: 'Pipe' }, [dad])
  await anna.adds({ name: 'Tickets' }, [mum, dad])
  await ben.adds({ name: 'Album', private: true }, [mum])
  const [stranger, guest] = [await household(), await somebody({ guest: true })]
  const callers: Record<Caller, { id: string | null }> = {
    anna,
    ben,
    cleo: home.cleo,
    stranger: stranger.anna,
    guest,
    visitor: { id: null },
  }
  // The caller's id decides the rights, and null stands for somebody who is not signed in.
  const as = async <T>(who: Caller, work: (query: Query) => Promise<T>) =>
    asCaller(await testDatabase(), callers[who].id, work)
  return { id, dad, as }
}

test('everybody sees exactly the people and gifts that are not kept from them', async () => {
  const { id, as } = await plan()
  // The query filters by household and nothing else, so whatever is missing from an answer was
  // held back by the database. Each gift's name is followed by the number of its recipients, as in
  // Tickets2.
  const sees = async (who: Caller) => {
    const [seen] = await as(who, (query) =>
      query(
        `select
           (select string_agg(name, ', ' order by name) from api.rooms where household_id = $1) as people,
           (select string_agg(name || json_array_length(item_recipients), ', ' order by name)
             from api.items where household_id = $1) as gifts,
           array[
             (select count(*)::int from api.households where id = $1),
             (select count(*)::int from api.household_members where household_id = $1),
             (select count(*)::int from api.christmas_settings where household_id = $1),
             (select count(*)::int from api.birthday_settings where household_id = $1)] as others`,
        [id],
      ),
    )
    return seen
  }
  // One household, three members and one row for each kind of settings.
  const others = [1, 3, 1, 1]
  // Joining names over no rows gives null, while counting them gives 0.
  const nothing = { people: null, gifts: null, others: [0, 0, 0, 0] }

  expect(await sees('anna')).toEqual({ people: 'Dad, Mum', gifts: 'Pipe1, Scarf1, Tickets2', others })
  expect(await sees('ben')).toEqual({ people: 'Dad, Mum', gifts: 'Album1, Pipe1, Scarf1, Tickets2', others })
  // The tickets are missing altogether. Showing them with one recipient would tell Cleo that
  // somebody is kept from her.
  expect(await sees('cleo')).toEqual({ people: 'Mum', gifts: 'Scarf1', others })
  expect(await sees('stranger')).toEqual(nothing)
  expect(await sees('guest')).toEqual(nothing)
  // A visitor is refused outright, where signed-in outsiders get empty answers.
  await expect(sees('visitor')).rejects.toThrow('permission denied')
})

test.each([
  ['a person', `update api.rooms set notes = 'Tea' where household_id = $1 and name = 'Dad' returning name`],
  ['a gift', `delete from api.items where household_id = $1 and name = 'Pipe' returning name`],
  ['a joint gift', `delete from api.items where household_id = $1 and name = 'Tickets' returning name`],
])('%s is changed only by those who see it', async (_what, statement) => {
  const { id, as } = await plan()
  const changes = (who: Caller) => as(who, (query) => query(statement, [id]))
  // For these callers the row does not match, so they get an empty result and no error that would
  // betray it.
  for (const who of ['cleo', 'stranger', 'guest'] as const) expect(await changes(who)).toEqual([])
  await expect(changes('visitor')).rejects.toThrow('permission denied')
  // Ben comes last because his delete really removes the gift. His one row also shows that the
  // attempts before him left it in place.
  expect(await changes('ben')).toHaveLength(1)
})

test.each([
  ['removed for good', `delete from rooms where name = 'Dad'`],
  ['deleted thirty days ago', `select access.remove_deleted_people(now() + interval '31 days')`],
])('when a hidden person was %s, what is for others too stays hidden', async (_how, removal) => {
  const { dad, as } = await plan()
  const sees = async (who: Caller) =>
    (await as(who, (query) => query<{ name: string }>('select name from api.items order by name'))).map(
      (gift) => gift.name,
    )
  // Both ways begin with Dad marked as deleted. The second then runs the clean-up as if 31 days
  // had passed, one more than the thirty.
  await asOwner(async (query) => {
    await query('update rooms set archived = true, deletion_pending = true where id = $1', [dad])
    await query(removal)
  })
  // The pipe was for Dad alone and goes with him; the tickets remain for Mum.
  expect(await sees('anna')).toEqual(['Scarf', 'Tickets'])
  expect(await sees('ben')).toEqual(['Album', 'Scarf', 'Tickets'])
  // Mum is now the only recipient left on the tickets, but they must not surface for Cleo because
  // Dad's row is gone.
  expect(await sees('cleo')).toEqual(['Scarf'])
})

test('a shared plan tells each level what it is for, and nobody about gifts they must not learn of', async () => {
  const home = await household()
  const { id, anna, mum, dad } = home
  const both = { room_ids: [mum, dad] }
  // The barred reader is Cleo with a share of the highest level used here that names Dad as well:
  // a share must not undo what is kept from her. The stranger has no share and should hear
  // nothing.
  const readers = {
    member: home.ben,
    viewer: await shareChristmas(home, both),
    shopper: await shareChristmas(home, { ...both, permission_level: 2 }),
    editor: await shareChristmas(home, { ...both, permission_level: 3 }),
    dad: await shareChristmas(home, { ...both, permission_level: 4, themselves: dad }),
    barred: await shareChristmas(home, { ...both, permission_level: 4 }, home.cleo),
    stranger: await somebody(),
  }
  // The gifts below are dated 2026, so the active year is pinned to keep them in the plan whenever
  // the test runs.
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2026 where household_id = $1', [id]),
  )
  const plan = { occasion_year: 2026, status: 'bought', quantity: 1 }
  // Each detail has a value that appears nowhere else in the setup, so finding it in an answer
  // shows which field got through.
  await anna.adds(
    {
      ...plan,
      ...{ name: 'Scarf', price: 21, actual_price: 17, storage_location: 'Attic', return_by: '2027-01-20' },
      ...{
        notes: 'Wool only',
        tags: ['cosy'],
        reminder_note: 'Ring her',
        receipt_image: 'https://receipt.example',
      },
    },
    [mum],
  )
  // The status after the spread replaces the bought one, which leaves this gift open for somebody
  // to take on.
  const pipe = await anna.adds({ ...plan, name: 'Pipe', price: 4000, status: 'need_to_get' }, [dad])
  // This makes the pipe the one gift with somebody responsible, which the check on assignees at
  // the end relies on.
  await home.ben.calls('claim_household_gift', { _item_id: pipe.id })
  // A suggestion for Dad, which neither he nor Cleo may hear of.
  await readers.shopper.does((query) =>
    query(`select api.submit_plan_gift_suggestion($1, 'christmas', null, $2, 'Slippers', 1, null, null)`, [
      id,
      dad,
    ]),
  )

  const told: Record<string, string> = {}
  for (const [name, reader] of Object.entries(readers)) {
    // All the answers about the plan are fetched together and searched as one text, so a detail
    // that slips out of any of them is found.
    const [answers] = await reader.does((query) =>
      query(
        `select access.shared_plan($1, 'christmas', null), access.plans_shared_with_me(),
           access.shared_plan_awareness($1, 'christmas', null), access.access_to_my_plan($1, 'christmas', null),
           api.get_plan_collaboration_context($1, 'christmas', null) as context,
           api.list_plan_responsibility_people($1, 'christmas', null) as people,
           api.list_plan_collaboration_recipients($1, 'christmas', null) as recipients,
           api.get_plan_gift_suggestions($1, 'christmas', null) as suggestions,
           api.get_shopping_responsibilities($1) as shopping, api.get_gift_task_responsibilities($1) as others,
           api.get_gift_purchase_attribution($1) as purchases`,
        [id],
      ),
    )
    told[name] = JSON.stringify(answers)
  }
  // Names come back in the order of `readers`. The colon in searches such as :17 ties the number
  // to the start of a JSON value, so that digits inside an id do not match.
  const hears = (word: string) => Object.keys(told).filter((name) => told[name]?.includes(word))
  // Those who hear where things are kept, and also what is suggested for Dad and who has taken on
  // his pipe. A viewer does not belong to them.
  const shoppers = ['member', 'shopper', 'editor']
  expect(
    Object.fromEntries(
      ['Scarf', ':17', 'Attic', '2027-01-20', 'Pipe', ':4000', 'Slippers', home.ben.id].map((word) => [
        word,
        hears(word),
      ]),
    ),
  ).toEqual({
    Scarf: ['member', 'viewer', 'shopper', 'editor', 'dad', 'barred'],
    ':17': ['member', 'viewer', 'shopper', 'editor', 'dad', 'barred'],
    Attic: [...shoppers, 'dad', 'barred'],
    '2027-01-20': [...shoppers, 'dad', 'barred'],
    Pipe: ['member', 'viewer', 'shopper', 'editor'],
    ':4000': ['member', 'viewer', 'shopper', 'editor'],
    Slippers: shoppers,
    // Who could take a task. Only for the pipe has he done so.
    [home.ben.id]: [...shoppers, 'dad', 'barred'],
  })
  // Notes, tags, reminders, receipts and mail addresses are in none of these answers, not even in
  // those for a member.
  for (const word of ['Wool', 'cosy', 'Ring', 'receipt', '@example.test']) expect(hears(word)).toEqual([])
  // Dad and Cleo do hear Ben's id as somebody who could help, but not that he has taken on a gift,
  // because that gift is Dad's pipe.
  expect(hears('"assignee_user_id"')).toEqual(shoppers)
})

test('a gift for nobody yet may be for anybody, so whoever has somebody kept from them sees their own', async () => {
  const { anna, ben, cleo, mum, dad } = await household()
  // Added without naming anybody, which is what makes it a gift for nobody yet.
  await anna.adds({ name: 'Espresso machine' })
  await anna.adds({ name: 'Wrapping paper', is_extra_expense: true })
  const mug = await cleo.adds({ name: 'Mug' })
  const names = async (planner: typeof anna) => (await planner.gifts()).map(({ name }) => name).sort()
  const all = ['Espresso machine', 'Mug', 'Wrapping paper']
  // Cleo misses the espresso machine, since it might turn out to be for Dad. Her own mug and the
  // wrapping paper, an extra expense, cannot give him away.
  expect([await names(anna), await names(ben), await names(cleo)]).toEqual([all, all, all.slice(1)])
  // Once Anna makes it Dad's, the mug disappears even for Cleo, who added it. Turning it over to
  // Mum brings it back.
  const hers = await anna.changes(await anna.sees(mug.id), {}, [dad])
  expect(await names(cleo)).toEqual(['Wrapping paper'])
  await anna.changes(hers, {}, [mum])
  expect(await names(cleo)).toEqual(all.slice(1))
  // The page behind a mailed link tells nobody of what is kept from them either.
  await ben.adds({ name: 'Album', private: true }, [mum])
  // Four entries exist by now, and 2 are counted for Anna; Ben's private album must not be among
  // them.
  const [short] = await asOwner((query) =>
    query<{ told: object }>('select access.list_in_short($1) as told', [anna.id]),
  )
  expect(short?.told).toMatchObject({ gifts: 2 })
})

test('people are added only by those who plan in the household', async () => {
  const { id, as } = await plan()
  const adds = (who: Caller) =>
    as(who, (query) =>
      query(`insert into api.rooms (household_id, name) values ($1, 'Aunt') returning name`, [id]),
    )
  // Cleo may add people although somebody is kept from her.
  expect(await adds('cleo')).toEqual([{ name: 'Aunt' }])
  for (const who of ['stranger', 'guest', 'visitor'] as const) {
    // 42501 is the Postgres code for insufficient privilege. It covers a row that a rule turns
    // down as well as a missing right on the table, so one check serves all three callers.
    await expect(adds(who)).rejects.toMatchObject({ code: '42501' })
  }
})

test('a hidden person and one who never was are refused alike', async () => {
  const { id, dad, as } = await plan()
  // The second id is that of the household, so it belongs to no person.
  for (const person of [dad, id]) {
    // Cleo sees the scarf, so the select finds a row and the insert is really attempted. Without
    // one, nothing would be inserted and nothing refused.
    const names = as('cleo', (query) =>
      query(
        `insert into item_recipients (household_id, item_id, room_id, position)
         select household_id, id, $2, 9 from items where household_id = $1 and name = 'Scarf'`,
        [id, person],
      ),
    )
    // A different error for the unknown id, such as a broken reference, would let Cleo find out
    // which hidden people exist.
    await expect(names).rejects.toMatchObject({ code: '42501' })
  }
})

test.each([
  'update api.rooms set household_id = household_id',
  'update api.items set private_owner_user_id = null',
  'update api.christmas_settings set active_year = 2030',
  `update api.household_members set role = 'owner'`,
  'delete from api.rooms',
])('not even the owner may %s', async (statement) => {
  const { as } = await plan()
  // The first statement sets a column to its own value and is refused as well, so the refusal does
  // not depend on anything changing.
  await expect(as('anna', (query) => query(statement))).rejects.toMatchObject({ code: '42501' })
})

// Each search lists offenders from the Postgres catalog. A table needs row security as soon as one
// of the two roles may read or write any of its columns. A view without security_invoker reads
// with its owner's rights. A function that runs with its owner's rights needs a fixed search_path,
// or the caller's path decides which objects its unqualified names mean. A foreign key needs an
// index that begins with one of its columns, or deleting a referenced row scans the whole table.
test.each([
  [
    'tables without rules',
    `select relname as name from pg_class, unnest('{tovera_member,tovera_visitor}'::text[]) caller
     where relnamespace = 'public'::regnamespace and relkind = 'r' and not relrowsecurity
       and has_any_column_privilege(caller, pg_class.oid, 'select, insert, update')`,
  ],
  [
    'views that look past the rules',
    `select relname as name from pg_class
     where relnamespace = 'api'::regnamespace and relkind = 'v'
       and not 'security_invoker=true' = any (coalesce(reloptions, '{}'))`,
  ],
  [
    'functions that look past the rules wherever a caller points them',
    `select proname as name from pg_proc
     where pronamespace in ('api'::regnamespace, 'access'::regnamespace) and prosecdef
       and not exists (select from unnest(proconfig) setting where setting like 'search_path=%')`,
  ],
  [
    'references that no index follows',
    `select conrelid::regclass::text || ' ' || conname as name from pg_constraint reference
     where contype = 'f' and not exists (
       select from pg_index where indrelid = conrelid and indkey[0] = any (conkey))`,
  ],
])('there are no %s', async (_what, search) => {
  // Comparing with an empty list makes a failure print the names that were found.
  expect(await asOwner((query) => query(search))).toEqual([])
})

test('a co-planner says anew for whom a gift is, also for nobody yet, and goes on seeing it', async () => {
  const { id, anna, ben, cleo, mum } = await household()
  const nan = randomUUID()
  await asOwner((query) =>
    query(`insert into rooms (id, household_id, name) values ($1, $2, 'Nan')`, [nan, id]),
  )
  const scarf = await anna.adds({}, [mum])
  // Each list replaces the one before. The steps add somebody, swap the order, and empty the list
  // both from two people and from one.
  for (const people of [[nan], [nan, mum], [mum, nan], [], [mum], []]) {
    // Reading the gift anew before each change also proves that Cleo still sees it, even right
    // after she left it for nobody.
    const changed = await cleo.changes(await cleo.sees(scarf.id), {}, people)
    // The recipients must come back in the order in which they were given.
    expect(changed.item_recipients).toEqual(recipients(...people))
  }
  // What others make a gift for nobody may be for Dad.
  const hat = await anna.adds({}, [mum])
  await ben.changes(await ben.sees(hat.id), {}, [])
  // Both gifts are for nobody now. Cleo emptied the scarf's list herself and keeps it; Ben emptied
  // the hat's, so it is gone for her.
  expect(await cleo.gifts()).toMatchObject([{ id: scarf.id }])
})

test('a household looks empty to whoever sees nothing of what it holds', async () => {
  const { id, anna, cleo, mum } = await household()
  // With Mum gone, the one person left is Dad, whom Cleo does not see.
  await asOwner((query) => query('delete from rooms where id = $1', [mum]))
  await anna.adds({})
  const holds = async ({ does }: typeof anna) =>
    does((query) => query('select holds from api.list_my_households() where household_id = $1', [id]))
  // Anna's gift for nobody counts as plans for her. Cleo is told that the household holds nothing,
  // not that something is being withheld.
  expect([await holds(anna), await holds(cleo)]).toEqual([[{ holds: 'plans' }], [{ holds: 'nothing' }]])
})
