/*
 * Checks when buildBirthdayHistory files a birthday, what it counts for each person and how it
 * orders the result. The day is passed in, so the tests don't depend on the real clock.
 */
import { expect, test } from 'vitest'
import { gift, person } from '~/tests/examples'
import type { BirthdayPlan, ReceivedGift } from '../records'
import { buildBirthdayHistory } from './birthday-history'

/**
 * Without a zone the text is read as local time, so the calendar day is the same wherever the
 * tests run.
 */
const at = (text: string) => new Date(`${text}T12:00`)
const mum = person({ id: 'mum', name: 'Mum', birthday_month: 5, birthday_day: 10 })
const ann = person({ id: 'ann', name: 'Ann', birthday_month: 5, birthday_day: 10, archived: true })
const dad = person({ id: 'dad', name: 'Dad', birthday_month: 1, birthday_day: 19 })
const plan = (room_id: string, year: number) => ({ room_id, year }) as BirthdayPlan
const received = (room_id: string, birthday_year: number) => ({ room_id, birthday_year }) as ReceivedGift

test('a birthday is filed the day after, with its gifts and what each cost for this person', () => {
  const scarf = gift({
    status: 'bought',
    occasion: 'birthday',
    occasion_year: 2027,
    room_ids: ['mum', 'dad'],
    price: 30,
    actual_price: 20,
  })
  // Returned, so it stays in Dad's items but isn't counted in `bought`. His net is half the
  // scarf's 20, with nothing for the lamp: 10.
  const lamp = { ...scarf, room_ids: ['dad'], return_resolved: true }
  const idea = gift({ status: 'inspiration', occasion: 'birthday', occasion_year: 2027, room_ids: ['mum'] })
  const history = (day: string) =>
    buildBirthdayHistory(
      [mum, ann, dad],
      [scarf, lamp, idea],
      [plan('mum', 2027), plan('gone', 2027)],
      [],
      at(day),
    )
  expect(
    history('2027-05-10')
      .get(2027)
      ?.map(({ room }) => room.id),
  ).toEqual(['dad'])
  expect(history('2027-05-11').get(2027)).toMatchObject([
    { room: dad, items: [scarf, lamp], bought: 1, netSpent: 10, plan: null },
    { room: mum, items: [scarf, idea], bought: 1, spent: 10, plan: { year: 2027 } },
  ])
})

test('received gifts alone make an entry, and people of one day stand by name', () => {
  // 2028 is still ahead on 1 January 2027 and is dropped. Ann is archived and keeps her entries
  // all the same.
  const gifts = [received('mum', 2026), received('ann', 2026), received('ann', 2025), received('ann', 2028)]
  const years = buildBirthdayHistory([mum, ann, dad], [], [], gifts, at('2027-01-01'))
  expect([...years].map(([year, entries]) => [year, entries.map(({ room }) => room.name)])).toEqual([
    [2026, ['Ann', 'Mum']],
    [2025, ['Ann']],
  ])
})
