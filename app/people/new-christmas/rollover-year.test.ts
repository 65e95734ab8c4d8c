/*
 * Checks the proposed year and the answer to each kind of typed year, both with 2026 active.
 */
import { expect, test } from 'vitest'
import { defaultRolloverYear, validateRolloverYear } from './rollover-year'

test.each([
  ['in December', '2026-12-20', 2027],
  ['in March', '2027-03-01', 2027],
  ['after a year left out', '2028-03-01', 2028],
  ['the day after one left out', '2028-12-26', 2029],
])('Christmas 2026 is followed, %s, by the right one', (_when, today, next) =>
  expect(defaultRolloverYear(2026, new Date(`${today}T12:00`))).toBe(next),
)

// Number('') is 0, a whole number, so empty text gets the message about the range. Number also
// ignores the spaces around 2027.
test.each([
  ['2026.5', 'Enter a whole year, e.g. 2027.'],
  ['next', 'Enter a whole year, e.g. 2027.'],
  ['', 'Choose a year between 2020 and 2100.'],
  ['2101', 'Choose a year between 2020 and 2100.'],
  ['2026', 'Choose a year later than 2026.'],
  [' 2027 ', undefined],
])('the year "%s": %s', (text, problem) => expect(validateRolloverYear(text, 2026).problem).toBe(problem))
