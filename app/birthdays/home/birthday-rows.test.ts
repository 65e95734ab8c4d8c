/*
 * Checks how birthday rows are built, sorted, filtered, badged and summed up for the week, with a
 * fixed date passed in wherever the result depends on today. The small builders fill in a person,
 * a plan or a gift with defaults that a test overrides, so a test names little more than the
 * fields it is about.
 */
import { expect, test } from 'vitest'
import type { Room } from '~/app/planning/records'
import { gift, person } from '~/tests/examples'
import type { BirthdayPlan } from '../records'
import { buildBirthdayRows, filterBirthdayRows, getBirthdayStatusBadge } from './birthday-rows'
import { describeWeek } from './week-strip'

/**
 * The id doubles as the name, so expected lists read as names while gifts and plans point at the
 * same text as a room id.
 */
const born = (id: string, birthday_month: number, birthday_day: number, about: Partial<Room> = {}) =>
  person({ id, name: id, birthday_month, birthday_day, ...about })
const plan = (room_id: string, year: number, about: Partial<BirthdayPlan> = {}) =>
  ({ room_id, year, budget: 0, skip_gift: false, ...about }) as BirthdayPlan
const birthdayGift = (about = {}) =>
  gift({ occasion: 'birthday', occasion_year: 2027, room_ids: ['Mum'], ...about })
/**
 * Without a zone in the text this is noon in local time, well away from either midnight.
 */
const at = (text: string) => new Date(`${text}T12:00`)
const days = (people: Room[], today: string | Date) =>
  buildBirthdayRows(people, [], [], typeof today === 'string' ? at(today) : today).map(
    ({ room, year, occurrence }) => [room.name, occurrence.days, year],
  )

test('the next birthday comes first, today included, those of one day by name', () => {
  // Out of order on purpose. The person without a day and the one born on 30 February get no row
  // at all.
  const people = [
    born('Zoe', 12, 31),
    born('Ann', 12, 31),
    born('Bo', 1, 1),
    born('Cy', 12, 30),
    person({ id: 'No day' }),
    born('Never', 2, 30),
  ]
  // Bo's 1 January is one day off and already belongs to 2027, while Cy's 30 December has just
  // passed and is 364 days away.
  expect(days(people, '2026-12-31')).toEqual([
    ['Ann', 0, 2026],
    ['Zoe', 0, 2026],
    ['Bo', 1, 2027],
    ['Cy', 364, 2027],
  ])
})

test('a leap day is celebrated as people chose, and has no place where they chose nothing', () => {
  const people = [
    born('Before', 2, 29, { birthday_non_leap_observance: 'feb28' }),
    born('After', 2, 29, { birthday_non_leap_observance: 'mar1' }),
    born('Neither', 2, 29),
  ]
  expect(days(people, '2027-02-28')).toEqual([
    ['Before', 0, 2027],
    ['After', 1, 2027],
  ])
  // 2028 is a leap year, so all three fall on 29 February whatever they chose, and being equally
  // far off they sort by name.
  expect(days(people, '2028-02-28')).toEqual([
    ['After', 1, 2028],
    ['Before', 1, 2028],
    ['Neither', 1, 2028],
  ])
  const told = describeWeek(buildBirthdayRows(people, [], [], at('2027-02-28')))
  expect(told.detail).toBe('Before · 28 February   •   After · 1 March')
  const [after] = buildBirthdayRows(people.slice(1), [], [], at('2027-02-28'))
  // One day off but in March, so the month filter leaves After out until March begins.
  expect(filterBirthdayRows(after ? [after] : [], 'month', at('2027-02-28'))).toEqual([])
  expect(filterBirthdayRows(after ? [after] : [], 'month', at('2027-03-01'))).toHaveLength(1)
})

test.each(['2026-03-28', '2026-10-24'])('the night when the clocks change is a day like any: %s', (eve) => {
  const [, month = 0, day = 0] = eve.split('-').map(Number)
  // Two days on from the eve, so the span crosses that night. In a zone that changes its clocks
  // then, it lasts 47 or 49 hours, and dividing hours by 24 would not give a whole 2.
  const people = [born('Mum', month, day + 2)]
  for (const time of ['00:00', '23:59'])
    expect(days(people, new Date(`${eve}T${time}`))).toEqual([['Mum', 2, 2026]])
})

test('a row holds the gifts and the budget of that birthday alone, and of a joint gift the share', () => {
  // Just the first two count for Mum in 2027: the others belong to 2026, to the stash, to extra
  // expenses, or were given no occasion.
  const gifts = [
    birthdayGift({ status: 'need_to_get', price: 30, room_ids: ['Mum', 'Dad'] }),
    birthdayGift(),
    birthdayGift({ occasion_year: 2026, status: 'bought' }),
    birthdayGift({ is_stash: true }),
    birthdayGift({ is_extra_expense: true }),
    gift({ occasion_year: 2027, room_ids: ['Mum'] }),
  ]
  const plans = [plan('Mum', 2026, { budget: 10 }), plan('Mum', 2027, { budget: 50 })]
  const people = [born('Mum', 5, 2, { birth_year: 1960, budget: 500 })]
  const [row] = buildBirthdayRows(people, gifts, plans, at('2026-12-01'))
  // She turns 2027 - 1960 = 67. The gift of 30 is shared by two, so her share is 15, and 50 - 15
  // leaves 35.
  expect(row).toMatchObject({ age: 67, toBuy: 1, ideas: 1, bought: 0, totals: { remaining: 35 } })
  // Without a plan for the year nothing remains to be told, even though the person has a budget of
  // 500 of their own.
  const [unplanned] = buildBirthdayRows(people, gifts, [], at('2026-12-01'))
  expect(unplanned?.totals).toMatchObject({ remaining: null })
})

test('gifts are needed where something is to buy, or where a birthday comes close without an idea', () => {
  // Counted from 1 January 2027, 2 March is 60 days off and 3 March is 61, one on each side of the
  // limit.
  const people = [
    born('Close', 3, 2),
    born('Far', 3, 3),
    born('Idea', 1, 5),
    born('Mum', 12, 1),
    born('None', 1, 6),
  ]
  const gifts = [
    birthdayGift({ room_ids: ['Idea'] }),
    birthdayGift({ status: 'need_to_get' }),
    birthdayGift({ status: 'need_to_get', room_ids: ['None'] }),
  ]
  const rows = buildBirthdayRows(people, gifts, [plan('None', 2027, { skip_gift: true })], at('2027-01-01'))
  const names = filterBirthdayRows(rows, 'todo', at('2027-01-01')).map(({ room }) => room.name)
  // Mum's birthday is months away, yet a gift to buy puts her in. None has one too, but skips
  // gifts that year.
  expect(names).toEqual(['Close', 'Mum'])
})

test.each([
  ['NO GIFT', { toBuy: 1, plan: plan('Mum', 2027, { skip_gift: true }) }],
  ['TO BUY', { toBuy: 1, bought: 2, wrapped: 2 }],
  ['BOUGHT', { ideas: 2, bought: 1 }],
  ['WRAPPED', { ideas: 2, bought: 1, wrapped: 1 }],
  ['IDEA', { ideas: 1 }],
  ['PLANNING', {}],
])('the badge says %s', (label, about) => {
  const row = { plan: undefined, toBuy: 0, ideas: 0, bought: 0, wrapped: 0, ...about }
  expect(getBirthdayStatusBadge(row).label).toBe(label)
})

test('the coming week is told with its first two names, and else who comes next', () => {
  const week = (...dates: number[]) =>
    describeWeek(
      buildBirthdayRows(
        dates.map((day) => born(`On ${day}`, 5, day)),
        [],
        [],
        at('2027-05-01'),
      ),
    )
  // 1, 2 and 8 May are 0, 1 and 7 days off, so the title counts three while the detail names two.
  expect(week(1, 2, 8, 9)).toEqual({
    title: '3 birthdays coming up this week',
    detail: 'On 1 · 1 May   •   On 2 · 2 May',
  })
  expect(week(9)).toEqual({ title: 'Next birthday: On 9', detail: '9 May' })
  expect(week().title).toBe('Your birthday calendar is ready')
})
