import type { MyEventView } from '../records'
import { isValidEventDate } from './event-date'

/** The places of a month in rows that begin on Monday: its days, or null where there is none. */
export function placesOfMonth(month: string) {
  const [year, number] = readMonth(month)
  const blanks = (new Date(Date.UTC(year, number - 1, 1)).getUTCDay() + 6) % 7
  const days = new Date(Date.UTC(year, number, 0)).getUTCDate()
  return Array.from({ length: Math.ceil((blanks + days) / 7) * 7 }, (_, place) => {
    const day = place - blanks + 1
    return day >= 1 && day <= days ? `${month}-${String(day).padStart(2, '0')}` : null
  })
}

/** The month before or after, or null where the calendar ends. */
export function neighbourMonth(month: string, step: 1 | -1) {
  const [year, number] = readMonth(month)
  const neighbour = new Date(Date.UTC(year, number - 1 + step, 1)).toISOString().slice(0, 7)
  return isValidEventDate(`${neighbour}-01`) ? neighbour : null
}

function readMonth(month: string): [year: number, month: number] {
  if (!isValidEventDate(`${month}-01`)) throw new Error('Invalid event calendar month.')
  return [Number(month.slice(0, 4)), Number(month.slice(5))]
}

/** Where the calendar opens: at the next event, or today. */
export const startingDay = (events: MyEventView[], today: string) =>
  earliest(events, (date) => date >= today && isValidEventDate(date)) ?? today

export const earliest = (events: MyEventView[], isWanted: (date: string) => boolean) =>
  events
    .flatMap(({ date }) => (date && isWanted(date) ? date : []))
    .toSorted()
    .at(0) ?? null

/** What a day holds, for those who can't see it at a glance. */
export function describeDay(events: MyEventView[]) {
  const states = events.map(bookingState)
  const count = (state: ReturnType<typeof bookingState>) => states.filter((each) => each === state).length
  const other = count('other')
  return [
    `${events.length} ${events.length === 1 ? 'event' : 'events'}`,
    `${count('booked')} booked`,
    `${count('to book')} to book`,
    ...(other > 0 ? [`${other} other ${other === 1 ? 'status' : 'statuses'}`] : []),
  ].join(', ')
}

function bookingState({ eventStatus, bookingStatus }: MyEventView) {
  if (eventStatus === 'cancelled' || eventStatus === 'skipped') return 'other'
  if (bookingStatus === 'booked' || bookingStatus === 'part_paid') return 'booked'
  return bookingStatus === 'unbooked' ? 'to book' : 'other'
}
