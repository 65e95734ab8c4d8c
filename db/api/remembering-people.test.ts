/*
 * Checks for two tables that belong to a person that planners reach only the rows of people they
 * may see. Each case is the tail of an insert statement, whose first word also names the table for
 * reading and deleting.
 */
import { expect, test } from 'vitest'
import { household, type Planner } from '~/tests/household'

test.each([
  ['quick notes', 'quick_notes (room_id, note_text) values ($1, $2)'],
  [
    'dismissed prompts',
    `gift_memory_prompt_dismissals (household_id, room_id, field, suggestion) values ($3, $1, 'person_profile_helper', $2)`,
  ],
])('%s are seen, added and deleted with their person', async (_what, insertion) => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const stranger = await household()
  const table = insertion.split(' ')[0]
  // Postgres refuses more values than a statement has placeholders, so the household is passed
  // only where `$3` occurs.
  const add = (planner: Planner, person: string) =>
    planner.does((query) =>
      query(
        `insert into api.${insertion} returning room_id`,
        [person, 'Tea', id].slice(0, insertion.includes('$3') ? 3 : 2),
      ),
    )
  const rows = async (planner: Planner, work: string) =>
    (await planner.does((query) => query(`${work} api.${table} returning room_id`))).length
  const seen = async (planner: Planner) =>
    (await planner.does((query) => query(`select from api.${table}`))).length

  expect(await add(anna, mum)).toEqual([{ room_id: mum }])
  expect(await add(ben, dad)).toEqual([{ room_id: dad }])
  expect(await Promise.all([anna, cleo, stranger.anna].map(seen))).toEqual([2, 1, 0])
  for (const [planner, person] of [
    [cleo, dad],
    [stranger.anna, mum],
  ] as const) {
    // 42501 is Postgres's code for insufficient privilege.
    await expect(add(planner, person)).rejects.toMatchObject({ code: '42501' })
  }
  // Cleo's delete names no row and still takes only Mum's, so Dad's is left for Anna.
  expect([await rows(stranger.anna, 'delete from'), await rows(cleo, 'delete from')]).toEqual([0, 1])
  expect(await seen(anna)).toBe(1)
})
