/*
 * Runs changes that touch several rows under a limit of patience, once with none and once with
 * plenty. The first has to be cancelled, the second has to go through.
 */
import { expect, test } from 'vitest'
import type { Query } from '~/server/database/database'
import { asOwner, household } from '~/tests/household'

test.each([
  ['another date for many occasions', `update api.upcoming_occasions set occasion_date = '2031-06-01'`],
  ['another name for many occasions', `update api.upcoming_occasions set name = 'Picnic'`],
  ['another birthday for many people', 'update api.rooms set birthday_day = 3'],
])('%s is given up after a while, and changes nothing', async (_what, change) => {
  const { anna, id } = await household()
  await asOwner(async (query) => {
    await query(
      `insert into upcoming_occasions (household_id, name, occasion_date)
       select $1, 'Party', '2030-06-01' from generate_series(1, 3)`,
      [id],
    )
    await query('update rooms set (birthday_day, birthday_month) = (2, 6) where household_id = $1', [id])
  })
  // The true makes the setting last for this transaction only, so it has to be set in the same
  // callback as the change.
  const changing = (patience: string) => async (query: Query) => {
    await query(`select set_config('tovera.patience', $1, true)`, [patience])
    return query(`${change} returning id`)
  }
  // 57014 is the code of Postgres for a cancelled query.
  await expect(anna.does(changing('0 s'))).rejects.toMatchObject({ code: '57014' })
  // More than one row shows that the change really is one for many.
  expect((await anna.does(changing('1 hour'))).length).toBeGreaterThan(1)
})
