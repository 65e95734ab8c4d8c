import { englandAndWalesBankHolidays } from '~/app/core/calendar/uk-days'

/** In the shape of the government's own list: from last year, which a payday in January needs, to the year after next. */
export function bankHolidays(year = new Date().getUTCFullYear()) {
  const events = [year - 1, year, year + 1, year + 2]
    .flatMap(englandAndWalesBankHolidays)
    .map(({ title, date, isSubstitute }) => ({ title, date, notes: isSubstitute ? 'Substitute day' : '' }))
  const division = 'england-and-wales'
  // The phone apps ask from an origin of their own, and it is no secret.
  return Response.json(
    { [division]: { division, events } },
    { headers: { 'access-control-allow-origin': '*' } },
  )
}
