/*
 * Checks that the database and the TypeScript calendar give the same dates for both days, for each
 * year from 2000 to 2100.
 */
import { expect, test } from 'vitest'
import { getUkFathersDay, getUkMotheringSunday } from '~/app/core/calendar/uk-days'
import { asOwner } from '~/tests/household'

test("pages and yearly occasions know the same Mother's Day and Father's Day, until 2100", async () => {
  // From 31 December of the year before, the next occurrence falls inside the year itself.
  const days = await asOwner((query) =>
    query<{ year: number }>(
      `select year, access.next_occurrence('uk_mothering_sunday', eve, eve)::text as mothers,
         access.next_occurrence('uk_fathers_day', eve, eve)::text as fathers
       from generate_series(2000, 2100) year, make_date(year - 1, 12, 31) eve`,
    ),
  )
  expect(days).toEqual(
    days.map(({ year }) => ({ year, mothers: getUkMotheringSunday(year), fathers: getUkFathersDay(year) })),
  )
  // An empty result would equal its own empty map, so the rows are counted too.
  expect(days).toHaveLength(101)
})
