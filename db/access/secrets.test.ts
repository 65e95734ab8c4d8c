/*
 * Puts the same questions to eleven readers before and after each of several happenings, and
 * compares who gets other answers. The set-up gives each reader a different kind of access, or
 * none. The database function answers runs the questions and undoes what they do, ask collects the
 * answers by reader, and noticed compares them with the round before. The happenings share one
 * household and build on each other, so their order matters. All set-up has to be done before the
 * first round, or it would be taken for a change.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { asCaller } from '~/server/database/as-caller'
import { allQuestions, revision } from '~/tests/all-questions'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { invite, shareChristmas, take } from '~/tests/shares'

/**
 * Everybody reads every view, tries to change what is in it and calls every procedure, before and after something
 * happens. Only those who may know of it get other answers than before. Its id is known beforehand, so something that
 * is hidden has to answer like something that never was. New views and procedures join by themselves.
 */
test('whatever happens is noticed by those who may know of it, and by nobody else', async () => {
  const home = await household()
  const { id, anna, ben, cleo, mum, dad } = home
  const [pipe, tickets, album, party] = Array.from({ length: 4 }, () => randomUUID())
  const does = (statement: string, ...values: unknown[]) => asOwner((query) => query(statement, values))
  /** Adds a gift that anybody could name, with its revision. */
  const adds = (gift: string | undefined, people: string[], details: object = {}) =>
    does(
      `with gift as (
         insert into items (id, household_id, name, status, occasion, occasion_year, upcoming_occasion_id,
           private_owner_user_id, created_at, updated_at)
         select $1, $2, 'Gift', 'need_to_get', coalesce(occasion, 'christmas'), coalesce(occasion_year, 2026),
           upcoming_occasion_id, private_owner_user_id, $4, $4
         from jsonb_populate_record(null::items, $5) returning id)
       insert into item_recipients (household_id, item_id, room_id, position)
       select $2, id, person, place from gift, unnest($3::uuid[]) with ordinality as people (person, place)`,
      gift,
      id,
      people,
      revision,
      JSON.stringify(details),
    )

  // This is also the year that adds falls back on, so gifts without a year of their own belong to
  // the current plan whenever the test runs.
  await does('update christmas_settings set active_year = 2026 where household_id = $1', id)
  await does('update rooms set birthday_day = 1, birthday_month = 2 where id = $1', dad)
  await does(`insert into upcoming_occasions (id, household_id, name) values ($1, $2, 'Party')`, party, id)
  // Cleo doesn't know of his party from here on.
  await adds(randomUUID(), [dad], { occasion: 'custom', upcoming_occasion_id: party })
  const both = { room_ids: [mum, dad] }
  const viewer = await somebody()
  // The names come back in the lists of who notices what. Those lists have to follow the order of
  // these entries, because they are compared as arrays.
  const readers = {
    anna,
    ben,
    // Dad is kept from her, whatever is shared with her.
    cleo: await shareChristmas(home, { ...both, permission_level: 4 }, cleo),
    aunt: await shareChristmas(home, { ...both, permission_level: 2 }),
    dadHimself: await shareChristmas(home, { ...both, permission_level: 4, themselves: dad }),
    mumsFriend: await shareChristmas(home, { room_ids: [mum], permission_level: 3 }),
    onlooker: await shareChristmas(home, both),
    viewer,
    stranger: (await household()).anna,
    guest: await somebody({ guest: true }),
    visitor: { id: null },
  }
  await take(
    viewer,
    await invite({ kind: 'occasion', owner_user_id: anna.id, household_id: id, occasion_id: party }),
  )
  // The viewer wishes for an album, and shows that to Ben.
  await does(
    `insert into personal_wishlist_items (id, user_id, name) values ($1, $2, 'Album')`,
    album,
    viewer.id,
  )
  await take(ben, await invite({ kind: 'wishlist', owner_user_id: viewer.id }))

  // What is made on the spot differs each time.
  for (const { id } of Object.values(readers)) {
    // A household that a question creates is undone again, so it would get a new id in every round
    // and look like a change. Creating it now keeps the answers steady. The visitor has no id and
    // gets none.
    if (id)
      await asCaller(await testDatabase(), id, (query) => query('select api.ensure_default_household()'))
  }
  // A block with an exception handler is undone when something is raised in it, so each question
  // leaves the data as it was for the next. The message carries the answer out of the block.
  // Answers and failures thus become the same kind of text, a code followed by a message, and null
  // becomes 'nothing'. Only the first column of the first row is kept, so a question has to put
  // all it wants to know into one value.
  await does(`
    create function answers(questions text[]) returns text[] language plpgsql as $$
    declare
      question text;
      answer text;
      told text[] = '{}';
    begin
      foreach question in array questions loop
        begin
          execute question into answer;
          -- Takes back whatever the question did.
          raise exception '%', coalesce(answer, 'nothing');
        exception when others then
          -- A new link is another one each time.
          told := told || (sqlstate || regexp_replace(sqlerrm, '[0-9a-f]{64}', 'a link'));
        end;
      end loop;
      return told;
    end $$`)
  // Built once and used in every round, since answers are compared by their place in this list.
  const questions = await asOwner((query) => allQuestions(query, id, [pipe, tickets, album, party, dad]))
  const ask = async () => {
    const answers: Record<string, string[]> = {}
    for (const [name, reader] of Object.entries(readers))
      answers[name] = await asCaller(await testDatabase(), reader.id, async (query) => {
        const [row] = await query<{ told: string[] }>('select answers($1) as told', [questions])
        return row?.told ?? []
      })
    return answers
  }
  let before = await ask()
  /** Who is told something else than before, and by which questions. */
  const noticed = async (happening: () => Promise<unknown>) => {
    await happening()
    const after = await ask()
    const changes = Object.entries(after).map(([name, answers]) => [
      name,
      questions.filter((_question, place) => answers[place] !== before[name]?.[place]),
    ])
    // The new answers are what the next happening is measured against, so a change counts once and
    // for the happening that caused it.
    before = after
    // Readers without a change are left out, so a happening that nobody notices gives an empty
    // object.
    return Object.fromEntries(changes.filter(([, changed]) => changed?.length))
  }

  // Each entry has a label, the readers who have to notice it and the deed itself. The first one
  // does nothing, which proves that the answers stay the same from round to round. Without it, a
  // question with an unsteady answer would look like a leak in a later entry. Dad's removal comes
  // last because the others need him.
  const happenings: [what: string, noticedBy: string[], happening: () => Promise<unknown>][] = [
    ['nothing', [], async () => {}],
    [
      'Mum is renamed',
      ['anna', 'ben', 'cleo', 'aunt', 'dadHimself', 'mumsFriend'],
      () => does(`update rooms set name = 'Mo' where id = $1`, mum),
    ],
    [
      'gifts for Dad, one of them with Mum, and somebody who buys one',
      ['anna', 'ben', 'aunt', 'onlooker'],
      async () => {
        await adds(pipe, [dad])
        // This one is for Mum as well, but Dad among its people is enough to hide it. Cleo and
        // Mum's friend may see what is for Mum, and still aren't among those who notice.
        await adds(tickets, [mum, dad])
        await ben.calls('claim_household_gift', { _item_id: pipe })
      },
    ],
    [
      "a gift that Ben keeps to himself: he bought it from the viewer's wishlist",
      ['ben'],
      async () => {
        // The last argument is the id for the copy. It is the album's own id, which the questions
        // already know, so that they can ask about the copy too. The viewer, whose wish it is,
        // must not notice that it was bought.
        const [bought] = await ben.does((query) =>
          query(`select access.buy_wish($1, $2, $3, $4, 'christmas', 2026, false, $2) as outcome`, [
            viewer.id,
            album,
            id,
            mum,
          ]),
        )
        // A refused purchase would otherwise only show as Ben noticing nothing.
        expect(bought).toEqual({ outcome: 'ok' })
      },
    ],
    [
      'another gift for Dad at his party, one left over from his last birthday, and notes about him',
      ['anna', 'ben'],
      async () => {
        await adds(randomUUID(), [dad], { occasion: 'custom', upcoming_occasion_id: party })
        // That year is past whenever the test runs, so this is the gift left over for
        // finish_plans.
        await adds(randomUUID(), [dad], { occasion: 'birthday', occasion_year: 2025 })
        await does('select access.finish_plans(now())')
        await does(`insert into quick_notes (room_id, note_text) values ($1, 'Tea')`, dad)
      },
    ],
    [
      'ideas that may be for anybody, one of them for his party',
      ['anna', 'ben'],
      async () => {
        // An empty list of people adds no row to item_recipients, so the gift is for nobody yet.
        // Cleo isn't told, although nothing says that it is for Dad.
        await adds(randomUUID(), [])
        await adds(randomUUID(), [], { occasion: 'custom', upcoming_occasion_id: party })
      },
    ],
    [
      "Dad's next birthday, what he was given for the last one, and a tradition",
      ['anna', 'ben'],
      async () => {
        await does('insert into birthday_plans (household_id, room_id, year) values ($1, $2, 2030)', id, dad)
        await does(
          `insert into received_gifts (household_id, room_id, birthday_year, gift_name) values ($1, $2, 2026, 'Tea')`,
          id,
          dad,
        )
        await does(
          `with tradition as (
            insert into traditions (household_id, room_id, occasion, name) values ($1, $2, 'birthday', 'Cake')
            returning id)
          insert into tradition_occurrences (tradition_id, occasion_year) select id, 2026 from tradition`,
          id,
          dad,
        )
      },
    ],
    [
      'Dad is removed',
      ['anna', 'ben', 'aunt', 'onlooker'],
      () => does('delete from rooms where id = $1', dad),
    ],
  ]
  // In the last round the tickets lose Dad and keep Mum. Cleo, Mum's friend and Dad himself must
  // not notice that either, or they would learn of a gift that was hidden from them.
  for (const [what, noticedBy, happening] of happenings) {
    const changes = await noticed(happening)
    const leaks = Object.entries(changes).filter(([name]) => !noticedBy.includes(name))
    // The names have to match in both directions. Somebody too many has learned of something
    // hidden, and somebody missing wasn't told what they may know. The message lists the questions
    // that gave it away only for those who are too many.
    expect(Object.keys(changes), `${what}: ${JSON.stringify(leaks, null, 2)}`).toEqual(noticedBy)
  }
})
