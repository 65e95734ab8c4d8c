/*
 * Turns events and a payday into the notifications a phone should hold. Each candidate has a text
 * key, a time and a fixed sentence without event details. The key becomes a numeric id, and times
 * that are missing, past or too far ahead drop out before the rest are sorted and cut to the
 * limit.
 */
import { MS_PER_DAY } from '~/app/core/calendar/local-date'
import { fnv1a } from '~/app/core/text/fnv1a'
import { shiftCalendarDate } from '../calendar/event-date'
import { getLondonInstant, ukTimeDaysBefore } from '../calendar/london-time'
import { nextYearBegins } from '../calendar/next-year'
import type { PaydaySchedule } from '../payday/payday'
import type { MyEventView } from '../records'

/** Names no event: it shows on a locked phone. */
export interface MyEventReminder {
  id: number
  title: 'My Events reminder'
  body: string
  at: Date
  path: '/my-events'
}

/** Other reminders on the phone have other ids. */
const MY_EVENT_REMINDER_ID_BASE = 600_000_000
/**
 * Ids run from 600,000,000 up to, but not including, 850,000,000. Cancelling relies on this range
 * to tell event reminders from others.
 */
const MY_EVENT_REMINDER_ID_RANGE = 250_000_000

/**
 * The same key gives the same id each time, whatever the date. Two keys may share an id, and then
 * the later reminder replaces the earlier in the map.
 */
export const computeMyEventReminderId = (key: string) =>
  MY_EVENT_REMINDER_ID_BASE + (fnv1a(key) % MY_EVENT_REMINDER_ID_RANGE)

export const isMyEventReminderId = (id: unknown): id is number =>
  typeof id === 'number' &&
  Number.isInteger(id) &&
  id >= MY_EVENT_REMINDER_ID_BASE &&
  id < MY_EVENT_REMINDER_ID_BASE + MY_EVENT_REMINDER_ID_RANGE

const mostReminders = 55
const furthestAhead = 366 * MS_PER_DAY

/** What the phone reminds of within a year, the next first. */
export function buildMyEventReminders(events: MyEventView[], payday: PaydaySchedule, now = new Date()) {
  const reminders = new Map<number, MyEventReminder>()
  for (const [key, time, body] of [paydayReminder(payday), ...events.flatMap(remindersOf)]) {
    // A missing time counts as 0 ahead and is skipped below.
    const ahead = time ? Date.parse(time) - now.getTime() : 0
    if (!time || ahead <= 0 || ahead > furthestAhead) continue
    const id = computeMyEventReminderId(key)
    reminders.set(id, { id, title: 'My Events reminder', body, at: new Date(time), path: '/my-events' })
  }
  // Sorting comes before the cut, so the latest reminders are the ones lost.
  return [...reminders.values()]
    .sort((one, other) => one.at.getTime() - other.at.getTime())
    .slice(0, mostReminders)
}

type Planned = [key: string, time: string | null, body: string]

const paydayReminder = ({ payMonth, expectedRevolutAt }: PaydaySchedule): Planned => [
  `payday:${payMonth}`,
  expectedRevolutAt,
  'Payday booking checklist: check which events need booking.',
]

/**
 * Up to four for one event. For 2026-06-20 the approach reminder falls on 2026-06-13 at 9 in
 * London, which is 08:00 UTC in summer.
 */
function remindersOf(event: MyEventView): Planned[] {
  const { id, date, bookingDeadline, ticketsReleaseDate, occurrenceYear } = event
  if (event.eventStatus === 'skipped' || event.eventStatus === 'cancelled') return []
  const isToBook = event.bookingStatus === 'unbooked'
  // A condition that fails leaves false or another empty value in its place, which the filter at
  // the end removes.
  const planned: (Planned | false | null)[] = [
    isToBook &&
      !!ticketsReleaseDate && [
        `${id}:release`,
        getLondonInstant(ticketsReleaseDate, morning),
        'Tickets may be released today. Check your booking link.',
      ],
    isToBook &&
      !!bookingDeadline && [
        `${id}:deadline`,
        getLondonInstant(bookingDeadline, morning),
        'Check an upcoming ticket booking deadline.',
      ],
    !!date && [
      `${id}:event`,
      ukTimeDaysBefore(date, 7, morning),
      'An event is approaching. Check your tickets and travel.',
    ],
    event.repeatsEveryYear &&
      occurrenceYear < 2100 && [
        `${id}:annual`,
        getLondonInstant(shiftCalendarDate(nextYearBegins(event), 1), morning),
        "Review next year's recurring events; dates and prices may have changed.",
      ],
  ]
  return planned.filter((each) => !!each)
}

/**
 * The hour in London, so the UTC time shifts with the clocks.
 */
const morning = 9
