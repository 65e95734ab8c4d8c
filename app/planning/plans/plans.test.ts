/*
 * Tests the rules that place a gift in a plan: its year, its timing, what happens when it goes to
 * somebody else, and what the current plan lists. The timing tests share one fixed day and three
 * people, whose birthdays lie before that day, after it, or aren't known.
 */
import { expect, test } from 'vitest'
import { gift, person } from '~/tests/examples'
import { isItemInOccasionYear, itemOccasionYear } from './item-occasion'
import { planOfNewPerson } from './occasion-fields'
import { getItemPlanTiming, selectCurrentPlanItems } from './plan-timing'

// The rows follow the order in which the year is looked up. In the second, the purchase date alone
// would give 2027, but the gift year goes first. The last shows that a birthday gift keeps the
// calendar year where a Christmas gift of the same evening moves on to 2027.
test.each([
  ['its plan year', { occasion_year: 2024, gift_year: 2025 }, 2024],
  ['its gift year', { gift_year: 2025, purchase_date: '2026-12-26' }, 2025],
  ['the Christmas after it was bought', { purchase_date: '2026-12-26' }, 2027],
  ['Christmas Day itself', { purchase_date: '2026-12-25' }, 2026],
  ['the Christmas after it was noted', { created_at: '2026-12-31T23:30:00' }, 2027],
  [
    'the year a birthday gift was noted',
    { occasion: 'birthday' as const, created_at: '2026-12-31T23:30:00' },
    2026,
  ],
])('a gift belongs to %s', (_plan, about, year) => expect(itemOccasionYear(gift(about))).toBe(year))

test('a year out of range asks for every year', () => {
  // An occasion of neither plan counts as Christmas, so 1800, which is out of range, finds the
  // scarf while 2025 doesn't.
  const scarf = gift({ occasion: 'custom', occasion_year: 2024 })
  expect(isItemInOccasionYear(scarf, 'christmas', 1800)).toBe(true)
  expect(isItemInOccasionYear(scarf, 'christmas', 2025)).toBe(false)
  expect(isItemInOccasionYear(scarf, 'birthday')).toBe(false)
})

/**
 * On this day the next birthday in March is in 2027 and the one in August is still in 2026.
 */
const now = new Date('2026-06-01T12:00')
const people = [
  person({ id: 'march', birthday_day: 14, birthday_month: 3 }),
  person({ id: 'august', birthday_day: 1, birthday_month: 8 }),
  person({ id: 'unknown' }),
]

// With March and the unknown birthday, 2025 is 'history' for one and 'unknown' for the other, and
// the mix is 'unknown'. The id 'gone' belongs to nobody in the list.
test.each([
  ['christmas', 2025, [], 'history'],
  ['christmas', 2026, [], 'current'],
  ['christmas', 2027, [], 'future'],
  ['birthday', 2026, ['august'], 'current'],
  ['birthday', 2026, ['march'], 'history'],
  ['birthday', 2026, ['march', 'august'], 'current'],
  ['birthday', 2028, ['march', 'august'], 'future'],
  ['birthday', 2025, ['march', 'unknown'], 'unknown'],
  ['birthday', 2025, ['gone'], 'unknown'],
  ['birthday', 2026, [], 'unknown'],
] as const)('a %s gift of %i for %j is %s', (occasion, occasion_year, room_ids, timing) => {
  const item = gift({ occasion, occasion_year, room_ids: [...room_ids] })
  expect(getItemPlanTiming(item, people, 2026, now)).toBe(timing)
})

// Undefined stands for a plan that stays as it is: the birthday is over, the person is the same,
// or it is a Christmas gift.
test.each([
  ['their next birthday', 'birthday', 2027, ['march'], 'august', 2026],
  ['their next birthday, over this year', 'birthday', 2026, ['august'], 'march', 2027],
  ['the birthday it was given at', 'birthday', 2026, ['march'], 'august', undefined],
  ['the same birthday for the same person', 'birthday', 2028, ['march'], 'march', undefined],
  ['Christmas', 'christmas', 2026, ['march'], 'august', undefined],
] as const)('somebody else gets a gift for %s', (_plan, occasion, occasion_year, room_ids, other, year) => {
  const item = gift({ occasion, occasion_year, room_ids: [...room_ids] })
  expect(planOfNewPerson(item, [other], people, now).occasion_year).toBe(year)
})

test('the current plan leaves out the stash, expenses and other plans', () => {
  const planned = { occasion_year: 2026 }
  // Each gift but the scarf fails one condition of the Christmas list: stash, expense, occasion or
  // year. The cake is the only one for August's birthday in 2026.
  const items = [
    gift({ id: 'scarf', ...planned }),
    gift({ id: 'stashed', ...planned, is_stash: true }),
    gift({ id: 'tape', ...planned, is_extra_expense: true }),
    gift({ id: 'cake', ...planned, occasion: 'birthday', room_ids: ['august'] }),
    gift({ id: 'old', occasion_year: 2025 }),
  ]
  const ids = (occasion: 'christmas' | 'birthday') =>
    selectCurrentPlanItems(items, people, occasion, 2026, now).map((item) => item.id)
  expect([ids('christmas'), ids('birthday')]).toEqual([['scarf'], ['cake']])
})
