/*
 * Reads four tables of the account and joins their rows into the events that the list shows.
 * loadMyEvents waits for all four reads before buildMyEventViews, which needs no backend, does the
 * joining through maps keyed by series or occurrence. An occurrence without its series, or a
 * ticket sum out of range, fails the whole list instead of leaving out one event.
 */
import type {
  MyEventLink,
  MyEventOccurrence,
  MyEventSeries,
  MyEventTicketLine,
  MyEventView,
} from '../records'
import { readAllRows } from './fetch-all-by-keyset'

type Occurrence = Omit<
  MyEventOccurrence,
  'owner_user_id' | 'assignment_source' | 'details_confirmed_for_year'
>
type Series = Omit<MyEventSeries, 'owner_user_id'>
type TicketLine = Pick<
  MyEventTicketLine,
  'id' | 'occurrence_id' | 'unit_price_pence' | 'quantity' | 'updated_at'
>

/** All events of the signed-in account, in the order of their ids. */
export async function loadMyEvents() {
  // The reads run side by side, and one that fails rejects them all, so events are never built
  // from some of the tables.
  const [occurrences, series, ticketLines, links] = await Promise.all([
    readAllRows('my_event_occurrences', [
      'id',
      'series_id',
      'occurrence_year',
      'event_local_date',
      'booking_deadline_date',
      'booking_deadline_at',
      'tickets_release_date',
      'assigned_pay_month',
      'booking_status',
      'event_status',
      'priority',
      'updated_at',
    ]),
    readAllRows('my_event_series', ['id', 'title', 'recurs_yearly', 'updated_at']),
    readAllRows('my_event_ticket_lines', [
      'id',
      'occurrence_id',
      'unit_price_pence',
      'quantity',
      'updated_at',
    ]),
    readAllRows('my_event_links', ['id', 'occurrence_id', 'url', 'place']),
  ])
  return { events: buildMyEventViews(occurrences, series, ticketLines, links), hasMore: false }
}

/** One event for each occurrence. All rows come in the order of their ids. */
export function buildMyEventViews(
  occurrences: Occurrence[],
  series: Series[],
  ticketLines: TicketLine[],
  links: MyEventLink[],
): MyEventView[] {
  const seriesById = new Map(series.map((each) => [each.id, each]))
  const ticketsOf = byOccurrence(ticketLines)
  // Sorted by place before grouping, as byOccurrence keeps the order it is given.
  const ownLinks = byOccurrence(links.toSorted((one, other) => one.place - other.place))
  const earlierLinks = inheritEarlierYearLinks(occurrences, ownLinks)
  // Series and year in one key, so that hasNextYear is a lookup: a 2026 occurrence asks for its
  // series with 2027.
  const years = new Set(occurrences.map((each) => `${each.series_id} ${each.occurrence_year}`))
  return occurrences.map((occurrence) => {
    const itsSeries = seriesById.get(occurrence.series_id)
    if (!itsSeries) throw new Error('One of your events is missing its parent details.')
    const tickets = ticketsOf.get(occurrence.id) ?? []
    // The first line, the one with the lowest id, stands for the event in the single-line fields
    // below; only the total and the count take in all lines.
    const [ticketLine] = tickets
    const ownLinksOfYear = ownLinks.get(occurrence.id)
    // Links of its own replace the earlier ones entirely; the two are not merged.
    const shownLinks = ownLinksOfYear ?? earlierLinks.get(occurrence.id) ?? []
    return {
      id: occurrence.id,
      seriesId: itsSeries.id,
      occurrenceYear: occurrence.occurrence_year,
      title: itsSeries.title,
      seriesUpdatedAt: itsSeries.updated_at,
      date: occurrence.event_local_date,
      bookingDeadline: occurrence.booking_deadline_date,
      bookingDeadlineAt: occurrence.booking_deadline_at,
      ticketsReleaseDate: occurrence.tickets_release_date,
      assignedPayMonth: occurrence.assigned_pay_month,
      bookingStatus: occurrence.booking_status,
      updatedAt: occurrence.updated_at,
      eventStatus: occurrence.event_status,
      priority: occurrence.priority,
      repeatsEveryYear: itsSeries.recurs_yearly,
      hasNextYear: years.has(`${itsSeries.id} ${occurrence.occurrence_year + 1}`),
      totalTicketPence: ticketTotal(tickets),
      ticketLineCount: tickets.length,
      ticketLineId: ticketLine?.id ?? null,
      ticketLineUpdatedAt: ticketLine?.updated_at ?? null,
      unitTicketPricePence: ticketLine?.unit_price_pence ?? null,
      attendeeCount: ticketLine?.quantity ?? null,
      links: shownLinks.map(({ url }) => url),
      linksFromEarlierYear: !ownLinksOfYear && shownLinks.length > 0,
    }
  })
}

function byOccurrence<Row extends { occurrence_id: string }>(rows: Row[]) {
  const found = new Map<string, Row[]>()
  for (const row of rows) {
    const others = found.get(row.occurrence_id)
    if (others) others.push(row)
    else found.set(row.occurrence_id, [row])
  }
  return found
}

/** The last links that a series had before each of its occurrences. */
function inheritEarlierYearLinks(
  occurrences: Pick<Occurrence, 'id' | 'series_id' | 'occurrence_year'>[],
  ownLinks: ReadonlyMap<string, MyEventLink[]>,
) {
  const earlier = new Map<string, MyEventLink[]>()
  const lastOfSeries = new Map<string, MyEventLink[]>()
  // Years have to be walked upwards, since each one takes what those before it left. The id
  // settles equal years.
  const byYear = occurrences.toSorted(
    (one, other) => one.occurrence_year - other.occurrence_year || (one.id < other.id ? -1 : 1),
  )
  for (const { id, series_id } of byYear) {
    const last = lastOfSeries.get(series_id)
    // Looked up before this year's own links are stored, otherwise they would count as earlier
    // ones. A year without links leaves the entry alone, so links of 2026 reach 2028 through an
    // empty 2027.
    if (last !== undefined) earlier.set(id, last)
    const own = ownLinks.get(id)
    if (own !== undefined) lastOfSeries.set(series_id, own)
  }
  return earlier
}

function ticketTotal(tickets: TicketLine[]) {
  // No lines means no total, not a total of zero.
  let total: number | null = tickets.length > 0 ? 0 : null
  for (const { unit_price_pence, quantity } of tickets) {
    const subtotal = unit_price_pence === null ? null : unit_price_pence * quantity
    // Beyond the safe integers pence could be rounded silently. Lines after an unknown price are
    // still checked.
    if (subtotal !== null && (subtotal < 0 || !Number.isSafeInteger(subtotal))) {
      throw new Error('Ticket subtotal is outside the safe accounting range.')
    }
    // One unknown price makes the total unknown for good: null and then 5 gives null, not 5.
    total = total === null || subtotal === null ? null : total + subtotal
    if (total !== null && !Number.isSafeInteger(total)) throw new Error('Ticket total exceeds safe range.')
  }
  return total
}
