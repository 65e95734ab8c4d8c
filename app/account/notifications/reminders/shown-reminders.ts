import { localDateString } from '~/app/core/calendar/local-date'
import { deviceStorage } from '~/app/core/device-storage/device-storage'
import type { ScheduledReminder } from './reminder-schedule'

/** Followed by an account: when this phone showed it what, or will. */
const SHOWN_KEY_PREFIX = 'tovera:planning-reminders-shown:account:v1:'

type Shown = Record<string, { at: string; day: string }>

/** Leaves out what comes late although it came in time. */
export function notShownYet(account: string, reminders: ScheduledReminder[], now: Date) {
  const shown = readShown(account)
  return reminders.filter(({ id, day, isLate }) => {
    const before = shown[id]
    return !isLate || before?.day !== day || Date.parse(before.at) > now.getTime()
  })
}

/** Notes what the phone will show from now on, in place of what it would have shown. */
export function noteWaiting(account: string, reminders: ScheduledReminder[], now: Date) {
  const today = localDateString(now)
  const past = Object.entries(readShown(account)).filter(
    ([, { at, day }]) => Date.parse(at) <= now.getTime() && day >= today,
  )
  const waiting = reminders.map(({ id, at, day }) => [id, { at: at.toISOString(), day }])
  const shown = Object.fromEntries([...past, ...waiting])
  if (Object.keys(shown).length > 0) deviceStorage.write(SHOWN_KEY_PREFIX + account, JSON.stringify(shown))
  else deviceStorage.remove(SHOWN_KEY_PREFIX + account)
}

const readShown = (account: string): Shown => Object(deviceStorage.readJson(SHOWN_KEY_PREFIX + account))
