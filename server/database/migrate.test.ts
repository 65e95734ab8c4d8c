/*
 * Checks that `migrate` copes with databases of different pasts: ready ones, some without their
 * rights, some with another history or with old rows. Many tests change what `applied_scripts`
 * records, prepare the database again and look at the outcome. They do so inside `undone`, where
 * `migrate` shares the open transaction, which is then rolled back.
 */
import { cp, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, inject, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { become } from './as-caller'
import type { Query } from './database'
import { migrate } from './migrate'
import { ensureRoles } from './roles'

/**
 * Once the recorded fingerprint is overwritten, `look` no longer finds the rules up to date, so
 * the next `migrate` removes them and runs their files again.
 */
const forgetRules = `update applied_scripts set fingerprint = '' where name = 'rules'`

test('preparing a database again changes nothing, and changed rules take the place of the old ones', async () => {
  const database = await testDatabase()
  const scripts = () => asOwner((query) => query('select * from applied_scripts order by name'))
  const rules = () =>
    asOwner((query) =>
      query(
        `select policyname as name from pg_policies union all select tgname from pg_trigger order by name`,
      ),
    )
  const [first, before] = [await scripts(), await rules()]
  // A database that is ready must be left after the first look, before `alone` makes others wait.
  await migrate({ ...database, alone: () => expect.fail('Everybody had to wait.') })
  expect(await scripts()).toEqual(first)
  await asOwner((query) => query(forgetRules))
  await migrate(database)
  // `record` renews `applied_at`, so the rows differ even where the fingerprints agree.
  expect(await scripts()).not.toEqual(first)
  expect(await rules()).toEqual(before)
})

test('a backup that came back without its rights gets them anew', async () => {
  const { anna, mum } = await household()
  await anna.adds({}, [mum])
  await undone(async (query, prepare) => {
    // So little is left where the roles were missing.
    await query('drop owned by tovera_member, tovera_visitor')
    // No file has changed, but the dropped grants change the count of rights in the fingerprint,
    // so the rules run again.
    await prepare()
    await become(query, anna.id)
    expect(await query('select name from api.items')).toEqual([{ name: 'Scarf' }])
  })
})

test('an owner who lacks a right is told what helps', async () => {
  const attempt = asOwner(async (query) => {
    await query('set local role tovera_visitor')
    await ensureRoles(query)
  })
  await expect(attempt).rejects.toThrow(/grant .+ to tovera_visitor with admin option$/)
})

test('an owner who has the roles, but may not grant them, goes on', async () => {
  await undone(async (query) => {
    // Granted without the admin option: enough to have the role, not to pass it on.
    await query('grant tovera_member to tovera_visitor')
    await query('set local role tovera_visitor')
    await ensureRoles(query)
  })
})

// One case for each message of `refuseOtherHistory`: a known name with another fingerprint, and a
// name that no file has.
test.each([
  ['has changed since', `update applied_scripts set fingerprint = 'other' where name like '0001%'`],
  ['newer Tovera, which added 9999', `insert into applied_scripts values ('9999-later.sql', 'new')`],
])('a database with another history is refused: it %s', async (reason, change) => {
  await expect(
    undone(async (query, prepare) => {
      await query(change)
      await prepare()
    }),
  ).rejects.toThrow(reason)
})

test('a database that a withdrawn migration has changed goes on', async () => {
  await undone(async (query, prepare) => {
    await query(`insert into applied_scripts values ('0520-shorter-texts.sql', 'any')`)
    // Leaves a migration waiting, so that `migrate` has work to do beside the withdrawn name.
    await query(`delete from applied_scripts where name = '0600-sound-days.sql'`)
    await prepare()
    expect(await query(`select from applied_scripts where name = '0600-sound-days.sql'`)).toHaveLength(1)
  })
})

test('rules that old rows break hold no migration back', async () => {
  const { id } = await household()
  await undone(async (query, prepare) => {
    await query.script(`
      alter table items drop constraint "reminder_date is sound", drop constraint "return_by is sound"`)
    await query(
      `insert into items (household_id, name, reminder_date, return_by) values ($1, 'Scarf', 'infinity', 'infinity')`,
      [id],
    )
    await query(forgetRules)
    await prepare()
    // The rules have just returned although the row breaks them. Now the migration has to change
    // that row, which works because `removeRules` drops the "is sound" constraints first.
    await query(`delete from applied_scripts where name = '0600-sound-days.sql'`)
    await prepare()
    expect(
      await query(`select reminder_date::text, return_by::text from items where household_id = $1`, [id]),
    ).toEqual([{ reminder_date: '2200-12-31', return_by: '2200-12-31' }])
  })
})

test('whoever bought a gift before it was noted who adds them finds it again', async () => {
  const { anna, cleo } = await household()
  const [bought, idea] = [await anna.adds({ name: 'Vase' }), await anna.adds({ name: 'Idea' })]
  await undone(async (query, prepare) => {
    await query('update items set added_by_user_id = null where id in ($1, $2)', [bought.id, idea.id])
    await query('insert into gift_purchases (item_id, buyer_user_id) values ($1, $2)', [bought.id, cleo.id])
    await query(forgetRules)
    await query(`delete from applied_scripts where name like '0610%'`)
    await prepare()
    await become(query, cleo.id)
    // Cleo finds the vase through her purchase. The idea has neither a buyer nor a note of who
    // added it, and stays hidden from her.
    expect(await query('select name from api.items')).toEqual([{ name: 'Vase' }])
  })
})

test('columns that the rules lean on are changed under a household, which hears of it', async () => {
  const { id, anna, cleo, mum, dad } = await household()
  const scarf = await anna.adds({ brand: 'Hollins', price: 20 }, [mum])
  const folder = await mkdtemp(join(tmpdir(), 'tovera-'))
  await cp('db', folder, { recursive: true })
  // The function leans on the view, and the view on `price`. Dropping the view with `cascade`
  // takes the function along, so `removeRules` needs its `if exists` when it comes to the
  // function.
  await writeFile(
    join(folder, 'access/999-dear-gifts.sql'),
    `create view access.dear_gifts as select * from items where price > 10;
     create function access.dear_gift() returns setof access.dear_gifts
     language sql as 'select * from access.dear_gifts'`,
  )

  await undone(async (query, prepare) => {
    /** What tells each member that something has changed. Cleo has a number of her own, since Dad is kept from her. */
    const versions = async () => {
      // Deferred triggers would wait for a commit, which never comes in `undone`.
      await query('set constraints all immediate')
      const seen: unknown[] = []
      for (const member of [anna, cleo]) {
        await become(query, member.id)
        seen.push((await query('select api.get_planning_change_version($1) as version', [id]))[0])
        await query('reset role')
      }
      return seen
    }
    await prepare(folder)
    const [forAnna, forCleo] = await versions()

    // Postgres refuses a new type for `price` while a view uses it, so this passes only if the
    // rules went first.
    await writeFile(
      join(folder, 'migrations/9999-later.sql'),
      `alter table items alter price type numeric(12, 2), drop brand;
       alter table items add brand text;
       update rooms set name = upper(name)`,
    )
    await prepare(folder)
    const [forAnnaNow, forCleoNow] = await versions()
    // The migration runs while no rule is there to notice it. The versions move because
    // `renewHouseholds` touches the households once the rules are back.
    expect(forAnnaNow).not.toEqual(forAnna)
    expect(forCleoNow).not.toEqual(forCleo)
    await become(query, anna.id)
    expect(await query('select name, price, brand from api.items where id = $1', [scarf.id])).toEqual([
      { name: 'Scarf', price: '20.00', brand: null },
    ])
    expect(await query('select name from api.rooms where id in ($1, $2) order by name', [mum, dad])).toEqual([
      { name: 'DAD' },
      { name: 'MUM' },
    ])
  })
  await rm(folder, { recursive: true })
})

/** Runs the work in a transaction that is taken back, and lets it prepare the database there. */
async function undone(work: (query: Query, prepare: (folder?: string) => Promise<void>) => Promise<void>) {
  const database = await testDatabase()
  const takenBack = new Error('Taken back')
  await database
    .asServer(async (query) => {
      // Stays in the open transaction. The real `alone` would wait for that one to end, and a
      // second transaction would not see its uncommitted changes.
      const here = <T>(change: (query: Query) => Promise<T>) => change(query)
      await work(query, (folder) => migrate({ ...database, asServer: here, alone: here }, folder))
      throw takenBack
    })
    .catch((error) => {
      // Failed expectations inside the work still reach the test.
      if (error !== takenBack) throw error
    })
}

test.runIf(inject('postgres'))('rules change under a busy server without disturbing anybody', async () => {
  const database = await testDatabase()
  const { anna, mum } = await household()
  let busy = true
  const people = Array.from({ length: 20 }, async () => {
    let saved = 0
    // Counts an addition only after it succeeded; a failed one rejects and surfaces in
    // `Promise.all`.
    for (; busy; saved++) await anna.adds({}, [mum])
    return saved
  })
  for (let times = 0; times < 5; times++) {
    await asOwner((query) => query(forgetRules))
    await migrate(database)
  }
  busy = false
  const saved = await Promise.all(people)
  // Anna must see exactly as many gifts as the twenty loops counted, so none was lost while the
  // rules changed.
  expect(await anna.gifts()).toHaveLength(saved.reduce((sum, one) => sum + one))
})
