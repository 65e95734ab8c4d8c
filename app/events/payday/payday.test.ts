/*
 * Pins down when pay is expected, which payday is the next one, and whether a booking can wait for
 * it. The holidays of 101 years are computed once and shared by the tests, which need no clock
 * because each moment is passed in. Expected times are written in UTC, so 5 pm in London reads
 * 17:00 in winter and 16:00 in summer.
 */
import { expect, test } from 'vitest'
import { englandAndWalesBankHolidays } from '~/app/core/calendar/uk-days'
import { getNextPayMonth } from '../calendar/pay-month'
import { assessBookingTiming } from './booking-timing'
import { computeCoveredPayday, computePayday, findNextFuturePayday } from './payday'

const years = Array.from({ length: 101 }, (_, index) => 2000 + index)
const holidays = new Set(years.flatMap(englandAndWalesBankHolidays).map(({ date }) => date))
/**
 * The dates are the full set every time and only the covered years differ. A refusal therefore
 * comes from the missing year, not from a missing holiday.
 */
const covering = (...years: string[]) => ({ dates: holidays, years: new Set(years) })

// Two steps back are tested together: from the 28th to the day of payment, then one more working
// day. Easter Monday 2016 goes from the 28th past Good Friday to Thursday the 24th, and so to the
// 23rd. In December 2022 the 28th is itself a working day, but the day before it leads past two
// holidays and a weekend to the 23rd.
test.each([
  ['a working day, after the clocks went back', '2026-10', '2026-10-27T17:00:00.000Z'],
  ['a Saturday', '2026-02', '2026-02-26T17:00:00.000Z'],
  ['a Sunday in summer', '2026-06', '2026-06-25T16:00:00.000Z'],
  ['Easter Monday', '2016-03', '2016-03-23T17:00:00.000Z'],
  ['the spring bank holiday', '2029-05', '2029-05-24T16:00:00.000Z'],
  ['the summer bank holiday', '2023-08', '2023-08-24T16:00:00.000Z'],
  ['the substitute for Boxing Day', '2026-12', '2026-12-23T17:00:00.000Z'],
  ['the second of two substitute days', '2027-12', '2027-12-23T17:00:00.000Z'],
  ['the day after a substitute for Christmas Day', '2022-12', '2022-12-23T17:00:00.000Z'],
])('pay is expected a working day early when the 28th is %s', (_what, month, expectedRevolutAt) => {
  expect(computePayday(month, holidays)).toEqual({
    payMonth: `${month}-01`,
    expectedRevolutDate: expectedRevolutAt.slice(0, 10),
    expectedRevolutAt,
  })
})

test('every payday until 2100 is a working day in its month, close to the 28th', () => {
  for (let month = '2000-01'; month <= '2100-12'; month = getNextPayMonth(month)) {
    const { expectedRevolutDate: date } = computePayday(month, holidays)
    // Dates written as YYYY-MM-DD sort as text in calendar order, so plain comparison is enough.
    // The second argument names the failing date.
    expect(date >= `${month}-21` && date < `${month}-28`, date).toBe(true)
    expect(holidays.has(date) || [0, 6].includes(new Date(date).getUTCDay()), date).toBe(false)
  }
})

test('no payday is told for a year whose holidays are not all known', () => {
  expect(computeCoveredPayday('2027-01', covering('2026', '2027'))).toMatchObject({ payMonth: '2027-01-01' })
  // January needs the year before as well, so leaving out either year must be refused.
  for (const known of [covering('2027'), covering('2026')]) {
    expect(() => computeCoveredPayday('2027-01', known)).toThrow('Check dates manually.')
  }
  expect(() => computePayday('2026-13', holidays)).toThrow('Invalid payroll month: 2026-13')
})

// The payday must lie strictly ahead: at exactly 16:00 UTC June is over and July is the answer.
// The last row crosses into January, which is why both years are covered.
test.each([
  ['before it', '2026-06-25T15:59:59Z', '2026-06-01'],
  ['at the very moment', '2026-06-25T16:00:00Z', '2026-07-01'],
  ['at the end of the year', '2026-12-31T12:00:00Z', '2027-01-01'],
])('the next payday, asked %s', (_when, now, payMonth) => {
  expect(findNextFuturePayday(new Date(now), covering('2026', '2027'))).toMatchObject({ payMonth })
})

// Measured against the payday of 25 June 2026 at 16:00 UTC. A deadline that is only a day can't be
// placed before or after that hour, hence review on the day itself; an exact time settles it and
// outranks the day.
test.each([
  ['no date', { eventDate: null }, 'blocked'],
  ['20 days after payday', { eventDate: '2026-07-15' }, 'blocked'],
  ['21 days after payday', { eventDate: '2026-07-16' }, 'review'],
  ['a payment due before', { paymentDueBeforeNextPayday: true }, 'blocked'],
  ['a deadline at the moment of payday', { bookingDeadlineAt: '2026-06-25T17:00+01:00' }, 'blocked'],
  ['a deadline a second later', { bookingDeadlineAt: '2026-06-25T16:00:01.000000+00:00' }, 'eligible'],
  ['a deadline day before payday', { bookingDeadlineDate: '2026-06-24' }, 'blocked'],
  ['a deadline day on payday', { bookingDeadlineDate: '2026-06-25' }, 'review'],
  ['a deadline day after payday', { bookingDeadlineDate: '2026-06-26' }, 'eligible'],
  [
    'an exact deadline that says more than its day',
    { bookingDeadlineDate: '2026-06-25', bookingDeadlineAt: '2026-06-25T22:00:00Z' },
    'eligible',
  ],
])('whether a booking can wait for the next payday: %s', (_what, about, status) => {
  const timing = assessBookingTiming({
    eventDate: '2026-09-01',
    bookingDeadlineAt: null,
    bookingDeadlineDate: null,
    paymentDueBeforeNextPayday: false,
    nextExpectedPayday: computePayday('2026-06', holidays),
    ...about,
  })
  expect(timing).toEqual({ status })
})

// The first text has no offset, so it names no definite moment to compare with the payday. The
// second has one, but an hour that doesn't exist.
test('a deadline without its time zone is refused', () => {
  const dates = { eventDate: '2026-09-01', bookingDeadlineDate: null, paymentDueBeforeNextPayday: false }
  const nextExpectedPayday = computePayday('2026-06', holidays)
  const assess = (bookingDeadlineAt: string) =>
    assessBookingTiming({ ...dates, bookingDeadlineAt, nextExpectedPayday })
  expect(() => assess('2026-06-25T17:00:00')).toThrow('must include its timezone offset')
  expect(() => assess('2026-06-25T25:00:00Z')).toThrow('Invalid booking deadline')
})
