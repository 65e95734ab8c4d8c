/*
 * Checks that the version number of a shared plan changes for exactly those readers whose view of
 * it changed. Three readers with different shares are asked before and after each step of one
 * list. The steps build on each other, so their order matters, and the state after one is the
 * baseline of the next.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { asOwner, household } from '~/tests/household'
import { shareChristmas } from '~/tests/shares'

test('readers of a shared plan are told of every change in it, and of nothing else', async () => {
  const home = await household()
  const { id, anna, ben, mum, dad } = home
  const both = { room_ids: [mum, dad], permission_level: 2 }
  // The aunt sees both people, Dad has a share that marks him as himself, and the friend is given
  // Mum alone.
  const readers = {
    aunt: await shareChristmas(home, both),
    dadHimself: await shareChristmas(home, { ...both, themselves: dad }),
    mumsFriend: await shareChristmas(home, { room_ids: [mum], permission_level: 2 }),
  }
  const { aunt } = readers
  const does = (statement: string, ...values: unknown[]) => asOwner((query) => query(statement, values))
  const look = async () => {
    const versions: Record<string, unknown> = {}
    for (const [name, reader] of Object.entries(readers)) {
      const [row] = await reader.does((query) =>
        query<{ version: unknown }>(`select api.get_shared_plan_version($1, 'christmas', null) as version`, [
          id,
        ]),
      )
      versions[name] = row?.version
    }
    return versions
  }
  // Mum's gift exists before the first look. Dad's is just an id until the second step inserts it.
  const [forMum, forDad] = [await anna.adds({ status: 'need_to_get' }, [mum]), randomUUID()]
  // Gift and recipient go in with one statement, so no version can be read in between. The year
  // comes from the settings, which puts the gift into the current plan.
  const addForDad = `with gift as (
      insert into items (id, household_id, name, status, occasion_year)
      select $1, $2, 'Pipe', 'need_to_get', active_year from christmas_settings where household_id = $2 returning id)
    insert into item_recipients (household_id, item_id, room_id, position) select $2, id, $3, 0 from gift`

  // The names must stand in the order of `readers`, since the lists are compared in order. Dad's
  // gift concerns the aunt alone, even once Mum is added to it; when Dad is taken off, it appears
  // for the other two.
  const happenings: [what: string, noticedBy: string[], happening: () => Promise<unknown>][] = [
    ['nothing', [], async () => {}],
    ['a gift for Dad', ['aunt'], () => does(addForDad, forDad, id, dad)],
    ['its new name', ['aunt'], () => does(`update items set name = 'Lamp' where id = $1`, forDad)],
    [
      'somebody who buys it',
      ['aunt'],
      () => aunt.does((query) => query(`select api.set_shopping_responsibility($1, $2)`, [forDad, aunt.id])),
    ],
    [
      'what she is called',
      ['aunt'],
      () => does(`update users set metadata = '{"full_name": "Jo"}' where id = $1`, aunt.id),
    ],
    [
      'that it is for Mum too',
      ['aunt'],
      () =>
        does(
          `insert into item_recipients (household_id, item_id, room_id, position) values ($1, $2, $3, 1)`,
          id,
          forDad,
          mum,
        ),
    ],
    [
      'that it is only for Mum',
      ['aunt', 'dadHimself', 'mumsFriend'],
      () => does(`delete from item_recipients where item_id = $1 and room_id = $2`, forDad, dad),
    ],
    ["a gift of Ben's own", [], () => ben.adds({ private: true }, [mum])],
    ["Mum's name", Object.keys(readers), () => does(`update rooms set name = 'Mo' where id = $1`, mum)],
    ['that one is given up', Object.keys(readers), () => does('delete from items where id = $1', forMum.id)],
    [
      'what the aunt may do',
      ['aunt'],
      () => does('update shares set permission_level = 3 where user_id = $1', aunt.id),
    ],
    [
      'the next Christmas',
      Object.keys(readers),
      () => anna.calls('rollover_christmas', { _household_id: id, _next_year: 2099, _keep_budgets: true }),
    ],
    [
      'that nothing is shared any more',
      Object.keys(readers),
      () => does('delete from shares where household_id = $1', id),
    ],
  ]
  let before = await look()
  for (const [what, noticedBy, happening] of happenings) {
    await happening()
    const after = await look()
    // The name of the step is the message of a failure. Versions are compared as JSON, so their
    // type does not matter.
    expect(
      Object.keys(after).filter((name) => JSON.stringify(after[name]) !== JSON.stringify(before[name])),
      what,
    ).toEqual(noticedBy)
    // As it is when nobody has asked before.
    await does('delete from shared_plan_versions')
    // A version worked out afresh must equal the stored one, or readers would be told of a change
    // that never happened.
    expect(await look(), what).toEqual(after)
    before = after
  }
  // Without a share the version is null, which itself counted as a change in the last step.
  expect(before).toEqual({ aunt: null, dadHimself: null, mumsFriend: null })
})
