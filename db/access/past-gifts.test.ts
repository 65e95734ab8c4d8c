/*
 * Asks isPast on the pages and access.is_past() on the server about the same gifts and expects the
 * same answers from both. A table of cases says what each gift is for and whether its plan is
 * over. The gifts are saved as Anna, read back once through her view and toItem and once as the
 * owner, and compared by name. Both sides go by the database's day in the United Kingdom.
 */
import { expect, test } from 'vitest'
import { toItem } from '~/app/planning/gifts/to-item'
import { isPast, type PlansNow } from '~/app/planning/past-gifts/past-gifts'
import type { Item, Room } from '~/app/planning/records'
import { asOwner, household } from '~/tests/household'

test('pages and the server agree whose plan is over', async () => {
  const { id, anna, mum, dad } = await household()
  const activeYear = 2030
  const [london] = await asOwner((query) => query<{ day: string }>('select access.uk_day()::text as day'))
  // Noon keeps a change of the clocks from shifting the date, and setDate carries over the ends of
  // months and years: a day before 1 March is the last of February.
  const dayFromNow = (days: number) => {
    const day = new Date(`${london?.day}T12:00`)
    day.setDate(day.getDate() + days)
    return day
  }
  const [yesterday, today, tomorrow] = [dayFromNow(-1), dayFromNow(0), dayFromNow(1)]
  const occasions = await asOwner(async (query) => {
    await query('update christmas_settings set active_year = $2 where household_id = $1', [id, activeYear])
    // Mum's birthday has just been and Dad's is next, so either side of today is covered.
    // getMonth() counts from 0, the column from 1.
    for (const [person, day] of [
      [mum, yesterday],
      [dad, tomorrow],
    ] as const)
      await query('update rooms set birthday_day = $2, birthday_month = $3 where id = $1', [
        person,
        day.getDate(),
        day.getMonth() + 1,
      ])
    // Four ways for an occasion to stand: its day was yesterday, is today, is not known, or it was
    // put away without a day. Only the first and the last are over; an occasion is not past on its
    // own day.
    return query<PlansNow['occasions'][number] & { name: string }>(
      `insert into upcoming_occasions (household_id, name, occasion_date, archived_at)
       values ($1, 'yesterday', access.uk_day() - 1, null), ($1, 'today', access.uk_day(), null),
         ($1, 'some day', null, null), ($1, 'finished', null, now())
       returning id, name, occasion_date::text, archived_at::text`,
      [id],
    )
  })
  const on = (name: string) => ({
    occasion: 'custom',
    // Of a Christmas long ago, which says nothing.
    occasion_year: 2020,
    upcoming_occasion_id: occasions.find((occasion) => occasion.name === name)?.id,
  })
  // The year comes from the day itself. On 1 January, yesterday's birthday belongs to the year
  // before.
  const birthday = (day: Date) => ({ occasion: 'birthday', occasion_year: day.getFullYear() })
  // Each case is the gift's name, what it is saved with, whom it is for, and whether it is past.
  // With 2030 active, a Christmas gift of 2029 is past, but not in the stash or as an extra
  // expense. For Mum and Dad together, his birthday tomorrow keeps the plan open although hers is
  // over.
  const cases: [string, object, string[], boolean][] = [
    ['this Christmas', { occasion_year: activeYear }, [mum], false],
    ['the last one', { occasion_year: activeYear - 1 }, [mum], true],
    ['the last one, in the stash', { occasion_year: activeYear - 1, is_stash: true }, [], false],
    ['the last one, for paper', { occasion_year: activeYear - 1, is_extra_expense: true }, [], false],
    ['a birthday that was', birthday(yesterday), [mum], true],
    ['one to come', birthday(tomorrow), [dad], false],
    ['the one before that', { occasion: 'birthday', occasion_year: 2020 }, [dad], true],
    ["two people's, one to come", birthday(tomorrow), [mum, dad], false],
    ["nobody's birthday", { occasion: 'birthday', occasion_year: 2020 }, [], false],
    ...occasions.map(({ name }): [string, object, string[], boolean] => [
      `an occasion ${name}`,
      on(name),
      [mum],
      ['yesterday', 'finished'].includes(name),
    ]),
  ]
  for (const [name, about, people] of cases) await anna.adds({ name, status: 'bought', ...about }, people)

  const rooms = await anna.does((query) => query<Room>('select * from api.rooms'))
  const plans = { rooms, activeYear, occasions, now: today }
  const onPages = (await anna.gifts()).map((row) => {
    const gift = toItem(row as unknown as Parameters<typeof toItem>[0])
    return [gift.name, isPast(gift, plans)]
  })
  const onServer = await asOwner((query) =>
    query<Pick<Item, 'name'> & { past: boolean }>(
      'select name, access.is_past(gift) as past from items gift where household_id = $1',
      [id],
    ),
  )
  // Keyed by name, so the order of rows doesn't matter and a gift missing on one side fails too.
  // Names of cases must therefore differ.
  const expected = Object.fromEntries(cases.map(([name, , , past]) => [name, past]))
  expect(Object.fromEntries(onPages)).toEqual(expected)
  expect(Object.fromEntries(onServer.map(({ name, past }) => [name, past]))).toEqual(expected)
})
