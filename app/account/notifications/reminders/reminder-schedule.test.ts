/*
 * Checks the path from saved gifts, people and plans to the times the phone is given, and how
 * stored choices are read. The tables pass a fixed now into the builders and compare short texts
 * of kind and local time, so one row covers both whether a reminder comes and when. Notification
 * ids and the policy fallbacks have tests of their own.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { gift, person } from '~/tests/examples'
import { birthdayYearsFor, buildBirthdayReminderInputs } from './birthday-reminders'
import { normaliseReminderPolicy } from './reminder-policy'
import { buildReminderSchedule, reminderNotificationId } from './reminder-schedule'

// The schedule works in local time, so the zone is pinned: the row about a clock change needs the
// British one.
beforeAll(() => void vi.stubEnv('TZ', 'Europe/London'))
afterAll(() => void vi.unstubAllEnvs())

const at = (text: string) => new Date(`${text}:00`)
/**
 * The Swedish locale prints dates as 2026-06-10 09:00:00, in local time and easy to compare.
 */
const told = (reminders: ReturnType<typeof buildReminderSchedule>) =>
  reminders.map(({ kind, at }) => `${kind} ${at.toLocaleString('sv')}`)

// With the usual three days, a return by 15 June is told on the 12th. One by 12 June should have
// been told on the 9th, so at 10:00 on the 10th it moves to the next nine o'clock, on the 11th.
// Over the clock change of 29 March, taking off 72 hours would give 08:00 instead of 09:00.
test.each([
  [
    'a date saved on a gift',
    { reminder_date: '2026-06-10' },
    '2026-06-10T08:00',
    ['gift 2026-06-10 09:00:00'],
  ],
  ['a date that has just passed', { reminder_date: '2026-06-10' }, '2026-06-10T10:00', []],
  ['a return in time', { return_by: '2026-06-15' }, '2026-06-10T10:00', ['return 2026-06-12 09:00:00']],
  ['a return soon', { return_by: '2026-06-12' }, '2026-06-10T10:00', ['return 2026-06-11 09:00:00']],
  ['a return today', { return_by: '2026-06-10' }, '2026-06-10T08:30', ['return 2026-06-10 09:00:00']],
  ['a return that is too late', { return_by: '2026-06-10' }, '2026-06-10T09:30', []],
  [
    'a return over a clock change',
    { return_by: '2026-03-30' },
    '2026-03-01T10:00',
    ['return 2026-03-27 09:00:00'],
  ],
  [
    'a return that was sent',
    { return_by: '2026-06-15', tags: ['return_stage:returned'] },
    '2026-06-10T10:00',
    [],
  ],
  ['a return that is over', { return_by: '2026-06-15', return_resolved: true }, '2026-06-10T10:00', []],
  [
    'a gift of last Christmas',
    { reminder_date: '2026-07-01', return_by: '2026-06-15', occasion_year: 2025 },
    '2026-06-10T10:00',
    ['return 2026-06-12 09:00:00'],
  ],
  [
    'a wedding gift',
    { reminder_date: '2026-07-01', return_by: '2026-06-15', upcoming_occasion_id: 'wedding' },
    '2026-06-10T10:00',
    ['return 2026-06-12 09:00:00'],
  ],
  [
    'a stashed gift of last Christmas',
    { reminder_date: '2026-07-01', occasion_year: 2025, is_stash: true },
    '2026-06-10T10:00',
    ['gift 2026-07-01 09:00:00'],
  ],
  ['no day at all', { reminder_date: '2026-02-31', return_by: 'soon' }, '2026-01-10T10:00', []],
])('%s', (_what, about, now, expected) => {
  // The gift belongs to the active Christmas unless a row says otherwise. Rows with another year
  // or occasion show that this silences the gift reminder but not the return, which still has a
  // deadline.
  const item = gift({ occasion_year: 2026, ...about })
  expect(told(buildReminderSchedule([item], at(now), [], undefined, 2026))).toEqual(expected)
})

const born = { birthday_month: 2, birthday_day: 29 } as const
const plan = {
  id: 'plan',
  room_id: 'person',
  year: 2027,
  reminder_lead_days: 14,
  skip_gift: false,
  updated_at: '',
}

// 2027 has no 29 February, so the day kept is 28 February or 1 March, and 14 days earlier is the
// 14th or the 15th. With no lead time given, 42 days before 28 February is 17 January.
test.each([
  ['in time', {}, {}, '2026-06-10T10:00', ['birthday 2027-02-14 09:00:00']],
  [
    'kept on 1 March',
    { birthday_non_leap_observance: 'mar1' },
    {},
    '2026-06-10T10:00',
    ['birthday 2027-02-15 09:00:00'],
  ],
  ['in days, the next morning', {}, {}, '2027-02-20T10:00', ['birthday 2027-02-21 09:00:00']],
  ['today', {}, { reminder_lead_days: 0 }, '2027-02-28T08:00', ['birthday 2027-02-28 09:00:00']],
  [
    'with six weeks where nothing is said',
    {},
    { reminder_lead_days: null },
    '2026-06-10T10:00',
    ['birthday 2027-01-17 09:00:00'],
  ],
  ['without a gift this year', {}, { skip_gift: true }, '2026-06-10T10:00', []],
  ['without a plan for that year', {}, { year: 2026 }, '2026-06-10T10:00', []],
] as const)('a birthday on 29 February, %s', (_what, about, planned, now, expected) => {
  const people = [
    person({ ...born, birthday_non_leap_observance: 'feb28', ...about }),
    person({ id: 'no birthday' }),
  ]
  // The birthday of 2026 is over at each of these times, so 2027 is the one year asked for, and a
  // plan for 2026 finds no match. The person without a birthday adds no year.
  expect(birthdayYearsFor(people, at(now))).toEqual([2027])
  const birthdays = buildBirthdayReminderInputs(people, [{ ...plan, ...planned }], at(now))
  expect(told(buildReminderSchedule([], at(now), birthdays))).toEqual(expected)
})

// The exact numbers matter beyond being distinct: what was already shown is stored under them, so
// a changed hash or range would let a late reminder come twice.
test('the phone knows each reminder by a number of its own', () => {
  expect([
    reminderNotificationId('abc', 'gift'),
    reminderNotificationId('abc', 'birthday'),
    reminderNotificationId('abc', 'return'),
  ]).toEqual([1_098_183_841, 127_785_414, 1_461_549_137])
})

// Out-of-range days are clamped, 400 to 365 and -1 to 0, while 2.5 is no whole number and gives
// way to the usual 3. Unknown fields are dropped.
test.each([
  [{ giftReminders: 'no', returnLeadDays: 400 }, { returnLeadDays: 365 }],
  [
    { giftReminders: false, returnLeadDays: -1, more: 1 },
    { giftReminders: false, returnLeadDays: 0 },
  ],
  [{ returnLeadDays: 2.5 }, {}],
  ['nonsense', {}],
  [null, {}],
])('choices kept as %j are read soundly', (kept, expected) => {
  const usual = { giftReminders: true, birthdayReminders: true, returnReminders: true, returnLeadDays: 3 }
  expect(normaliseReminderPolicy(kept)).toEqual({ ...usual, ...expected })
})
