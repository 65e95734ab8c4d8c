/*
 * Checks the number by which a planner learns that something in the household changed. The first
 * tests compare it before and after each change for Anna, Ben and Cleo, from whom Dad is kept, and
 * look at its range. The others make many changes at once, to show that none is lost or blocked,
 * and make sure that opening the planner does not write.
 */
import { randomUUID } from 'node:crypto'
import { expect, inject, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner, household, keepFrom, type Planner } from '~/tests/household'

const versionFor = (planner: Planner, id: string) =>
  planner.calls<string | null>('get_planning_change_version', { _household_id: id })

test("a household's number moves for those who see what changed, and for nobody else", async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const stranger = await household()
  // Somebody from another household gets null and not a number.
  expect(await versionFor(stranger.anna, id)).toBeNull()

  /** Who notices the change. */
  const notice = async (change: () => Promise<unknown>) => {
    const everybody = { anna, ben, cleo }
    const look = () => Promise.all(Object.values(everybody).map((planner) => versionFor(planner, id)))
    const before = await look()
    await change()
    const after = await look()
    // Both looks list the planners in the same order, so a position stands for one person.
    return Object.keys(everybody).filter((_name, place) => before[place] !== after[place])
  }
  const all = ['anna', 'ben', 'cleo']
  const change = (statement: string, ...values: unknown[]) =>
    notice(() => asOwner((query) => query(statement, values)))

  expect(await notice(() => anna.adds({}, [mum]))).toEqual(all)
  // Cleo's number stays the same, so it cannot give away that there is a gift for Dad. A gift for
  // both is kept from her in the same way.
  expect(await notice(() => anna.adds({}, [dad]))).toEqual(['anna', 'ben'])
  expect(await notice(() => anna.adds({}, [mum, dad]))).toEqual(['anna', 'ben'])
  expect(await change(`update rooms set name = 'Dave' where id = $1`, dad)).toEqual(['anna', 'ben'])
  expect(
    await change('update christmas_settings set onboarding_completed = true where household_id = $1', id),
  ).toEqual(all)
  const party = randomUUID()
  expect(
    await change(
      `insert into upcoming_occasions (id, household_id, name, added_by_user_id) values ($1, $2, 'Party', $3)`,
      party,
      id,
      cleo.id,
    ),
  ).toEqual(all)
  // With this gift the party holds something that Cleo does not see.
  await anna.adds({ occasion: 'custom', upcoming_occasion_id: party }, [dad])
  const deleteParty = () =>
    cleo.does((query) => query('delete from api.upcoming_occasions where id = $1', [party]))
  // Her delete takes the party away for her alone. The row is still there: archiving it next is
  // noticed by Anna and Ben, and no longer by her.
  expect(await notice(deleteParty)).toEqual(['cleo'])
  expect(await change('update upcoming_occasions set archived_at = now() where id = $1', party)).toEqual([
    'anna',
    'ben',
  ])
  const secret = await ben.adds({ private: true }, [mum])
  expect(await change(`update items set name = 'Album' where id = $1`, secret.id)).toEqual(['ben'])
  expect(await change('delete from items where id = $1', secret.id)).toEqual(['ben'])
  // Mum's gift from the beginning is among them, so Cleo notices too.
  expect(await change('delete from items where household_id = $1', id)).toEqual(all)
  await anna.adds({}, [mum, dad])
  // The joint gift is left with Mum alone, but Cleo's number must not tell her so.
  expect(await change('delete from rooms where id = $1', dad)).toEqual(['anna', 'ben'])
  const adds = (name: string) => () =>
    anna.does((query) => query('insert into api.rooms (household_id, name) values ($1, $2)', [id, name]))
  // Dad was renamed Dave before he was deleted. Somebody added under that name stays hidden from
  // Cleo, while a new name like Nan reaches everybody.
  expect(await notice(adds('Dave'))).toEqual(['anna', 'ben'])
  expect(await notice(adds('Nan'))).toEqual(all)
  const hides = () => asOwner((query) => keepFrom(query, { household: id, person: mum, reader: cleo.email }))
  // Anna finds her marked from then on.
  expect(await notice(hides)).toEqual(['anna', 'cleo'])
  // Lifting it is noticed by the same two as setting it; nothing changes for Ben.
  expect(await change('delete from kept_from_readers where room_id = $1', mum)).toEqual(['anna', 'cleo'])
  expect(await notice(() => asOwner((query) => query('select from items')))).toEqual([])
})

test('the number has one form, whatever is kept from somebody', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  await anna.adds({}, [dad])
  await ben.adds({ private: true }, [mum])
  for (const planner of [anna, ben, cleo]) {
    // The number arrives as text. Below 2e12 it is far under 2^53, so a JavaScript number holds it
    // exactly.
    const version = Number(await versionFor(planner, id))
    expect(version).toBeGreaterThanOrEqual(0)
    expect(version).toBeLessThan(2e12)
  }
})

test.runIf(inject('postgres'))(
  'a hundred and fifty changes at once are counted, and none fails',
  async () => {
    const { id, anna, ben, mum } = await household()
    const before = Number(await versionFor(anna, id))
    // Anna and Ben add 75 gifts each, all at once and all visible to Anna.
    await Promise.all(
      Array.from({ length: 150 }, (_, place) =>
        (place % 2 ? anna : ben).adds({ name: `Gift ${place}` }, [mum]),
      ),
    )
    // Exactly one step per gift: an update lost between two transactions would leave the sum
    // short.
    expect(Number(await versionFor(anna, id))).toBe(before + 150)
  },
)

test.runIf(inject('postgres'))(
  'changes to several households never wait for each other in a circle',
  async () => {
    const people = await Promise.all(Array.from({ length: 6 }, () => somebody()))
    const homes = await Promise.all(
      people.map((person) =>
        person.does((query) => query<{ id: string }>('select api.ensure_default_household() as id')),
      ),
    )
    const ids = homes.flat().map((home) => home.id)
    // All six inserts share one transaction, so whatever it locks for one household stays locked
    // while it goes on to the next.
    const change = (order: string[]) =>
      asOwner(async (query) => {
        for (const id of order)
          await query(`insert into rooms (household_id, name) values ($1, 'Aunt')`, [id])
      })
    // Half of the transactions go through the households backwards. If each held one and waited
    // for the other's, Postgres would abort one of them, and the test would fail here.
    await Promise.all(Array.from({ length: 40 }, (_, place) => change(place % 2 ? ids : ids.toReversed())))
    const aunts = await asOwner((query) =>
      query(`select count(*)::int from rooms where household_id = any ($1)`, [ids]),
    )
    // 40 transactions with 6 households each.
    expect(aunts).toEqual([{ count: 240 }])
  },
)

test('opening the planner writes nothing once its household is there', async () => {
  const { anna } = await household()
  // Postgres gives a transaction an id at its first write, so null means that nothing was written.
  // Both queries must run in the same transaction for this to say anything.
  const written = await anna.does(async (query) => {
    await query('select api.open_planning()')
    return query('select pg_current_xact_id_if_assigned() as by')
  })
  expect(written).toEqual([{ by: null }])
})
