import { randomUUID } from 'node:crypto'
import { beforeEach, expect, test, vi } from 'vitest'
import { setMyEventBookingStatus } from '~/app/events/changing/booking-status'
import { renameMyEventSeries, updateOccurrenceDates } from '~/app/events/changing/edit-event'
import { describeEventFailure } from '~/app/events/changing/one-row'
import {
  ensureCurrentYearOccurrences,
  prepareNextYearOccurrence,
  skipThisYearOccurrence,
} from '~/app/events/changing/yearly-events'
import {
  addMyEventExtraCost,
  addMyEventPayment,
  addTicketCategory,
  loadOccurrenceFinances,
  updateSingleTicketLine,
} from '~/app/events/costs/finances'
import { EMPTY_EVENT_FORM, type EventForm, validateMyEventEntry } from '~/app/events/entry/event-entry'
import { quickSaveMyEvent } from '~/app/events/entry/quick-save'
import { loadMyEvents } from '~/app/events/list/load-my-events'
import {
  approveMoveToNextPayday,
  loadPaydayMonthData,
  savePaydayBudget,
} from '~/app/events/payday/payday-month'
import type { MyEventView } from '~/app/events/records'
import { somebody, testDatabase } from '~/tests/database'
import { fakeStorage } from '~/tests/fake-storage'
import { hashOf } from '../auth/keys'
import { answer } from '../http/answer'
import { readSettings } from '../settings'
import { nameEventAccounts } from './accounts'

let anna: Awaited<ReturnType<typeof somebody>>

/** Anna's phone, which asks this server. */
beforeEach(async () => {
  const database = await testDatabase()
  const [cookie, key] = [randomUUID(), randomUUID()]
  anna = await somebody()
  await database.asServer((query) =>
    query(
      `insert into sign_ins (user_id, cookie_hash, key_hash, expires_at) values ($1, $2, $3, now() + interval '1 day')`,
      [anna.id, hashOf(cookie), hashOf(key)],
    ),
  )
  const kept = JSON.stringify({ key: `${cookie}.${key}`, user: { id: anna.id }, confirmedAt: Date.now() })
  vi.stubGlobal('localStorage', fakeStorage({ 'tov.sign-in.v1': kept }))
  // As in the phone apps, which keep both halves of the key.
  vi.stubGlobal('location', new URL('http://localhost:3000'))
  vi.stubGlobal('document', { cookie: '' })
  vi.stubGlobal('navigator', {})
  vi.stubGlobal('location', new URL('http://localhost'))
  vi.stubGlobal('document', { cookie: '' })
  vi.stubGlobal('fetch', (path: string, request: RequestInit) =>
    answer(new Request(`http://localhost:3000${path}`, request), { settings: readSettings({}), database }),
  )
  return () => void vi.unstubAllGlobals()
})

async function plans(about: Partial<EventForm> = {}) {
  const { event } = validateMyEventEntry({
    ...EMPTY_EVENT_FORM,
    name: 'Concert',
    eventDate: '2027-05-03',
    ...about,
  })
  const saved = await quickSaveMyEvent(event ?? expect.fail('This form has errors.'))
  return sees(saved.occurrence_id)
}

async function sees(id: string) {
  const { events } = await loadMyEvents()
  return events.find((event) => event.id === id) ?? expect.fail('This event is gone.')
}

/** What two tabs are told that change an event at the same moment, each in its own way. */
async function inTwoTabs(event: MyEventView, change: Change) {
  const outcomes = await Promise.allSettled([change(event, '1'), change({ ...event }, '2')])
  return outcomes
    .map((outcome) =>
      outcome.status === 'fulfilled' ? 'done' : describeEventFailure(outcome.reason, 'failed'),
    )
    .sort((one) => (one === 'done' ? -1 : 1))
}

type Change = (event: MyEventView, tab: '1' | '2') => Promise<unknown>

const oneWins = ['done', 'This changed somewhere else first. Refresh the latest version, then try again.']
const payment = { kind: 'full', status: 'confirmed', amount: '30', dueDate: '', payMonth: '2027-04' } as const

test.each<[string, Change]>([
  [
    'book it',
    (event) =>
      setMyEventBookingStatus({
        occurrenceId: event.id,
        ownerId: anna.id,
        previousStatus: 'unbooked',
        nextStatus: 'booked',
        expectedUpdatedAt: event.updatedAt,
      }),
  ],
  ['pay for it', (event, tab) => addMyEventPayment(event, { ...payment, amount: tab })],
  [
    'add a fee',
    (event, tab) => addMyEventExtraCost(event, { kind: 'booking_fee', amount: tab, dueAtBooking: true }),
  ],
  [
    'add tickets',
    (event, tab) => addTicketCategory(event, { category: 'custom', price: '5', quantity: tab, label: ' ' }),
  ],
  ['change its price', (event, tab) => updateSingleTicketLine(event, '20', tab)],
  ['rename it', (event, tab) => renameMyEventSeries(event, `Opera ${tab}`)],
  ['move it', (event, tab) => updateOccurrenceDates(event, `2028-05-0${tab}`, '', '')],
  ['skip it', skipThisYearOccurrence],
])('when two tabs %s, one does and the other is told', async (_what, change) => {
  expect(await inTwoTabs(await plans({ ticketPrice: '15', repeatsEveryYear: true }), change)).toEqual(oneWins)
})

test('an event costs what was entered, each pound once, also after an answer got lost', async () => {
  const event = await plans({ ticketPrice: '15', attendeeCount: '2' })
  await addMyEventPayment(event, { ...payment, status: 'planned', dueDate: '2027-04-20' })
  const planned = await sees(event.id)
  const ask = fetch
  vi.stubGlobal('fetch', async (path: string, request: RequestInit) => {
    const answered = await ask(path, request)
    if (path.includes('payment')) throw new TypeError('Load failed')
    return answered
  })
  const lost = await addMyEventPayment(planned, payment).catch((error: unknown) => error)
  expect(describeEventFailure(lost, 'failed')).toContain('refresh to see whether the change was saved')
  vi.stubGlobal('fetch', ask)
  await addMyEventPayment(planned, payment)

  const { payments, cost } = await loadOccurrenceFinances(event)
  expect(payments).toMatchObject([{ status: 'confirmed', amount_pence: 3000, due_date: '2027-04-20' }])
  expect(cost).toMatchObject({ bookingCostPence: 3000, netPaidPence: 3000, outstandingBookingPence: 0 })
  await expect(updateSingleTicketLine(await sees(event.id), '1', '1')).rejects.toThrow(
    'Ticket prices are locked once payments are recorded.',
  )
  const child = { category: 'child', price: '5', quantity: '1', label: '' } as const
  await expect(addTicketCategory(await sees(event.id), child)).rejects.toThrow(
    'Ticket changes are locked once payments are recorded.',
  )
})

test('yearly events come into the new year once, whatever the number of devices', async () => {
  const addresses = ['tickets', 'parking', 'hotel', 'dinner'].map((page) => `https://${page}.example`)
  const concert = await plans({ repeatsEveryYear: true, linksText: addresses.join('\n') })
  await plans({ name: 'Later', eventDate: '2029-01-01', repeatsEveryYear: true })
  await plans({ name: 'Once' })
  await anna.does((query) =>
    query(
      `with series as (
         insert into my_event_series (owner_user_id, title, recurs_yearly)
         select $1, 'Panto ' || place, true from generate_series(1, 249) place returning id)
       insert into my_event_occurrences (owner_user_id, series_id, occurrence_year) select $1, id, 2026 from series`,
      [anna.id],
    ),
  )
  const created = await Promise.all([ensureCurrentYearOccurrences(2028), ensureCurrentYearOccurrences(2028)])
  expect(created[0] + created[1]).toBe(250)
  expect(await ensureCurrentYearOccurrences(2028)).toBe(0)
  const panto = await plans({ name: 'Panto', eventDate: '2028-01-03', repeatsEveryYear: true })
  expect(panto.hasNextYear).toBe(false)
  expect(await ensureCurrentYearOccurrences(2028, '2028-10-02')).toBe(0)
  expect(await ensureCurrentYearOccurrences(2028, '2028-10-03')).toBe(1)
  expect(await sees(panto.id)).toMatchObject({ hasNextYear: true })

  const { events } = await loadMyEvents()
  expect(
    events.filter((event) => event.seriesId === concert.seriesId && event.occurrenceYear === 2028),
  ).toMatchObject([{ date: null, totalTicketPence: null, links: addresses, linksFromEarlierYear: true }])

  await expect(prepareNextYearOccurrence(concert)).rejects.toThrow(
    'Refresh to check whether it already exists.',
  )
  await expect(updateOccurrenceDates(concert, '2028-05-01', '', '')).rejects.toThrow(
    'check for an existing annual occurrence',
  )
})

test('a booking moves to the next payday when its dates allow, and only once', async () => {
  const nextPayday = {
    payMonth: '2027-02-01',
    expectedRevolutDate: '2027-02-25',
    expectedRevolutAt: '2027-02-25T17:00:00.000Z',
  }
  const moves = ({ id }: MyEventView) =>
    approveMoveToNextPayday({ occurrenceId: id, currentPayMonth: '2027-01', nextPayday })
  const concert = await plans({ bookingDeadlineDate: '2027-02-26' })
  expect((await inTwoTabs(concert, moves))[0]).toBe('done')
  expect(await sees(concert.id)).toMatchObject({ assignedPayMonth: '2027-02-01' })
  await expect(moves(concert)).rejects.toThrow('can no longer be moved automatically')
  await expect(moves(await plans({ bookingDeadlineDate: '2027-02-24' }))).rejects.toThrow(
    'no longer qualifies',
  )

  for (const budget of [9000, null]) {
    await savePaydayBudget('2027-01', budget)
    expect(await loadPaydayMonthData('2027-01')).toMatchObject({ budgetPence: budget, payments: [] })
  }
})

test('the settings name who plans events, anew at each start', async () => {
  const database = await testDatabase()
  const concert = await plans()
  const seenWith = async (emails: string[]) => {
    await nameEventAccounts(database, emails)
    return (await loadMyEvents()).events.map(({ id }) => id)
  }
  expect(await seenWith(['ben@example.org'])).toEqual([])
  expect(await seenWith(['cleo@example.org', anna.email, anna.email])).toEqual([concert.id])
  expect(await seenWith([])).toEqual([concert.id])
})
