/*
 * Covers what hangs on a person's birthday: plans, party expenses, traditions and gifts. The first
 * tests check who may see and add these, and that making them twice at once is harmless. The
 * middle ones move the birthday by days counted from the database's UK date and check which
 * records follow it to another year and which stay. The last ones check what the database fills in
 * by itself, such as who added a tradition or how 29 February is kept.
 */
import { expect, test } from 'vitest'
import { asOwner, household, type Planner } from '~/tests/household'

/**
 * Each table with the rest of its insert, in which $1 is the household and $2 the person.
 */
const kinds = [
  ['birthday_plans', `(household_id, room_id, year) values ($1, $2, 2027)`],
  [
    'birthday_party_expenses',
    `(household_id, room_id, year, name, category) values ($1, $2, 2027, 'Hall', 'venue')`,
  ],
  ['traditions', `(household_id, room_id, occasion, name) values ($1, $2, 'birthday', 'Cake')`],
] as const

test('whatever belongs to a birthday is seen and added by whoever may see the person', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const stranger = await household()
  for (const [table, values] of kinds) {
    const add = (planner: Planner, person: string) =>
      planner.does((query) => query(`insert into api.${table} ${values}`, [id, person]))
    // A select without columns still returns one empty row per record, which is enough to count
    // them.
    const seen = async (planner: Planner) =>
      (await planner.does((query) => query(`select from api.${table}`))).length

    await add(anna, dad)
    await add(cleo, mum)
    // Anna and Ben see both records, Cleo only Mum's, and the stranger neither.
    expect(await Promise.all([anna, ben, cleo, stranger.anna].map(seen)), table).toEqual([2, 2, 1, 0])
    // The third pair is the stranger with her own Mum, but the insert still names the first
    // household, so it is refused as well.
    for (const [planner, person] of [
      [cleo, dad],
      [stranger.anna, mum],
      [stranger.anna, stranger.mum],
    ] as const) {
      await expect(add(planner, person), table).rejects.toMatchObject({ code: '42501' })
    }
  }
})

test('two devices make the same plans at once, and each is made once', async () => {
  const { id, anna, ben, mum, dad } = await household()
  // Sorting by person makes all devices insert in the same order, so two of them can't each wait
  // for a row the other holds. On a conflict nothing is returned, so the ids that come back are
  // those of new plans.
  const make = (planner: Planner) =>
    planner.does((query) =>
      query(
        `insert into api.birthday_plans (household_id, room_id, year)
         select $1, person, 2027 from unnest($2::uuid[]) person order by person
         on conflict (household_id, room_id, year) do nothing returning id`,
        [id, [mum, dad]],
      ),
    )
  const made = await Promise.all([anna, ben, anna, ben].map(make))
  // Four calls try two people each, and of the eight attempts two make a plan.
  expect(made.flat()).toHaveLength(2)
})

test('what is planned for a birthday follows its corrected date into another year, and the past stays', async () => {
  const { id, anna, mum } = await household()
  const changeDate = (daysAgo: number) =>
    anna.does((query) =>
      query(
        `update api.rooms set birthday_day = extract(day from date), birthday_month = extract(month from date)
         from (select access.uk_day() - $2::integer as date) day where id = $1`,
        [mum, daysAgo],
      ),
    )
  // Asked of the database rather than counted up, because the answer depends on today: on 1
  // January a birthday moved to yesterday is on 31 December, and its next one is in the same year.
  const nextYear = async () => {
    const [row] = await asOwner((query) =>
      query<{ year: number }>(
        'select access.next_birthday_year(person) as year from rooms person where id = $1',
        [mum],
      ),
    )
    return row?.year ?? 0
  }
  await changeDate(0)
  const year = await nextYear()
  const orchid = await anna.adds({ occasion: 'birthday', occasion_year: year }, [mum])
  // Belongs to the birthday before, which a corrected date must leave alone.
  const scarf = await anna.adds({ occasion: 'birthday', occasion_year: year - 1 }, [mum])
  await anna.does((query) =>
    query('insert into api.birthday_plans (household_id, room_id, year, budget) values ($1, $2, $3, 60)', [
      id,
      mum,
      year,
    ]),
  )

  await changeDate(1)
  expect(await anna.sees(orchid.id)).toMatchObject({ occasion_year: await nextYear() })
  expect(await anna.sees(scarf.id)).toMatchObject({ occasion_year: year - 1 })
  // The plan has moved along with its budget, and no second one was made. Numeric columns arrive
  // as strings.
  expect(await anna.does((query) => query('select year, budget from api.birthday_plans'))).toEqual([
    { year: await nextYear(), budget: '60' },
  ])
})

// One birthday was yesterday and one comes in eight days, so a typo can carry either of them
// across today in one direction or the other.
test.each([-1, 8])(
  'a date of birth mistyped and put right at once moves nothing, with the birthday %i days away',
  async (away) => {
    const { id, anna, mum } = await household()
    // Here the days are added, so -1 is yesterday, unlike in the test above.
    const move = (days: number) =>
      anna.does((query) =>
        query(
          `update api.rooms set birthday_day = extract(day from date), birthday_month = extract(month from date)
           from (select access.uk_day() + $2::integer as date) day where id = $1`,
          [mum, days],
        ),
      )
    // A snapshot of the year of each birthday record, together with the person's next birthday
    // year, in a fixed order so that two snapshots can be compared.
    const years = () =>
      asOwner((query) =>
        query(
          `select record_id, year from access.birthday_records($1) union all
           select person.id, access.next_birthday_year(person) from rooms person where id = $1 order by 1`,
          [mum],
        ),
      )
    await move(away)
    const [next] = await asOwner((query) =>
      query<{ year: number }>(
        'select access.next_birthday_year(person) as year from rooms person where id = $1',
        [mum],
      ),
    )
    // The last birthday and the next one each get a bought gift, one still to get, a completed
    // plan and an expense, so that both sides of today have something that could move by mistake.
    for (const year of [(next?.year ?? 0) - 1, next?.year]) {
      for (const status of ['bought', 'need_to_get'])
        await anna.adds({ occasion: 'birthday', occasion_year: year, status }, [mum])
      await asOwner(async (query) => {
        const values = [id, mum, year]
        await query(
          `insert into birthday_plans (household_id, room_id, year, budget, wrap_up_status)
           values ($1, $2, $3, 60, 'completed')`,
          values,
        )
        await query(
          `insert into birthday_party_expenses (household_id, room_id, year, name, category)
           values ($1, $2, $3, 'Hall', 'venue')`,
          values,
        )
      })
    }
    const before = await years()
    // With the birthday eight days away, -30 puts it 22 days into the past and 300 puts it 308
    // days ahead. Each typo is undone before the years are compared, and the next typo starts from
    // what the last one left.
    for (const typo of [-200, -30, -2, 3, 40, 150, 300]) {
      await move(away + typo)
      await move(away)
      expect(await years(), `${typo} days`).toEqual(before)
    }
  },
)

test('what was bought for a birthday that has been stays with it when its date is corrected', async () => {
  const { anna, mum } = await household()
  // Takes an SQL expression and puts it into the statement as it is, so it is meant for the fixed
  // texts below.
  const moveTo = (day: string) =>
    anna.does((query) =>
      query(
        `update api.rooms set birthday_day = extract(day from date), birthday_month = extract(month from date)
         from (select ${day} as date) day where id = $1`,
        [mum],
      ),
    )
  await moveTo('access.uk_day()')
  // The year is cut from the database's UK date, '2027-03-05' giving 2027, so it agrees with the
  // day the birthday was just set to.
  const occasion_year = Number(
    (await anna.does((query) => query<{ day: string }>('select access.uk_day()::text as day')))[0]?.day.slice(
      0,
      4,
    ),
  )
  const watch = await anna.adds({ occasion: 'birthday', occasion_year, status: 'bought' }, [mum])
  // The birthday was today when the watch was bought, and a day's correction must not carry the
  // watch on to the next one.
  await moveTo('access.uk_day() - 1')
  expect(await anna.sees(watch.id)).toMatchObject({ occasion_year })
})

test('a tradition knows who added it and who ticked a year, which can be ticked once', async () => {
  const { id, anna, ben, cleo, dad } = await household()
  // The insert doesn't say who adds it: the database fills in the caller.
  const [tradition] = await anna.does((query) =>
    query<{ id: string; created_by_user_id: string }>(
      `insert into api.traditions (household_id, room_id, occasion, name) values ($1, $2, 'birthday', 'Cake') returning *`,
      [id, dad],
    ),
  )
  const tick = (planner: Planner) =>
    planner.does((query) =>
      query(
        `insert into api.tradition_occurrences (tradition_id, occasion_year) values ($1, 2027) returning completed_by_user_id`,
        [tradition?.id],
      ),
    )
  expect(tradition?.created_by_user_id).toBe(anna.id)
  // Cleo is kept from Dad and so can't tick his tradition.
  await expect(tick(cleo)).rejects.toMatchObject({ code: '42501' })
  expect(await tick(ben)).toEqual([{ completed_by_user_id: ben.id }])
  // The year is taken for everybody, not just for Ben, who ticked it.
  await expect(tick(anna)).rejects.toMatchObject({ code: '23505' })
})

test('who was born on 29 February has a birthday every year, however they were added', async () => {
  const { id, anna } = await household()
  // One insert holds three cases: without a choice 29 February is kept on the 28th, a choice made
  // is respected, and on another date the column stays null.
  const kept = await anna.does((query) =>
    query(
      `insert into api.rooms (household_id, name, birthday_month, birthday_day, birthday_non_leap_observance)
       values ($1, 'Jo', 2, 29, null), ($1, 'Kim', 2, 29, 'mar1'), ($1, 'Lee', 2, 28, null)
       returning name, birthday_non_leap_observance as day`,
      [id],
    ),
  )
  expect(kept).toEqual([
    { name: 'Jo', day: 'feb28' },
    { name: 'Kim', day: 'mar1' },
    { name: 'Lee', day: null },
  ])
})
