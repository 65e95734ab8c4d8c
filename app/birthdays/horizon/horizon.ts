/*
 * Sorts birthdays into three stretches of time by days left and picks one person for each.
 * summariseHorizon turns the rows into a summary, and primarySlot and buildOrganisingSteps read
 * that summary, so what they tell rests on the same picks. A slot without anybody stays null in
 * the summary; wording for it is filled in only when the steps are built.
 */
import { relativeDayLabel } from '~/app/core/calendar/local-date'
import { dayOf } from '~/app/planning/people/birthday'
import type { BirthdayRow } from '../home/birthday-rows'

/**
 * The order carries meaning: primarySlot takes the first filled slot in it, and the organising
 * steps come out in the same order.
 */
export const HORIZON_SLOTS = ['now', 'next', 'later'] as const
export type HorizonSlot = (typeof HORIZON_SLOTS)[number]

interface HorizonItem {
  title: string
  detail: string
}

/** The one person to think about in each stretch of time, if there is one. */
export type HorizonSummary = Record<HorizonSlot, HorizonItem | null>

export function getHorizonSlot(days: number | null | undefined): HorizonSlot | null {
  // An unknown, infinite or past day has no slot. pickHorizonPeople uses this null to drop such
  // entries before it sorts.
  if (days == null || !Number.isFinite(days) || days < 0) return null
  if (days <= 7) return 'now'
  return days <= 60 ? 'next' : 'later'
}

/** The first entry of each slot, the soonest first. */
export function pickHorizonPeople<Entry extends { days: number | null }>(entries: readonly Entry[]) {
  // filter makes a new array, so sorting it leaves the caller's entries in their own order.
  const sorted = entries
    .filter(({ days }) => getHorizonSlot(days))
    .sort((a, b) => Number(a.days) - Number(b.days))
  // The list is sorted, so the first match is the soonest. Days of 3, 3 and 20 give the first of
  // the two threes for now, the 20 for next, and null for later.
  const first = (slot: HorizonSlot) => sorted.find(({ days }) => getHorizonSlot(days) === slot) ?? null
  return { now: first('now'), next: first('next'), later: first('later') }
}

export function summariseHorizon(rows: readonly BirthdayRow[]): HorizonSummary {
  const { now, next, later } = pickHorizonPeople(rows.map((row) => ({ row, days: row.occurrence.days })))
  return {
    now: now && toHorizonItem(now.row),
    next: next && toHorizonItem(next.row),
    later: later && toHorizonItem(later.row),
  }
}

const toHorizonItem = ({ room, occurrence }: Pick<BirthdayRow, 'room' | 'occurrence'>): HorizonItem => ({
  title: room.name,
  detail: `${relativeDayLabel(occurrence.days)} · ${dayOf(occurrence)}`,
})

/** Where to begin: the first slot that holds somebody. */
export const primarySlot = (summary: HorizonSummary) => HORIZON_SLOTS.find((slot) => summary[slot]) ?? 'now'

/** What comes first, what after that, and what can be left. */
export const buildOrganisingSteps = (summary: HorizonSummary) =>
  HORIZON_SLOTS.map((key) => ({
    key,
    label: steps[key].label,
    item: summary[key] ?? steps[key].empty,
    isEmpty: !summary[key],
  }))

const steps = {
  now: {
    label: 'Start here',
    empty: { title: 'Nothing needs attention now', detail: 'Your current plan is clear.' },
  },
  next: {
    label: 'After that',
    empty: {
      title: 'No second step waiting',
      detail: 'There is nothing else you need to queue right now.',
    },
  },
  later: {
    label: 'Leave for later',
    empty: {
      title: 'Nothing waiting for later',
      detail: 'There is no later planning signal to hold onto right now.',
    },
  },
}
