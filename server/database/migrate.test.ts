import { expect, inject, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { migrate } from './migrate'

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
  await migrate(database)
  expect(await scripts()).toEqual(first)
  await asOwner((query) => query(forgetRules))
  await migrate(database)
  expect(await scripts()).not.toEqual(first)
  expect(await rules()).toEqual(before)
})

test.each([
  ['has changed since', `update applied_scripts set fingerprint = 'other' where name like '0001%'`],
  ['newer Tovera, which added 9999', `insert into applied_scripts values ('9999-later.sql', 'new')`],
])('a database with another history is refused: it %s', async (reason, change) => {
  await expect(
    migrateWith(async (query) => {
      await query(change)
    }),
  ).rejects.toThrow(reason)
})

/** Tries to prepare a database that is different in some way, which is undone afterwards. */
async function migrateWith(change: Parameters<typeof asOwner<void>>[0]) {
  const database = await testDatabase()
  return database.transaction(async (query) => {
    await change(query)
    await migrate({ ...database, alone: (work) => work(query) })
  })
}

test.runIf(inject('postgres'))('rules change under a busy server without disturbing anybody', async () => {
  const database = await testDatabase()
  const { anna, mum } = await household()
  let busy = true
  const people = Array.from({ length: 20 }, async () => {
    let saved = 0
    for (; busy; saved++) await anna.adds({}, [mum])
    return saved
  })
  for (let times = 0; times < 5; times++) {
    await asOwner((query) => query(forgetRules))
    await migrate(database)
  }
  busy = false
  const saved = await Promise.all(people)
  expect(await anna.gifts()).toHaveLength(saved.reduce((sum, one) => sum + one))
})
