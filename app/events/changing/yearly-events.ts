/*
 * Brings yearly event series into a new year and lets a single year be skipped, working on
 * `my_event_occurrences` for the signed-in permanent account. The two actions on one event go
 * through `onlyChangedRow`, so that anything but exactly one returned row is a failure. The bulk
 * run instead compares the account's yearly series with its occurrences, works out which rows are
 * missing and inserts them in batches, leaving existing rows alone. Both ways of adding a year
 * build their rows with `unconfirmedYear`, and both keep the new year between 2001 and 2100.
 */
import { insertRows, readRows, updateRows } from '~/app/core/backend/data'
import { DataIntegrityConflictError } from '~/app/core/data-integrity/data-integrity'
import { getLondonToday } from '../calendar/london-time'
import { nextYearBegins } from '../calendar/next-year'
import { readAllRows } from '../list/fetch-all-by-keyset'
import type { MyEventView } from '../records'
import { onlyChangedRow, permanentUserId, requirePermanentUserId } from './one-row'

/** Mostly it is there already. */
export const yearUnconfirmed =
  "Next year's event was not confirmed. Refresh to check whether it already exists."

/** Starts next year's event, with nothing of it confirmed yet. */
export async function prepareNextYearOccurrence(event: MyEventView) {
  if (!event.repeatsEveryYear) throw new Error('This event is not an annual series.')
  // Throws for a year outside the supported range before anything is sent. An occurrence of 2025
  // gives 2026.
  const year = nextOccurrenceYear(event.occurrenceYear)
  const owner_user_id = await requirePermanentUserId()
  // The series is read anew, since `event` may be older than the last change to it. Filtering by
  // owner makes the series of another account look the same as one that doesn't exist.
  const [series] = await readRows('my_event_series', {
    columns: ['recurs_yearly'],
    where: { id: event.seriesId, owner_user_id },
  }).catch(unpermitted)
  // `unpermitted` throws, so no row is inserted for a series that is gone or no longer repeats.
  if (!series?.recurs_yearly) unpermitted(new DataIntegrityConflictError('event'))

  // The two messages are the same on purpose of the caller's view: a failed request and an
  // unexpected number of rows both leave the new year unconfirmed. Only the cause tells them
  // apart.
  const prepared = await onlyChangedRow(
    insertRows('my_event_occurrences', unconfirmedYear(owner_user_id, event.seriesId, year), {
      returning: ['id', 'occurrence_year', 'booking_status', 'event_local_date'],
    }),
    yearUnconfirmed,
    yearUnconfirmed,
  )
  // The row that came back has to be the blank one that was asked for. One that is booked, has a
  // date or belongs to another year isn't taken as success.
  const isClean = prepared.booking_status === 'unbooked' && prepared.event_local_date === null
  if (!isClean || prepared.occurrence_year !== year) throw new Error(yearUnconfirmed)
}

/**
 * Returning `never` lets it serve as a `catch` handler, without adding to the type of the result,
 * and as a plain call that ends the function.
 */
function unpermitted(cause: unknown): never {
  throw new Error('Annual event permission could not be confirmed.', { cause })
}

export async function skipThisYearOccurrence(event: MyEventView) {
  if (!event.repeatsEveryYear || event.bookingStatus !== 'unbooked') {
    throw new Error('Only an unbooked annual event can be skipped.')
  }
  const changed = 'This event changed; refresh before skipping the year.'
  // The revision and the booking status are part of the filter, so an event changed or booked
  // since it was loaded matches no row and ends in `changed`. The account is awaited before
  // `onlyChangedRow` is called, which is why a missing account keeps its own message.
  await onlyChangedRow(
    updateRows(
      'my_event_occurrences',
      { event_status: 'skipped' },
      {
        id: event.id,
        owner_user_id: await requirePermanentUserId(),
        updated_at: event.updatedAt,
        booking_status: 'unbooked',
      },
      { returning: ['id', 'event_status'] },
    ),
    changed,
    changed,
  )
}

/** Brings every yearly event of earlier years into this one, or into the next if it is early then. Returns how many are new. */
export async function ensureCurrentYearOccurrences(year: number, today = getLondonToday()) {
  if (!Number.isInteger(year) || year < 2001 || year > 2100) throw new Error('Unsupported annual event year.')
  const owner_user_id = await permanentUserId()
  // Without a known permanent account there is nothing to prepare, and the answer is 0 instead of
  // an error.
  if (!owner_user_id) return 0
  const [yearly, occurrences] = await Promise.all([
    readAllRows('my_event_series', ['id'], { owner_user_id, recurs_yearly: true }),
    readAllRows('my_event_occurrences', ['id', 'series_id', 'occurrence_year', 'event_local_date'], {
      owner_user_id,
    }),
  ])
  const seriesWith = (isWanted: (its: (typeof occurrences)[number]) => boolean) =>
    new Set(occurrences.filter(isWanted).map((each) => each.series_id))
  // A series counts as present with any row for that year. The status isn't read, so a skipped
  // year isn't made again.
  const missingIn = (year: number, due: Set<string>) => {
    const present = seriesWith((its) => its.occurrence_year === year)
    return yearly
      .filter(({ id }) => due.has(id) && !present.has(id))
      .map(({ id }) => unconfirmedYear(owner_user_id, id, year))
  }
  // Looks at rows that were already there when the lists were read. A row this run makes for
  // `year` therefore doesn't lead to one for the year after in the same run. The bound keeps 2101
  // from being made.
  const isEarlyNextYear = ({
    occurrence_year: occurrenceYear,
    event_local_date: date,
  }: (typeof occurrences)[number]) =>
    occurrenceYear === year && year < 2100 && nextYearBegins({ date, occurrenceYear }) <= today
  // With `year` 2026, a yearly series last seen in 2024 gets 2026 but not 2025. One that has 2026,
  // and whose next year has begun by today, gets 2027.
  const missing = [
    ...missingIn(
      year,
      seriesWith((its) => its.occurrence_year < year),
    ),
    ...missingIn(year + 1, seriesWith(isEarlyNextYear)),
  ]

  let created = 0
  // With 250 missing rows this sends 100, 100 and 50; with none it sends nothing.
  for (let done = 0; done < missing.length; done += 100) {
    // Another device may be at it too: what it has added stays.
    const added = await insertRows('my_event_occurrences', missing.slice(done, done + 100), {
      returning: ['id'],
      onConflict: { columns: ['series_id', 'occurrence_year'], existing: 'keep' },
    }).catch((cause) => {
      // A failed batch ends the run, but batches before it stay. The next run reads them as
      // present and goes on with the rest.
      throw new Error("Recurring events couldn't be prepared for review.", { cause })
    })
    created += added.length
  }
  return created
}

/**
 * The upper limit is 2099, not 2100, because the result is one year later.
 */
function nextOccurrenceYear(year: number) {
  if (Number.isSafeInteger(year) && year >= 2000 && year <= 2099) return year + 1
  throw new Error('This occurrence cannot be repeated in the supported date range.')
}

const unconfirmedYear = (owner_user_id: string, series_id: string, occurrence_year: number) => ({
  owner_user_id,
  series_id,
  occurrence_year,
  booking_status: 'unbooked' as const,
  event_status: 'interested' as const,
  details_confirmed_for_year: false,
})
