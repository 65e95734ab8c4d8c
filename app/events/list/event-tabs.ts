/*
 * Puts events in order of date and decides which of them a tab lists; both functions leave the
 * given events untouched.
 */
import { getLondonToday } from '../calendar/london-time'
import { isOver } from '../card/event-status'
import type { MyEventView } from '../records'

export type EventTab = 'home' | 'to-book' | 'booked' | 'calendar'

/** Days by date and then as they were saved, so that nothing changes places between two visits. */
export const inDateOrder = (events: MyEventView[]) =>
  events.toSorted(
    (one, other) => compare(one.date ?? '9999', other.date ?? '9999') || compare(one.id, other.id),
  )

export function isOnTab(event: MyEventView, tab: EventTab, today = getLondonToday()) {
  const { bookingStatus, eventStatus } = event
  if (tab === 'to-book') {
    const isOff = eventStatus === 'cancelled' || eventStatus === 'skipped' || isOver(event, today)
    return bookingStatus === 'unbooked' && !isOff
  }
  // Home and calendar take every event, cancelled ones too. A part_paid event counts as booked, so
  // it is under Booked and not under To Book.
  return tab !== 'booked' || bookingStatus === 'booked' || bookingStatus === 'part_paid'
}

const compare = (one: string, other: string) => (one === other ? 0 : one < other ? -1 : 1)
