import { localDateString, parseLocalDate } from '~/app/core/calendar/local-date'
import { validOccasionYear } from '~/app/core/calendar/planning-years'
import { fnv1a } from '~/app/core/text/fnv1a'
import { isReminderInScope } from '~/app/planning/gifts/reminders'
import { getReturnStage } from '~/app/planning/gifts/return-stage'
import type { Item } from '~/app/planning/records'
import type { BirthdayReminderInput } from './birthday-reminders'
import { normaliseLeadDays, normaliseReminderPolicy, type ReminderPolicy } from './reminder-policy'

/** What the phone shows and where a tap leads. It names nobody and nothing: it shows on a locked phone. */
export interface ScheduledReminder {
  id: number
  kind: ReminderKind
  at: Date
  title: string
  body: string
  path: string
  /** The day it is about. */
  day: string
  /** Its own time is over: it comes on the next morning, unless it came then. */
  isLate: boolean
}

type ReminderKind = keyof typeof kinds

const kinds = {
  gift: {
    firstId: 900_000_000,
    title: 'Gift reminder',
    body: 'You saved a gift reminder. Open Tovera to check it.',
    path: '/search?view=reminders',
  },
  return: {
    firstId: 1_450_000_000,
    title: 'Return deadline coming up',
    body: 'A saved return deadline is coming up. Open Tovera to check it.',
    path: '/returns',
  },
  birthday: {
    firstId: 100_000_000,
    title: 'Birthday planning reminder',
    body: 'A birthday you’re planning for is coming up. Open Tovera to check your plan.',
    path: '/birthdays',
  },
}

/** The same for the same gift or birthday, so that a new notification takes the place of the old one. */
export const reminderNotificationId = (key: string, kind: ReminderKind) =>
  kinds[kind].firstId + (fnv1a(`${kind}:${key}`) % 450_000_000)

/** All that the phone should remind of from now on, the next first. */
export function buildReminderSchedule(
  items: readonly Item[],
  now = new Date(),
  birthdays: readonly BirthdayReminderInput[] = [],
  policy?: Partial<ReminderPolicy>,
  activeChristmasYear?: number,
): ScheduledReminder[] {
  const wanted = normaliseReminderPolicy(policy)
  const reminders: (ScheduledReminder | null)[] = []
  for (const item of items) {
    if (!item.id) continue
    if (wanted.giftReminders && isReminderInScope(item, activeChristmasYear)) {
      const at = giftReminderTime(item.reminder_date)
      reminders.push(at && at > now ? reminder('gift', item.id, { at, day: at, isLate: false }) : null)
    }
    if (wanted.returnReminders && item.return_by && getReturnStage(item) === 'needed') {
      reminders.push(reminder('return', item.id, returnReminder(item.return_by, now, wanted.returnLeadDays)))
    }
  }
  if (wanted.birthdayReminders) {
    for (const birthday of birthdays) {
      if (!birthday.roomId) continue
      const key = `${birthday.roomId}:${birthday.birthdayYear}`
      reminders.push(reminder('birthday', key, birthdayReminder(birthday, now)))
    }
  }
  return reminders.filter((each) => each !== null).sort((one, other) => one.at.getTime() - other.at.getTime())
}

interface ReminderTime {
  at: Date
  day: Date
  isLate: boolean
}

function reminder(kind: ReminderKind, key: string, time: ReminderTime | null): ScheduledReminder | null {
  if (!time) return null
  const { title, body, path } = kinds[kind]
  const { at, day, isLate } = time
  return {
    id: reminderNotificationId(key, kind),
    kind,
    at,
    title,
    body,
    path,
    day: localDateString(day),
    isLate,
  }
}

function giftReminderTime(text: unknown) {
  const day = parseLocalDate(text)
  return day && morningOf(day)
}

const returnReminder = (returnBy: unknown, now: Date, leadDays: number) =>
  daysBefore(giftReminderTime(returnBy), normaliseLeadDays(leadDays, 3), now)

function birthdayReminder(birthday: BirthdayReminderInput, now: Date) {
  const { birthdayYear, birthdayMonth, birthdayDay, reminderLeadDays, skipGift } = birthday
  if (skipGift || validOccasionYear(birthdayYear) === null) return null
  const part = (number: number | null) => String(number).padStart(2, '0')
  const day = giftReminderTime(`${birthdayYear}-${part(birthdayMonth)}-${part(birthdayDay)}`)
  return daysBefore(day, normaliseLeadDays(reminderLeadDays, 42), now)
}

/** So many days before, or on the next morning where that is over, as long as the day itself is to come. */
function daysBefore(day: Date | null, leadDays: number, now: Date): ReminderTime | null {
  if (!day || day <= now) return null
  const planned = morningOf(day, -leadDays)
  if (planned > now) return { at: planned, day, isLate: false }
  const today = morningOf(now)
  const next = today > now ? today : morningOf(now, 1)
  return { at: next > day ? day : next, day, isLate: true }
}

/** Nine o'clock, whatever the clocks did in between. */
const morningOf = (day: Date, daysLater = 0) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate() + daysLater, 9)
