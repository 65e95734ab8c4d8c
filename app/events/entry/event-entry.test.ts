/*
 * Pins down the way of a new event from typed text to the arguments of the save call. Form tables
 * go through the validator and compare its whole error object, so an unexpected extra message
 * fails as well. A valid entry is then taken through the second check before saving, and faked
 * answers go through the executor. No backend is called: the transport is a plain function.
 */
import { expect, test } from 'vitest'
import { EMPTY_EVENT_FORM, type EventForm, validateMyEventEntry } from './event-entry'
import { formatPenceAsPriceText, parsePricePence } from './price'
import { buildQuickSaveParams, buildQuickSaveRpcArgs, createQuickSaveExecutor } from './quick-save'

/**
 * Each case names just the fields that differ from the empty form, whose attendee count is already
 * '1'.
 */
const check = (about: Partial<EventForm>) => validateMyEventEntry({ ...EMPTY_EVENT_FORM, ...about })
/**
 * The index keeps the links distinct, so removing duplicates can't bring them under the limit.
 */
const links = (count: number) => Array.from({ length: count }, (_, index) => `https://example.org/${index}`)
const incomplete = 'Use complete https:// or http:// links without spaces or sign-in details.'

// With 12 lines both link messages apply. 'www' is among the first ten, which leaves nine usable
// links of ten, and the message on incomplete links wins.
test.each<[string, Partial<EventForm>, ReturnType<typeof check>['errors']]>([
  ['nothing', {}, { name: 'Add an event name or a link.' }],
  ['a name too long', { name: 'x'.repeat(181) }, { name: 'Use 180 characters or fewer.' }],
  ['a link that is none', { linksText: 'example.org' }, { linksText: incomplete }],
  ['12 links', { linksText: links(12).join('\n') }, { linksText: 'Save up to 10 links per event.' }],
  ['12 links, one of them none', { linksText: ['www', ...links(11)].join('\n') }, { linksText: incomplete }],
  [
    'a day that never was',
    { name: 'a', eventDate: '2026-02-29' },
    { eventDate: 'Enter a valid event date.' },
  ],
  [
    'a deadline after the event',
    { name: 'a', eventDate: '2026-05-01', bookingDeadlineDate: '2026-05-02' },
    { bookingDeadlineDate: 'Booking deadline cannot be after the event date.' },
  ],
  ['a deadline on the day', { name: 'a', eventDate: '2026-05-01', bookingDeadlineDate: '2026-05-01' }, {}],
  [
    'nobody for a price',
    { name: 'a', ticketPrice: '0', attendeeCount: '03' },
    { attendeeCount: 'Enter 1 to 10,000 people.' },
  ],
  ['nobody without a price', { name: 'a', attendeeCount: 'abc' }, {}],
])('a form with %s', (_what, about, errors) => {
  const result = check(about)
  expect(result.errors).toEqual(errors)
  expect(result.ok).toBe(Object.keys(errors).length === 0)
})

// Three filled lines become two links: the exact repeat goes, while the one with a trailing slash
// counts as different. The total is 1250 × 3 = 3750.
test('an entry has each link once and the price of all tickets, and is saved as it was shown', () => {
  const { event } = check({
    name: ' Concert ',
    linksText: 'https://a.example\r\n\nhttps://a.example/\nhttps://a.example',
    ticketPrice: '12.5',
    attendeeCount: '3',
  })
  expect(event).toMatchObject({
    name: 'Concert',
    links: ['https://a.example', 'https://a.example/'],
    pricePerPersonPence: 1250,
    totalTicketPence: 3750,
  })
  // Narrows the type; a null event has already failed above.
  if (!event) return
  expect(buildQuickSaveRpcArgs(buildQuickSaveParams(event))).toEqual({
    p_links: event.links,
    p_repeats_every_year: false,
    p_name: 'Concert',
    p_ticket_price_pence: 1250,
    p_attendees: 3,
  })
  // The total is worked out again as 3750, so an entry claiming 1250 is refused.
  expect(() => buildQuickSaveParams({ ...event, totalTicketPence: 1250 })).toThrow('changed unexpectedly')
  expect(() => buildQuickSaveParams({ ...event, name: 'x'.repeat(181) })).toThrow('did not pass validation')
})

test.each([
  ['', null],
  [' 10 ', 1000],
  ['10.5', 1050],
  ['0.07', 7],
  ['99999999.99', 9_999_999_999],
])('the price "%s" is %s pence', (text, pence) => {
  expect(parsePricePence(text)).toBe(pence)
  // What the field shows must read back as the same pence, e.g. 7 as '0.07'.
  if (pence !== null) expect(parsePricePence(formatPenceAsPriceText(pence))).toBe(pence)
})

test.each(['010', '10.505', '1e3', '£10', '-1', '10.', '.5', '1,000', '100000000'])(
  '"%s" is no price',
  (text) => expect(() => parsePricePence(text)).toThrow('Enter a valid ticket price, e.g. 10 or 10.50.'),
)

// Whichever way the answer fails, the message has to send people to their list, because the event
// may exist already.
test.each([
  ['nothing', () => Promise.reject(new Error('timeout')), 'Could not confirm'],
  ['two events', async () => [{}, {}], 'incomplete'],
  ['half an event', async () => [{ series_id: 'a' }], 'invalid'],
])('an answer with %s asks to look before saving again', async (_what, quickSave, why) => {
  const { event } = check({ name: 'Concert' })
  const saving = event && createQuickSaveExecutor({ quickSave }).execute(event)
  await expect(saving).rejects.toThrow(new RegExp(`${why}.*Check your list before retrying`))
})
