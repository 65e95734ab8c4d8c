import { expect, test } from 'vitest'
import { catalogueOf } from '~/server/data/catalogue'
import type { Query } from '~/server/database/database'
import { somebody, testDatabase } from '~/tests/database'
import { everything } from '~/tests/everything'
import { asOwner } from '~/tests/household'
import { addOtherHouseholds } from '~/tests/other-households'

/** New views and procedures join by themselves. */
test('what a household asks for grows with that household, not with the number of others', async () => {
  const { anna, id, mum } = await everything()
  await asOwner((query) => addOtherHouseholds(query, 500))
  await asOwner((query) => query.script('analyze'))

  const { tables, procedures } = await catalogueOf(await testDatabase())
  const known: Record<string, string | null> = {
    _household_id: id,
    _last_household_id: id,
    _room_id: mum,
    _plan_kind: 'christmas',
    _scope_id: null,
  }
  const questions: [question: string, values: unknown[]][] = []
  for (const name of tables.keys()) {
    if (!/^(analytics|client_error)_events$/.test(name)) questions.push([`select * from api.${name}`, []])
  }
  for (const [name, { arguments: named }] of procedures) {
    const names = [...named.keys()]
    if (!/^(get|list|open)_/.test(name) || !names.every((argument) => argument in known)) continue
    const given = names.map((argument, place) => `${argument} => $${place + 1}`)
    questions.push([`select api.${name}(${given})`, names.map((argument) => known[argument])])
  }
  expect(questions.length).toBeGreaterThan(35)

  const tooMuch: Record<string, number> = {}
  const ask = async (query: Query, question: string, values: unknown[], most = 300) => {
    // As it is planned for so many households that reading them all would be slow.
    await query('set local enable_seqscan = off')
    // A connection that was asked a few times has one plan for everybody.
    await query('set local plan_cache_mode = force_generic_plan')
    const before = await rowsRead(query)
    await query(question, values)
    const rows = (await rowsRead(query)) - before
    if (rows > most) tooMuch[question] = rows
  }
  for (const [question, values] of questions) await anna.does((query) => ask(query, question, values))
  const newcomer = await somebody()
  await newcomer.does((query) => ask(query, 'select api.open_planning()', []))
  // Everybody waits for it, and it touches all that she had.
  await asOwner((query) => ask(query, 'select access.delete_account($1)', [anna.id], 1000))
  expect(tooMuch).toEqual({})
})

/** By this connection, from tables and their indexes: what plans really did, also those inside of functions. */
async function rowsRead(query: Query) {
  const [read] = await query<{ rows: number }>(
    `select sum(pg_stat_get_xact_tuples_returned(oid))::integer as rows
     from pg_class where relnamespace = 'public'::regnamespace and relkind in ('r', 'i')`,
  )
  return read?.rows ?? 0
}
