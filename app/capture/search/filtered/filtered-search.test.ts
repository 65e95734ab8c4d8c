/*
 * Runs filterSearchItems and findTextIn over small sets of gifts whose names tell the case they
 * stand for. The active year is 2026 and the day is fixed at 10 December, so dates around it can
 * test the edges. Expected names are compared in order, so the rows check sorting as well as
 * filtering.
 */
import { expect, test } from 'vitest'
import type { Item } from '~/app/planning/records'
import { gift, person } from '~/tests/examples'
import type { SearchPageParams } from '../search-params'
import { filterSearchItems } from './filter-search-items'
import { findTextIn } from './find-text'

const rooms = [person({ id: 'anna', name: 'Anna' }), person({ id: 'ben', name: 'Ben' })]
/**
 * as const keeps 'bought' a literal, which the status of an Item needs; a plain string would not
 * fit its type.
 */
const bought = { status: 'bought', occasion_year: 2026 } as const
/**
 * The details are spread last, so a set can override the year 2026. Object.entries puts
 * whole-number keys first in rising order, which is why 100 comes before '2 × 30 paid' although it
 * is written after it.
 */
const named = (gifts: Record<string, Partial<Item>>) =>
  Object.entries(gifts).map(([name, about]) => gift({ id: name, name, occasion_year: 2026, ...about }))

/**
 * A time without a zone is local, so noon falls on 10 December wherever the tests run.
 */
const filter = (gifts: Item[], params: SearchPageParams) =>
  filterSearchItems({ gifts, rooms, activeYear: 2026, now: new Date('2026-12-10T12:00') }, params).map(
    ({ name }) => name,
  )

/**
 * The prices sit on both sides of each limit. For '2 × 30 paid' the price paid counts, not the
 * planned 20: 2 × 30 = 60, which belongs in '50_100'.
 */
const prices = named({
  24: { price: 24.99 },
  25: { price: 25 },
  50: { price: 50 },
  '2 × 30 paid': { ...bought, price: 20, actual_price: 30, quantity: 2 },
  100: { price: 100 },
  101: { price: 100.01 },
  free: {},
})
/**
 * The last day of due_soon is 17 December, seven days on. 'sent' is open but no longer to be sent
 * back, and 'never' has no return date, so no returns filter finds it.
 */
const returns = named({
  yesterday: { ...bought, return_by: '2026-12-09' },
  today: { ...bought, return_by: '2026-12-10' },
  week: { ...bought, return_by: '2026-12-17' },
  later: { ...bought, return_by: '2026-12-18' },
  sent: { ...bought, return_by: '2026-12-10', tags: ['return_stage:returned'] },
  over: { ...bought, return_by: '2026-12-10', return_resolved: true },
  never: bought,
})
/**
 * Sets year against occasion: 'old' and 'stash' are both of 2025, but only 'old' becomes history.
 */
const plans = named({
  now: { status: 'need_to_get' },
  old: { status: 'need_to_get', occasion_year: 2025 },
  stash: { status: 'need_to_get', occasion_year: 2025, is_stash: true },
  cake: { status: 'need_to_get', occasion: 'birthday' },
  paper: { status: 'need_to_get', is_extra_expense: true },
})
/**
 * 'theirs' was bought by someone else: it counts as arrived, but is not ours to wrap.
 */
const progress = named({
  ordered: { ...bought, ordered: true },
  arrived: { ...bought, ordered: true, delivered: true },
  wrapped: { ...bought, wrapped: true },
  theirs: { ...bought, purchased_by_other: true },
  hidden: { ...bought, storage_location: 'Loft' },
})
/**
 * Three bought gifts with a reason not to be wrapped, and one without.
 */
const unwrapped = named({
  bare: { ...bought, tags: ['wrapping:not_required'] },
  given: { ...bought, tags: ['gift:given'] },
  sent: { ...bought, tags: ['return_stage:returned'] },
  waiting: bought,
})
const lastYear = { ...bought, occasion_year: 2025 }
/**
 * Last year's gifts count as given by their date alone, whoever bought them, except the one that
 * was returned.
 */
const past = named({
  ours: lastYear,
  theirs: { ...lastYear, purchased_by_other: true },
  sent: { ...lastYear, tags: ['return_stage:returned'] },
  new: bought,
})

test.each<[SearchPageParams, Item[], string[]]>([
  [{ price: 'under_25' }, prices, ['24', 'free']],
  [{ price: '25_50' }, prices, ['25', '50']],
  [{ price: '50_100' }, prices, ['100', '2 × 30 paid']],
  [{ price: 'over_100' }, prices, ['101']],
  [{ returns: 'due_soon' }, returns, ['today', 'week']],
  [{ returns: 'overdue' }, returns, ['yesterday']],
  [{ returns: 'resolved' }, returns, ['over']],
  [{ returns: 'open' }, returns, ['yesterday', 'today', 'week', 'later', 'sent']],
  [{ view: 'returns' }, returns, ['yesterday', 'today', 'week', 'later']],
  [{ view: 'to_buy', scope: 'birthday' }, plans, ['now', 'stash']],
  [{ scope: 'christmas' }, plans, ['now', 'old', 'stash', 'paper']],
  [{ scope: 'birthday' }, plans, ['cake']],
  [{ scope: 'history' }, plans, ['old']],
  [{ scope: 'current' }, plans, ['now', 'stash', 'paper']],
  [{ stash: 'only' }, plans, ['stash']],
  [{ view: 'on_the_way' }, progress, ['ordered']],
  [{ view: 'to_wrap' }, progress, ['arrived', 'hidden']],
  [{ view: 'to_wrap' }, unwrapped, ['waiting']],
  [{ view: 'hidden' }, progress, ['hidden']],
  [{ status: 'not_wrapped' }, progress, ['ordered', 'arrived', 'hidden']],
  [{ fulfilment: 'arrived' }, progress, ['arrived', 'wrapped', 'theirs', 'hidden']],
  [{ fulfilment: 'given' }, past, ['ours', 'theirs']],
])('%j finds what it says', (params, gifts, found) => expect(filter(gifts, params)).toEqual(found))

// Today's reminder already counts as due. 'last Christmas' is left out because its plan is of
// 2025, though its date has passed.
test('reminders that are due come first, the latest of them before the others', () => {
  const gifts = named({
    'in a week': { reminder_date: '2026-12-17' },
    'last month': { reminder_date: '2026-11-10' },
    tomorrow: { reminder_date: '2026-12-11', occasion: 'birthday' },
    today: { reminder_date: '2026-12-10' },
    'last Christmas': { reminder_date: '2025-12-10', occasion_year: 2025 },
    never: {},
  })
  expect(filter(gifts, { view: 'reminders' })).toEqual(['today', 'last month', 'tomorrow', 'in a week'])
})

// The gifts are written in reverse, so the order they came in cannot pass for a sorted one.
test('sorts by person, those for nobody first, each by name', () => {
  const gifts = named({ d: { room_ids: ['ben'] }, c: { room_ids: ['anna'] }, b: {}, a: {} })
  expect(filter(gifts, { sort: 'person' })).toEqual(['a', 'b', 'c', 'd'])
})

test.each([
  ['anna & ben', ['both']],
  ['POSTAGE', ['paper']],
  ['birthday 2025', ['cake']],
  ['loft', ['hidden']],
  ['secret note', []],
])('the text %s is found', (query, found) => {
  // 'Secret' and 'Note' sit in different fields, so 'secret note' must find nothing. 'given'
  // shares the Loft but is not found by it, even though the isGiven passed below says false: its
  // tag alone hides the place.
  const gifts = named({
    both: { room_ids: ['anna', 'ben'] },
    paper: { is_extra_expense: true },
    cake: { occasion: 'birthday', occasion_year: 2025 },
    hidden: { ...bought, storage_location: 'Loft', brand: 'Secret', notes: 'Note' },
    given: { ...bought, storage_location: 'Loft', tags: ['given'] },
  })
  expect(findTextIn(rooms, () => false)(gifts, query).map(({ name }) => name)).toEqual(found)
})
