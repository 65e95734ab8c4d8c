/*
 * Checks, without a backend, that reading page after page yields the whole list or an error, and
 * how buildMyEventViews joins rows into events. The paging tests hand fetchAllByKeyset a made-up
 * page function; the others pass small row literals straight to buildMyEventViews.
 */
import { expect, test } from 'vitest'
import { fetchAllByKeyset } from './fetch-all-by-keyset'
import { buildMyEventViews } from './load-my-events'

/**
 * Padded to five digits because ids are compared as text: '00009' comes before '00010', whereas
 * '9' would come after '10'.
 */
const rows = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: String(index).padStart(5, '0') }))

/** Reads that many rows, and says how often it had to ask. */
async function readAll(count: number, options?: Parameters<typeof fetchAllByKeyset>[1]) {
  const all = rows(count)
  let asked = 0
  const read = await fetchAllByKeyset(async (cursor, size) => {
    asked++
    return all.filter(({ id }) => cursor === null || id > cursor).slice(0, size)
  }, options)
  return { read: read.length, asked }
}

test('all rows are read, up to a limit that says so', async () => {
  expect(await readAll(0)).toEqual({ read: 0, asked: 1 })
  // Only an empty page ends the reading, so 500 rows take one full page and one more question.
  expect(await readAll(500)).toEqual({ read: 500, asked: 2 })
  expect(await readAll(20_000)).toMatchObject({ read: 20_000 })
  // The limit itself is still allowed: 40 full pages pass, and the 41st brings the one row too
  // many.
  await expect(readAll(20_001)).rejects.toThrow('exceeds the current safe loading limit')
  for (const pageSize of [0, 1001, 1.5])
    await expect(readAll(1, { pageSize })).rejects.toThrow('Invalid private pagination settings.')
})

// The first two break the rising order of ids, the second only when the same page is given again
// for the next cursor. 501 rows are one more than the page size of 500.
test.each([
  ['in disorder', async () => rows(2).reverse(), 'Event records changed while loading. Please refresh.'],
  ['that comes again', async () => rows(1), 'Event records changed while loading. Please refresh.'],
  ['too long', async () => rows(501), "We couldn't load all your events. Please try again."],
  ['that is missing', () => Promise.reject(new Error('offline')), "We couldn't load all your events."],
])('a page %s shows no half list', async (_what, fetchPage, why) => {
  await expect(fetchAllByKeyset(fetchPage)).rejects.toThrow(why)
})

const occurrence = (id: string, occurrence_year: number, series_id = 'series') => ({
  id,
  series_id,
  occurrence_year,
  event_local_date: null,
  booking_deadline_date: null,
  booking_deadline_at: null,
  tickets_release_date: null,
  assigned_pay_month: null,
  booking_status: 'unbooked' as const,
  event_status: 'interested' as const,
  priority: 'interested' as const,
  updated_at: 'revision 1',
})
const series = [{ id: 'series', title: null, recurs_yearly: true, updated_at: 'revision 1' }]
const line = (id: string, occurrence_id: string, unit_price_pence: number | null, quantity: number) => ({
  id,
  occurrence_id,
  unit_price_pence,
  quantity,
  updated_at: 'revision 1',
})

// The years are given newest first, so the result also shows that inheriting follows the year and
// not the order of the rows.
test('a year without a link of its own shows the last ones before it, in their order', () => {
  const years = [occurrence('a', 2029), occurrence('b', 2028), occurrence('c', 2027), occurrence('d', 2026)]
  const links = [
    { id: '1', occurrence_id: 'b', url: 'car park', place: 2 },
    { id: '2', occurrence_id: 'b', url: 'tickets', place: 1 },
    { id: '3', occurrence_id: 'd', url: 'A', place: 1 },
  ]
  const views = buildMyEventViews(years, series, [], links)
  expect(
    views.map(({ id, links, linksFromEarlierYear }) => [id, links.join(), linksFromEarlierYear]),
  ).toEqual([
    ['a', 'tickets,car park', true],
    ['b', 'tickets,car park', false],
    ['c', 'A', true],
    ['d', 'A', false],
  ])
})

test('a total is told once every price is known', () => {
  const events = ['known', 'partly', 'none'].map((id, index) => occurrence(id, 2026 + index))
  const lines = [
    line('1', 'known', 1000, 2),
    line('2', 'known', 0, 1),
    line('3', 'partly', null, 1),
    line('4', 'partly', 5, 1),
  ]
  // 1000 × 2 + 0 × 1 makes 2000: a price of zero is known, null isn't. The attendees are those of
  // the first line, 2 and not 3.
  expect(buildMyEventViews(events, series, lines, [])).toMatchObject([
    { totalTicketPence: 2000, ticketLineCount: 2, ticketLineId: '1', attendeeCount: 2 },
    { totalTicketPence: null, ticketLineCount: 2, unitTicketPricePence: null, attendeeCount: 1 },
    { totalTicketPence: null, ticketLineCount: 0, attendeeCount: null },
  ])
  const most = Number.MAX_SAFE_INTEGER
  // Gives back a function, since toThrow has to make the call itself to catch the error.
  const view =
    (...tickets: typeof lines) =>
    () =>
      buildMyEventViews(events, series, tickets, [])
  // Here the doubled price is already too large; in the next case both subtotals are fine and only
  // their sum is not.
  expect(view(line('1', 'known', most, 2))).toThrow('outside the safe accounting range')
  expect(view(line('1', 'known', most, 1), line('2', 'known', 1, 1))).toThrow('exceeds safe range')
  expect(() => buildMyEventViews(events, [], [], [])).toThrow('missing its parent details')
})
