import { formatDateTime } from '~/app/core/calendar/format-date'
import { isValidDate } from '~/app/core/calendar/local-date'
import { deviceStorage } from '~/app/core/device-storage/device-storage'

export interface OwnerGrowthEvent {
  /** Rises with every event. */
  id: number
  type: GrowthEventType
  at: string
}

type GrowthEventType = keyof typeof GROWTH_EVENT_LABELS

/** How many use the service, and what happened lately. It names nobody. */
export interface OwnerGrowthSnapshot {
  registered: number
  guests: number
  newsletter: number
  guestUpgradesTracked: number
  last24Hours: Partial<Record<GrowthEventType, number>>
  /** The newest first. */
  events: OwnerGrowthEvent[]
  updatedAt: string
}

export const GROWTH_EVENT_LABELS = {
  registered_created: 'New registered user',
  guest_created: 'New guest account',
  guest_upgraded: 'Guest became registered',
  newsletter_confirmed: 'Newsletter signup confirmed',
}

export function describeGrowthEvent(
  { type }: Pick<OwnerGrowthEvent, 'type'>,
  { registered, guests, newsletter }: Pick<OwnerGrowthSnapshot, 'registered' | 'guests' | 'newsletter'>,
) {
  return {
    registered_created: { title: '🎉 New registered user!', text: `Registered accounts: ${registered}` },
    guest_created: { title: '👀 New guest account!', text: `Guest accounts: ${guests}` },
    guest_upgraded: {
      title: '🎁 A guest has registered!',
      text: `Registered: ${registered} · Guests: ${guests}`,
    },
    newsletter_confirmed: {
      title: '💌 New newsletter subscriber!',
      text: `Confirmed subscribers: ${newsletter}`,
    },
  }[type]
}

const MAX_ANNOUNCED_GROWTH_EVENTS = 4

/** What happened since an event was seen: the newest few, the oldest of them first, and how many there are in all. */
export function growthSince(seen: number, events: readonly OwnerGrowthEvent[]) {
  const news = events.filter(({ id }) => id > seen)
  return { announced: news.slice(0, MAX_ANNOUNCED_GROWTH_EVENTS).reverse(), count: news.length }
}

/** The newest event that was seen on this device. */
const LAST_EVENT_KEY = 'tov-owner-growth-last-event-v1'

export function readLastGrowthEventId() {
  const id = Number(deviceStorage.read(LAST_EVENT_KEY) ?? Number.NaN)
  return Number.isSafeInteger(id) && id > 0 ? id : null
}

export const writeLastGrowthEventId = (id: number) => deviceStorage.write(LAST_EVENT_KEY, String(id))

export function formatActivityTime(text: string) {
  const date = new Date(text)
  if (!isValidDate(date)) return 'Just now'
  return formatDateTime(date, { day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' })
}
