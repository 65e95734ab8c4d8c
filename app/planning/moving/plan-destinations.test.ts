/*
 * Checks which plans a gift is offered to move to and which of them are blocked. The cases share
 * one helper that sets today to 2026-12-24 and shortens the choices to their labels, in brackets
 * where an obstacle stands in the way.
 */
import { expect, test } from 'vitest'
import { gift, person } from '~/tests/examples'
import type { UpcomingOccasion } from '../plans/upcoming-occasions'
import type { Item } from '../records'
import { listPlanChoices } from './plan-destinations'

const occasion = (
  id: string,
  occasion_date: string | null,
  archived_at: string | null = null,
): UpcomingOccasion => ({
  id,
  household_id: 'household',
  name: id,
  occasion_date,
  occasion_type: 'other',
  recurrence_rule: 'none',
  archived_at,
  created_at: '2026-11-01T10:00:00Z',
  updated_at: '2026-11-01T10:00:00Z',
})

/**
 * Wedding falls on the day itself and stays, as does Housewarming without a date. Graduation was
 * the day before, and Anniversary is archived though its date is to come, so both drop out.
 */
const occasions = [
  occasion('Wedding', '2026-12-24'),
  occasion('Housewarming', null),
  occasion('Graduation', '2026-12-23'),
  occasion('Anniversary', '2027-05-01', '2026-12-01T10:00:00Z'),
]

/**
 * Birthdays are reckoned from the real clock, not from the day given below. The first of March
 * exists in every year, so she has a next birthday whenever the tests run.
 */
const anna = person({ id: 'anna', archived: true, birthday_day: 1, birthday_month: 3 })

const choices = (about: Partial<Item>, people = [anna]) =>
  listPlanChoices(gift(about), people, occasions, '2026-12-24').map(({ label, obstacle }) =>
    obstacle ? `(${label})` : label,
  )

test('a gift can go to every plan but its own that is still to come', () => {
  expect(choices({ room_ids: ['anna'] })).toEqual(["Anna's Birthday", 'Wedding', 'Housewarming'])
  expect(choices({ room_ids: ['anna'], occasion: 'birthday' })).toEqual([
    'Christmas',
    'Wedding',
    'Housewarming',
  ])
  expect(choices({ room_ids: ['anna'], occasion: 'custom', upcoming_occasion_id: 'Wedding' })).toEqual([
    'Christmas',
    "Anna's Birthday",
    'Housewarming',
  ])
})

test('only a gift for one person whose birthday is known can become a birthday gift', () => {
  expect(choices({ room_ids: ['anna', 'ben'] })).toContain('(Birthdays)')
  expect(choices({ room_ids: ['anna'] }, [{ ...anna, birthday_day: null }])).toContain("(Anna's Birthday)")
})
