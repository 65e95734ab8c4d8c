/*
 * Checks the computed UK days against rules worked out a second way and against listed dates. The
 * helpers treat dates as ISO text in UTC, so neither the local time zone nor summer time can move
 * a day. Rules are tried over all of 2000 to 2100, substitute days on single years.
 */
import { expect, test } from 'vitest'
import { englandAndWalesBankHolidays, getUkFathersDay, getUkMotheringSunday } from './uk-days'

const years = Array.from({ length: 101 }, (_, index) => 2000 + index)
const shift = (date: string, days: number) =>
  new Date(Date.parse(date) + days * 86_400_000).toISOString().slice(0, 10)
const weekday = (date: string) => new Date(date).getUTCDay()
/**
 * A missing title gives an empty text, so the comparison fails with both values shown.
 */
const dateOf = (year: number, wanted: string) =>
  englandAndWalesBankHolidays(year).find(({ title }) => title === wanted)?.date ?? ''

/** The full moons before Easter, as the prayer book lists them for 1900 to 2199: they return every 19 years. */
const fullMoons =
  '04-14 04-03 03-23 04-11 03-31 04-18 04-08 03-28 04-16 04-05 03-25 04-13 04-02 03-22 04-10 03-30 04-17 04-07 03-27'.split(
    ' ',
  )

test('Easter is the Sunday after its full moon, and Mothering Sunday three weeks before, until 2100', () => {
  for (const year of years) {
    const moon = `${year}-${fullMoons[year % 19]}`
    // A full moon on a Sunday gives the Sunday after it, as 7 - 0 is a whole week. For 2024, 2024
    // % 19 = 10 picks 03-25, a Monday, and six days on is 03-31.
    const easter = shift(moon, 7 - weekday(moon))
    expect(getUkMotheringSunday(year)).toBe(shift(easter, -21))
    expect([dateOf(year, 'Good Friday'), dateOf(year, 'Easter Monday')]).toEqual([
      shift(easter, -2),
      shift(easter, 1),
    ])
  }
})

test("Father's Day is the third Sunday of June, until 2100", () => {
  const thirdSundays = years.map((year) => {
    const sundays = Array.from({ length: 30 }, (_, day) => shift(`${year}-06-01`, day)).filter(
      (date) => weekday(date) === 0,
    )
    // Counting from 0, this is the third.
    return sundays[2]
  })
  expect(years.map(getUkFathersDay)).toEqual(thirdSundays)
  expect([2024, 2025, 2026].map(getUkFathersDay)).toEqual(['2024-06-16', '2025-06-15', '2026-06-21'])
})

// As the government published them; the star marks a substitute day.
test.each([
  [2015, '01-01 04-03 04-06 05-04 05-25 08-31 12-25 12-28*'],
  [2016, '01-01 03-25 03-28 05-02 05-30 08-29 12-26 12-27*'],
  [2017, '01-02* 04-14 04-17 05-01 05-29 08-28 12-25 12-26'],
  [2018, '01-01 03-30 04-02 05-07 05-28 08-27 12-25 12-26'],
  [2021, '01-01 04-02 04-05 05-03 05-31 08-30 12-27* 12-28*'],
  [2024, '01-01 03-29 04-01 05-06 05-27 08-26 12-25 12-26'],
  [2028, '01-03* 04-14 04-17 05-01 05-29 08-28 12-25 12-26'],
])('the bank holidays of %i', (year, dates) => {
  const holidays = englandAndWalesBankHolidays(year)
  expect(holidays.map(({ date, isSubstitute }) => date.slice(5) + (isSubstitute ? '*' : '')).join(' ')).toBe(
    dates,
  )
})

test('every year until 2100 has eight bank holidays on working days', () => {
  for (const year of years) {
    // Two holidays on one date would merge here and leave fewer than eight, as when a substitute
    // day lands on another holiday.
    const days = new Set(englandAndWalesBankHolidays(year).map(({ date }) => date))
    expect(days.size).toBe(8)
    expect([...days].filter((date) => [0, 6].includes(weekday(date)))).toEqual([])
  }
})
