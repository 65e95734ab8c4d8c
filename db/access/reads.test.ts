import { expect, test } from 'vitest'
import type { Query } from '~/server/database/database'
import { allQuestions } from '~/tests/all-questions'
import { somebody } from '~/tests/database'
import { everything } from '~/tests/everything'
import { asOwner, household } from '~/tests/household'
import { addOtherHouseholds } from '~/tests/other-households'
import { shareChristmas } from '~/tests/shares'

/** New views and procedures join by themselves. */
test('what a household asks for and saves grows with that household, not with the number of others', async () => {
  const home = await everything()
  const { anna, ben, id, mum } = home
  const aunt = await shareChristmas(home, { room_ids: [mum], permission_level: 4 })
  await asOwner((query) => addOtherHouseholds(query, 500))
  const questions = await asOwner(async (query) => {
    await query('update christmas_settings set active_year = 2030 where household_id = $1', [id])
    await query.script('analyze')
    // Ben is buying the gift, and the family link shows it.
    const [{ gift, party, ...known } = expect.fail()] = await query<Record<string, string>>(
      `select gift.id as gift, party.id as party, member.id as _member_id, member.user_id as _assignee_user_id,
         gift.updated_at as _expected_updated_at, token as _token
       from shared_lists list
       join items gift on gift.id = any (item_ids)
       join upcoming_occasions party on party.household_id = list.household_id
       join household_members member on member.household_id = list.household_id and member.user_id = $2
       where list.household_id = $1`,
      [id, ben.id],
    )
    return allQuestions(query, id, [gift, party, mum], { ...known, _item_ids: gift, _room_ids: mum })
  })

  const tooMuch: Record<string, number> = {}
  const answered: string[] = []
  const ask = async (query: Query, questions: string[], most = 400) => {
    // As it is planned for so many households that reading them all would be slow.
    for (const way of ['seqscan', 'hashjoin', 'mergejoin']) await query(`set local enable_${way} = off`)
    // A connection that was asked a few times has one plan for everybody.
    await query('set local plan_cache_mode = force_generic_plan')
    for (const question of questions) {
      const before = await rowsRead(query)
      await query('savepoint unasked')
      // With all that a save looks at when it is committed. Some are refused.
      await query(question)
        .then(() => query('set constraints all immediate'))
        .then(() => answered.push(question.match(/api\.(\w+)/)?.[1] ?? ''))
        .catch(() => {})
      await query('rollback to unasked')
      const rows = (await rowsRead(query)) - before
      if (rows > most) tooMuch[question] = rows
    }
  }
  await anna.does((query) => ask(query, questions))
  await aunt.does((query) => ask(query, questions))
  // Family links open once nobody is kept from anybody.
  await asOwner((query) => query('delete from kept_from_readers where household_id = $1', [id]))
  const aboutLinks = questions.filter((question) => /shared_(list|gift)\b/.test(question))
  await anna.does((query) => ask(query, aboutLinks))
  const newcomer = await somebody()
  await newcomer.does((query) => ask(query, ['select api.open_planning()']))
  // Everybody waits for it, and it touches all that she had: some thousand rows. One of each other household is half as many again.
  await asOwner((query) => ask(query, [`select access.delete_account('${anna.id}')`], 1400))
  expect(tooMuch).toEqual({})
  expect(answered).toEqual(
    expect.arrayContaining(['get_shared_list', 'claim_shared_gift', 'update_item_with_recipients_checked']),
  )
})

test('many gifts that are kept from somebody are each read a few times when they are saved at once', async () => {
  const { id, dad } = await household()
  const read = await asOwner(async (query) => {
    await query.script('analyze')
    await query(
      `with party as (
         insert into upcoming_occasions (household_id, name) values ($1, 'Party') returning id
       ), gifts as (
         insert into items (household_id, name, occasion, upcoming_occasion_id)
         select $1, 'Gift', 'custom', id from party, generate_series(1, 200) returning id
       )
       insert into item_recipients (household_id, item_id, room_id, position, is_primary)
       select $1, id, $2, 1, true from gifts`,
      [id, dad],
    )
    const before = await rowsRead(query)
    await query('set constraints all immediate')
    return (await rowsRead(query)) - before
  })
  // Each with each would be 200 for every gift.
  expect(read).toBeLessThan(200 * 100)
})

/** By this connection, from tables and their indexes: what plans really did, also those inside of functions. */
async function rowsRead(query: Query) {
  const [read] = await query<{ rows: number }>(
    `select sum(pg_stat_get_xact_tuples_returned(oid))::integer as rows
     from pg_class where relnamespace = 'public'::regnamespace and relkind in ('r', 'i')`,
  )
  return read?.rows ?? 0
}
