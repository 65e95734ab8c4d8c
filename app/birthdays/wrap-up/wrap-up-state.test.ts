/*
 * Checks on which days a past birthday's gifts are asked about, and in what order people come up.
 * Each test builds people and plans with small helpers and passes in the day, so the real clock
 * plays no part. The tradition year is checked at the same edges, because both must agree on which
 * birthday is meant.
 */
import { expect, test } from 'vitest'
import { MS_PER_DAY } from '~/app/core/calendar/local-date'
import { person } from '~/tests/examples'
import type { BirthdayPlan } from '../records'
import { traditionYear } from '../traditions/tradition-year'
import { getWrapUpState, listWrapUpCandidates } from './wrap-up-state'

/**
 * Noon in local time. A date without a time would be read as UTC, which can be the day before.
 */
const at = (text: string) => new Date(`${text}T12:00`)
/**
 * Holds only what these tests need. A status of null counts as pending.
 */
const plan = (year: number, about: Partial<BirthdayPlan> = {}) =>
  ({ room_id: 'person', year, wrap_up_status: null, wrap_up_snoozed_until: null, ...about }) as BirthdayPlan

test.each([
  ['10 May', { birthday_month: 5, birthday_day: 10 }, '2027-05-11', '2027-05-24'],
  ['31 December', { birthday_month: 12, birthday_day: 31 }, '2028-01-01', '2028-01-14'],
  [
    'a leap day kept on 28 February',
    { birthday_month: 2, birthday_day: 29, birthday_non_leap_observance: 'feb28' as const },
    '2027-03-01',
    '2027-03-14',
  ],
  [
    'a leap day kept on 1 March',
    { birthday_month: 2, birthday_day: 29, birthday_non_leap_observance: 'mar1' as const },
    '2027-03-02',
    '2027-03-15',
  ],
])('gifts of %s are asked about for two weeks', (_day, birthday, first, last) => {
  // Moves by calendar days, across months and years: 1 January 2028 less one is 31 December 2027.
  const isAsked = (day: string, by = 0) => {
    const date = at(day)
    date.setDate(date.getDate() + by)
    return getWrapUpState(person(birthday), plan(2027), date).eligible
  }
  // For 10 May these are 0, 1, 14 and 15 days after the birthday.
  expect([isAsked(first, -1), isAsked(first), isAsked(last), isAsked(last, 1)]).toEqual([
    false,
    true,
    true,
    false,
  ])
  // A tradition that is ticked then was kept this time.
  expect([first, last].map((day) => traditionYear(person(birthday), at(day)))).toEqual([2027, 2027])
  // One day past the window, the year is that of the next birthday.
  expect(traditionYear(person(birthday), new Date(at(last).getTime() + MS_PER_DAY))).toBe(2028)
})

test('somebody who put it off is asked again the day after, and never once it is done', () => {
  const room = person({ birthday_month: 5, birthday_day: 10 })
  const snoozed = (day: string) =>
    getWrapUpState(room, plan(2027, { wrap_up_snoozed_until: '2027-05-15' }), at(day)).snoozed
  // 15 May is 2, 0 and -1 days away, and the day itself still counts as put off.
  expect(['2027-05-13', '2027-05-15', '2027-05-16'].map(snoozed)).toEqual([true, true, false])
  expect(getWrapUpState(room, plan(2027, { wrap_up_status: 'skipped' }), at('2027-05-13')).eligible).toBe(
    false,
  )
  // No observance is given here, and 1 March isn't asked about, unlike for the leap day kept on 28
  // February.
  const leap = person({ birthday_month: 2, birthday_day: 29 })
  expect(getWrapUpState(leap, plan(2027), at('2027-03-01')).eligible).toBe(false)
})

test('the latest birthday is asked about first, and of people who are archived nothing', () => {
  const born = (id: string, birthday_day: number) => person({ id, name: id, birthday_month: 5, birthday_day })
  const people = [born('Zoe', 10), born('Ann', 10), born('Bo', 12)]
  // The last plan belongs to nobody in the list of people, so it is dropped.
  const plans = ['Zoe', 'Ann', 'Bo', 'Archived'].map((room_id) => plan(2027, { room_id }))
  const names = listWrapUpCandidates(people, plans, at('2027-05-14')).map(({ room }) => room.name)
  // Bo's birthday was 2 days ago. Ann's and Zoe's were both 4 days ago, so their names decide,
  // whatever the order they came in.
  expect(names).toEqual(['Bo', 'Ann', 'Zoe'])
})
